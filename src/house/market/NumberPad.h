#pragma once

#include "town/objects/TillhavenObject.h"
#include "ui/screens/UnbuiltWindow.h"

class NumberPad : public UnbuiltWindow {
public:
    NumberPad() : UnbuiltWindow("PIN", [](UIManager& ui) { ui.closePasswordPad(false, false); })
    {
        NOT_BUILT();
    }
    bool init(TillhavenObject* object)
    {
        object_ = object;
        return UnbuiltWindow::init();
    }
    TillhavenObject* getThObj() const { return object_; }
    void resetPassword() { NOT_BUILT(); }

private:
    Weak<TillhavenObject> object_;
};
