#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/input/Menu.h"
#include "ui/kit/BackKeyPanel.h"

namespace PostType {
enum : POST_TYPE { kPicture, kLevelUp, kHouse, kBackground, kAllHouses };
}

// Slides in from the top for ten seconds and offers to post what the player has just achieved.
class SocialPostPanel : public Layer, public BackKeyPanel {
    FIELD(POST_TYPE, PostType, PostType::kPicture);
    FIELD(std::string, ImagePath);  // empty: a screenshot is taken for the post

public:
    static Ref<SocialPostPanel> node() { return make<SocialPostPanel>(); }
    bool init() override;
    void outAnimation();
    void backKey() override { outAnimation(); }
    void closePanel() { removeFromParent(); }
    void onEnter() override;
    void onExit() override;

private:
    void facebookPostButtonPressed(Node* button);
    void postPicture();
    std::string postText() const;

    Ref<Menu> strip_;
    bool leaving_ = false;
    int modeBefore_ = MenuMode::kTown;  // the menu mode before the post began
};
