/*
 * Builds a shop card and answers taps on it, as the base class for more specialised cards. init()
 * stores the record and runs DoInitial(), whose checks note what the player lacks; the background
 * step turns those notes into buyable_ and enabled_, and the texts and locks added afterwards read
 * them. A finished touch goes to the tutorial first. Otherwise tapped() schedules actionItem() for
 * a buyable card or explains why it is locked. From there an item is placed in the town, sown, or
 * bought through a request.
 */
#include "shop/cells/ShopItem.h"

#include "data/codes/BulkActions.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/ShopTabs.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Bounds.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/tutorial/TutorialArrow.h"
#include "shop/main/ShopPages.h"
#include "shop/main/ShopView.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

using namespace Need;

namespace {

// The needs shared by most kinds of item. Eco points and limits are added only for the types they
// apply to.
constexpr unsigned kBasics = kLevel | kHouse | kMoney | kTown;

// DoInitial() asks this both before checking the limit and before showing it, so the two stay in
// step.
bool countsLimits() { return UpdateConfig::getSKY_SYSTEM() && !gameManager()->isTutorial(); }

// Whether the tab shows objects, backgrounds or cash. All other tabs belong to the farm.
bool isAmongObjects(SHOP_TAB_TYPE tab)
{
    using namespace ShopTab;
    // Need has a kCash as well, and both namespaces are in use here, so this one must be written
    // with its namespace.
    constexpr SHOP_TAB_TYPE kTabs[] = {
        kObjects,     ShopTab::kCash, kRoads,        kAccessories,  kNature,        kVehicles, kHouses,
        kBackgrounds, kTiles,         kFieldScenery, kGoldExchange, kHeartExchange, kTickets,  kCoupons};
    return std::ranges::count(kTabs, tab) > 0;
}

}  // namespace

bool ShopItem::init(MapObj* item)
{
    // Nothing is built without a record, so the other methods can use item_ without testing it.
    if (!item) return false;
    item_ = item;
    DoInitial();
    return true;
}

void ShopItem::DoInitial()
{
    // All the needs are settled before DoInitItemBg(), which reads them to choose the background
    // and set buyable_ and enabled_. A check moved below it would come too late.
    require(kTown, ownsTown(item_->getTownIndex()));
    checkLevels();
    checkMoney();
    require(kEco, hasEnoughEco());
    if (item_->getObjType() != otFactory && countsLimits()) checkLimit();
    DoInitItemBg();
    DoInitItemIcon();
    addTitle();
    if (item_->getObjType() != otLandMark)
        addLevel();
    else if (!has(kLevel))
        addLevel(-76);  // the detail button covers the usual place of the level
    if (!countsLimits()) return;
    if (item_->getObjType() == otThemePark)
        addLimit(has(kHouse) ? 30 : 64);
    else
        addLimit(item_->getObjType() == otCoupon ? 0 : -38);
}

// ---------------------------------------------------------------- What the player lacks

void ShopItem::checkLevels()
{
    require(kHouse, dataManager()->getHouseLevel() >= item_->getReq_houseLevel());
    require(kLevel, dataManager()->getMyLevel() >= item_->getReq_level());
}

void ShopItem::checkMoney()
{
    // Each currency is checked separately, so a card can mark exactly the price that the player
    // can't pay.
    require(kGold, canPay(priceIn(Currency::Gold, item_)));
    require(kCash, canPay(priceIn(Currency::Cash, item_)));
    require(kHearts, canPay(priceIn(Currency::Hearts, item_)));
}

void ShopItem::checkFriends()
{
    require(kFriends, dataManager()->getFriendCount() >= item_->getReq_friendCount());
}

void ShopItem::checkLimit()
{
    // A limit of zero or less means there is none, so nothing is counted.
    if (item_->getLimitCount() <= 0) return;
    owned_ = dataManager()->countLimitItem(item_);
    // With a limit of 3, a player who owns 2 can buy another, and one who owns 3 can't.
    require(kLimit, owned_ < item_->getLimitCount());
}

