/*
 * Shows either the present house beside its next level, with requirements and two pay buttons, or
 * the cards of the skins. selectSubTab stores the tab in the UI manager and calls SelectedSkin or
 * selected_upgrade_helper, which replace page_ and draw it anew from the data store. The
 * comparison checks the requirements before it adds the buttons, because their state depends on
 * the result. A tap leads through askToUpgrade to DoUpgradeMyHouse once the player agrees. In the
 * tutorial there are no tabs, and the layout leaves room for the guide.
 */
#include "house/home/MyHouseUpgradeView.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/Languages.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/House.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "house/home/HouseLook.h"
#include "house/home/MyHouseView.h"
#include "quest/tutorial/TutorialArrow.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/parts/Card.h"
#include "ui/parts/EmptyList.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

namespace {

// A price of -1 means that the currency is not accepted, unlike 0, which means free.
constexpr int kFirstSkinLevel = 6, kNotForSale = -1;
constexpr int kGoldQuestion = 5001, kCashQuestion = 5002;
constexpr float kPanelTop = 450, kPanelWidth = 960;
constexpr float kNowHalf = 240, kNextHalf = 710;  // the middle of each half: the present house and the next
constexpr float kShadow = 0.27f;  // the lower part of a house's picture, which holds only the shadow

// Where a house and its texts go, in the units of onPanel: `middle` and `textEdge` run across the
// 960 wide panel, and `ground` counts down from its top. `ground` is the line where the house
// seems to stand; the shadow in its picture reaches below it.
struct HousePlace {
    float height;  // of the picture
    float middle, ground, textEdge;
    Point textAnchor;
};
constexpr HousePlace kPresentHouse{290, kNowHalf, 262, 28, Anchor::kTopLeft},
    kHouseBesideGuide{230, 352, 262, 458, Anchor::kTopRight},
    kNextHouse{400, kNextHalf, 342, 932, Anchor::kTopRight};

// The worn skin's entry for a house level. The tutorial shows no skins.
Ref<MapObj> wornAt(int level)
{
    // Asks for this exact level. Without such an entry the result is null, and housePicture then
    // draws the plain house.
    return gameManager()->isTutorial() ? nullptr : skinAtLevel(appliedSkin(), level);
}

// The eco points that the house gives at this level, with the worn skin.
int ecoAt(int level) { return dataManager()->getHouseEco(appliedSkin(), level); }

// The plain house, the player's own skins, then the skins on sale. A skin with a gold price and a cash price
// gets a card for each.
Ref<Array> skinOffers()
{
    int level = dataManager()->getHouseLevel();
    std::vector<Ref<MapObj>> owned, onSale;
    // Below level 6 no skins are looked up, so the plain house is the only offer.
    for (auto& skin : all<MapObj>(
             level < kFirstSkinLevel ? nullptr : dataManager()->getShopItemList(ShopTab::kHouseSkins))) {
        if (ownsSkin(skin->getObjID())) {
            // A skin with fewer than two prices stays one card.
            owned.push_back(skin);
        } else if (skin->getBuy_gamecash() < 1 || skin->getBuy_hardcash() < 1) {
            onSale.push_back(skin);
        } else {
            // The prices are cleared on new objects, so the shop's own entry keeps both. A skin
            // for 500 gold or 20 cash becomes one card with only the 500 and one with only the 20.
            // The gold card needs its cash price at 0, because skinPrice chooses cash whenever
            // there is a cash price.
            onSale.emplace_back(make<MapObj>(skin.get()))->setBuy_hardcash(0);
            onSale.emplace_back(make<MapObj>(skin.get()))->setBuy_gamecash(0);
        }
    }
    // Owned skins with the same sort index keep the shop's order. Skins on sale are not sorted and
    // stay in that order too.
    std::ranges::stable_sort(owned, {}, [](auto& skin) { return skin->getSortIndex(); });
    auto offers = make<Array>();
    offers->add(dataManager()->getHouseUpgradeInfo(level));
    for (auto& skin : owned) offers->add(skin);
    for (auto& skin : onSale) offers->add(skin);
    return offers;
}

}  // namespace

