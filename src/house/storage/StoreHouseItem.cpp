/*
 * Draws one storage card and carries out its two buttons, sell and install. init compares the eco
 * points an object needs with those the town has left, and the result decides the background, the
 * lock, the sound of the install button and whether installing goes ahead. Selling leads from
 * DoUnitSellButton through a question to sell, which shows the gold and then has the whole row
 * rebuilt. The card is therefore replaced after a sale and does not update itself.
 */
#include "house/storage/StoreHouseItem.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/home/MyHouseView.h"
#include "house/inventory/InventorySellObjectInfoView.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/kit/UINode.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kSellTag = 50001, kInstallTag = 50002, kButtonsTag = 50103;

// Returns the eco points an object needs, or nothing for types without such a need. Apart from
// trees, the types listed add a shared value to their own: 30 from the data manager and 50 of its
// own make 80. addMarks and DoDrawEco also use the empty result to tell these types from the rest.
std::optional<int> ecoNeededBy(const MapObj& object)
{
    switch (object.getObjType()) {
        case otTree:
            return object.getReq_eco();
        case otShed:
        case otFactory:
        case otVault:
        case otThemePark:
            return dataManager()->getViewFactoryEcoEffective() + object.getReq_eco();
        default:
            return {};
    }
}

// Whether the object only changes the look of the ground or of the whole town.
bool isLook(OBJECT_TYPE type)
{
    return type == otTile || type == otTheme || type == otBackground || type == otFieldScenery;
}

}  // namespace

bool StoreHouseItem::init(const MapObj* entry)
{
    item_ = MapObj::mapObjWithMapObj(entry);
    if (!item_) return false;
    // Landmarks are updated first, so the eco check, the picture and the labels below read the
    // updated record.
    if (item_->getObjType() == otLandMark) dataManager()->updateExtendObjectInfo(item_);
    ecoNeeded_ = ecoNeededBy(*item_);
    // Having exactly the needed points is enough: a need of 80 passes with 80 left and fails with
    // 79. The remaining points must be set before the cards are made, which setTabelView does.
    ecoOk_ = !ecoNeeded_ || dataManager()->getRemainCheckEcoPoint() >= *ecoNeeded_;

    setBackground(ecoOk_ ? CardBack::kDefault : CardBack::kLacking, {10, 30});
    if (!ecoOk_) addLock();
    DoInitItemIcon();
    addName(dataManager()->getLocaleItemName(item_->getObjID()), 280);
    // The install button stays active when points are lacking and just changes its sound, because
    // DoInstallButton then tells the player the reason.
    auto* buttons = addButtons(background_, this,
                               {{"archive_btnSellS", fromTop(16, 290), &StoreHouseItem::DoUnitSellButton,
                                 Anchor::kTopLeft, kSellTag},
                                {.name = "archive_btnInstallS",
                                 .at = fromTop(126, 290),
                                 .call = &StoreHouseItem::DoInstallButton,
                                 .tag = kInstallTag,
                                 .sound = ecoOk_ ? kClickSound : "UI_notice_NPC"}});
    if (buttons) buttons->setTag(kButtonsTag);
    // A vault counts as one, whatever amount its entry holds.
    addMarks(item_->getObjType() == otVault ? 1 : entry->getAmount());
    addSize();
    DoDrawEco();
    addAmountBadge(item_, {cardSize().width + 6, 64 + cardSize().height / 2});
    return true;
}

void StoreHouseItem::DoInitItemIcon()
{
    OBJECT_TYPE type = item_->getObjType();
    if (type == otBackground || type == otFieldScenery) {
        place(background_, fitted(itemPicture(item_), {270, 200}), fromMiddle(0, 42), Anchor::kMiddle);
    } else if (type == otTile) {
        place(background_, fitted(itemPicture(item_), {135, 100}, 2), fromMiddle(0, -54), Anchor::kBottom);
    } else {
        // A landmark shows the picture of the upgrade step it has reached. Without data for that
        // step, the item's own picture is used.
        Ref<MapObj> step = type == otLandMark ? dataManager()->getLandmarkUpgradeInfo(
                                                    item_->getObjID(), item_->getUserUpgradeStep())
                                              : nullptr;
        place(background_, fitted(objectPicture((step ? step : item_)->getRes_id()), {127, 99}, 2),
              fromMiddle(0, -50), Anchor::kBottom);
    }
}

