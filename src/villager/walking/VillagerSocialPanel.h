#pragma once

#include "villager/walking/VillagerActPanels.h"

// Over a friend's villager the heart that it gives; over the player's own the card of the visitor who has
// left something with it.
class VillagerSocialPanel : public VillagerPanel {
public:
    VillagerSocialPanel() : VillagerPanel(nullptr) {}
    void initSocialVilAction(Villager* villager);

    Rect getObjectRect() const override;
    bool isHit(Point inWorld) const override { return !done_ && VillagerPanel::isHit(inWorld); }
    void startAnimation() override;
    bool doActionResult();  // false: it was tapped before, or shows nothing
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