bool ShopItem::hasEnoughEco() const
{
    int64_t needed = item_->getReq_eco();
    int left = dataManager()->getRemainCheckEcoPoint();
    // A field map is measured against all the eco points, not those left over, so it is answered
    // before a negative remainder rules out the rest.
    if (item_->getObjType() == otFieldMap) return needed < 1 || dataManager()->getEcoPoint() >= needed;
    if (left < 0) return false;
    // An empty field and a producer need their surcharge on top. A field that needs 10 with a
    // surcharge of 5 requires 15 points left; 14 are too few.
    if (item_->getObjType() == otEmptyField) return left >= needed + dataManager()->getCropEcoEffective();
    if (isProducer()) return left >= needed + dataManager()->getViewFactoryEcoEffective();
    // Of the remaining types only trees use up the points left. The others pass as long as the
    // remainder isn't negative.
    return item_->getObjType() != otTree || left >= needed;
}

int ShopItem::ecoNeeded(int surcharge) const
{
    // A negative surcharge counts as 0, so it can't lower the item's own need.
    return boundedSum(item_->getReq_eco(), std::max(surcharge, 0));
}

bool ShopItem::isProducer() const { return makesGoods(item_->getObjType()); }

// ---------------------------------------------------------------- Background

void ShopItem::DoInitItemBg()
{
    // The open tab decides which rules apply, so one type of item can be judged differently in
    // different tabs.
    if (isAmongObjects(uiManager()->getSelectedShopTabType()))
        offerAmongObjects();
    else
        offerAmongFarm();
    // Must follow the offers, which set both flags. It also covers items whose own rule doesn't
    // ask for the town, such as scenery.
    if (!has(kTown)) buyable_ = enabled_ = false;
    addAmountBadge(item_);
}

void ShopItem::offer(bool available, const char* back, const char* lackingBack)
{
    setBackground(available ? back : lackingBack);
    // Sets both flags alike. Where a tap should still be answered on a lacking card, the caller
    // changes buyable_ afterwards.
    buyable_ = enabled_ = available;
}

void ShopItem::offerAmongObjects()
{
    if (isProducer() || item_->getObjType() == otTree) return offer(has(kBasics | kEco | kLimit));
    switch (item_->getObjType()) {
        case otBackground:
        case otFieldScenery:
            return offerScenery();
        case otCashPack:
            // A pack with a purchase limit is offered whatever else is lacking, except for the
            // town, which DoInitItemBg() tests afterwards.
            if (item_->getBuy_limit() > 0) return offer(true, "cash_stater_bg@2x.png");
            return offer(has(kCash),
                         isJuniorPack(item_->getObjID()) ? "cash_junior_bg@2x.png" : CardBack::kDefault);
        case otGoldPack:
        case otHeartPack:
            return offer(has(kCash | kTown));
        case otCashCoupon:
            return offer(has(kCash | kGold | kTown));
        case otCoupon:
            return offer(has(kCash | kGold | kLimit | kTown));
        default:
            return offer(has(kBasics));
    }
}

void ShopItem::offerScenery()
{
    // Sets the background without offer(), so enabled_ keeps its value, and so does buyable_
    // outside the two tabs below.
    setBackground(CardBack::kDefault);
    SHOP_TAB_TYPE tab = uiManager()->getSelectedBgShopTabType();
    if (tab != ShopTab::kBackgrounds && tab != ShopTab::kFieldScenery) return;
    inStorage_ = dataManager()->haveItemInStorage(item_->getObjID());
    // An item that already lies in storage can't be bought again. tapped() reads inStorage_ to
    // tell this case from a locked card.
    buyable_ = !inStorage_ && has(kGold | kCash);
}

