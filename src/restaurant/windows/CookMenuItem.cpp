/*
 * Draws the card of a recipe and takes the player from learning it to cooking it. A learnt recipe
 * shows the helpers it needs, one for sale a lock and its buttons. Paying by gold and by cash meet
 * in requestOpenMenu(), which plays the padlock and sends the request. A new dish starts with
 * CookingAniStart(); its order goes out in CookFadeout(), when the pots have stopped, or sooner in
 * onExit(). A card has one panel at a time, opened by togglePanel() and closed by foldDetail().
 */
#include "restaurant/windows/CookMenuItem.h"

#include "data/codes/ActionCodes.h"
#include "data/codes/CookCodes.h"
#include "data/codes/SortOrders.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/House.h"
#include "data/codes/texts/Restaurant.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/requests/Act.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/CookingItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "restaurant/windows/CookAnimations.h"
#include "restaurant/windows/CookingView.h"
#include "restaurant/windows/RecipePanels.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Countdown.h"
#include "ui/lists/ScrollingList.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kPanelTag = 283, kPanelZ = 50, kPotsTag = 2346;
constexpr float kButtonsUp = 18;
enum AlertTag { kCashInstead = 423, kCashOnly, kShortOfCash };

constexpr float kAbovePanel = 0.44f;  // the size of the dish while a panel covers its lower half

// Works on the present scale, so a shrink and its inverse must come in pairs: a dish at 0.5 goes
// to 0.22 with kAbovePanel and back to 0.5 with 1 / kAbovePanel.
void resize(Node* node, float factor)
{
    if (node) node->setScale(node->getScale() * factor);
}

// The flag is in the data manager, which the cards share, so the pots on one card also hold up the
// others.
bool isBusy() { return dataManager()->getIsCookingAni(); }

bool isDone(const CookingItem& cook)
{
    return cook.getState(dataManager()->getServerTimeByMSec()) == CookingItem::Done;
}

// Moves a panel back onto the screen when its card is partly scrolled out.
void keepOnScreen(Node& panel)
{
    // Both edges of the screen are converted to the coordinates of the panel's parent, in which
    // its position counts. With an unscaled parent 100 points left of the screen, `left` is 100,
    // and a panel at 0 moves to 100. If the panel is wider than the screen, its left edge wins.
    const Node* card = panel.getParent();
    const float left = card->convertToNodeSpace({0, 0}).x;
    const float right = card->convertToNodeSpace({Director::shared().getWinSize().width, 0}).x;
    panel.setPositionX(std::max(left, std::min(panel.getPosition().x, right - panel.getContentSize().width)));
}

}  // namespace

CookMenuItem::CookMenuItem() = default;
CookMenuItem::~CookMenuItem() = default;

bool CookMenuItem::setIteminfo(MapObj* recipe)
{
    recipe_ = as<ReceiptItem>(recipe);
    if (recipe_) initBG();
    return bool(recipe_);
}

CookingItem* CookMenuItem::runningCook() const { return cookManager()->findCookOf(recipe_->getID()); }

// ---------------------------------------------------------------- Look

void CookMenuItem::initBG()
{
    addBack();
    CookingItem* cook = runningCook();
    dish_ = addDish(*recipe_, cook);
    if (cook) {
        auto* state = addOutlinedLabel(
            back(), "", {Anchor::kTop, {0, -150}},
            {.size = 30, .width = 200, .align = Align::Centre, .edge = Ink::kShort}, Anchor::kMiddle, 1);
        Countdown::add(back(), cook->getEndTime(), [state](int64_t left) {
            state->setString(localeText(left > 0 ? Text::kVillagerIsCooking : Text::kDishReady));
        });
    }
    detailButton_ =
        addButton(back(), this, {"rest_list_btnDetail", fromTop(16, 190), &CookMenuItem::openGradient}, 1);
    if (recipe_->getBadgeType() == ItemFlag::kNew)
        place(back(), "shop_label_New@2x.png", fromTop(8, 50), Anchor::kTopLeft, kMarkZ);

    // A learnt recipe shows its helpers. Otherwise a gold price brings two buttons, a cash price
    // alone brings one, and a recipe without a price gets neither button nor lock.
    if (recipe_->isOpen()) return initReadyCook();
    if (recipe_->getBuyGold() >= 1)
        initLockCookGoldSeed();
    else if (recipe_->getBuyCash() >= 1)
        initLockCookSeed();
    else
        return;
    addLock(ownsTown(recipe_->getTownIndex()));
}

