#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

class ObjectMenuPanel;
class THStatePanel;
class TillhavenObject;
class TutorialArrow;

// The panels that float over placed objects and villagers. They follow the field, but keep their size at
// every zoom. Positions are in design units.
class TownPanelLayer : public Layer {
public:
    static constexpr int kAskingZ = 30;  // z of a panel that waits for an answer, above all other panels

    TownPanelLayer();
    ~TownPanelLayer() override;
    bool init() override;

    // --- State panels
    void addStatePanel(THStatePanel* panel);
    void addVillagerStatePanel(THStatePanel* panel);
    void removeStatePanel(THStatePanel* panel);
    void removeVillagerStatePanel(THStatePanel* panel) { removeStatePanel(panel); }
    // Removes a node from its parent, and a panel from its layer's list too. Can be called in a destructor.
    static void takeOff(Ref<Node> node);
    void removeAllStatePanel();
    void removeSelectedStatePanel();  // removes all panels but the villagers' social panels
    void showStatePanel(bool show);
    void showSelectedStatePanel(bool show);  // shows or hides all panels but social panels and revival signs
    void setVisible(bool visible) override;
    bool takesTouches() const { return takesTouches_; }
    Node* getTouchedObject(Point inWorld);  // the owner of the top panel at this point

    // --- Following the field
    void moveObjectMenu();
    void vilOnlyMoveObjectMenu();
    void moveSocialPanel(THStatePanel* panel);

    // --- The round menu of the object that is being moved; one at a time
    void DoOpenObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object);
    void DoCloseObjectMenu();  // closes the menu with its animation
    void DoRemoveObjectMenu();
    ObjectMenuPanel* getObjectMenuPanel() const { return menu_.get(); }
    bool isObjectMenu() const { return menu_.get() != nullptr; }
    void disableObjectMenu(OBJECT_MENU_BUTTONS button, bool on);
    bool circleBoxTouch(Point inWorld) const;

    // --- The eco tag and the arrow over an object
    void DoOpenObjectEcoInfoPanel(TillhavenObject* object, Ref<Sprite> panel, int tag);
    void removeObjectEcoInfoPanel();
    void addArrow(TillhavenObject* object);
    void pointOut(TillhavenObject* object);  // shows the arrow over it for a while
    void hideArrow();

private:
    void takeTouches() { takesTouches_ = true; }  // again, once the player has seen the panels
    void placeMenu();
    void hideIconsOverSpeech();
    void findRoom();                 // decides where the cards stand, so that they keep apart
    void glideAside(float seconds);  // moves them there
    Rect boxOf(const Node* node) const;

    std::vector<Ref<THStatePanel>> panels_;  // in the order in which they were added
    bool panelsShown_ = true, takesTouches_ = true;
    Weak<ObjectMenuPanel> menu_;
    Weak<TillhavenObject> ecoOwner_;
    Weak<TutorialArrow> arrow_;
};