void ShopItem::offerAmongFarm()
{
    auto offerPlain = [this](bool available) { offer(available, CardBack::kPlain, CardBack::kPlainLacking); };
    // The tutorial has no sub-tabs above the crops, which leaves room for the taller card.
    auto offerCrop = [&](bool available) {
        gameManager()->isTutorial() ? offerPlain(available) : offer(available);
    };
    if (isProducer()) return offer(has(kBasics | kEco));
    int nextSize = dataManager()->getTownSize() + kTownGrowth;
    switch (item_->getObjType()) {
        case otEmptyField:
            // With 12 fields allowed and 11 owned the card is available. With 12 owned it takes
            // the lacking background.
            offerCrop(dataManager()->getShopEmptyFieldInfo() > dataManager()->getCropFieldCount() &&
                      has(kEco | kTown));
            // Has to follow offerCrop(), which gives buyable_ the same value as enabled_.
            buyable_ = has(kEco);  // at the limit the card stays active, and a tap explains the limit
            return;
        case otCrop:
            return offerCrop(has(kBasics));
        case otTree:
            return offerPlain(has(kBasics | kEco));
        case otFieldMap:
            // Land is sold one step at a time: both sides must equal the present town size plus
            // kTownGrowth. Maps of other sizes show as lacking.
            return offerPlain(item_->getObjWidth() == nextSize && item_->getObjHeight() == nextSize &&
                              has(kBasics | kEco));
        default:
            return offerPlain(has(kBasics));
    }
}

// ---------------------------------------------------------------- Parts

void ShopItem::DoInitItemIcon()
{
    // Crops and fields use the tall position only in the tutorial, where their card is taller.
    // Other items use it unless they are producers.
    bool isCrop = item_->getObjType() == otEmptyField || item_->getObjType() == otCrop;
    addObjectPicture(isCrop ? gameManager()->isTutorial() : !isProducer());
}

void ShopItem::addObjectPicture(bool tall)
{
    int type = item_->getObjType();
    // This picture lies beneath the crop's own. An empty field shows it alone.
    if (type == otEmptyField || type == otCrop)
        place(this, fitted(assetPicture("%d.png", 0), kObjectBox, 2), aboveBottom(0, tall ? 280 : 240),
              Anchor::kTop);
    if (type != otEmptyField) addPicture(objectPicture(item_->getRes_id()), tall ? 195 : 155);
}

void ShopItem::addTitle()
{
    addName(item_->getObjType() == otFreeOffer ? "FREE SEED"
                                               : dataManager()->getLocaleItemName(item_->getObjID()));
    DoShowNewIcon();
    addSizeLabel(item_);
}

Node* ShopItem::addLevel(float lift)
{
    // Without a required level no label is made, so callers have to expect a null pointer.
    // addLimit() does the same for an item without a limit.
    if (item_->getReq_level() <= 0) return nullptr;
    return addRequirement(formatText("Lv.%d", item_->getReq_level()), has(kLevel), lift);
}

Node* ShopItem::addLimit(float lift, float width)
{
    if (item_->getLimitCount() <= 0) return nullptr;
    return addRequirement(formatText("%d/%d", owned_, item_->getLimitCount()), has(kLimit), lift, width);
}

void ShopItem::addFirstPrice(std::initializer_list<Currency> currencies, int slot)
{
    // An item with no price in the given currencies gets no line, and the slot stays empty.
    if (auto price = priceOf(item_, currencies)) addPriceBullet(*price, slot);
}

void ShopItem::addBullet(UI_ICON_TYPE icon, int amount, int slot, bool enough)
{
    DoCreateBulletIconText(icon, amount, kBulletBox, slot, enough);
}

void ShopItem::addBullet(UI_ICON_TYPE icon, const std::string& text, int slot)
{
    DoCreateBulletIconText(icon, text, kBulletBox, slot, true);
}

void ShopItem::addMissingHouseLevel(int slot)
{
    // The line appears only while the level is missing, so it is always marked as not enough.
    if (has(kHouse)) return;
    // Text that lies over the picture needs an outline to be readable.
    DoCreateBulletIconText(UIIcon::kHouseLevel, item_->getReq_houseLevel(), kBulletBox, slot, false,
                           slot == Slot::kOnPicture);
}

void ShopItem::addEcoUse(int surcharge, int slot)
{
    int needed = ecoNeeded(surcharge);
    // Only the points not yet in use count: with 100 points and 70 used, 30 are free, which covers
    // a need of 30 but not of 31.
    int free = boundedDifference(dataManager()->getEcoPoint(), dataManager()->getUsedEcoPoint());
    addBullet(UIIcon::kEcoNeed, needed, slot, free >= needed);
}