bool MyHouseUpgradeView::init()
{
    if (!Layer::init()) return false;
    // Returns before the tabs are made, so tabs_ stays null throughout the tutorial.
    if (gameManager()->isTutorial()) {
        selected_upgrade_helper();
        return true;
    }
    // Any stored value other than kLevels opens the skins.
    int tab = uiManager()->getSelectedMyhouseUpgradeSubTabType() == UpgradeTab::kLevels ? UpgradeTab::kLevels
                                                                                        : UpgradeTab::kSkins;
    float skinsX = dataManager()->getLanguage() == Language::kJapanese ? 252 : 192;
    tabs_ = addTabs<MyHouseTabButton>(this, this,
                                      {houseSubTab("upgrade_SubMenu_Tab_01", 0, UpgradeTab::kLevels),
                                       houseSubTab("upgrade_SubMenu_Tab_02", skinsX, UpgradeTab::kSkins)},
                                      &MyHouseUpgradeView::selectSubTab, tab, 1);
    selectSubTab(tab);
    return true;
}

void MyHouseUpgradeView::selectSubTab(int tab)
{
    uiManager()->setSelectedMyhouseUpgradeSubTabType(tab);
    if (tab == UpgradeTab::kSkins)
        SelectedSkin();
    else
        selected_upgrade_helper();
}

void MyHouseUpgradeView::UpgrageSkin()
{
    // Moves the tab bar along with the page. callIf covers the case without a bar, as in the
    // tutorial.
    callIf(tabs_.get(), &TabBar::choose, UpgradeTab::kSkins);
    selectSubTab(UpgradeTab::kSkins);
}

void MyHouseUpgradeView::SelectedSkin()
{
    Node* page = replacePage(this, page_, 0);
    addHouseCards(page, skinOffers(), kHouseSkinCell);
    // At level 5 the note stands beside the plain house's card; from level 6 on the skins take
    // that space.
    if (dataManager()->getHouseLevel() < kFirstSkinLevel)
        addEmptyNote(page, "upgrade_skins@2x.png", localeText(Text::kSkinsFromLevel, kFirstSkinLevel),
                     {page->getContentSize().width * 0.65f, kPanelTop / 2});
}

// Only the warning depends on the level. Without it, a question or the list of skins may be open, and stays.
void MyHouseUpgradeView::levelChanged()
{
    // addRequirements sets warning_ when something is missing. The reference is weak, so it
    // empties when the page that holds the warning is destroyed, and no code here has to reset it.
    if (warning_) selected_upgrade_helper();
}

// ---------------------------------------------------------------- The next level

Spot MyHouseUpgradeView::onPanel(float x, float down) const { return {x * stretch_, kPanelTop - down}; }

// Draws the comparison from scratch, so it can be called again whenever the house's data or the
// player's level has changed.
void MyHouseUpgradeView::selected_upgrade_helper()
{
    bool tutorial = gameManager()->isTutorial();
    Node* page = replacePage(this, page_, 0);
    if (auto* panel = place(page, tutorial ? "upgrade_bg@2x.png" : "upgrade_bg_new@2x.png", {0, kPanelTop}))
        panel->setScaleX(page->getContentSize().width / panel->getContentSize().width);
    // Must be set before the first onPanel call. On a page 1200 wide it is 1.25, so x 240 lands at
    // 300; heights are not stretched.
    stretch_ = page->getContentSize().width / kPanelWidth;
    if (tutorial) {  // right of the guide
        place(page, "upgrade_infoBullet@2x.png", onPanel(262, 14));
        addLabel(page, localeText(Text::kBiggerHouseBenefit), onPanel(294, 18),
                 {.size = 22, .width = 155, .height = 22});
    }

    int level = dataManager()->getHouseLevel();
    auto now = dataManager()->getHouseUpgradeInfo(level),
         next = dataManager()->getHouseUpgradeInfo(level + 1);
    if (now) addHouse(*now, level, false);
    // No entry for the next level means that the house is at the top. The present house stays
    // visible, and the next half holds only this text, without requirements or buttons.
    if (!next) {
        addOutlinedLabel(page, localeText(Text::kHouseTopLevel), onPanel(kNextHalf, kPanelTop / 2 + 48),
                         {.size = 22}, Anchor::kMiddle);
        return;
    }
    addHouse(*next, level + 1, true);
    bool allowed = addRequirements(*next, level + 1);
    addPayButton(Currency::Gold, next->getBuy_gamecash(), allowed);
    addPayButton(Currency::Cash, next->getBuy_hardcash(), allowed);
    // Kept in a member because DoUpgradeMyHouse reads it later, after the player has agreed.
    // Without an entry for the present house there is nothing to compare, and it is false.
    changesSize_ =
        now && (now->getObjWidth() != next->getObjWidth() || now->getObjHeight() != next->getObjHeight());
    if (changesSize_) addCaution();
}

