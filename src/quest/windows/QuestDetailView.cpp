/*
 * Builds the window of one quest, with its story, its tasks, its rewards and, where it has one,
 * its time limit. initWithQuest() makes the fixed parts once, while redrawArticle() discards the
 * tasks and rewards and makes them anew, so it can run again when counts change. The labels and
 * buttons of a task share a tag, through which the button methods find the task again. Paying for
 * a task normally runs from DoCashPass() through a question and callbackTHAlertView() to
 * performCashPass(). The window's buttons do nothing while it slides.
 */
#include "quest/windows/QuestDetailView.h"

#include "data/codes/ActionCodes.h"
#include "data/codes/texts/Town.h"
#include "data/util/SoundUtil.h"
#include "data/util/TimeUnits.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/cutscene/CinematicNPCView.h"
#include "quest/model/TimeLeft.h"
#include "quest/windows/QuestLink.h"
#include "quest/windows/QuestParts.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/UINode.h"
#include "ui/parts/NarrowScreen.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

enum QuestAlert { kPassAlert = 10000, kExpiredAlert = 10001 };
constexpr int kFirstTaskTag = 100, kListZ = 1, kLongCount = 1000;
constexpr float kPanelTop = 68, kListTop = 232, kRowHeight = 94, kOverlap = 6, kSlide = 0.3f,
                kNameLowered = 8;
constexpr float kCountX = 590, kLinkX = 752, kPassX = 630;
constexpr QUEST_MARK kSeenMark = 3;

}  // namespace

bool QuestDetailView::initWithQuest(THQuest* quest)
{
    if (!quest || !ModalView::init("questDetail_bg@2x.png")) return false;
    quest_ = quest;
    // With the anchor at the top, the panel's y is the height of its top edge above the bottom of
    // the screen, which redrawArticle() relies on.
    panel()->setAnchorPoint(Anchor::kTop);
    panel()->setPosition(fromTop(0, kPanelTop).on(this));
    shrinkOnNarrowScreen(panel());

    CinematicNPCView::addToWindow(panel(), quest->getQuestNPC(),
                                  {panel()->getContentSize().width - 340, -165});
    addButton(panel(), this,
              {.name = "C_btnClose",
               .at = fromTopRight(44, -30),
               .call = &QuestDetailView::DoCloseButton,
               .sound = kSilent});
    name_ = addNpcName(panel(), *quest);
    place(panel(), "questDetail_storyBg@2x.png", fromTop(180, 48));
    addStory(panel(), quest->getDesc(), fromTop(34, 36), {484, 184});
    redrawArticle();
    markAsSeen();
    if (quest->getIsTimeLimitQuest()) addTimeLimit();
    return true;
}

void QuestDetailView::show(Point at)
{
    setPosition(at);
    // The window starts at `at` and ends further right by the centre's x: with the centre at 480,
    // from -480 to 0.
    if (panel()) move(easeIn(moveBy(kSlide, {UINode::getCenterPoint().x, 0}), kSlide), {});
}

void QuestDetailView::markAsSeen()
{
    int status = quest_->getStatus();
    // The mark is recorded only while it still equals the status, and only for a new or running
    // quest. The quest's own copy changes in either case, so the next opening compares the status
    // with kSeenMark.
    if (status == quest_->getQStatus() && (status == THQuest::New || status == THQuest::Running))
        userState()->setQuestMark(quest_->getQuestId(), kSeenMark);
    quest_->setQStatus(kSeenMark);
}

// ---------------------------------------------------------------- Tasks and rewards

