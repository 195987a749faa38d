#pragma once

#include "hud/panels/THStatePanel.h"
#include "ui/kit/BackKeyPanel.h"

class VillagerAction;

// Base of the panels over a villager: a bubble that pops up, and bursts when the player has answered it.
class VillagerPanel : public THStatePanel {
public:
    Rect getObjectRect() const override;
    bool isHit(Point inWorld) const override { return covers(bubble_, inWorld); }
    bool mayStandAside() const override { return true; }

protected:
    explicit VillagerPanel(Villager* villager) { setVilObj(villager); }
    void addBubble(Ref<Sprite> icon, float iconX);
    // A rectangle above the villager's head: `right` is in the field's units, `up` in the screen's.
    Rect overHead(float right, float up) const;
    static void popUp(Node* part, Point by);
    static void burst(Node* part, Call<> then);
    void finishAction();

    Ref<Node> bubble_;
};

// The bubble of a wish: for a thing, a talk or a pat.
class VillagerActObjectPanel : public VillagerPanel {
public:
    enum class Wish { Talk, Pat };
    VillagerActObjectPanel(Villager* villager, int objectId);
    VillagerActObjectPanel(Villager* villager, Wish wish);

    void startAnimation() override;
    void resultAnimation() override;
    void onVisibleLabel(int) override;

private:
    void onRemovePanel();

    int objectId_ = 0;
    Weak<Node> lacking_;
};

// A villager's question and its two answers.
class VillagerActQuestionPanel : public VillagerPanel, public BackKeyPanel {
public:
    VillagerActQuestionPanel(Villager* villager, const Dictionary* question, VillagerAction* action);

    Rect getObjectRect() const override { return overHead(26, -35); }
    bool isHit(Point inWorld) const override;
    bool mayStandAside() const override { return false; }  // moves out of the HUD's way itself
    void talkBoxMove() override;
    void resultAnimation() override;
    void backKey() override;  // puts the question off: the villager has something to say again

private:
    void onAnswer(int answer);
    void onRemovePanel();

    Weak<VillagerAction> action_;
    int answer_ = 0;
};

// The bubble that marks a bad villager.
class VillagerActBadPanel : public VillagerPanel {
public:
    explicit VillagerActBadPanel(Villager* villager);

    void resultAnimation() override;

private:
    void onRemovePanel();
};
