/*
 * Fills the window of a building that is under construction or at work: time left, ingredients, a
 * button that finishes the work for a price, and side cards for upgrades and farm stays. doInitial
 * runs these steps in order and leaves in price_ what the button shows, which the confirmation and
 * the payment read later. Questions to the player are asked through alerts, whose tag tells
 * callbackTHAlertView what was confirmed. Record and object come from the base window, and
 * successful finishing closes the window through the object.
 */
#include "hud/panels/ObjectInfoPanel.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/CashCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Start.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/farmstay/FarmStaySideCards.h"
#include "hud/panels/FactoryUpgradeCard.h"
#include "hud/panels/ObjectPictures.h"
#include "quest/tutorial/TutorialArrow.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

// The tag is all that links an answer to its question, so the values must differ within this
// window. kTermOver has no action of its own; confirming it just dismisses the notice.
enum AlertTag { kConfirmFinish = 4, kUpgradeForGold = 5, kUpgradeForCash = 6, kTermOver = 10 };
// A negative order draws the side cards behind the panel, which covers them until they slide out.
constexpr int kUnderPanel = -5;

constexpr CurrencyCoding<const char*> kContinueButtons{"makeNow_btnContGold", "makeNow_btnContSeed",
                                                       "makeNow_btnContHeart"};

}  // namespace

ObjectInfoPanel::ObjectInfoPanel() : ProductionWindow(UITag::kObjectInfoPanel) {}

void ObjectInfoPanel::doInitial(TillhavenObject* object, bool ingredientsMissing)
{
    if (buildFor(object)) addProgress(ingredientsMissing);
    bool building = record()->getState() == osBuilding;
    // The normal price for finishing, in cash; addFinishButton replaces it when a vault's term is
    // over and a price to go on exists.
    price_ = {Currency::Cash,
              dataManager()->getCashInfo(building ? CashInfo::kFinishBuilding : CashInfo::kFinishProduction)};
    // A theme park can be hurried only while it is being built; after that a plate with an
    // explanation takes the button's place.
    bool canFinish = building || record()->getObjType() != otThemePark;
    Label* price = canFinish ? addFinishButton(ingredientsMissing) : addNoFinishPlate();
    addSideCards();

    // The arrow is attached to the price label, so it needs one to exist.
    if (price) addTutorialArrow(price);
}

void ObjectInfoPanel::doClose()
{
    // Keeps a second call from running the closing steps again.
    if (isClosing()) return;
    ProductionWindow::doClose();
    uiManager()->closeMarketAlarmView();
}

void ObjectInfoPanel::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (button != AlertButton::kOk) return;
    // The alert is released before the action, which may close this window or put up something
    // new.
    alert_.reset();
    if (tag == kConfirmFinish) doUsingCash();
    if (tag == kUpgradeForGold || tag == kUpgradeForCash)
        userState()->upgradeFactory(record(), tag == kUpgradeForGold);
}

// ---------------------------------------------------------------- Progress and ingredients

bool ObjectInfoPanel::showsAmountOf(int productType) const { return !Coding::kProduct.decode(productType); }

// The order of the checks matters. Construction shows its own timer and no ingredients, and a
// finished term shows a dash instead of a time. The note about missing ingredients replaces the
// timer only in state osCompleteBuilding.
void ObjectInfoPanel::addProgress(bool ingredientsMissing)
{
    int state = record()->getState();
    if (state == osBuilding) return updateTimer(constructionLeft());
    if (isTermOver()) return showTime("-");
    if (makesGoods(record()->getObjType())) addIngredients();
    if (state != osCompleteBuilding || !ingredientsMissing) return updateTimer(secondsLeft());

    constexpr LabelStyle kLine{.width = 150, .align = Align::Centre, .height = 24};
    addLabel(panel(), localeText(Text::kIngredientMissing), fromMiddle(-28, -51), kLine, Anchor::kTopLeft,
             kTextZ);
    addLabel(panel(), localeText(Text::kIngredients), fromMiddle(-28, -76), kLine, Anchor::kTopLeft, kTextZ);
}

void ObjectInfoPanel::addIngredients()
{
    constexpr int kSlots = 3;
    constexpr float kSlotWidth = 90;
    addBand("makeNow_item_tootip@2x.png");
    const Array *ids = record()->getFood_ids(), *counts = record()->getFood_counts();
    // The slots lie at -90, 0 and 90 from the tooltip's spot and fill from the left, so a single
    // ingredient stands in the left one.
    Point slot = kTooltip.on(panel()) + Point{-kSlotWidth, 12};
    // The shortest of both lists and the slot count sets the limit, so lists of unequal length are
    // not read past their end.
    for (int i = 0; i < std::min({ids->count(), counts->count(), kSlots}); ++i, slot.x += kSlotWidth)
        addIngredient(slot, ids->textAt(i), toInt(counts->textAt(i)));
}

