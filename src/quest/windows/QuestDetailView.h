#pragma once

#include "quest/model/THQuest.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/ModalView.h"

// The window of a quest: its character, its story, its rewards, and its tasks. Each task has a link button
// and a button that completes it for cash.
class QuestDetailView : public ModalView, public ITHAlertView {
public:
    bool initWithQuest(THQuest* quest);
    void show(Point at);
    void redrawArticle();

    void DoCloseButton();
    void DoLink(int tag);
    void DoCashPass(Node* button);
    void DoGuestError();
    void doComplete();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    THArticle* taskOf(int tag) const;
    void markAsSeen();
    void addTask(const THArticle& task, int index);
    void addTaskButtons(const THArticle& task, int tag, float y);
    void addTimeLimit();
    void updateTimeLimit();
    void showExpiry();
    void performCashPass();
    void close();

    Ref<THQuest> quest_;
    Weak<Node> name_, tasks_, rewards_;
    Weak<MenuItem> passButton_;  // the cash button whose question is open
    int passedTask_ = 0;         // tag of that button
    Weak<Node> limit_, limitNotice_, timeTitle_, time_;
    bool canPass_ = true;
};
