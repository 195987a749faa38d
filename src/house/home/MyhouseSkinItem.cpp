/*
 * Fills the card of one house skin and leads from it to a preview on the house in the town.
 * setIteminfo works out whether the skin is owned, worn and affordable, and these three flags
 * decide the card's look, its button and what a tap does. The use button and a tap on the card
 * both end in tryOn, which closes the house window and puts the town's house into edit mode with
 * the skin applied. Outside the default town they offer the way home instead.
 */
#include "house/home/MyhouseSkinItem.h"

#include "data/codes/TownCodes.h"
#include "data/codes/texts/House.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "house/home/HouseLook.h"
#include "town/buildings/THHouse.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kInUseNotice = 500;

// Missing villager data counts as zero villagers, so a requirement of 0 is still met.
bool hasVillagersFor(const MapObj& look)
{
    auto villagers = dataManager()->getVillagerData();
    return (villagers ? villagers->count() : 0) >= look.getReq_villagerCount();
}

// Only a skin with a gold price requires villagers.
bool canAfford(const MapObj& skin, const MapObj& look)
{
    // Prices are read from `skin`, but the required level and villagers from `look`, the skin's
    // entry for the current house level.
    if (dataManager()->getUserLevel() < look.getReq_level() || !canPay(priceIn(Currency::Cash, &skin)))
        return false;
    return skin.getBuy_gamecash() == 0 || (canPay(priceIn(Currency::Gold, &skin)) && hasVillagersFor(look));
}

// Returns the first THHouse among the children of the field layer, or null when there is none.
THHouse* houseInTown()
{
    auto* field = callIf(uiManager()->getTownScene(), &TownScene::getFdLayer);
    for (auto& child : callIf(field, &Node::getChildren)) {
        if (auto* house = as<THHouse>(child)) return house;
    }
    return nullptr;
}

}  // namespace

bool MyhouseSkinItem::setIteminfo(MapObj* skin)
{
    item_ = skin;
    int id = skin->getObjID(), level = dataManager()->getHouseLevel();
    Ref<MapObj> entry = skinAtLevel(id, level, true);
    // Without an entry for this house level the card shows the facts of the skin's own record.
    const MapObj& look = entry ? *entry : *skin;
    owned_ = ownsSkin(id);
    applied_ = appliedSkin() == id;
    // A skin without an entry counts as affordable, so its card gets no lock.
    affordable_ = !entry || canAfford(*skin, *entry);

    bool locked = !affordable_ && !owned_;
    setBackground(locked ? CardBack::kLacking : CardBack::kDefault, {10, 43});
    if (locked) addLock();
    place(this, housePicture(entry.get(), id, level, 194), belowTop(0, 48), Anchor::kTop);
    initName(id);
    addFacts(look);
    // A skin that isn't owned also gets the use button when it has no update list; otherwise the
    // card shows its price.
    if (owned_ || !dataManager()->getMyhouseSkinUpdateList(id))
        addUseButton();
    else
        initBuySkin(look);
    DoShowNewIcon();
    return true;
}

void MyhouseSkinItem::addFacts(const MapObj& look)
{
    // An upgrade step of 0 means that the record has none, and the house level stands in: at house
    // level 5 the card shows level 5.
    int step = look.getUserUpgradeStep() ? look.getUserUpgradeStep() : dataManager()->getHouseLevel();
    addValue(background_, UIIcon::kEcoGain, getCurrencyFormat(look.getOption_eco()), fromTop(14, 246));
    addValue(background_, UIIcon::kHouseLevel, localeText(Text::kLevel, step), fromTop(162, 246),
             {.width = 72, .height = 24});
    // x counts from the middle of the card, so this is 20 from its left edge: on a card 300 wide,
    // 20 - 150 = -130.
    addOutlinedLabel(this, sizeText(&look), belowTop(20 - cardSize().width / 2, 208),
                     {.size = 26, .color = Ink::kPaleGreen, .edge = Ink::kGreen});
    addOutlinedLabel(this, formatText("Lv.%d", look.getReq_level()), belowTop(cardSize().width / 2 - 20, 208),
                     {.edge = Ink::kGreen}, Anchor::kTopRight);
}

void MyhouseSkinItem::initBuySkin(const MapObj& look)
{
    auto ink = [](bool met) { return met ? Ink::kBrown : Ink::kRed; };
    Price price = skinPrice(item_);
    addValue(background_, Coding::kPriceIcon.encode(price.currency), getCurrencyFormat(price.amount),
             fromTop(14, 284), {.color = ink(canPay(price))});
    // The villager row is left out for a cash price, matching canAfford, where the villagers
    // matter only with a gold price.
    if (price.currency == Currency::Cash) return;
    addValue(background_, UIIcon::kVillager,
             localeText(Text::kSkinNeedsVillagers, look.getReq_villagerCount()), fromTop(14, 322),
             {.color = ink(hasVillagersFor(look))});
}

void MyhouseSkinItem::addUseButton()
{
    constexpr Spot kButton = fromTop(14, 288);
    // The worn skin gets plain pictures in place of a button, so there is nothing to press.
    if (applied_) {
        place(background_, "upgrade_color_btnUse_X@2x.png", kButton);
        place(this, "upgrade_color_labelUse@2x.png", belowTop(52 - cardSize().width / 2, 48));
        return;
    }
    addButton(background_, this, {"upgrade_color_btnUse", kButton, [this] {
                                      if (!dataManager()->isDefaultTown())
                                          return offerWayHome(Text::kGoToHouseForThisSkin);
                                      tryOn(nullptr);
                                  }});
}

void MyhouseSkinItem::tapped()
{
    if (applied_) return THAlertView::notify(localeText(Text::kSkinIsWorn), nullptr, kInUseNotice);
    // An owned skin is put on with its use button, so a tap elsewhere on the card does nothing.
    // The same holds for the skin with kHouseId.
    if (owned_ || item_->getObjID() == kHouseId) return;
    // affordable_ dates from setIteminfo. If the player's gold or level changes, the card has to
    // be filled again before a tap takes it into account.
    if (!affordable_) {
        explainLock(item_->getTownIndex());
    } else if (dataManager()->isDefaultTown()) {
        tryOn(item_);
    } else {
        offerWayHome(Text::kGoToHouseForSkins);
    }
}

void MyhouseSkinItem::tryOn(MapObj* toBuy)
{
    // Closing the window can release this card. The reference keeps it alive to the end of the
    // method, which still reads item_.
    Ref<MyhouseSkinItem> alive = this;
    auto* screens = uiManager();
    screens->closeMyHouse(false);
    THHouse* house = houseInTown();
    // The window is already closed here; without a house in the town nothing more happens.
    if (!house) return;
    screens->setEditObject(house);
    house->setAppliedTheme_ID(item_->getObjID());
    house->setBuyskinObj(toBuy);
    house->initStateView();
    house->startEditMode();
    screens->setMenuMode(MenuMode::kEdit);
    screens->showToolBoxMode(true);
    screens->setMoveMode();
    screens->setUpgradeMode(UpgradeMode::kSkinPreview);
    // The scene needs no null check, because houseInTown found the house through it.
    screens->getTownScene()->getFdLayer()->lookAt(*house);
}
