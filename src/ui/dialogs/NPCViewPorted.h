#pragma once

#include "ui/dialogs/NPCSpeechView.h"
#include "ui/dialogs/NPCViewDelegate.h"

// Shows a message of the guide. Also shows the daily bonus and the sale after a new level.
class NPCViewPorted : public NPCSpeechView {
public:
    static Ref<NPCViewPorted> node() { return make<NPCViewPorted>(); }
    bool init() override;
    void showNPC(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button, NPCViewDelegate* delegate);
    void alarmType(int position, NPCViewDelegate* delegate);  // shows one of the guide's fixed messages
    void showDailyView(Ref<Layer> hosted, NPC_TYPE npc, bool stepsIn);
    void setBGVisible(bool shown);
    void setUpdateAlert() { setBGVisible(false); }

    NPCViewDelegate* getDelegate() const { return delegate_; }
    void setDelegate(NPCViewDelegate* delegate) { delegate_ = delegate; }
    // Like the button: tells the delegate, which decides what happens. Without a delegate the view closes.
    void npcViewPortedClose();
    void ccTouchEnded(Touch*) override;

private:
    void addButton();

    Weak<NPCViewDelegate> delegate_;
    Weak<Menu> dimmer_;
    NPC_BTN_TYPE button_ = 0;
    bool hosts_ = false;
};
