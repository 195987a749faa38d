#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

class ObjectMenuPanel;
class THStatePanel;
class TillhavenObject;
class TutorialArrow;

// What floats over placed objects and villagers: it follows the field, but keeps its size at every zoom.
// Works in design units.
class TownPanelLayer : public Layer {
public:
    static constexpr int kAskingZ = 30;  // of a panel that waits for an answer: no other may cover it

    TownPanelLayer();
    ~TownPanelLayer() override;
    bool init() override;

    // --- State panels
    void addStatePanel(THStatePanel* panel);
    void addVillagerStatePanel(THStatePanel* panel);
    void removeStatePanel(THStatePanel* panel);
    void removeVillagerStatePanel(THStatePanel* panel) { removeStatePanel(panel); }
    // Takes any node off the screen, and a panel off its layer's list too. Safe in a destructor.
    static void takeOff(Ref<Node> node);
    void removeAllStatePanel();
    void removeSelectedStatePanel();  // all but the villagers' social panels
    void showStatePanel(bool show);
    void showSelectedStatePanel(bool show);  // all but those and the revival signs
    Node* getTouchedObject(Point inWorld);   // the object or villager of the top panel there

    // --- Following the field
    void moveObjectMenu();
    void vilOnlyMoveObjectMenu();
    void moveSocialPanel(THStatePanel* panel);

    // --- The round menu of the object that is being moved; one at a time
    void DoOpenObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object);
    void DoCloseObjectMenu();  // with its animation
    void DoRemoveObjectMenu();
    ObjectMenuPanel* getObjectMenuPanel() const { return menu_.get(); }
    bool isObjectMenu() const { return menu_.get() != nullptr; }
    void disableObjectMenu(OBJECT_MENU_BUTTONS button, bool on);
    bool circleBoxTouch(Point inWorld) const;

    // --- The eco tag and the tutorial's arrow
    void DoOpenObjectEcoInfoPanel(TillhavenObject* object, Ref<Sprite> panel, int tag);
    void removeObjectEcoInfoPanel();
    void addArrow(TillhavenObject* object);
    void hideArrow();

private:
    void placeMenu();

    std::vector<Ref<THStatePanel>> panels_;  // in the order in which they came
    bool panelsShown_ = true;
    Weak<ObjectMenuPanel> menu_;
    Weak<TillhavenObject> ecoOwner_;
    Weak<TutorialArrow> arrow_;
};
