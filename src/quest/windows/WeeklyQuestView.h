#pragma once

#include <optional>

#include "quest/model/THQuest.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/ModalView.h"

class kdsScrollView;

// The week's chain of missions, the first on top, and the time that is left for it.
class WeeklyQuestView : public ModalView, public ITHAlertView {
public:
    bool init() override;
    void refreshListData();
    void updateTimeLimit();
    void doClose();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    void draw() override;  // remembers where the list stands

private:
    void doInitial();
    void checkAllComplete();
    void showTime(const std::string& text, bool urgent);
    void questExpireAlertView();

    Ref<THQuest> first_;  // its end is the chain's
    Weak<OutlinedLabel> bubble_;
    Weak<Label> time_;
    Weak<Node> limitNotice_, topMask_, bottomMask_;
    Weak<kdsScrollView> list_;
    std::optional<float> offset_;  // of the list; none: its top
    bool expiryShown_ = false, allClear_ = false;
};
