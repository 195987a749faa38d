/*
 * Declares the menu that offers the weekly missions and the trains, with setters that update its
 * badges from outside and an alert callback that ends an expired mission.
 */
#pragma once

#include "hud/bars/MenuObj.h"
#include "ui/dialogs/ITHAlertView.h"

// The buttons of the weekly missions and of the trains, below the quests.
class WeeklyQuestMenu : public MenuObj, public ITHAlertView {
public:
    WeeklyQuestMenu();
    void showMenu() override;
    void hideMenu() override;
    void enable() override;

    void setWeeklyQuestBadge(bool shown);
    void setWeeklyQuestCheckbox(bool checked);
    void updateTrainQuestState();
    void refreshTrainBadge();
    void trainQuestStatus(bool enabled);

    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void onWeeklyQuestSelected();
    void onTrainQuestSelected();

    // Plain pointers that keep no node alive; check them for null before calling anything on them.
    ImageItem *weekly_ = nullptr, *train_ = nullptr, *lockedTrain_ = nullptr;
    Node *newBadge_ = nullptr, *checkMark_ = nullptr, *trainBadge_ = nullptr;
    OutlinedLabel* trainCount_ = nullptr;
};