void QuestDetailView::redrawArticle()
{
    if (!quest_) return;
    // Lifts the lock that DoCashPass() sets, as the buttons are made anew, too. addTaskButtons()
    // may set it again further down.
    canPass_ = true;
    for (Node* old : {tasks_.get(), rewards_.get()}) panel()->removeChild(old);

    auto& tasks = quest_->getArticles();
    const char* size = tasks.size() > 1 ? "B" : "S";
    tasks_ = place(panel(), make<Node>(), fromTop(0, kListTop), Anchor::kTopLeft, kListZ);
    // A sheet has squares for one or two tasks. From three on, each task gets a sheet of its own.
    const size_t rows = std::max<size_t>(tasks.size(), 1), onSheet = rows == 2 ? 2 : 1;
    float height = 0;
    // Two tasks take one pass and one sheet. Three take three passes with tops at 0, 94 and 188,
    // and the height becomes 188 plus that of one sheet. An empty list still gets one sheet.
    for (size_t row = 0; row < rows; row += onSheet) {
        const float top = kRowHeight * static_cast<float>(row);
        const char* name =
            onSheet == 2 ? "questDetail_bg_doItList_B@2x.png" : "questDetail_bg_doItList_S@2x.png";
        if (auto* sheet = place(tasks_, name, {0, -top})) height = top + sheet->getContentSize().height;
    }
    for (int i = 0; auto& task : tasks) addTask(*task, i++);
    if (quest_->getStatus() == THQuest::Complete) {
        addButton(tasks_, this,
                  {.name = formatText("questDetail_btnGetReward_%s", size),
                   .at = {panel()->getContentSize().width - 22, -height / 2},
                   .call = &QuestDetailView::doComplete,
                   .anchor = Anchor::kRight,
                   .sound = kSilent});
    }

    rewards_ = place(panel(), "questDetail_bg_reward@2x.png", fromTop(0, kListTop + height - kOverlap),
                     Anchor::kTopLeft, kListZ);
    if (!rewards_) return;
    float strip = rewards_->getContentSize().height;
    addRewards(rewards_, *quest_,
               {.single = 448, .first = 346, .pitch = 276, .y = strip / 2, .textSize = 24});
    // When the list is too long, the window moves up so that the rewards stay on the screen,
    // and the name above it moves down so that its top does, too.
    float below = kListTop + height + strip - panel()->getPosition().y;
    // With the panel's top at 572 and 600 of content, `below` is 28: the panel rises to 600 and
    // the name sinks by 8, its limit. Another redraw with the same content then gives 0 and moves
    // nothing.
    if (below <= 0) return;
    panel()->setPositionY(panel()->getPosition().y + below);
    if (name_) name_->setPositionY(name_->getPosition().y - std::min(below, kNameLowered));
}

void QuestDetailView::addTask(const THArticle& task, int index)
{
    int tag = kFirstTaskTag + index;
    // The middle of the row, counted down from the top of the list: -49 for index 0 and -143 for
    // index 1.
    float y = -2 - kRowHeight * (static_cast<float>(index) + 0.5f);
    addTaskPicture(tasks_, task, {64, y});
    addLabel(tasks_, task.getTitle(), {120, y}, {.width = 310, .color = {83, 56, 66}, .height = 84},
             Anchor::kLeft)
        ->setTag(tag);

    auto addCount = [&](const std::string& text, float raised) {
        addOutlinedLabel(tasks_, text, {kCountX, y + raised}, {.color = kCountInk}, Anchor::kRight)
            ->setTag(tag);
    };
    // A task that needs 1500 gets two lines, the player's count 14 above the middle and the
    // required one 14 below it. Apart from acReachEco, one that needs 999 gets a single line.
    if (task.getCode() == acReachEco || task.getReqCount() >= kLongCount) {
        addCount(formatText("%d", task.getUsrCount()), 14);
        addCount(formatText("/%d", task.getReqCount()), -14);
    } else {
        addCount(formatText("%d/%d", task.getUsrCount(), task.getReqCount()), 0);
    }

    // A complete quest has the reward button beside the list, so its rows get neither a mark nor
    // buttons.
    if (quest_->getStatus() == THQuest::Complete) return;
    if (task.isFull())
        place(tasks_, "questDetail_markOk@2x.png", {kLinkX, y}, Anchor::kMiddle);
    else
        addTaskButtons(task, tag, y);
}

void QuestDetailView::addTaskButtons(const THArticle& task, int tag, float y)
{
    using Call = Handler<QuestDetailView>;
    bool guest = gameManager()->isGuestUser(), linked = !guest && hasLink(task),
         forSale = task.getPassCash() >= 1;
    // A guest gets the handler that leads to checkAccount(), whether the task has a link or not.
    // For others, a task without a link has no handler.
    Call link = guest    ? Call(&QuestDetailView::DoGuestError)
                : linked ? Call(&QuestDetailView::DoLink)
                         : Call();
    Button<QuestDetailView> pass{"questDetail_btnPass", {kPassX, y}, &QuestDetailView::DoCashPass,
                                 Anchor::kLeft,         tag,         !forSale};
    Button<QuestDetailView> go{"questDetail_btnLink", {kLinkX, y}, link, Anchor::kLeft, tag, !linked};
    pass.sound = go.sound = kSilent;
    addButton(tasks_, this, go);
    showPassPrice(addButton(tasks_, this, pass), task);
    if (!forSale) canPass_ = false;
}

THArticle* QuestDetailView::taskOf(int tag) const
{
    // A tag below 100 becomes a huge index through the cast: 99 gives -1, which turns into the
    // largest size_t. The comparison then rejects it.
    auto index = static_cast<size_t>(tag - kFirstTaskTag);
    return index < quest_->getArticles().size() ? quest_->getArticles()[index].get() : nullptr;
}

