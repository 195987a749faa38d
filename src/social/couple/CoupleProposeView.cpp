/*
 * Shows one of four states of a couple and turns the player's decision into a request. init reads
 * the data store once and picks a pair with a countdown, the player's side alone, or the proposal
 * form. An existing couple and a waiting proposal share showPair, and a Stage supplies what
 * differs. The action buttons only open an alert with a Question tag, and callbackTHAlertView acts
 * once the player has pressed OK. Meanwhile the countdown may run out, which clears the stored
 * record, disables the button and closes an open alert.
 */
#include "social/couple/CoupleProposeView.h"

#include "data/codes/CashCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/visit/Visit.h"
#include "net/replies/social/CoupleTownReceiver.h"
#include "social/couple/CouplePanel.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Countdown.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

namespace {

// The value travels with the alert as its tag and comes back in callbackTHAlertView, which
// switches on it. A new question needs a value here and a case there.
enum Question { kPropose = 1, kEndCouple = 2, kWithdraw = 3, kGoShopping = 6 };
constexpr Color kTip{55, 152, 206};
constexpr Size kLargeFace{200, 200}, kSmallFace{144, 144};
constexpr Spot kOwnFace = fromTop(110, 160), kOtherFace = fromTop(488, 160), kTipTop{Anchor::kTop, {0, -384}};

// The player pays the proposal and the commission together: with 100 and 10 the button shows 110,
// and canPropose tests for 110. addPrices lists the two parts separately.
int wholePrice()
{
    return dataManager()->getCashInfo(CashInfo::kProposal) +
           dataManager()->getCashInfo(CashInfo::kCommission);
}
bool canPropose() { return canPay({Currency::Cash, wholePrice()}); }

void addFace(Node* panel, const std::string& url, Size size, Spot at, const char* frame)
{
    addThumbnail(panel, size, frame, at, Anchor::kTopLeft)->load(url);
}

void addOwnSide(Node* panel)
{
    place(panel, "couple_stats_img_bg@2x.png", fromTop(22, 62));
    addFace(panel, dataManager()->getUserPic(), kLargeFace, kOwnFace, "couple_stats_img_up@2x.png");
}

void addTip(Node* panel, const char* picture, const std::string& text, Size box, Spot top)
{
    addLabel(place(panel, picture, top, Anchor::kTop), text, fromMiddle(0, 0),
             {20, box.width, Align::Centre, kTip, box.height}, Anchor::kMiddle);
}

}  // namespace

// The texts and functions that differ between an existing couple and a proposal without an answer.
struct CoupleProposeView::Stage {
    // The heading, tip and timeText are text keys, and the balloon and button name pictures. The
    // endKey is the field of the record that holds the end time.
    const char *heading, *tip, *timeText, *endKey, *balloon, *button;
    // The handler of the action button. It only asks; the request follows from the alert's answer.
    void (CoupleProposeView::*cancel)();
    // Clears the matching record in the data store when the time runs out. It must belong to the
    // same record that init passes to showPair with this stage.
    void (DataManager::*forget)();
};

CoupleProposeView::CoupleProposeView() = default;
// An open alert has this window as its listener, so it must not outlive the window.
CoupleProposeView::~CoupleProposeView() { closeAlert(); }

bool CoupleProposeView::init()
{
    // Both stages are static because stage_ keeps a pointer to one of them, which updateTimeLimit
    // still reads long after init has returned.
    static constexpr Stage kCouple{Text::kCoupleWith,
                                   Text::kCoupleIsHappy,
                                   Text::kCoupleTimeLeft,
                                   "expireTm",
                                   "couple_stats_img_step3_ballon@2x.png",
                                   "couple_stats_img_btnCtc",
                                   &CoupleProposeView::OnCancelCouple,
                                   &DataManager::resetCoupleData};
    static constexpr Stage kWaiting{Text::kProposedTo,
                                    Text::kWaitingForAnswer,
                                    Text::kTimeToAnswer,
                                    "acceptExpireTm",
                                    "couple_stats_img_step2_ballon@2x.png",
                                    "couple_stats_img_btnPrp",
                                    &CoupleProposeView::OnCancelPropose,
                                    &DataManager::resetRequestCoupleData};
    auto* data = dataManager();
    // The order decides: a couple comes before a waiting proposal, and both come before the
    // question of whose town is on screen. The form therefore appears only in another player's
    // town and only when neither record exists.
    if (data->getCoupleData())
        showPair(kCouple, data->getCoupleData());
    else if (data->getRequestCoupleData())
        showPair(kWaiting, data->getRequestCoupleData());
    else if (data->isMyTown())
        showAlone();
    else
        showProposalForm();
    return true;
}