void CookMenuItem::initReadyCook()
{
    const int needed = recipe_->getVillagerCount(), free = cookManager()->getFreeVillagerCnt();
    Sprite* plate =
        place(back(), "rest_list_vill_bg@2x.png", {Anchor::kBottom, {0, kButtonsUp}}, Anchor::kBottom);
    place(plate, _createIcon(UIIcon::kVillager, {}), {Anchor::kLeft, {10, 0}}, Anchor::kLeft);
    addLabel(plate, localeText(Text::kHelpersNeeded), {Anchor::kLeft, {52, 0}},
             {.size = 22, .width = 124, .height = 66}, Anchor::kLeft);
    addOutlinedLabel(
        plate, localeText(Text::kNumber, needed), fromTopRight(48, 10),
        {.size = 30, .width = 92, .align = Align::Centre, .edge = free < needed ? Ink::kShort : Ink::kBrown},
        Anchor::kTop);
    addLabel(plate, localeText(Text::kHelpersAvailable, free), fromBottomRight(48, 14),
             {.size = 20, .width = 84, .align = Align::Centre, .height = 20}, Anchor::kBottom);
}

void CookMenuItem::initLockCookSeed()
{
    auto* cash = addButton(back(), this,
                           {"rest_list_btnCash2",
                            {Anchor::kBottom, {0, kButtonsUp}},
                            &CookMenuItem::requestopenReceipeBySeed,
                            Anchor::kBottom});
    addLabel(cash, getCurrencyFormat(recipe_->getBuyCash()), {92, 36},
             {.size = 26, .width = 82, .align = Align::Centre, .color = Ink::kDarkGreen}, Anchor::kMiddle);
}

void CookMenuItem::initLockCookGoldSeed()
{
    // The anchors face each other, so the buttons stand 10.5 points to either side of the middle.
    // The left one shows the conditions first; the right one goes straight to paying cash.
    constexpr float kGap = 21;
    addButton(back(), this,
              {"rest_list_btnOpen",
               {Anchor::kBottom, {-kGap / 2, kButtonsUp}},
               &CookMenuItem::openCondition,
               Anchor::kBottomRight});
    auto* cash = addButton(back(), this,
                           {"rest_list_btnCash",
                            {Anchor::kBottom, {kGap / 2, kButtonsUp}},
                            &CookMenuItem::openBySeed,
                            Anchor::kBottomLeft});
    addOutlinedLabel(cash, getCurrencyFormat(recipe_->getBuyCash()), {78, 36},
                     {.size = 22, .width = 74, .align = Align::Centre, .edge = Ink::kOliveEdge},
                     Anchor::kMiddle);
}

// ---------------------------------------------------------------- Panels

bool CookMenuItem::foldDetail()
{
    auto panel = panel_.hold();
    if (!panel) return false;
    if (panelButton_) panelButton_->unselected();
    resize(dish_, 1 / kAbovePanel);
    panel->removeFromParent();
    return true;
}

bool CookMenuItem::togglePanel(Node* button, Ref<Node> panel, Spot at)
{
    // The second press of a double click leaves the panel open and only marks the button again.
    if (panel_ && doubleClick_.isSecond()) {
        callIf(panelButton_.get(), &MenuItem::selected);
        return false;
    }
    // foldDetail() runs before the test for a new panel, so a press while a panel is open just
    // closes it, whichever button was pressed; opening the other one takes another press.
    if (foldDetail() || !panel) return false;
    callIf(as<ScrollingList>(getParent()), &ScrollingList::ClearDetailBtn, nullptr);
    panelButton_ = as<MenuItem>(button);
    panelButton_->selected();
    Ref<Node> details = makeDetails();
    place(details.get(), panel, at, Anchor::kBottomLeft);
    addChild(details, kPanelZ, kPanelTag);
    // This is the container, not the panel inside it, so foldDetail() removes both.
    panel_ = details;
    doubleClick_.opened();
    resize(dish_, kAbovePanel);
    // Comes after addChild(), because the conversion from screen coordinates needs the whole chain
    // of parents.
    keepOnScreen(*panel);
    return true;
}

void CookMenuItem::openGradient(Node* button)
{
    if (togglePanel(button, makeRecipeDetails(*recipe_), aboveBottom(-cardSize().width / 2, 4)))
        setZOrder(kPanelZ);
}

