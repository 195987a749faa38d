#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// A banner that drops in from the top of the screen, stays for a second and leaves. It takes no touches.
class SocialKakaoMessageView : public Layer {
public:
    void setData(const std::string& argument, KAKAOMSG_TYPE kind);
    void show();
    void doClose() { removeFromParent(); }
};
