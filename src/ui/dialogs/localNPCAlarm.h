#pragma once

#include "ui/dialogs/NPCSpeechView.h"
#include "ui/dialogs/localNPCAlarmDelegate.h"

// A question of the guide. The delegate gets true for yes, false for no, and false for the only button of a
// notice.
class localNPCAlarm : public NPCSpeechView {
public:
    enum Kind { kNotice, kQuestion, kReview };  // OK alone; OK and close; "rate the game" and close

    static Ref<localNPCAlarm> node() { return make<localNPCAlarm>(); }
    void showNPC(const std::string& text, localNPCAlarmDelegate* delegate, int kind);

    localNPCAlarmDelegate* getDelegate() const { return delegate_; }
    void setDelegate(localNPCAlarmDelegate* delegate) { delegate_ = delegate; }
    void OnBtnSelected() { answer(true); }
    void OnCancelSelected() { answer(false); }

private:
    void answer(bool yes);

    Weak<localNPCAlarmDelegate> delegate_;
};
