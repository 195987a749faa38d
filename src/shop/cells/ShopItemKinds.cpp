/*
 * Builds the shop cards of the objects that belong to the town, from sheds and trees to vaults,
 * scenery and town extensions. Apart from the vault, each kind runs ShopItem::DoInitial() and then
 * adds its own prices and lines in fixed slots. Locks come last, as they depend on the outcome of
 * the checks. The hooks DoInitItemBg() and DoInitItemIcon() let a kind change what it requires and
 * which picture it shows. A town extension also replaces the purchase, with a question whose
 * answer returns to the card.
 */
#include "shop/cells/ShopItemKinds.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/tables/UIPositions.h"
#include "data/util/Bounds.h"
#include "data/util/SoundUtil.h"
#include "engine/scene/Sprite.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

using namespace Need;
using namespace Slot;
using enum Currency;

namespace {

constexpr Size kNarrowBox{127, 99};
constexpr float kPictureBottom = 155;

}  // namespace

void ShopStructItem::DoInitial()
{
    ShopItem::DoInitial();
    addProducerLines();
    addProductButton("shop_btnDetail", item_);
    addLockUnlessEnabled();
}

void ShopTreeItem::DoInitial()
{
    ShopItem::DoInitial();
    addFirstPrice({Gold, Cash}, kLine1);
    addMissingHouseLevel(kLine3);
    // The last argument is false when the eco check failed, which marks the amount as not met.
    addBullet(UIIcon::kEcoNeed, item_->getReq_eco(), kLine4, has(kEco));
    addProductButton("shop_btnDetail2", item_);
    addLockUnlessEnabled();
}

void ShopSocialItem::DoInitial()
{
    ShopItem::DoInitial();
    addFirstPrice({Hearts, Cash}, kLine1);
    addBullet(UIIcon::kEcoGain, item_->getOption_eco(), kLine4);
    addLockUnlessEnabled();
}

// ---------------------------------------------------------------- Decorations

void ShopObjectItem::DoInitial()
{
    // Must run before ShopItem::DoInitial(). A need counts as met until a check records it as
    // lacking, so a later check would come too late for a background that asks has(kFriends).
    checkFriends();
    ShopItem::DoInitial();
    addDecorationLines();
    addLockUnlessEnabled();
}

void ShopObjectItem::DoInitItemBg()
{
    // Only producers and trees use up eco points. For other decorations a lack of them doesn't
    // prevent the purchase.
    bool usesEco = isProducer() || item_->getObjType() == otTree;
    // A theme needs nothing but the town, and it has the same back whether or not that is met.
    if (item_->getObjType() == otTheme)
        offer(has(kTown), CardBack::kTheme, CardBack::kTheme);
    else
        offer(has(kLevel | kMoney | kFriends | kLimit | kTown) && (!usesEco || has(kEco)));
}

void ShopObjectItem::DoInitItemIcon()
{
    int resourceId = item_->getRes_id();
    // A theme without animation data has a still picture of its own, named after its resource.
    // Everything else goes through objectPicture() and is fitted into the narrow box.
    if (item_->getObjType() == otTheme && !dataManager()->getAnimationInfo(resourceId))
        place(this, formatText("Theme_%d@2x.png", resourceId), belowTop(0, 188), Anchor::kMiddle);
    else
        addPicture(objectPicture(resourceId), kPictureBottom, kNarrowBox);
}

// ---------------------------------------------------------------- Restaurant and vaults

bool ShopVaultItem::givesEco() const { return item_->getOption_eco() > 0; }

// Does the whole sequence itself instead of calling ShopItem::DoInitial(), because kEco has a
// special meaning here. All checks must come before DoInitItemBg(), which reads their results
// through has().
void ShopVaultItem::DoInitial()
{
    auto* data = dataManager();
    checkLevels();
    checkMoney();
    checkFriends();
    checkLimit();
    // The sum is made in 64 bits, so that two large values can't overflow, and it never falls
    // below 0. With a requirement of 10 and a surcharge of -15 the need is 0, not -5.
    int64_t eco = std::max<int64_t>(int64_t(item_->getReq_eco()) + data->getFactoryEcoEffective(), 0);
    // For the restaurant kEco stands for the house level, as it gives eco points and uses none.
    // Both kinds can then share the one list of needs in DoInitItemBg().
    require(kEco, givesEco() ? has(kHouse) : data->remainEcoPoint() >= eco);
    DoInitItemBg();
    DoInitItemIcon();
    addTitle();
    addFirstPrice({Gold, Cash, Hearts}, kLine2);
    if (givesEco()) {
        addLevel();
        addLimit(-38, 90);
        addBullet(UIIcon::kHouseLevel, item_->getReq_houseLevel(), kLine3, has(kHouse));
        addBullet(UIIcon::kEcoGain, item_->getOption_eco(), kLine4);
    } else {
        // A vault shows its level only while the player hasn't reached it. The restaurant shows it
        // in either case.
        if (!has(kLevel)) addLevel(30);
        addLimit(0);
        addBullet(UIIcon::kBuildTime, data->convertSecToHMS(item_->getTime_construct()), kLine3);
        addEcoUse(data->getFactoryEcoEffective(), kLine4);
        addProductButton("shop_btnDetail2", item_);
    }
    addLockUnlessEnabled();
}

