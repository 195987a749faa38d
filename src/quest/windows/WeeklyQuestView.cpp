/*
 * Shows the weekly missions as a scrolling list, with a speech bubble and a clock that is updated
 * once a second. The scroll offset goes round between three places: openingOffset picks the first
 * one, refreshListData applies it to each newly built list, and draw reads the list's position
 * back and stores it, so a refresh keeps the place. When the time is up, one alert is shown, and
 * its answer closes the window.
 */
#include "quest/windows/WeeklyQuestView.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "quest/model/QuestManager.h"
#include "quest/model/TimeLeft.h"
#include "quest/windows/QuestParts.h"
#include "quest/windows/WeeklyQuestItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/lists/kdsScrollView.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kWeekOverAlert = 200000, kOverListZ = 1;
constexpr float kStoredZero = -1;  // stored in place of 0, which would mean that nothing was stored
constexpr Point kListOrigin{18, 55};

// Offsets are negative or 0: the lowest ones show the first missions, and 0 is the bottom end of
// the list. Progress 0 opens at -1257, progress 7 at -66, and 8 or more at 0. A negative progress
// gives an empty result, and then no position is set.
std::optional<float> openingOffset()
{
    constexpr float kByProgress[] = {-1257, -1096, -917, -749, -577, -407, -239, -66};
    ScrollBarPosition stored = dataManager()->getScrollBarPosition(ScrollMemory::kWeeklyQuests);
    // The HUD says that a reward can be collected, so the window opens there.
    if (stored != ScrollBarPosition() && !questManager()->getExistCompletedQuest())
        return stored.ratio == kStoredZero ? 0 : stored.ratio;
    int progress = questManager()->getWeeklyProgressIndex();
    if (progress < 0) return {};
    return progress < std::ssize(kByProgress) ? kByProgress[progress] : 0;
}

}  // namespace

bool WeeklyQuestView::init()
{
    if (!ModalView::init("weeklyMission_bg@2x.png")) return false;
    // refreshListData applies this offset, so it has to be known by then. doInitial must run
    // before it as well, because it creates the masks and the time label that the refresh uses.
    offset_ = openingOffset();
    first_ = questManager()->getFirstWeekQuest();
    doInitial();
    refreshListData();
    // updateTimeLimit uses first_ without a check, so the timer runs only when there is a first
    // mission.
    if (first_) schedule(&WeeklyQuestView::updateTimeLimit, 1, kForever, 0.001f);
    return true;
}

void WeeklyQuestView::doInitial()
{
    panel()->setPosition(fromMiddle(0, -20).on(this));
    shrinkOnNarrowScreen(panel());
    addCloseButton(panel(), this, fromTopRight(56, -36), &WeeklyQuestView::doClose);
    place(panel(), "weeklyMission_title@2x.png", fromTop(0, -44));
    if (auto* bubble =
            place(panel(), "weeklyMission_npc_bubble@2x.png", fromTopRight(70, -50), Anchor::kTopRight)) {
        bubble_ =
            addOutlinedLabel(bubble, localeText(Text::kMissionHint), Spot(Anchor::kLeft, {16, 6}),
                             {.size = 17, .width = 220, .edge = Ink::kBlueEdge, .height = 60}, Anchor::kLeft);
    }
    Spot clock(Anchor::kBottom, {0, 34});
    time_ = addLabel(panel(), "", clock, {.size = 22, .width = 240, .align = Align::Centre}, Anchor::kMiddle);
    limitNotice_ =
        place(panel(), "questDetail_limit_notif@2x.png", Spot(Anchor::kBottom, {-130, 34}), Anchor::kRight);
    if (limitNotice_) {
        limitNotice_->setScale(0.7f);
        limitNotice_->setVisible(false);
    }
    auto addMask = [&](const char* name, Spot at, Point anchor) {
        Sprite* mask = place(panel(), name, at, anchor, kOverListZ);
        if (mask) mask->setScaleX((panel()->getContentSize().width - 30) / mask->getContentSize().width);
        return mask;
    };
    topMask_ = addMask("gather_mask_T@2x.png", Spot(Anchor::kTop, {0, -46}), Anchor::kTop);
    bottomMask_ = addMask("gather_mask_B@2x.png", Spot(Anchor::kBottom, {0, kListOrigin.y}), Anchor::kBottom);
}

