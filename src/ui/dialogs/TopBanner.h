#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// A line of news that slides in from the top of the screen, stays for a moment and leaves. It takes no
// touches.
class TopBanner : public Layer {
public:
    void show();
    void doClose() { removeFromParent(); }

protected:
    void announce(const std::string& text, float seconds);
};
