/*
 * Builds the window of bulk actions and keeps its items in step with the town. The panel places
 * one item for each entry of kItems, and each item works out for itself whether there is work and
 * whether the hearts suffice. A check every second rebuilds an item when one of these answers
 * changes. A tap on the go button leads either to the crop choice or to the progress animation,
 * and the panel closes.
 */
#include "hud/bulk/AtOncePanelView.h"

#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "hud/bulk/AtOnceDoManager.h"
#include "hud/bulk/BulkActionLooks.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

using namespace BulkAction;

namespace {

// Two rows of three: the columns are 228 apart (26, 254, 482) and the rows 248 apart (26, 274).
constexpr std::pair<AtOnce_Do_Type, Spot> kItems[] = {
    {kHarvest, fromTop(26, 26)},      {kClean, fromTop(254, 26)},   {kWater, fromTop(482, 26)},
    {kAcceptStays, fromTop(26, 274)}, {kHearts, fromTop(254, 274)}, {kSow, fromTop(482, 274)},
};

}  // namespace

bool AtOncePanelView::init()
{
    if (!ModalView::init("quickList_itemBg@2x.png")) return false;
    place(panel(), "quickList_title@2x.png", fromTop(0, -58));
    for (auto& [kind, at] : kItems) place(panel(), make<AtOncePanelItem>(), at)->initWithAtOnceType(kind);
    addCloseButton(panel(), this, fromTop(606, -60), [] { uiManager()->closeAtOnce(); });
    return true;
}

void AtOncePanelItem::initWithAtOnceType(AtOnce_Do_Type kind)
{
    kind_ = kind;
    int price = dataManager()->getCashInfo(kind);
    hasWork_ = AtOnceDoManager::sharedManager()->getDoObjectCount(kind) > 0;
    // An item that has work but isn't possible can lack only hearts. The choice of the reason text
    // below relies on that.
    possible_ = hasWork_ && canPay({Currency::Hearts, price});
    schedule(&AtOncePanelItem::followTown, 1);

    const BulkActionLook& look = lookOfBulkAction(kind);
    setContentSize({194, 134});
    place(this, "quickList_iconBg@2x.png", {-2, 135});
    Node* icon = place(this, look.iconPicture(), fromTop(29, 12));
    if (icon && !possible_) icon->setOpacity(90);  // the reason is written over it
    addOutlinedLabel(this, localeText(look.caption), {Anchor::kBottom, {0, -4}},
                     {.width = 210, .align = Align::Centre, .height = 24}, Anchor::kTop);
    addGoButton(price);
    if (earnsExperience(kind)) addBonusRibbon(this, kind, {-4, 144}, {16, 130}, {56, 132});
    if (possible_) return;
    addOutlinedLabel(this, localeText(hasWork_ ? Text::kBulkNotEnoughHearts : Text::kBulkNothingToDo),
                     {Anchor::kBottom, {0, 60}},
                     {.width = 194, .align = Align::Centre, .edge = Ink::kShort, .height = 48},
                     Anchor::kMiddle);
}

// While the panel is open, crops ripen and wither, and hearts arrive that were collected just before.
void AtOncePanelItem::followTown()
{
    const bool hasWork = AtOnceDoManager::sharedManager()->getDoObjectCount(kind_) > 0;
    const bool possible = hasWork && canPay({Currency::Hearts, dataManager()->getCashInfo(kind_)});
    // Only a change of one of the two flags rebuilds the item, because its opacity, button, price
    // colour and reason depend on them. With a price of 10, going from 5 hearts to 6 changes
    // nothing.
    if (hasWork == hasWork_ && possible == possible_) return;
    removeAllChildren();
    initWithAtOnceType(kind_);
}

void AtOncePanelItem::addGoButton(int price)
{
    constexpr Color kRed{197, 0, 0};
    // The button itself is silent, because DoOnSelect plays the sounds.
    Button<AtOncePanelItem> go{.name = "quickList_btnGo",
                               .at = {2, -38},
                               .call = &AtOncePanelItem::DoOnSelect,
                               .greyWhenOff = true,
                               .sound = kSilent};
    if (auto* button = addButton(this, this, go)) button->setEnabled(possible_);
    place(this, priceIcon(Currency::Hearts, !possible_), {10, -52});
    addLabel(this, std::to_string(price), {12, -58},
             {.size = 22, .width = 120, .align = Align::Centre, .color = possible_ ? Ink::kGain : kRed});
}

void AtOncePanelItem::DoOnSelect()
{
    if (!possible_) return;
    const char* sound = lookOfBulkAction(kind_).sound;
    // Sowing needs a crop first, so it opens the crop window, and neither the heart sound nor the
    // animation starts here.
    if (kind_ == kSow) {
        SoundUtil::playSound(sound);
        uiManager()->closeAtOnce();
        return uiManager()->openAtOnceSelectCropView();
    }
    SoundUtil::playSound("effect_HeartDown");
    uiManager()->openAtOnceDoing(kind_);
    click();
    // No member is read after this call, so the last line still works if closing destroys the
    // item.
    uiManager()->closeAtOnce();
    if (!gameManager()->isTutorial()) SoundUtil::playSound(sound);
}