void CoupleProposeView::showPair(const Stage& stage, Dictionary* other)
{
    // The countdown's updates use stage_, timeBox_ and action_, so all three are set before the
    // countdown is added at the end.
    stage_ = &stage;
    // The window keeps its own reference, as the cancel requests read the partner's id and name
    // from here and not from the data store.
    other_ = other;
    const std::string name = nameInSentence(other->text("fnick"));
    panel_ = addCoupleStatsPanel(this, localeText(stage.heading, name), 24, [this] { doCloseButton(); });
    addOwnSide(panel_);
    addFace(panel_, other->text("fpic"), kLargeFace, kOtherFace, "couple_stats_img_up@2x.png");
    place(panel_, stage.balloon, fromTop(588, 166), Anchor::kBottom);
    addTip(panel_, "couple_stats_img_step2_tip@2x.png", localeText(stage.tip, name), {298, 80},
           fromTop(210, 396));
    timeBox_ = place(panel_.get(), pictureOrBlank("couple_stats_img_time_bg@2x.png"),
                     {Anchor::kTop, {0, -80}}, Anchor::kTop);
    // updateTimeLimit disables this button when the time is up, and greyWhenOff makes that
    // visible.
    action_ = addButton(panel_.get(), this,
                        {.name = stage.button,
                         .at = fromTop(588, 412),
                         .call = stage.cancel,
                         .anchor = Anchor::kTop,
                         .greyWhenOff = true},
                        1000);
    // A record without an end time counts as expired.
    countdown_ = Countdown::add(this, inMilliseconds(other->integer64(stage.endKey)),
                                {this, &CoupleProposeView::updateTimeLimit});
}

// This state has no record behind it, so it gets neither a countdown nor an action button. stage_
// and other_ stay empty.
void CoupleProposeView::showAlone()
{
    panel_ = addCoupleStatsPanel(this, localeText(Text::kNoPartnerYet), 24, [this] { doCloseButton(); });
    addOwnSide(panel_);
    addTip(panel_, "couple_stats_img_step1_tip@2x.png", localeText(Text::kSomebodyIsOutThere), {248, 50},
           kTipTop);
}

void CoupleProposeView::showProposalForm()
{
    auto* data = dataManager();
    addDimmer(this);
    panel_ = addCouplePanel(this, "couple_propose_bg@2x.png", [this] { doCloseButton(); });
    addOutlinedLabel(panel_, localeText(Text::kPropose), {Anchor::kTop, {0, -64}},
                     {.width = 380, .align = Align::Centre, .height = 60}, Anchor::kMiddle, 100);
    addFace(panel_, data->getUserPic(), kSmallFace, fromTop(70, 110), "couple_propose_up1@2x.png");
    addFace(panel_, data->getTownUserPic(), kSmallFace, fromTop(346, 110), "couple_propose_up2@2x.png");
    addLabel(panel_, localeText(Text::kCoupleBenefit), fromTop(44, 274),
             {.size = 22, .width = 472, .height = 60});
    addPrices();
    // The grey look is settled once, when the form opens. OnPropose checks the cash again at the
    // tap and, if it is too little, asks about going to the shop instead.
    Node* button = addButton(panel_.get(), this,
                             {.name = "couple_propose_btnCall",
                              .at = {Anchor::kBottom, {0, 28}},
                              .call = &CoupleProposeView::OnPropose,
                              .anchor = Anchor::kBottom,
                              .grey = !canPropose()},
                             1000);
    addLabel(button, getCurrencyFormat(wholePrice()), fromMiddle(90, 2), {}, Anchor::kMiddle, 1001);
}