// ---------------------------------------------------------------- The time limit

void QuestDetailView::addTimeLimit()
{
    limit_ = place(panel(), "questDetail_limit_bg@2x.png", fromTop(534, kListTop - 12), Anchor::kBottomRight);
    if (!limit_) return;
    limitNotice_ = place(limit_, "questDetail_limit_notif@2x.png", Spot(Anchor::kLeft, {-248, 25}));
    if (limitNotice_) limitNotice_->setVisible(false);
    timeTitle_ = addOutlinedLabel(limit_, localeText(Text::kMissionTimeLeft), Spot(Anchor::kLeft, {-6, 0}),
                                  {.edge = Ink::kBlueEdge}, Anchor::kRight);
    // The short first delay matters because only updateTimeLimit() creates time_, so the clock
    // would otherwise stay blank for a whole interval.
    schedule(&QuestDetailView::updateTimeLimit, 1, kForever, 0.001f);
}

void QuestDetailView::updateTimeLimit()
{
    int64_t left = quest_->remainingSeconds();
    bool over = left == 0, urgent = !over && left < kHour;
    limit_->removeChild(time_);
    time_ = addOutlinedLabel(limit_, over ? localeText(Text::kEnded) : timeLeftText(left), fromMiddle(0, 0),
                             {.color = Ink::kClock, .edge = urgent ? Ink::kUrgentEdge : Ink::kBlueEdge},
                             Anchor::kMiddle);
    timeTitle_->setVisible(!over);
    if (limitNotice_) limitNotice_->setVisible(urgent);
    if (!over) return;
    // Stopped before the alert, so that the timer shows it only once.
    unschedule(&QuestDetailView::updateTimeLimit);
    if (!quest_->isQuestComplete()) showExpiry();
}

void QuestDetailView::showExpiry()
{
    THAlertView::notify(localeText(Text::kMissionTimeUp), this, kExpiredAlert);
}

// ---------------------------------------------------------------- Buttons

void QuestDetailView::DoCashPass(Node* button)
{
    THArticle* task = taskOf(button->getTag());
    if (isMoving() || !canPass_ || !task) return;
    // Until the player declines or a redraw follows, no other task can be paid, so only one
    // question is open at a time.
    canPass_ = false;
    passedTask_ = button->getTag();
    passButton_ = as<MenuItem>(button);
    if (passButton_) passButton_->setEnabled(false);
    if (gameManager()->isTutorial()) return performCashPass();
    click();
    THAlertView::ask(cashQuestion(task->getPassCash()) + "\n" + localeText(Text::kCashCompletesTask), this,
                     kPassAlert);
}

void QuestDetailView::performCashPass()
{
    // While the question was open, a reply may have redrawn the tasks, or the player may have completed the
    // task.
    auto button = passButton_.hold();
    // The tag is looked up only now, so a task that is no longer in the list gives null. The Ref
    // keeps the task alive through cashPass().
    Ref<THArticle> task = taskOf(passedTask_);
    if (!task || task->isFull()) return;
    SoundUtil::playSound("effect_SeedDown");
    bool passed = userState()->cashPass(task);
    if (!button) return;
    if (!passed)
        button->setEnabled(true);
    else if (tasks_)
        showPassCost(tasks_, *task, button->getPosition() - Point{15, 0});
}

void QuestDetailView::DoLink(int tag)
{
    THArticle* task = taskOf(tag);
    if (isMoving() || !task) return;
    click();
    QuestLink(*task, QuestLink::From::Detail).follow();
}

void QuestDetailView::DoGuestError()
{
    if (!isMoving()) checkAccount();
}

void QuestDetailView::doComplete()
{
    if (isMoving()) return;
    click();
    // The reward window gets the quest first, because closing this window may release it together
    // with quest_.
    uiManager()->openQuestRewardView(quest_);
    uiManager()->closeQuestDetailView();
}

void QuestDetailView::DoCloseButton()
{
    if (isMoving()) return;
    click();
    close();
}

void QuestDetailView::close() { slideOut(Side::Left, {uiManager(), &UIManager::closeQuestDetailView}); }

void QuestDetailView::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    bool yes = button == AlertButton::kOk;
    if (tag == kExpiredAlert) return close();
    // The quest can expire while the question about the price is open. Then even a yes doesn't
    // pay.
    if (quest_->getIsExpired()) {
        showExpiry();
    } else if (yes) {
        performCashPass();
    } else {
        canPass_ = true;
        if (passButton_) passButton_->setEnabled(true);
    }
}
