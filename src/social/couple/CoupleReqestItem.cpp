/*
 * Shows a received proposal as a list row that counts down and lets the player answer it.
 * setIteminfo copies the record and builds the row, and a timer then refreshes the remaining time.
 * The buttons read the copy, ask the player, and send the request only from the alert's callback.
 * An expired proposal can't be declined; the player gets a notice, and closing it requests the
 * couple data again.
 */
#include "social/couple/CoupleReqestItem.h"

#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/util/Bounds.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/social/CoupleTownReceiver.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"

namespace {
constexpr int kTimeTag = 234;
}  // namespace

bool CoupleReqestItem::setIteminfo(Dictionary* proposal)
{
    // The row needs its record before initBG, which reads the picture, sex and nickname from it.
    proposal_ = proposal->copy();
    initBG();
    return true;
}

void CoupleReqestItem::initBG()
{
    // Clears what an earlier call built, so that a repeated call doesn't stack a second row on the
    // first.
    removeAllChildren();
    Node* row = place(this, pictureOrBlank("couple_stats_item_bg@2x.png"), {0, 0}, Anchor::kBottomLeft);
    background_ = row;
    ScrollItem::initBG();
    addAvatar(row, proposal_->text("fpic"), {80, 80}, fromTop(10, 8), Anchor::kTopLeft, -1);
    place(row, sexIcon(proposal_->view("fsex")), fromTop(92, 8));
    addCutLabel(row, proposal_->text("fnick"), 1, fromTop(154, 18),
                {.size = 26, .width = 254, .color = kBlack});
    time_ = addLabel(row, "", fromTop(104, 58), {.size = 20, .width = 400});
    time_->setTag(kTimeTag);
    buttons_ =
        addButtons(row, this,
                   {{"couple_stats_item_btnAcept", fromTopRight(226, 16), &CoupleReqestItem::ConfirmButton},
                    {"couple_stats_item_btnDenied", fromTopRight(116, 16), &CoupleReqestItem::DenyedButton}},
                   1);
    // The label starts empty, and the timer would fill it only after a second, so the first update
    // is made directly.
    UpdateRemainTime();
    schedule(&CoupleReqestItem::UpdateRemainTime, 1);
}

void CoupleReqestItem::SetItemenable(bool enabled) { callIf(buttons_.get(), &Menu::setEnabled, enabled); }

// A proposal without an end time counts as expired.
int64_t CoupleReqestItem::secondsLeft() const
{
    return wideDifference(proposal_->integer64("acceptExpireTm"), serverSeconds());
}

std::string CoupleReqestItem::nickname() const { return shortName(proposal_->text("fnick"), 16); }

void CoupleReqestItem::UpdateRemainTime()
{
    const int64_t left = secondsLeft();
    time_->setString(localeText(Text::kTimeLeftIs, largestUnitText(left)));
    // Red marks the last hour and also an expired proposal, whose difference is negative.
    time_->setColor(left < kHour ? Color{194, 24, 0} : Color{184, 149, 113});
}

// The callbacks don't use this row, as the next page may replace it while a question is open.
void CoupleReqestItem::ConfirmButton()
{
    // The id is copied into the callback, which leaves it valid after the row has gone.
    THAlertView::ask(localeText(Text::kAcceptProposal, nickname()),
                     [id = proposal_->text("fuid")] { userState()->requestAcceptcouple(id); });
}

void CoupleReqestItem::DenyedButton()
{
    // Exactly 0 seconds still counts as open here; only a negative difference brings the notice.
    // The row passes itself as listener, so closing the notice leads to callbackTHAlertView.
    if (secondsLeft() < 0) return THAlertView::notify(localeText(Text::kProposalExpired, nickname()), this);
    THAlertView::ask(localeText(Text::kDeclineProposal, nickname()),
                     [id = proposal_->text("fuid"), name = nickname()] {
                         userState()->requestCancelCouple(id, name, CoupleTownReceiver::DenyProposal);
                     });
}

// Called when the player has closed the notice about an expired proposal.
void CoupleReqestItem::callbackTHAlertView(int, THAlertView_ButtonType)
{
    userState()->requestgetCoupleInfo(0);
}