void CoupleProposeView::addPrices()
{
    // Limits only the displayed amount. The check in canPropose doesn't use this number.
    constexpr int kMostShown = 999'999;
    constexpr Color kOwned{156, 238, 91};
    auto* data = dataManager();
    const int cash = data->getUserCash();
    // The x is the middle of a column, since its labels are anchored at their centre: the price
    // column at 290 with a width of 124 reaches from 228 to 352. Keep this in mind when changing a
    // width, or neighbouring headings may overlap.
    const struct {
        const char* heading;
        float x, width;
        std::string value;
        Color color;
    } columns[] = {
        {Text::kProposalCashOwned, 124, 134, countUpTo(cash, kMostShown), kOwned},
        {Text::kProposalPrice, 290, 124, getCurrencyFormat(data->getCashInfo(CashInfo::kProposal)),
         Ink::kAmount},
        {Text::kProposalFee, 440, 124, getCurrencyFormat(data->getCashInfo(CashInfo::kCommission)),
         Ink::kAmount},
    };
    for (auto& column : columns) {
        addLabel(panel_, localeText(column.heading), fromTop(column.x, 352),
                 {20, column.width, Align::Centre, Ink::kBrown, 20}, Anchor::kTop);
        addLabel(panel_, column.value, fromTop(column.x, 400), {.color = column.color}, Anchor::kMiddle);
    }
}

// Takes the seconds left and redraws the time box from scratch, because the label changes its kind
// and not just its text. Below an hour it gets the outlined warning style. At 0 the text already
// says that no time is left, and the code after the return below runs.
void CoupleProposeView::updateTimeLimit(int64_t left)
{
    const std::string text = left > 0 ? localeText(stage_->timeText, dataManager()->convertSecToDHMS(left))
                                      : localeText(Text::kNoTimeLeft);
    timeBox_->removeAllChildren();
    if (left < kHour)
        addOutlinedLabel(timeBox_, text, fromMiddle(0, 0),
                         {20, 200, Align::Centre, kWhite, Ink::kWarningEdge, 2, 50}, Anchor::kMiddle);
    else
        addLabel(timeBox_, text, fromMiddle(0, 0), {20, 200, Align::Centre, kWhite, 50}, Anchor::kMiddle);
    // The record has lapsed, so the data store drops it and the player can no longer cancel it. An
    // open question about it is closed too, as its OK would send a request for something that has
    // ended.
    if (left > 0) return;
    (dataManager()->*stage_->forget)();
    callIf(action_.get(), &MenuItem::setEnabled, false);
    closeAlert();
}

// ---------------------------------------------------------------- Buttons

void CoupleProposeView::doCloseButton() { uiManager()->closeCoupleProposeView(); }
// The tag differs with the cash, so the same OK button leads either to the proposal or to the
// shop.
void CoupleProposeView::OnPropose()
{
    canPropose() ? ask(Text::kPropose, kPropose) : ask(Text::kNotEnoughCash, kGoShopping);
}
void CoupleProposeView::OnCancelPropose() { ask(Text::kWithdrawProposal, kWithdraw); }
void CoupleProposeView::OnCancelCouple() { ask(Text::kBreakUp, kEndCouple); }

// Remembers the alert so that closeAlert can withdraw the question when the time runs out or the
// window goes away.
void CoupleProposeView::ask(const char* question, int tag)
{
    alert_ = THAlertView::showNew(AlertType::kOkCancel, localeText(question), this, tag);
}

void CoupleProposeView::closeAlert()
{
    // The reference is weak, so an alert that has already gone is skipped.
    if (auto alert = alert_.hold()) alert->close();
}

void CoupleProposeView::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    // This alert has been answered. Forgetting it first keeps the destructor from closing it again
    // when the answer leads to the window being closed.
    alert_.reset();
    if (button != AlertButton::kOk) return;
    // Without this the countdown could reach its end while the request is on its way, and clear
    // the record in the data store. After a refusal the function has already returned, so the
    // countdown goes on.
    discard(countdown_);
    switch (tag) {
        case kPropose:
            return userState()->requestSetMakeCouple(dataManager()->getFUID());
        // The two cancelling tags come only from handlers that showPair puts on its button, so
        // other_ is set here.
        case kEndCouple:
            return userState()->requestCancelCouple(
                other_->text("fuid"), nameInSentence(other_->text("fnick")), CoupleTownReceiver::EndCouple);
        case kWithdraw:
            return userState()->requestCancelCouple(other_->text("fuid"), "",
                                                    CoupleTownReceiver::WithdrawProposal);
        case kGoShopping:
            uiManager()->setIsBuySeed(true);  // the shop opens once the player's own town has loaded
            uiManager()->closeCoupleProposeView();
            return goHome();
    }
}
