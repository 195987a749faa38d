#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// A short notice at the top of the screen.
class SocialKakaoMessageView : public Layer {
public:
    void setData(const std::string& /*text*/, KAKAOMSG_TYPE /*kind*/) { NOT_BUILT(); }
    void show() { NOT_BUILT(); }
    void doClose() { removeFromParent(); }
};
