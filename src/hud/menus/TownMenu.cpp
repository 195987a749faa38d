/*
 * Builds the row of buttons along the bottom of the player's own town and answers their taps,
 * mostly by passing them to the UI manager or by opening a balloon with further choices. The
 * layout runs inward from both edges: social buttons from the left, the tool, box, shop and
 * restaurant buttons from the right, with the view switches in the middle. shopRight_ carries the
 * running position on the right side, and enabled_ lets a restaurant button that is rebuilt later
 * match the rest. During the tutorial some buttons are left out or changed, and some taps also
 * move the tutorial on.
 */
#include "hud/menus/TownMenu.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/CookCodes.h"
#include "data/codes/Languages.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Restaurant.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "data/store/UpdateConfig.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/tutorial/TutorialArrow.h"
#include "restaurant/model/CookManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kButtonWidth = 90;
constexpr int kRestaurantLevel = 35;
constexpr int kShopBalloonTag = 734, kBoxBalloonTag = 730, kRestaurantTipTag = 492, kBobTag = 9999;

// Level and room are separate conditions: OnRestSelected offers to build the restaurant when only
// the room is missing.
bool mayCook() { return dataManager()->getUserLevel() >= kRestaurantLevel && dataManager()->hasCookRoom(); }
// A button that could not be made counts as 0 wide, so the next one moves into its place.
float widthOf(const Node* button) { return button ? button->getContentSize().width : 0; }

void addDishReadyTip(Node* button)
{
    Node* tip = place(button, "gnv_btnRest_tip@2x.png", fromTop(18, -20));
    if (!tip) return;
    using namespace Language;
    int language = dataManager()->getLanguage();
    // The label has a fixed room of 80 by 20, so these four languages use size 15 instead of 18.
    bool small =
        language == kSpanish || language == kGerman || language == kTraditionalChinese || language == kThai;
    addLabel(
        tip, localeText(Text::kRestaurantBuilt), {Anchor::kTop, {0, -8}},
        {.size = small ? 15.0f : 18, .width = 80, .align = Align::Centre, .color = Ink::kGreen, .height = 20},
        Anchor::kTop);
    // Shared state changes here too: showing the tip also switches the cook menu to its dishes
    // tab.
    dataManager()->setCookMenuTab(CookTab::kDishes);
    bob(tip);
}

}  // namespace

void bob(Node* badge)
{
    if (!badge) return;
    // Up 10 and down 10 cancel out, so the badge keeps its place over any number of rounds.
    auto rise = [](float by) { return easeIn(moveBy(0.3f, {0, by}), 0.7f); };
    badge->runAction(forever(sequence({rise(10), rise(-10)})))->setTag(kBobTag);
}

// ---------------------------------------------------------------- Building

TownMenu::TownMenu()
{
    readAfresh({"gnv_btnShop", "gnv_btnTool"});
    if (!gameManager()->isGuestUser()) addSocialButtons();
    addViewSwitches();
    // Has to come before refreshCooking, which places the restaurant button by the shopRight_ set
    // here.
    addShopButtons();
    refreshCooking();
}

void TownMenu::addSocialButtons()
{
    bool tutorial = gameManager()->isTutorial();
    auto* friends = add(this,
                        {.name = tutorial ? "gnv_btnFriend" : "gnv_btnFriend2",
                         .at = {0, 0},
                         .call = &TownMenu::OnFriendSelected,
                         .anchor = Anchor::kBottomLeft,
                         .sound = kSilent},
                        When::IdleAndLoaded);
    if (dataManager()->getInviteEventType())
        place(friends, "gnv_lable_socialEvent@2x.png", fromTopRight(14, 48), Anchor::kTopLeft, 10000000);
    // In the tutorial the friends button is the only social button.
    if (tutorial) return;
    if (friends) friends->setEnabled(false);
    // With a friends button 90 wide and a towns button 80 wide, the towns button starts at 90 and
    // trade at 170.
    float x = widthOf(friends) + widthOf(addTownsButton("gnv_btnMulti", widthOf(friends)));
    add(this, {"gnv_btnTrade", {x, 0}, &TownMenu::openTradeView, Anchor::kBottomLeft});
    if (friends) buttons()->reorderChild(friends, 1);  // its label overlaps the next button
}