void ShopItem::addProducerLines()
{
    addFirstPrice({Currency::Gold, Currency::Cash}, Slot::kLine2);
    addMissingHouseLevel(Slot::kOnPicture);
    addBullet(UIIcon::kBuildTime, dataManager()->convertSecToHMS(item_->getTime_construct()), Slot::kLine3);
    addBullet(UIIcon::kEcoNeed, ecoNeeded(dataManager()->getViewFactoryEcoEffective()), Slot::kLine4,
              has(kEco));
}

void ShopItem::addDecorationLines(float panelDown)
{
    addFirstPrice({Currency::Gold, Currency::Cash}, Slot::kLine2);
    if (item_->getReq_friendCount() > 0)
        addBullet(UIIcon::kFriends, item_->getReq_friendCount(), Slot::kLowerRight, has(kFriends));
    if (item_->getOption_eco() > 0) addBullet(UIIcon::kEcoGain, item_->getOption_eco(), Slot::kLine4);
    if (item_->getObjType() == otLandMark && UpdateConfig::getLANDMARK_ENABLE())
        addInfoButton("archive_btnDetail", item_, belowTop(64, 170), {4, belowTop(0, panelDown).y});
}

void ShopItem::addLockUnlessEnabled()
{
    if (!enabled_) addLock(has(kTown));
}

// ---------------------------------------------------------------- Packs of cash

void ShopItem::addPackLines(int priceSlot)
{
    if (item_->getBuy_money() > 0)
        DoCreateBulletIconText(UIIcon::kDollar, moneyText(), kWideBox, priceSlot, true);
    addGain(UIIcon::kCashGain, item_->getSell_hardcash());
    if (int gold = bonusGold(); gold > 0)
        DoCreateBulletIconText(UIIcon::kGoldGain, localeText(Text::kGain, getCurrencyFormat(gold)), kWideBox,
                               Slot::kLine4, true);
}

void ShopItem::addGain(UI_ICON_TYPE icon, int amount)
{
    if (amount > 0)
        DoCreateBulletIconText(icon, localeText(Text::kAmount, getCurrencyFormat(amount)), kWideBox,
                               Slot::kLine3, Ink::kGain);
}

int ShopItem::bonusGold() const
{
    constexpr REWARD_TYPE kGoldReward = 1;
    // Rewards of other types count as 0, which makes the callers leave out the line for gold.
    return item_->getRewardType() == kGoldReward ? item_->getRewardValue() : 0;
}

// Always two decimals, so 4.9 becomes "4.90".
std::string ShopItem::moneyText() const { return formatText("%0.2f", item_->getBuy_money()); }

// ---------------------------------------------------------------- Taps

bool ShopItem::ccTouchBegan(Touch* touch) { return touched_ = Card::ccTouchBegan(touch); }

void ShopItem::ccTouchEnded(Touch* touch)
{
    // Clearing the flag while reading it makes each touch count once. A touch that didn't begin on
    // this card ends the test early and can't move the tutorial on.
    if (std::exchange(touched_, false) && !answerTutorial()) Card::ccTouchEnded(touch);
}

// Returns true when the tutorial waits for a certain card. Taps on other cards then do nothing.
bool ShopItem::answerTutorial()
{
    bool wantsSeed = tutorialAt(TutorialStep::kChooseSeed);
    if (!wantsSeed && !tutorialAt(TutorialStep::kChooseObjectTab) && !tutorialAt(TutorialStep::kChooseObject))
        return false;
    int id = item_->getObjID();
    if ((wantsSeed && id == TutorialObject::kCrop) || id == TutorialObject::kDecoration) {
        // After a break, the shop opens with the right tab, which then needn't be pressed.
        if (tutorialAt(TutorialStep::kChooseObjectTab)) gameManager()->tutorialNextStep();
        // If the tutorial was still waiting for the tab, this is the second step forward: one for
        // the tab, one for the object.
        gameManager()->tutorialNextStep();
        // Called directly, so the test of buyable_ in tapped() doesn't apply to the tutorial's
        // card.
        actionItem();
    }
    return true;
}

void ShopItem::tapped()
{
    if (item_->getObjType() == otFieldMap && !checkAccount()) return;
    if (item_->getObjType() == otTheme) {
        // A theme isn't bought. The tap asks the object page to show what belongs to it.
        callIf(callIf(uiManager()->getShopView(), &ShopView::getObjectShopView), &ObjectShopView::showTheme,
               item_->getTheme());
    } else if (buyable_) {
        // Scheduled instead of called, so that the action runs after the touch has been handled.
        scheduleOnce(&ShopItem::actionItem, 0);
    } else if (!inStorage_) {
        // An item in storage isn't locked, so there is nothing to explain and the tap has no
        // effect.
        explainLock(item_->getTownIndex());
    }
}

