/*
 * Runs the parts that the bottom button rows share: opening balloons with choices, the button for
 * the owner's towns and a shake that draws attention. The list of towns drives both the picture of
 * the towns button and the choices in its balloon, where the current town is left out. A chosen
 * town's id goes straight to the game manager.
 */
#include "hud/menus/BottomBar.h"

#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"

namespace {

constexpr int kTownBalloonTag = 740;

// In the order of the choices in a balloon.
constexpr struct {
    int id;
    const char *suffix, *choice;
} kTowns[] = {
    {kFirstExtraTownId, "B", "gnv_btnMulti_tip_btnMultiB"},
    {kSecondExtraTownId, "C", "gnv_btnMulti_tip_btnMultiC"},
    {kMainTownId, "", "gnv_btnMulti_tip_btnMain"},
};

// The search ends before the last entry, so without a match it yields that entry and never an
// invalid one. The result refers into kTowns, which lets callers compare addresses.
const auto& shownTown()
{
    // A town that isn't in the list counts as the first town, which is the last entry.
    return *std::find_if(std::begin(kTowns), std::end(kTowns) - 1,
                         [](auto& town) { return town.id == dataManager()->getTownObjID(); });
}

}  // namespace

// Showing and hiding both close the balloons. closeBalloons is virtual, so a derived bar can close
// its own as well.
void BottomBar::showMenu()
{
    showBottomMenu();
    closeBalloons();
}

void BottomBar::hideMenu()
{
    hideBottomMenu();
    closeBalloons();
}

Menu* BottomBar::openBalloon(TipSlot& slot, const char* background, Point middle, int tag)
{
    slot.clearForDoubleClick();
    Node* balloon = slot.isOpen() ? nullptr : place(getMenu(), background, middle, Anchor::kMiddle, -1);
    if (!balloon) return nullptr;
    slot.hold(balloon);
    balloon->setTag(tag);
    balloon->runAction(together({moveBy(0.5f, {0, 28}), fadeIn(0.3f)}));
    auto menu = make<Menu>();
    menu->setContentSize(balloon->getContentSize());
    balloon->addChild(menu);
    return menu;
}

ImageItem* BottomBar::addTownsButton(const std::string& family, float x)
{
    auto* button = add(
        this, {family + shownTown().suffix, {x, 0}, &BottomBar::openMultitownTipmenu, Anchor::kBottomLeft});
    // The button is handed over disabled and takes no taps until it is enabled.
    if (button) button->setEnabled(false);
    return button;
}

void BottomBar::openMultitownTipmenu(Node* button)
{
    // The button's position is its left edge. At x 100 and a width of 120 the balloon is centred
    // on 160.
    Point middle{button->getPosition().x + button->getContentSize().width / 2, 172};
    Menu* menu = openBalloon(townBalloon_, "gnv_btnRandonbox_tip@2x.png", middle, kTownBalloonTag);
    if (!menu) return;
    float down = 8;
    for (auto& town : kTowns) {
        if (&town == &shownTown()) continue;
        auto* choice =
            add(this, {town.choice, inBalloon(down), &BottomBar::OnMultiSelected, Anchor::kTop, town.id},
                When::Always, menu);
        // Moves down before the early continue below, or the next choice would land on this one.
        // The two choices sit at 8 and 100.
        down += 92;
        // In the player's own town, a missing extra town can be bought. A friend's missing town can't be
        // entered.
        if (!choice || dataManager()->isMyTown() || dataManager()->hasMultiTown(town.id)) continue;
        choice->setDisabledImage(greyPicture(formatText("%s_D@2x.png", town.choice)));
        choice->setEnabled(false);
    }
}

void BottomBar::OnMultiSelected(int town) { gameManager()->openMultiTown(town); }

void BottomBar::shake(Node* button)
{
    if (!button) return;
    button->stopAllActions();
    button->setScale(1);
    // The two steps multiply to 0.8 * 1.2 = 0.96, so the last action sets the scale back to
    // exactly 1.
    button->runAction(sequence({scaleBy(0.1f, 0.8f), scaleBy(0.1f, 1.2f), delay(0.1f), scaleTo(0, 1)}));
}