void TownMenu::addViewSwitches()
{
    constexpr Spot kMiddle{Anchor::kBottom, {}};
    // The two switches meet at the middle of the screen: this one has its right edge there, the
    // next one its left edge.
    flat_ = addSwitch(this,
                      {"gnv_Mode_btnFlatOn", "gnv_Mode_btnFlatOff", kMiddle, &TownMenu::OnFlatSelected, true,
                       Anchor::kBottomRight},
                      When::IdleAndLoaded);
    // The switch stands for "hidden" while the UI manager stores "shown", so the value is negated
    // here and again in OnFSViewSelected.
    auto* stays =
        addSwitch(this,
                  {"gnv_Mode_btnShowOn", "gnv_Mode_btnShowOff", kMiddle, &TownMenu::OnFSViewSelected,
                   !uiManager()->getShowFSPanel(), Anchor::kBottomLeft},
                  When::IdleAndLoaded);
    // When neither half of the pair could be made, a single centred switch for the flat view takes
    // their place.
    if (!flat_ && !stays) {
        flat_ = addSwitch(
            this,
            {"gnv_btnFlatOff", "gnv_btnFlatOn", kMiddle, &TownMenu::OnFlatSelected, true, Anchor::kBottom},
            When::IdleAndLoaded);
    }
    // The switch was built with a fixed state and takes on the real mode only here.
    followFlatMode();
}

void TownMenu::addShopButtons()
{
    // On a screen 960 wide the tool button is centred at 907. Without the box button shopRight_ is
    // 907 - 53 = 854; with it, 907 - 48 - 90 = 769, and the restaurant button then ends at 679.
    Point tool = getInvenPos();
    tool_ = add(this, {"gnv_btnTool", tool, &TownMenu::OnToolBoxSelected, Anchor::kMiddle}, When::Idle);
    shopRight_ = tool.x - 53;
    if (UpdateConfig::getRANDOMBOX_SYSTEM()) {
        const char* name = gameManager()->isTutorial() ? "gnv_btnRandonbox_X@2x.png" : "gnv_btnRandonbox";
        // The shop moves left only if the box button was really made, so no hole is left in the
        // row.
        if (add(this, {name, {tool.x - 48, 0}, &TownMenu::openRandomboxTipmenu, Anchor::kBottomRight},
                When::Loaded))
            shopRight_ = tool.x - 48 - kButtonWidth;
    }
    // The button itself is silent because OnShopSelected calls click() on its own, once it has
    // accepted the tap.
    shop_ = add(this,
                {.name = UpdateConfig::getCOOKING_SYSTEM() ? "gnv_btnShop" : "gnv_btnShop_noRest",
                 .at = {shopRight_, 0},
                 .call = &TownMenu::OnShopSelected,
                 .anchor = Anchor::kBottomRight,
                 .tag = TutorialTag::kShop,
                 .sound = kSilent},
                When::Loaded);
}

void TownMenu::refreshCooking()
{
    // The pointer is emptied along with the button, as the method may return before a new one is
    // made.
    discard(std::exchange(restaurant_, nullptr));
    if (!UpdateConfig::getCOOKING_SYSTEM()) return;
    // Without level or room the button has another picture but still takes taps, which explain
    // what is needed.
    restaurant_ = add(this,
                      {mayCook() ? "gnv_btnRest" : "gnv_btnRest_X@2x.png",
                       {shopRight_ - kButtonWidth, 0},
                       &TownMenu::OnRestSelected,
                       Anchor::kBottomRight},
                      When::Loaded);
    if (!restaurant_) return;
    restaurant_->setVisible(dataManager()->getShowPona());
    // A rebuilt button would otherwise come up enabled while the rest of the menu is disabled.
    restaurant_->setEnabled(enabled_ && dataManager()->getShowPona());
    if (cookManager()->hasCompleteCook()) addDishReadyTip(restaurant_);
}