// Adds the count. Objects that produce goods also get their upgrade step and the detail button.
void StoreHouseItem::addMarks(int count)
{
    OBJECT_TYPE type = item_->getObjType();
    if (isLook(type))
        addLabel(background_, localeText(Text::kStoredCount, getCurrencyFormat(count)),
                 {Anchor::kTop, {0, -253}}, {}, Anchor::kTop);
    else
        addLabel(background_, localeText(Text::kTimes, getCurrencyFormat(count)), fromTopRight(20, 253), {},
                 Anchor::kTopRight);
    if (!ecoNeeded_) return;
    int step = item_->getUserUpgradeStep();
    // The picture's number is one above the step, so step 1 shows archive_up_g2 and step 0 shows
    // no mark.
    if (step > 0 && type != otVault)
        place(background_, formatText("archive_up_g%d@2x.png", step + 1), fromTop(10, 44));
    addInfoButton("archive_btnDetail", item_, belowTop(64, 170), {4, belowTop(0, type == otVault ? 0 : 30).y},
                  true);
}

void StoreHouseItem::addSize()
{
    constexpr OutlineStyle kSize{.color = Ink::kPaleGreen, .edge = Ink::kMetEdge};
    float y = aboveBottom(0, 165).y;
    // Field scenery without a size of its own gets the text for the size of the town.
    if (hasSize(item_))
        addOutlinedLabel(this, sizeText(item_), {30, y}, kSize);
    else if (item_->getObjType() == otFieldScenery)
        addOutlinedLabel(this, localeText(Text::kTownSize), {30, y}, kSize);
    if (item_->getObjType() == otLandMark && UpdateConfig::getLANDMARK_ENABLE()) {
        addOutlinedLabel(this, localeText(Text::kLevel, item_->getUserUpgradeStep()),
                         {cardSize().width - 10, y}, {.edge = Ink::kGreen}, Anchor::kTopRight);
    }
}

void StoreHouseItem::DoDrawEco()
{
    // Need and gain share one line of the card, so an object shows one or the other. Looks that
    // need no points show neither.
    if (ecoNeeded_)
        DoCreateBulletIconText(UIIcon::kEcoNeed, *ecoNeeded_, kBulletBox, Slot::kLine2, ecoOk_);
    else if (!isLook(item_->getObjType()))
        DoCreateBulletIconText(UIIcon::kEcoGain, item_->getOption_eco(), kBulletBox, Slot::kLine2, true);
}

void StoreHouseItem::DoUnitSellButton()
{
    // The expiry time is in milliseconds and the server time in seconds. An expiry of 5999 becomes
    // 5, so the vault counts as expired from second 5 on.
    bool expired = item_->getObjType() == otVault && item_->getExpireTime() / 1000 <= serverSeconds();
    // Writing the 0 into the record makes the question, the sale and later readers of item_ agree
    // on the price.
    if (expired) item_->setSell_gamecash(0);
    int price = item_->getSell_gamecash();
    if (!checkRoomForGold(price)) return;
    // The callback keeps the price shown in the question, so the sale uses the amount the player
    // agreed to.
    THAlertView::ask(localeText(Text::kSellStored, getCurrencyFormat(price)),
                     {this, [this, price] { sell(price); }}, kTradeQuestion);
}

void StoreHouseItem::sell(int price)
{
    SoundUtil::playSound("effect_GoldUp");
    // Marks the object as coming from the storage before the record is handed on. DoInstallButton
    // does the same.
    item_->setInstall_type(fromStorage);
    userState()->sellStorageItem(item_, price);
    // An object sold for nothing, such as an expired vault, shows no gold.
    if (price > 0) {
        // The effect lies over the window because the rebuild below removes this card. Its place
        // is worked out in world coordinates while the card is still there, 70 right of and 320
        // below the card's top left corner.
        Point top = background_->convertToWorldSpace(fromTop(0, 0).on(background_)) *
                    UINode::UI_CONTENT_SCALE_FACTOR();
        Point sellButton = top + Point{70, -320};
        InventorySellObjectInfoView::addOverWindow(item_, price, sellButton)->doInitial();
    }
    // Must stay last, as the rebuild removes the row that holds this card. If the house view is
    // already closed, nothing is rebuilt.
    callIf(uiManager()->getMyHouseView(), &MyHouseView::reSetStorageController,
           uiManager()->getSelectedMyHouseSubTabType());
}

void StoreHouseItem::DoInstallButton()
{
    // The card stays in the storage, and the player gets a message in place of the install step.
    if (!ecoOk_) return THAlertView::notify(localeText(Text::kTownNeedsEcoPoints));
    item_->setInstall_type(fromStorage);
    uiManager()->installObject(item_);
}