void MyHouseUpgradeView::addHouse(const MapObj& house, int level, bool next)
{
    const HousePlace& at = next                          ? kNextHouse
                           : gameManager()->isTutorial() ? kHouseBesideGuide
                                                         : kPresentHouse;
    // The picture is anchored at its bottom, so it is lowered by the shadow's share to put the
    // house itself on the ground line. For the next house that is 342 + 0.27 * 400 = 450, exactly
    // the panel's lower edge.
    place(page_, housePicture(wornAt(level).get(), kHouseId, level, at.height),
          onPanel(at.middle, at.ground + kShadow * at.height), Anchor::kBottom);
    addOutlinedLabel(page_, localeText(Text::kLevel, level), onPanel(at.textEdge, 68), {}, at.textAnchor);
    addOutlinedLabel(page_, sizeText(&house), onPanel(at.textEdge, 104),
                     {.color = Ink::kPaleGreen, .edge = Ink::kMetEdge}, at.textAnchor);
}

bool MyHouseUpgradeView::addRequirements(const MapObj& next, int level)
{
    bool levelOk = dataManager()->canHouseUpgrade();
    bool friendsOk = dataManager()->getFriendCount() >= next.getReq_friendCount();
    // Both levels are counted with the worn skin. If this level gives 120 and the one before it
    // 100, the text shows 120 with a gain of 20.
    const int eco = ecoAt(level);
    auto ink = [](bool met) { return met ? Ink::kBrown : Ink::kRed; };
    // Below the present house, so that nothing hides the next one. The tutorial's guide stands there.
    const Spot below = gameManager()->isTutorial() ? onPanel(kNextHalf, 346) : onPanel(kNowHalf, 422);
    if (auto* info = place(page_, "upgrade_infor_bg@2x.png", below, Anchor::kBottom)) {
        addValue(info, UIIcon::kLevel, std::to_string(next.getReq_level()), {20, 60},
                 {.color = ink(levelOk)});
        addValue(info, UIIcon::kFriends,
                 localeText(Text::kFriendsNeeded, getCurrencyFormat(next.getReq_friendCount())), {130, 60},
                 {.width = 100, .color = ink(friendsOk), .height = 24});
        addValue(info, UIIcon::kEcoGain,
                 getCurrencyFormat(eco) + " " +
                     localeText(Text::kLandmarkGain, getCurrencyFormat(eco - ecoAt(level - 1))),
                 {282, 60}, {.size = 20});
    }
    // The result is the same with or without the warning: in the tutorial an unmet requirement
    // still blocks the paid buttons, and only the red ink shows why.
    if (levelOk && friendsOk) return true;
    if (gameManager()->isTutorial()) return false;  // the guide would cover the warning
    // Remembered so that levelChanged can tell that a higher level may change this page.
    warning_ = place(page_, "upgrade_warning_bg@2x.png", onPanel(kNowHalf, 340), Anchor::kBottom);
    addLabel(warning_,
             localeText(levelOk     ? Text::kHouseNeedsFriends
                        : friendsOk ? Text::kHouseNeedsLevel
                                    : Text::kHouseNeedsLevelAndFriends),
             {Anchor::kLeft, {60, 2}}, {.size = 22, .width = 350, .color = Ink::kShort, .height = 52},
             Anchor::kLeft);
    return false;
}