// ---------------------------------------------------------------- Showing

void TownMenu::showMenu()
{
    // These steps of the tutorial use the tool box, which is shown in place of this menu.
    int step = gameManager()->tutorialStep();
    if (step == TutorialStep::kOpenInventory || step == TutorialStep::kOpenInventoryToSell) return;
    // The UI manager owns the mode and the switch only mirrors it, so it is read again at each
    // show and hide.
    followFlatMode();
    BottomBar::showMenu();
}

void TownMenu::hideMenu()
{
    followFlatMode();
    BottomBar::hideMenu();
}

void TownMenu::followFlatMode()
{
    callIf(flat_, &ToggleItem::setSelectedIndex, uiManager()->getFlatMode() ? 1 : 0);
}

void TownMenu::setEnabled(bool enabled)
{
    enabled_ = enabled;
    setButtonsEnabled(enabled);
}

bool TownMenu::closeBalloons()
{
    // All three calls run before the results are joined. Written directly as a chain of ||, the
    // first balloon to close would leave the others open.
    const bool towns = BottomBar::closeBalloons(), shop = closeBalloon(shopBalloon_),
               boxes = closeBalloon(boxBalloon_);
    return towns || shop || boxes;
}

// One layer per call: an open restaurant tip closes first, and the balloons wait for the next
// call. The result tells the caller whether anything closed.
bool TownMenu::doCloseInfoView()
{
    return restaurantTip_.isOpen() ? closeBalloon(restaurantTip_) : closeBalloons();
}

void TownMenu::showArrow()
{
    // The old arrow goes even if there is no shop button to carry a new one.
    TutorialArrow::remove(arrow_);
    if (shop_)
        arrow_ = TutorialArrow::add(shop_, ArrowPoints::kDown, {shop_->getContentSize().width / 2, 130});
}

void TownMenu::invenShakeAniStart()
{
    // A good harvest brings several items. Only the first one may end a step of the tutorial.
    using namespace TutorialStep;
    if (tutorialAt(kIngredientFlies)) gameManager()->tutorialStepPlus();
    if (tutorialAt(kHarvest) || tutorialAt(kCollectShed) || tutorialAt(kCollectFactory))
        gameManager()->tutorialNextStep();
    shake(tool_);
}

// ---------------------------------------------------------------- Taps

void TownMenu::OnFriendSelected() { socialManager()->requestAllFriends(true); }
void TownMenu::openTradeView() { uiManager()->openTradeShopView(); }
void TownMenu::OnToolBoxSelected() { uiManager()->showToolBoxMode(true); }
void TownMenu::OnFlatSelected(bool upright) { uiManager()->setFlatMode(!upright); }

void TownMenu::OnFSViewSelected(bool hidden)
{
    uiManager()->setShowFSPanel(!hidden);
    uiManager()->updateFarmStayPanel();
}

void TownMenu::OnShopSelected()
{
    if (gameManager()->isTutorial()) {
        // A tap that comes too early must not move the tutorial on, so this stands before
        // everything else. In the tutorial the shop opens directly, without the balloon.
        if (!isIdle()) return;
        click();
        TutorialArrow::remove(arrow_);
        uiManager()->closeEcoTooltip();
        gameManager()->tutorialNextStep();
        return OnOpenShop();
    }
    click();
    Point middle{getInvenPos().x - 186, 172};
    Menu* menu = openBalloon(shopBalloon_, "gnv_btnRandonbox_tip@2x.png", middle, kShopBalloonTag);
    if (!menu) return;
    add(this, {"gnv_btnShop_tip_btnVip", inBalloon(8), &TownMenu::OnOpenVipShop, Anchor::kTop}, When::Always,
        menu);
    add(this, {"gnv_btnShop_tip_btnShop", inBalloon(100), &TownMenu::OnOpenShop, Anchor::kTop}, When::Always,
        menu);
}