void ShopVaultItem::DoInitItemBg()
{
    offer(has(kLevel | kEco | kMoney | kFriends | kLimit));
    addAmountBadge(item_);
}

void ShopVaultItem::DoInitItemIcon()
{
    int resourceId = item_->getRes_id();
    addPicture(givesEco() ? shopPicture(resourceId) : assetPicture("%d.png", resourceId), kPictureBottom,
               kNarrowBox);
}

// ---------------------------------------------------------------- Scenery

void ShopBgLandscapeObjectItem::DoInitial()
{
    ShopItem::DoInitial();
    // Field scenery without a size of its own is labelled with the town size instead.
    if (!hasSize(item_) && uiManager()->getSelectedBgShopTabType() == ShopTab::kFieldScenery)
        addSizeLabel(localeText(Text::kTownSize), 90);
    addFirstPrice({Gold, Cash, Hearts}, kLine2);
    // Scenery that the player already owns gets no lock. DoInitItemIcon() puts the sold-out label
    // on it.
    if (!buyable_ && !inStorage_) addLock(has(kTown));
}

void ShopBgLandscapeObjectItem::DoInitItemIcon()
{
    addHangingPicture(picture(formatText("Bg_%d@2x.png", item_->getRes_id())));
    if (inStorage_) place(this, "shop_label_soldout@2x.png", belowTop(0, 48), Anchor::kTop);
}

// ---------------------------------------------------------------- Town extensions

void ShopMapItem::DoInitial()
{
    ShopItem::DoInitial();
    addFirstPrice({Hearts, Cash}, kLine1);
    // The object's size is the size after the extension, so the town must now be smaller by
    // kTownGrowth. If the growth were 4, an extension to 40 by 40 would need a town of 36 by 36.
    const int width = boundedSum(item_->getObjWidth(), -kTownGrowth),
              height = boundedSum(item_->getObjHeight(), -kTownGrowth), size = dataManager()->getTownSize();
    // The size must match exactly. A town that is already larger fails as well, which keeps the
    // extensions in order.
    addLine(localeText(Text::kNeedsTownSize, width, height), kLowerText, width == size && height == size);
    // The eco line appears only for an extension that has a price in hearts as well as an eco
    // requirement.
    if (item_->getReq_eco() > 0 && item_->getBuy_heart() > 0)
        addLine(localeText(Text::kNeedsEcoPoints, getCurrencyFormat(item_->getReq_eco())), kUpperText,
                has(kEco));
    addLockUnlessEnabled();
}

void ShopMapItem::DoInitItemIcon() { place(this, "Shop_Item_MapIcon@2x.png", belowTop(0, 48), Anchor::kTop); }

void ShopMapItem::addLine(const std::string& text, int slot, bool met)
{
    constexpr Color kUnmet{179, 40, 33};
    // Spanish text is set smaller, at 21 instead of 24, within the same box of 266 by 24.
    addLabel(this, text, SHOP_ICON_VALUE_LOC_LIST[size_t(slot)] + bullets_,
             {.size = dataManager()->getLanguage() == Language::kSpanish ? 21.0f : 24.0f,
              .width = 266,
              .color = met ? Ink::kBrown : kUnmet,
              .height = 24});
}

void ShopMapItem::actionItem()
{
    uiManager()->setnowThalertView(true);
    beginExtension();
    THAlertView::ask(localeText(Text::kExpandTown, dataManager()->getLocaleItemName(item_->getObjID())), this,
                     kExtendQuestion);
}

void ShopMapItem::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    // Cleared for every answer, before the button is checked. Otherwise the flag set in
    // actionItem() would stay on after a refusal.
    uiManager()->setnowThalertView(false);
    if (button != AlertButton::kOk) return;
    SoundUtil::playSound("effect_ExpandMap");
    userState()->extendMap(item_);
}