void MyHouseUpgradeView::addPayButton(Currency currency, int price, bool allowed)
{
    constexpr Color kGoldEdge{130, 72, 32}, kCashEdge{40, 115, 26}, kGreyEdge{78, 78, 78};
    bool gold = currency == Currency::Gold;
    // The test for -1 comes first, since -1 is also below 1. A price of 0 is enabled even when
    // requirements are unmet; a price of 500 needs both the requirements and enough of the
    // currency.
    bool enabled = price != kNotForSale && (price < 1 || (allowed && canPay({currency, price})));
    // The -210 and 30 are added after the stretching, so the two buttons stay 240 apart at every
    // page width.
    auto* button = addButton(page_, this,
                             {.name = gold ? "upgrade_btnGold" : "upgrade_btnCash",
                              .at = onPanel(kNextHalf, 348).offset + Point{gold ? -210.f : 30.f, 0},
                              .call = [=, this] { askToUpgrade(currency, price); },
                              .tag = TutorialTag::kHouseConfirm,
                              .grey = !enabled});
    if (!button) return;
    button->setEnabled(enabled);
    std::string text = price == kNotForSale ? "--"
                       : price != 0         ? getCurrencyFormat(price)
                       : gold               ? "FREE"
                                            : "FREE ";
    addOutlinedLabel(button, text, {Anchor::kLeft, {74, 3}},
                     {.size = 32,
                      .width = gold ? 150.f : 96.f,
                      .edge = !enabled ? kGreyEdge
                              : gold   ? kGoldEdge
                                       : kCashEdge,
                      .height = 32},
                     Anchor::kLeft, 1);
    // Only the gold button gets the tutorial's arrow, and only in the step kTapHouse.
    if (gold && tutorialAt(TutorialStep::kTapHouse))
        arrow_ = TutorialArrow::add(button, ArrowPoints::kRight, {-30, button->getContentSize().height / 2});
}

void MyHouseUpgradeView::addCaution()
{
    // The negative distance puts the caution 40 above the panel's top edge.
    auto* caution = place(page_, "upgrade_caution_bg@2x.png", onPanel(452, -40));
    addLabel(caution, localeText(Text::kHouseNeedsRoom) + "\n" + localeText(Text::kChooseHousePlace),
             {Anchor::kBottom, {0, 45}},
             {.size = 22, .width = 370, .align = Align::Centre, .color = kBlack, .height = 46},
             Anchor::kMiddle);
}

void MyHouseUpgradeView::askToUpgrade(Currency currency, int price)
{
    // The arrow goes at the first tap, even if the player then declines the question.
    TutorialArrow::remove(arrow_);
    bool gold = currency == Currency::Gold;
    int tag = gold ? kGoldQuestion : kCashQuestion;
    // In another town the tap only offers the trip home. No upgrade is requested, and the player
    // has to tap again after arriving.
    if (!dataManager()->isDefaultTown()) return offerWayHome(Text::kGoToHouse, tag);
    THAlertView::ask(
        gold || price == 0 ? localeText(Text::kUpgradeHouse) : localeText(Text::kUpgradeHouseForCash, price),
        {this, [=, this] { DoUpgradeMyHouse(currency); }}, tag);
}

// Either upgrade closes this window.
void MyHouseUpgradeView::DoUpgradeMyHouse(Currency currency)
{
    // A next level with a different width or height has a request of its own, the case that
    // addCaution announced. Both requests pass on the currency but not the price that the player
    // saw.
    if (changesSize_)
        userState()->upgradeSizeMyHouse(Coding::kCashType.encode(currency));
    else
        userState()->upgradeMyHouse(Coding::kCashType.encode(currency));
}
