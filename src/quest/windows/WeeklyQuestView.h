#pragma once

#include <optional>

#include "quest/model/THQuest.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/ModalView.h"

class kdsScrollView;

// The window of the weekly missions, with the first mission on top, and the time that is left for them.
class WeeklyQuestView : public ModalView, public ITHAlertView {
public:
    bool init() override;
    void refreshListData();
    void updateTimeLimit();
    void doClose();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    void draw() override;  // also stores the list's scroll position

private:
    void doInitial();
    void checkAllComplete();
    void showTime(const std::string& text, bool urgent);
    void questExpireAlertView();

    Ref<THQuest> first_;  // all weekly missions expire together with this one
    Weak<OutlinedLabel> bubble_;
    Weak<Label> time_;
    Weak<Node> limitNotice_, topMask_, bottomMask_;
    Weak<kdsScrollView> list_;
    std::optional<float> offset_;  // scroll position of the list; empty: the top
    bool expiryShown_ = false, allClear_ = false;
};