void ObjectInfoPanel::addIngredient(Point at, const std::string& id, int needed)
{
    constexpr int kMostShown = 999;
    int need = std::min(needed, kMostShown), have = std::min(dataManager()->existItemInInven(id), kMostShown);
    bool missing = have < need;

    Ref<Node> picture = goodsPicture(toInt(id));
    // The count keeps a distance from the picture's middle, as it would hide a small picture.
    float drop = std::max(callIf(picture.get(), &Node::getContentSize).height / 2, 48.0f);
    Node* parent = panel();
    // A missing ingredient turns into a button that leads to the market. It gets a Menu of its own
    // as parent, while one in stock stays a plain picture.
    if (picture && missing) {
        picture = make<ImageItem>(picture, picture, ItemCall(this, &ObjectInfoPanel::openMarketView));
        parent = place(panel(), make<Menu>(), {0, 0}, Anchor::kBottomLeft, kContentZ);
    }
    fitInto(place(parent, picture, at, Anchor::kTop, kContentZ), kGoodsBox);

    std::string text = formatText("%s/%s", getCurrencyFormat(have), getCurrencyFormat(need));
    // Up to 6 characters, such as 12/345, are drawn at size 24; 120/150 has 7 and drops to 20 to
    // fit the width.
    addOutlinedLabel(panel(), text, at + Point{0, (missing ? 6 : 8) - drop},
                     {.size = text.size() <= 6 ? 24.0f : 20.0f,
                      .width = 80,
                      .align = Align::Centre,
                      .edge = missing ? Ink::kWarningEdge : Ink::kBrown},
                     Anchor::kTop, kContentZ);
}

void ObjectInfoPanel::openMarketView()
{
    // The tutorial must not be left through this side door, so the tap does nothing there.
    if (gameManager()->isTutorial()) return;
    click();
    // A theme park runs on tickets, so it leads to the ticket tab of the packages, and the tab is
    // chosen before the list is requested. Other buildings go to the market.
    if (record()->getObjType() == otThemePark) {
        uiManager()->setSelectedRandomBoxTabType(BoxTab::kTickets);
        userState()->requestGetPackageList();
    } else {
        uiManager()->openMarketView(InventoryTab::kMarket);
    }
    callIf(object(), &TillhavenObject::closeObjectInfoPanel);
}

// ---------------------------------------------------------------- Finishing at once

Label* ObjectInfoPanel::addFinishButton(bool ingredientsMissing)
{
    // To go on with a vault whose term has ended costs the vault's first purchase price.
    const std::optional<Price> toGoOn =
        isTermOver() ? priceOf(record(), {Currency::Cash, Currency::Gold, Currency::Hearts}) : std::nullopt;
    // Stored in the member, so that the amount on the button and the one used by later steps are
    // the same.
    price_ = toGoOn.value_or(price_);
    PriceText text{.amount = price_.amount};
    // After the term has ended, a tap on the greyed button only brings the notice from
    // doDisableAlarm.
    if (isTermOver()) text = {price_.amount, 66, 96, kBlack};
    Handler<ObjectInfoPanel> press =
        isTermOver() ? &ObjectInfoPanel::doDisableAlarm : &ObjectInfoPanel::doCompleteNowButton;
    // Missing ingredients outweigh both cases: the button loses its handler and its sound, and its
    // price turns grey.
    if (ingredientsMissing) {
        press = {};
        text.color = {136, 136, 136};
    }
    Node* button = addButton(panel(), this,
                             {.name = toGoOn ? kContinueButtons.encode(price_.currency) : "makeNow_btnFinish",
                              .at = kMainButton,
                              .call = press,
                              .anchor = Anchor::kMiddle,
                              .tag = TutorialTag::kAction,
                              .grey = ingredientsMissing || isTermOver(),
                              .sound = ingredientsMissing ? kSilent : kClickSound},
                             kContentZ);
    // The label goes back to doInitial as the anchor for the tutorial's arrow.
    return addPriceText(button, text);
}

Label* ObjectInfoPanel::addNoFinishPlate()
{
    Node* plate = place(panel(), "makeNow_btnNone_bg@2x.png", kMainButton, Anchor::kMiddle, 15);
    return addLabel(
        plate, localeText(Text::kThemeParkCannotBeHurried), {20, 64},
        {.size = 22, .width = 250, .align = Align::Centre, .color = {140, 118, 93}, .height = 48});
}

void ObjectInfoPanel::doDisableAlarm()
{
    alert_ = THAlertView::showNew(AlertType::kOk, dataManager()->getDefineString(StartText::kVaultExpired),
                                  this, kTermOver);
}

void ObjectInfoPanel::doCompleteNowButton()
{
    // The tutorial skips the question and pays at once.
    if (gameManager()->isTutorial()) return doUsingCash();
    alert_ = THAlertView::showNew(AlertType::kOkCancel, cashQuestion(price_.amount), this, kConfirmFinish);
}

