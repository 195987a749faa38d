#pragma once

#include <array>

#include "data/Prelude.h"
#include "engine/input/Menu.h"
#include "ui/dialogs/ITHAlertView.h"

class MapObj;
class TillhavenObject;

namespace ObjectMenu {
enum : OBJECT_MENU_TYPE { kPlace, kEdit, kInstall };
enum : OBJECT_MENU_BUTTONS { kTurn, kOk, kStore, kSell, kCancel, kButtons };
}  // namespace ObjectMenu

// The ring of buttons around an object that is being moved, placed or installed.
class ObjectMenuPanel : public Node, public ITHAlertView {
public:
    static Ref<ObjectMenuPanel> createObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object);
    bool initWithInfo(TillhavenObject* object);
    TillhavenObject* getTHObj() const { return object_; }

    void enabledMenu(OBJECT_MENU_BUTTONS button, bool enabled);
    void setMenuIsEnabled(bool enabled);
    bool circleBoxTouch(Point inWorld) const;
    void closeMenuPanel();

    // While an action is under way, further presses are ignored and the ring stays where it is.
    bool isBusy() const { return busy_; }
    void setBusy(bool busy) { busy_ = busy; }

    virtual void DoTurnButton();
    virtual void DoOkButton() = 0;
    virtual void DoStoreButton() {}
    virtual void DoSellButton() {}
    virtual void DoCancelButton();
    void callbackTHAlertView(int /*tag*/, THAlertView_ButtonType /*button*/) override {}
    virtual void backKeyAlertViewCloseState() {}

protected:
    virtual void DoInitialMenu(const MapObj& record);  // disables the buttons that this object can't use
    void enable(std::initializer_list<OBJECT_MENU_BUTTONS> buttons, bool enabled);
    static bool canTurn(OBJECT_TYPE type) { return !isOneOf(type, {otEmptyField, otCrop, otTile}); }
    bool beginAction();  // false when an action is under way or the object is gone

    Weak<Node> circle_;

private:
    Weak<TillhavenObject> object_;
    std::array<Weak<MenuItem>, ObjectMenu::kButtons> buttons_;
    bool busy_ = false;
};
