#pragma once

#include "ui/dialogs/NPCSpeechView.h"
#include "ui/dialogs/NPCViewDelegate.h"

// The guide speaks. Also hosts the daily bonus and the sale after a new level.
class NPCViewPorted : public NPCSpeechView {
public:
    static Ref<NPCViewPorted> node() { return make<NPCViewPorted>(); }
    bool init() override;
    void showNPC(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button, NPCViewDelegate* delegate);
    void alarmType(int position, NPCViewDelegate* delegate);  // one of the guide's standing messages
    void showDailyView(Ref<Layer> hosted, NPC_TYPE npc, bool stepsIn);
    bool isGiftView() const { return hosts_; }
    void showView() override;
    void setBGVisible(bool shown);
    void setUpdateAlert() { setBGVisible(false); }

    NPCViewDelegate* getDelegate() const { return delegate_; }
    void setDelegate(NPCViewDelegate* delegate) { delegate_ = delegate; }
    void npcViewPortedClose();  // as its button does: the delegate decides; without one it closes
    void ccTouchEnded(Touch*) override;

private:
    void addButton();

    Weak<NPCViewDelegate> delegate_;
    Weak<Menu> dimmer_;
    NPC_BTN_TYPE button_ = 0;
    bool hosts_ = false;
};
