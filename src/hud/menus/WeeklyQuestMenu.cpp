/*
 * Builds the buttons for the weekly missions and the trains, keeps their badges current and
 * decides what a tap leads to. The constructor creates the nodes and then fills them through the
 * same setters that serve later updates. Mission and train state is read from the managers at the
 * moment of use, but a tap on the weekly button also depends on whether its badge is visible. A
 * tap ends in a notice, a window or a request.
 */
#include "hud/menus/WeeklyQuestMenu.h"

#include "data/codes/TrainCodes.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/model/QuestManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kTrainTag = 1000, kWeeklyTag = 1001, kWeekOverAlert = 200000;
constexpr int kFirstPlatform = 1;

// Only -1 stands for no weekly missions; a count of 0 still slides the whole menu in.
bool hasWeeklyMissions() { return questManager()->getWeekEventCnt() != -1; }
bool trainsRun() { return dataManager()->getMyLevel() >= kTrainLevel; }

}  // namespace

WeeklyQuestMenu::WeeklyQuestMenu()
{
    buttons()->setPositionX(14);
    auto addButton = [this](const char* name, float x, void (WeeklyQuestMenu::*call)(), int tag) {
        return add(this, {name, {x, 200}, call, Anchor::kTopLeft, tag}, When::IdleAndLoaded);
    };
    weekly_ = addButton("gnv_btnWeekly", -240, &WeeklyQuestMenu::onWeeklyQuestSelected, kWeeklyTag);
    train_ = addButton("gnv_btnTrain", -150, &WeeklyQuestMenu::onTrainQuestSelected, kTrainTag);
    // Shares position, tag and handler with train_; updateTrainQuestState shows one of the two,
    // depending on the level.
    lockedTrain_ =
        addButton("gnv_btnTrain_X@2x.png", -150, &WeeklyQuestMenu::onTrainQuestSelected, kTrainTag);
    // Used while enable() keeps the button off because getWeekAllClearReward() is true.
    if (weekly_) weekly_->setDisabledImage(picture("gnv_btnWeekly_X@2x.png"));

    trainBadge_ = place(train_, "gnv_lableMessage_Count@2x.png", fromTop(48, -12));
    trainCount_ = addOutlinedLabel(trainBadge_, "", fromTop(-2, 2),
                                   {.size = 22, .width = 46, .align = Align::Centre, .edge = {162, 45, 6}});
    newBadge_ = place(weekly_, "gnv_lableGuestB@2x.png", fromTop(46, -12));
    checkMark_ = place(weekly_, "gnv_lableWeeklyD@2x.png", fromTop(46, -12));

    THQuest* first = questManager()->getFirstWeekQuest();
    // Without a first quest the badge stays hidden.
    setWeeklyQuestBadge(first && first->getQStatus() == THQuest::New);
    setWeeklyQuestCheckbox(questManager()->getExistCompletedQuest());
    updateTrainQuestState();
    refreshTrainBadge();
    getMenu()->schedule({this, &WeeklyQuestMenu::refreshTrainBadge}, 1);  // trains arrive by themselves
}

// Without weekly missions the menu slides in only as far as the train button.
void WeeklyQuestMenu::showMenu()
{
    // In the tutorial and outside the player's own town, a request to show becomes a full hide.
    if (gameManager()->isTutorial() || !dataManager()->isMyTown()) return hideLeftDownMenu();
    hasWeeklyMissions() ? showLeftDownMenu() : showLeftMenu();
}

void WeeklyQuestMenu::hideMenu() { hasWeeklyMissions() ? hideLeftDownMenu() : hideLeftMenu(); }

void WeeklyQuestMenu::enable()
{
    MenuObj::enable();
    // Follows the base call, so that this setting has the last word on the weekly button.
    callIf(weekly_, &MenuItem::setEnabled, !questManager()->getWeekAllClearReward());
}

void WeeklyQuestMenu::setWeeklyQuestBadge(bool shown) { callIf(newBadge_, &Node::setVisible, shown); }
void WeeklyQuestMenu::setWeeklyQuestCheckbox(bool checked) { callIf(checkMark_, &Node::setVisible, checked); }
void WeeklyQuestMenu::trainQuestStatus(bool enabled) { callIf(train_, &MenuItem::setEnabled, enabled); }

void WeeklyQuestMenu::updateTrainQuestState()
{
    callIf(train_, &Node::setVisible, trainsRun());
    callIf(lockedTrain_, &Node::setVisible, !trainsRun());
}

void WeeklyQuestMenu::refreshTrainBadge()
{
    int arrived = dataManager()->getTrainRewardCnt();
    callIf(trainBadge_, &Node::setVisible, arrived >= 1);
    // At zero the old text may stay, because its badge is hidden then.
    if (arrived >= 1) callIf(trainCount_, &OutlinedLabel::setString, std::to_string(arrived));
}

// ---------------------------------------------------------------- Taps

void WeeklyQuestMenu::onWeeklyQuestSelected()
{
    THQuest* first = questManager()->getFirstWeekQuest();
    if (!first) return;
    first->getRemainTime();
    // An expired mission opens no window; confirming this notice makes the callback close the
    // weekly view.
    if (first->getIsExpired())
        return THAlertView::notify(localeText(Text::kMissionTimeUp), this, kWeekOverAlert);
    if (!newBadge_ || !newBadge_->isVisible()) return uiManager()->openWeeklyQuestView();
    // The reply takes the badge away and opens the window.
    userState()->setWeeklyBadge(first->getQuestId(), THQuest::Running);
    // The local status changes at once, without waiting for the reply.
    first->setQStatus(THQuest::Running);
}

void WeeklyQuestMenu::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (tag == kWeekOverAlert && button == AlertButton::kOk) uiManager()->closeWeeklyQuestView(true);
}

void WeeklyQuestMenu::onTrainQuestSelected()
{
    // Taps on the locked button arrive here too, so the level is checked again. From that level
    // on, an open count above 0 leads to the window, and otherwise the first platform is
    // requested.
    if (!trainsRun())
        THAlertView::notify(localeText(Text::kStationNeedsLevel, kTrainLevel));
    else if (dataManager()->getTrainOpenInfo() > 0)
        uiManager()->openTrainQuestView();
    else
        userState()->requestOpenTrainQuestSlot(kFirstPlatform);
}
