#include "quest/events/AttendEventView.h"

#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/tables/UIPositions.h"
#include "quest/events/AttendEventManager.h"

namespace {
constexpr std::initializer_list<int> kStamped = {1, 2};  // the codes of a day on which the player logged in
constexpr Color kEdge{84, 132, 18};
constexpr Size kBoard{860, 570};
// seconds until the reward is requested automatically when the button's picture is missing
constexpr float kShownWithoutButton = 1;
}  // namespace

bool AttendEventView::init(const Dictionary* board)
{
    if (!board || !ModalView::init("dailyEvent_summerTime_bg@2x.png")) return false;
    // The button is the only way to close the board. It must be on the screen even when the board's picture
    // is missing.
    if (panel()->getContentSize().width == 0) panel()->setContentSize(kBoard);
    Node* button =
        addButton(panel(), this,
                  {"dailyEvent_summerTime_btnGet", fromTop(660, 118), &AttendEventView::doBonusButton}, 1000);
    if (!button) scheduleOnce(&AttendEventView::doBonusButton, kShownWithoutButton);
    addOutlinedLabel(panel(), localeText(Text::kStamps), fromTop(38, 126),
                     {.size = 22, .width = 300, .edge = kEdge});
    addOutlinedLabel(panel(), localeText(Text::kDays, board->integer("num")), fromTop(148, 126),
                     {.size = 22, .width = 100, .color = Ink::kCream, .edge = kEdge});
    doInitDailyEvent(board->array("steps"));
    return true;
}

void AttendEventView::doInitDailyEvent(const Array* steps)
{
    for (int day = 0; Point half : ATTEND_DAY_LOC_LIST) {
        if (!steps || day == steps->count()) return;
        bool stamped = isOneOf(toInt(steps->textAt(day++)), kStamped);
        place(panel(), stamped ? "dailyEvent_summerTime_stpOk@2x.png" : "dailyEvent_summerTime_stpNo@2x.png",
              fromTop(2 * half.x, 2 * half.y));
    }
}

void AttendEventView::doBonusButton()
{
    if (!std::exchange(requested_, true)) AttendEventManager::shareManager()->requestReward();
}