void WeeklyQuestView::refreshListData()
{
    questManager()->setIsAniNewWeeklyQuestComplete(false);
    panel()->removeChild(list_);
    auto steps = make<Array>();
    // This is the index of the first weekly mission. With 12 quests and first 5, i runs from 11
    // down to 5, and the rows get the steps 6 to 0. A negative value gives an empty list.
    int first = questManager()->getWeekEventCnt();
    // The list is filled from its bottom row up
    for (int i = questManager()->getCount() - 1; first >= 0 && i >= first; --i) {
        auto step = make<WeeklyQuestItem>();
        step->setIteminfo(questManager()->getQuestsIndex(i), i - first);
        steps->add(step);
    }

    Size size = panel()->getContentSize();
    Rect box(kListOrigin, {size.width - 25, size.height - 101});
    list_ = addList<kdsScrollView>(panel(), box, 0, steps, 0, E_SCROLL_DIR::Vertical, true, Point{0, 28});
    list_->setShades(topMask_, bottomMask_);
    auto* strip = list_->getScrollView();
    // top is the offset that shows the first row. A box of 400 with 1400 of rows gives -1000, so a
    // stored or tabled -1257 is clamped to -1000. When the rows fit into the box, nothing is
    // restored.
    if (float top = box.size.height - strip->getContentLength(); offset_ && top < 0) {
        strip->setScrollPosition({0, std::clamp(*offset_, top, 0.0f)});
        strip->ItemRangeOut();
    }
    checkAllComplete();
}

void WeeklyQuestView::draw()
{
    if (!list_) return;
    offset_ = list_->getScrollView()->getPosition().y;
    dataManager()->setScrollBarPosition(ScrollMemory::kWeeklyQuests,
                                        {kStoredZero, *offset_ == 0 ? kStoredZero : *offset_});
}

void WeeklyQuestView::checkAllComplete()
{
    allClear_ = questManager()->getWeekAllClearReward();
    if (!allClear_) return;
    if (bubble_) bubble_->setString(localeText(Text::kMissionsDone));
    showTime(localeText(Text::kMissionsLeft, 0), false);
    if (first_ && first_->getIsExpired()) questExpireAlertView();
}

void WeeklyQuestView::showTime(const std::string& text, bool urgent)
{
    time_->setString(text);
    time_->setColor(urgent ? Ink::kUrgentEdge : Ink::kBrown);
    if (limitNotice_) limitNotice_->setVisible(urgent);
}

void WeeklyQuestView::updateTimeLimit()
{
    if (!first_->getIsTimeLimitQuest()) return;
    int64_t left = first_->remainingSeconds();
    // Once allClear_ is set, the text from checkAllComplete stays and the clock no longer
    // overwrites it.
    if (!allClear_) showTime(timeLeftText(left), left < kHour);
    if (left == 0 && !questManager()->getIsAniNewWeeklyQuestComplete()) questExpireAlertView();
}

void WeeklyQuestView::questExpireAlertView()
{
    // The order of the two tests matters: during a level-up reward expiryShown_ is left alone, so
    // a later tick can still show the alert. After that, the ticks that keep finding 0 seconds
    // show no second one.
    if (questManager()->getIsRewardLevelUP() || std::exchange(expiryShown_, true)) return;
    THAlertView::explain(localeText(Text::kMissionTimeUp), this, kWeekOverAlert);
}

void WeeklyQuestView::callbackTHAlertView(int tag, THAlertView_ButtonType)
{
    if (tag == kWeekOverAlert) uiManager()->closeWeeklyQuestView(true);
}

void WeeklyQuestView::doClose() { uiManager()->closeWeeklyQuestView(false); }
