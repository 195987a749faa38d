#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// Slides in from the top and offers to post the moment.
class SocialPostPanel : public Layer {
public:
    static Ref<SocialPostPanel> node() { return make<SocialPostPanel>(); }
    void setPostType(POST_TYPE /*kind*/) { NOT_BUILT(); }
    void setImagePath(const std::string& /*path*/) { NOT_BUILT(); }
    void outAnimation() { removeFromParent(); }
};
