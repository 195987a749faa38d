#pragma once

#include "hud/bars/MenuObj.h"
#include "hud/bars/TipSlot.h"

// What the rows of buttons at the bottom of the own town and of a friend's have in common: balloons that
// offer a choice, and the way to the owner's other towns.
class BottomBar : public MenuObj {
public:
    void showMenu() override;
    void hideMenu() override;

protected:
    explicit BottomBar(float leastWidth = 0) : MenuObj(kBelowScreen, leastWidth) {}
    virtual void closeBalloons() { closeBalloon(townBalloon_); }

    // The menu for its buttons, as large as the balloon. Null when it is open already.
    Menu* openBalloon(TipSlot& slot, const char* background, Point middle, int tag);
    static constexpr Spot inBalloon(float down) { return {Anchor::kTop, {0, -down}}; }
    static void closeBalloon(TipSlot& slot) { slot.close({0, -28}, 0.3f, 0.3f); }

    // `family` is the picture's name in the first town; the extra towns add "B" and "C".
    ImageItem* addTownsButton(const std::string& family, float x);
    static void shake(Node* button);

private:
    void openMultitownTipmenu(Node* button);
    void OnMultiSelected(int town);

    TipSlot townBalloon_;
};
