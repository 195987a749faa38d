#pragma once

#include "data/Prelude.h"

class THStatePanel;
class Villager;

// One wish of a villager, from the bubble that shows it to its reward. The villager owns this object.
class VillagerAction : public Object {
public:
    VillagerAction(Villager* villager, const Dictionary* information);
    ~VillagerAction() override;

    THStatePanel* getVilActionPanel() const { return panel_; }
    void setVilActionPanel(Ref<THStatePanel> panel);  // replaces the panel that is shown
    void removeStatePanel();
    void checkObjectAmount(int itemId);
    bool isTouchObjectProductionStatePanel(Point inWorld) const;
    bool isTouchObjectTalkStatePanel(Point inWorld) const;

    // --- The player's tap. These functions return false when the tap had no effect.
    bool doObjectActionResult();
    bool doPatActionResult();
    bool doTalkActionResult();
    bool doCatchActionResult();
    void doTalkBtnResult(int answer);

    // Called when the panel has faded: credits the reward and reports to the server.
    void doRemovePanelAfter();

private:
    void doInit();
    int wantedItem() const;
    bool actionResult(int answer);
    bool doClose();
    void completeWish();
    void completeCatch();
    int actionReward();  // credits the reward and returns its amount

    Weak<Villager> villager_;
    Ref<Dictionary> information_;
    Ref<THStatePanel> panel_;
    int answer_ = 1;
};
