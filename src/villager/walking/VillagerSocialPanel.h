#pragma once

#include "villager/walking/VillagerActPanels.h"

// Over a friend's villager this panel shows the heart that the villager gives. Over the player's own villager
// it shows the card of a visitor who has left a gift.
class VillagerSocialPanel : public VillagerPanel {
public:
    VillagerSocialPanel() : VillagerPanel(nullptr) {}
    void initSocialVilAction(Villager* villager);

    Rect getObjectRect() const override;
    bool isHit(Point inWorld) const override { return !done_ && VillagerPanel::isHit(inWorld); }
    void startAnimation() override;
    bool doActionResult();  // false when the panel was tapped before, or shows nothing
    void setFullSocialIcon();
    void setFullSocialEndIcon();

private:
    void addHeart();
    void addVisitorsCard();
    void popHeart();
    void onRemovePanel();

    Weak<Node> photo_, gauge_;
    bool done_ = false;
};