void ShopItem::actionItem()
{
    Ref<MapObj> copy = MapObj::mapObjWithID(item_->getObjID());
    // An ID without a record ends the tap before anything is played, sown or placed.
    if (!copy) return;
    int type = copy->getObjType();
    // Added up in 64 bits, so that a large need and the surcharge can't overflow. The points are
    // compared anew at the tap, since they may have changed after the card was built.
    int64_t eco = int64_t(copy->getReq_eco()) + (isProducer() ? dataManager()->getFactoryEcoEffective() : 0);
    if ((type == otTree || isProducer()) && eco > dataManager()->remainEcoPoint()) {
        SoundUtil::playSound("UI_notice_NPC");
        return THAlertView::notify(localeText(Text::kTownNeedsEcoPoints));
    }
    // This is the explanation for which offerAmongFarm() leaves the field's card buyable at the
    // limit.
    if (type == otEmptyField && !dataManager()->canHaveMoreField())
        return THAlertView::notify(localeText(Text::kFieldLimitReached));

    click();
    // In the crop choice mode the seed goes into all empty fields at once. Otherwise the player
    // starts sowing with it.
    if (type == otCrop)
        return uiManager()->getMenuMode() == MenuMode::kCropChoice ? sowAllFields()
                                                                   : uiManager()->startSow(copy);
    // ShopCashGoldItem and ShopMapItem override actionItem()
    if (type == otCashPack || type == otFieldMap) return;
    // A landmark begins at step 1 without collected points, and this state is registered before
    // the landmark is placed.
    if (type == otLandMark) {
        copy->setUserUpgradeStep(1);
        copy->setSumEcoPoint(0);
        dataManager()->addExtendObjectInfo(copy.get());
    }
    uiManager()->placeShopItem(copy);
}

void ShopItem::sowAllFields()
{
    constexpr int kShortOfCash = 6, kSowForCash = 239;
    // The price of one seed times the empty fields: at 5 gold and 12 fields, 60 gold.
    auto forAll = [this](Currency currency) {
        return Price{currency, priceIn(currency, item_).amount * dataManager()->getEmptyCropFieldCount()};
    };
    if (!checkFunds(forAll(Currency::Gold))) return;
    if (!checkFunds(
            forAll(Currency::Cash), [] { uiManager()->closeAtOnceSelectCropView(); }, kShortOfCash))
        return;
    // A seed without a cash price is sown at once, while spending cash needs the player's consent
    // first.
    if (item_->getBuy_hardcash() < 1) return startSowingAll();
    confirmPayment(forAll(Currency::Cash), {this, &ShopItem::startSowingAll}, kSowForCash);
}

void ShopItem::startSowingAll()
{
    // The seed is handed over before the crop view closes, so nothing after that needs this card's
    // item_.
    uiManager()->setSelectedShopInfo(item_);
    // Only reset once sowAllFields() has worked out its prices, which multiply by this count and
    // would otherwise come to 0.
    dataManager()->setEmptyCropFieldCount(0);
    click();
    uiManager()->closeAtOnceSelectCropView();
    SoundUtil::playSound("effect_HeartDown");
    uiManager()->openAtOnceDoing(BulkAction::kSow);
}

// ---------------------------------------------------------------- Purchases that need no placing

void ShopItem::beginExtension()
{
    // Nothing is paid here. The item and the mode are only stored in the screen manager for the
    // extension that follows.
    click();
    uiManager()->setSelectedShopInfo(item_);
    uiManager()->setUserAction(UserAction::kExtending);
}

void ShopItem::requestExchangeOrCoupon()
{
    // Types other than these four send no request.
    int id = item_->getObjID(), type = item_->getObjType();
    if (type == otGoldPack || type == otHeartPack) userState()->requestExchangeItem(id);
    if (type == otCashCoupon || type == otCoupon) userState()->requestBuyCoupon(id, type);
}