void ObjectInfoPanel::doUsingCash()
{
    // A strong reference, so that the object outlives the calls below, which finish its work and
    // close this window.
    Ref<TillhavenObject> finished = object();
    if (!finished || isClosing()) return;
    // The work may have ended while the question was open. In the tutorial, only this button ends it.
    const Timing time(record());
    // Work that is no longer running, or whose time is up, has ended by itself. The window then
    // closes before any payment. A vault past its term is exempt, as its time is over by
    // definition.
    const bool ended = !isTermOver() && (!time.isRunning() || time.hasExpired());
    if (ended && !gameManager()->isTutorial()) return finished->closeObjectInfoPanel();
    // Too little money finishes nothing: the shop opens and this window closes. For a currency
    // other than cash the guide also explains the shortage.
    if (!canPay(price_)) {
        SoundUtil::playSound("UI_notice_NPC");
        userState()->openCashShop();
        if (price_.currency != Currency::Cash)
            uiManager()->showNPC(Npc::kGuide, shortageText(price_.currency), NpcButton::kOk, userState());
        return doClose();
    }
    finished->completeNow();
    // The tutorial advances only after the work is completed, and only from the step that waits
    // for this tap.
    if (tutorialAt(TutorialStep::kTapBusyShed)) gameManager()->tutorialNextStep();
    finished->closeObjectInfoPanel();
}

// ---------------------------------------------------------------- Side cards

void ObjectInfoPanel::addSideCards()
{
    // At most one branch applies. A farm stay comes first, and while it is in any status but
    // accepted there are no side cards at all. A shed gets the upgrade card once it is built. A
    // building that makes goods gets the invitation and the upgrade card while running, and the
    // upgrade card alone when idle.
    OBJECT_TYPE type = record()->getObjType();
    int state = record()->getState();
    bool tutorial = gameManager()->isTutorial();
    if (const FarmStayInfo* stay = object()->getFarmStayInfo()) {
        if (stay->getStatus() != StayStatus::kAccepted) return;
        addStayCard(make<FarmStayGuestCard>(object(), *stay));
        if (!tutorial) addUpgradeCard();
    } else if (type == otShed) {
        if (!tutorial && state != osBuilding) addUpgradeCard();
    } else if (makesGoods(type) && isRunning()) {
        auto card = make<FarmStayInviteCard>(object());
        // Kept so that updateSecretFarmStay can reach the card later.
        inviteCard_ = card;
        addStayCard(card);
        addUpgradeCard();
    } else if (makesGoods(type) && state == osCompleteBuilding && !tutorial) {
        addUpgradeCard();
    }
}

void ObjectInfoPanel::addUpgradeCard()
{
    if (isFirstBuilding(record()->getObjID())) return;  // the coop and the mill have no upgrades
    auto card = make<FactoryUpgradeCard>(object(), Call<bool>(this, &ObjectInfoPanel::askForUpgrade));
    // The card starts with its left edge on the panel's left edge, hidden behind it, and then
    // slides out to the left.
    upgradeCard_ = place(panel(), card, {Anchor::kLeft, {}}, Anchor::kLeft, kUnderPanel);
    slideOutCard(card, -1);
}

void ObjectInfoPanel::addStayCard(Ref<Node> card)
{
    if (!card) return;
    // Shifted by its own width, the card starts with its right edge on the panel's right edge, and
    // then slides out to the right.
    place(panel(), card, {Anchor::kRight, {-card->getContentSize().width, 0}}, Anchor::kLeft, kUnderPanel);
    slideOutCard(card, 1);
}

void ObjectInfoPanel::slideOutCard(Node* card, float direction)
{
    constexpr float kWait = 0.3f, kSlide = 0.3f;
    if (!card) return;
    // The free space on one side of the panel limits the slide. In a window 960 wide with a panel
    // of 500, the room is 230: a card of 200 comes out fully, and one of 260 keeps 30 behind the
    // panel.
    float room = (getContentSize().width - panel()->getContentSize().width) / 2;
    float way = std::min(card->getContentSize().width, room);
    // Invisible until the wait is over, so no part that sticks out behind the panel is seen early.
    card->setVisible(false);
    card->runAction(sequence({delay(kWait), engine::show(), moveBy(kSlide, {direction * way, 0})}));
}

void ObjectInfoPanel::askForUpgrade(bool withGold)
{
    // The price serves only the question's text; the tag carries the chosen currency on to the
    // callback.
    int price = withGold ? record()->getGoldUpgrade() : record()->getCashUpgrade();
    alert_ = THAlertView::showNew(
        AlertType::kOkCancel,
        localeText(withGold ? Text::kUpgradeForGold : Text::kUpgradeForCash, getCurrencyFormat(price)), this,
        withGold ? kUpgradeForGold : kUpgradeForCash);
}

void ObjectInfoPanel::removeFactoryUpgradeInfoView()
{
    // Despite the name, the card stays: it celebrates and then offers the next step. Without a
    // card nothing happens.
    callIf(upgradeCard_.get(), &FactoryUpgradeCard::celebrate);
}

void ObjectInfoPanel::updateSecretFarmStay()
{
    callIf(inviteCard_.get(), &FarmStayInviteCard::showSecretStay);
    addLock();
}