void CookMenuItem::openCondition(Node* button)
{
    if (isBusy()) return;
    togglePanel(button, makeRecipeConditions(*recipe_, {this, &CookMenuItem::openByGold}),
                aboveBottom(-cardSize().width / 2, 88));
}

// ---------------------------------------------------------------- Learning

void CookMenuItem::requestopenReceipeBySeed()
{
    askToPayCash(recipe_->getBuyCash(), {this, [this] { requestOpenMenu(Currency::Cash); }}, kCashOnly,
                 kShortOfCash);
}

void CookMenuItem::openBySeed()
{
    if (isBusy()) return;
    askToPayCash(recipe_->getBuyCash(), {this, [this] { requestOpenMenu(Currency::Cash); }}, kCashInstead,
                 kShortOfCash);
}

void CookMenuItem::openByGold(bool ready)
{
    // When the conditions aren't met, the player gets an explanation and nothing is requested.
    if (ready)
        requestOpenMenu(Currency::Gold);
    else
        explainLock(recipe_->getTownIndex());
}

void CookMenuItem::requestOpenMenu(Currency currency)
{
    constexpr int kPadlockZ = 101;
    // The padlock starts before the request is sent and doesn't wait for the reply. It runs for
    // 3.31 seconds in all and then refreshes the recipes.
    uiManager()->addUIChild(make<OpenningRecipeAni>(), kPadlockZ, CookTag::kPadlock);
    QuestProgress progress;
    progress.add(acUnlockRecipe, recipe_->getID(), 1);
    const auto order = orderOf(*recipe_, currency);
    userState()->requestbuyRecipe(order, progress.records());
    callIf(uiManager()->getCookingView(), &CookingView::SaveCurrentPoz);
    // When the list is sorted by known recipes, the learnt recipe changes its place, and the list scrolls to
    // it.
    if (SortOrder::areSameValue(dataManager()->getCookSortType(), CookSort::kOpen))
        uiManager()->setScrollingShopItemID(recipe_->getID());
}

// ---------------------------------------------------------------- Cooking

void CookMenuItem::tapped()
{
    if (tapFoldedDetail() || isBusy()) return;
    CookingItem* cook = runningCook();
    // A dish that is done is collected on the other tab, so the tap leads there. One that still
    // cooks opens the same view as a new dish, with `cook` telling the two apart.
    if (cook && isDone(*cook))
        return callIf(uiManager()->getCookingView(), &CookingView::DoSelectedTabButton, CookTab::kDishes);
    click();
    if (cook || recipe_->isOpen())
        uiManager()->openDoCooking(recipe_, this, cook);
    else
        THAlertView::notify(localeText(Text::kLearnRecipeFirst));
}

// The player has pressed "Cook": who leaves before the pots have stopped finds the dish on the stove all the
// same.
void CookMenuItem::onExit()
{
    // Visible pots mean that CookFadeout() hasn't run yet, as they are hidden just before they
    // call it. For hidden ones the order was already tried, so it isn't sent a second time.
    Node* pots = getChildByTag(kPotsTag);
    // Without the pots, a card that comes back doesn't order the dish again.
    if (pots && pots->isVisible() && orderDish()) pots->removeFromParent();
    DishCard::onExit();
}

void CookMenuItem::CookingAniStart()
{
    // Pots from an earlier dish are only hidden at their end, so they're removed here; otherwise
    // two nodes would share the tag that onExit() looks for.
    removeChildByTag(kPotsTag);
    if (detailButton_) detailButton_->setEnabled(false);
    SoundUtil::playSound("effect_once_harvest");
    dataManager()->setIsCookingAni(true);
    callIf(uiManager()->getCookingView(), &CookingView::setButtonsEnabled, false);
    auto pots = makeShakingPots({this, &CookMenuItem::CookFadeout});
    pots->setTag(kPotsTag);
    place(this, pots, aboveBottom(0, 0), Anchor::kBottom, kPanelZ);
}

void CookMenuItem::CookFadeout()
{
    if (detailButton_) detailButton_->setEnabled(true);
    // When nothing could be ordered, no request goes out, and the list is refreshed right here.
    if (!orderDish()) uiManager()->refreshRecipe();
}

bool CookMenuItem::orderDish()
{
    // Null when too few villagers are free; then nothing is sent, and false tells the caller so.
    auto order = recipe_->getObjData();
    if (!order) return false;
    QuestProgress progress;
    progress.add(acStartCooking, recipe_->getID(), 1);
    userState()->requestrequestCook(order, progress.records());
    return true;
}