void TownMenu::OnOpenShop()
{
    // Clears the item that an earlier request may have left for the shop to scroll to.
    uiManager()->setScrollingShopItemID(kNoItem);
    uiManager()->openShop();
}

void TownMenu::OnOpenVipShop()
{
    uiManager()->setScrollingShopItemID(kNoItem);
    uiManager()->openVipShop(VipTab::kBuildings);
}

void TownMenu::openRandomboxTipmenu()
{
    // The buttons stand 92 apart. Each carries its tab as its tag, which comes back as the
    // argument of OnBoxesSelected.
    constexpr std::tuple<const char*, float, RANDOMBOX_TAB_TYPE> kChoices[] = {
        {"gnv_btnRandonbox_tip_btnTic", 20, BoxTab::kTickets},
        {"gnv_btnRandonbox_tip_btnPack", 112, BoxTab::kPackages},
        {"gnv_btnRandonbox_tip_btnRan", 204, BoxTab::kBoxes},
    };
    Point middle{getInvenPos().x - 96, 220};
    Menu* menu = openBalloon(boxBalloon_, "gnv_btnRandonbox_tip2@2x.png", middle, kBoxBalloonTag);
    if (!menu) return;
    for (auto& [name, down, tab] : kChoices)
        add(this, {name, inBalloon(down), &TownMenu::OnBoxesSelected, Anchor::kTop, tab}, When::Idle, menu);
}

void TownMenu::OnBoxesSelected(int tab)
{
    uiManager()->showToolBoxMode(false);
    uiManager()->setSelectedRandomBoxTabType(tab);
    // Tickets and packages both come from the package list; only the boxes have a list of their
    // own.
    tab == BoxTab::kBoxes ? userState()->requestGetRandomBoxList() : userState()->requestGetPackageList();
}

// ---------------------------------------------------------------- Restaurant

void TownMenu::OnRestSelected()
{
    restaurantTip_.clearForDoubleClick();
    // At level 40 with a cook room the kitchen opens, at level 40 without one the player is asked
    // about building, and at level 20 each tap opens or closes the tip.
    if (mayCook())
        uiManager()->openCookingView();
    else if (dataManager()->getUserLevel() >= kRestaurantLevel)
        THAlertView::ask(localeText(Text::kBuildRestaurant), Call<>{this, goToRestaurantOffer});
    else if (restaurantTip_.isOpen())
        closeBalloon(restaurantTip_);
    else
        openRestaurantTip();
}

void TownMenu::openRestaurantTip()
{
    Node* tip = place(restaurant_, "gnv_cloverChgTip_rest@2x.png", fromTop(-12, -34), Anchor::kTopLeft, 100);
    if (!tip) return;
    // From here on the slot answers for the tip, so that a second tap or doCloseInfoView can find
    // it and close it early.
    restaurantTip_.hold(tip);
    tip->setTag(kRestaurantTipTag);
    addLabel(tip, localeText(Text::kNoRestaurantHere), fromTop(18, 12),
             {.size = 20, .width = 300, .color = Ink::kShort, .height = 22});
    addLabel(tip, localeText(Text::kRestaurantNeedsLevel, kRestaurantLevel), fromTop(18, 36),
             {.size = 18, .width = 300, .color = {189, 189, 189}, .height = 20});
    fadeInAll(tip, 0.3f);
    // Closing goes through the slot instead of removing the tip directly, which keeps the slot in
    // step with what is on screen.
    auto vanish = call({this, [this] { restaurantTip_.close({}, 0.5f, 0.5f); }});
    tip->runAction(sequence({moveBy(0.5f, {0, 28}), delay(3), vanish}));
}
