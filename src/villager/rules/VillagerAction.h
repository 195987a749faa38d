#pragma once

#include "data/Prelude.h"

class THStatePanel;
class Villager;

// One wish of a villager, from its bubble to its reward. The villager owns it.
class VillagerAction : public Object {
public:
    VillagerAction(Villager* villager, const Dictionary* information);
    ~VillagerAction() override;

    THStatePanel* getVilActionPanel() const { return panel_; }
    void setVilActionPanel(Ref<THStatePanel> panel);  // shown in place of the one before
    void removeStatePanel();
    void checkObjectAmount(int itemId);
    bool isTouchObjectProductionStatePanel(Point inWorld) const;
    bool isTouchObjectTalkStatePanel(Point inWorld) const;

    // --- The player's tap. False: nothing came of it.
    bool doObjectActionResult();
    bool doPatActionResult();
    bool doTalkActionResult();
    bool doCatchActionResult();
    void doTalkBtnResult(int answer);

    void doRemovePanelAfter();  // the panel has faded: pays, and reports to the server

private:
    void doInit();
    int wantedItem() const;
    bool actionResult(int answer);
    bool doClose();
    void completeWish();
    void completeCatch();
    int actionReward();  // returns the amount

    Weak<Villager> villager_;
    Ref<Dictionary> information_;
    Ref<THStatePanel> panel_;
    int answer_ = 1;
};
