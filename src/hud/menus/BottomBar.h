#pragma once

#include "hud/bars/MenuObj.h"
#include "hud/bars/TipSlot.h"

// Base of the button rows at the bottom of the player's town and of a friend's town: balloons that offer a
// choice, and the button that leads to the owner's other towns.
class BottomBar : public MenuObj {
public:
    void showMenu() override;
    void hideMenu() override;

protected:
    explicit BottomBar(float leastWidth = 0) : MenuObj(kBelowScreen, leastWidth) {}
    virtual bool closeBalloons() { return closeBalloon(townBalloon_); }

    // Returns the menu for the balloon's buttons, which is as large as the balloon. Null when the balloon is
    // already open.
    Menu* openBalloon(TipSlot& slot, const char* background, Point middle, int tag);
    static constexpr Spot inBalloon(float down) { return {Anchor::kTop, {0, -down}}; }
    static bool closeBalloon(TipSlot& slot) { return slot.close({0, -28}, 0.3f, 0.3f); }

    // `family` is the name of the button's picture in the first town. For the extra towns "B" and "C" are
    // added to it.
    ImageItem* addTownsButton(const std::string& family, float x);
    static void shake(Node* button);

private:
    void openMultitownTipmenu(Node* button);
    void OnMultiSelected(int town);

    TipSlot townBalloon_;
};
