#pragma once

#include "data/Prelude.h"

// Gets the text of the full-screen text entry.
class IKeyboarddelegate {
public:
    virtual ~IKeyboarddelegate() = default;
    virtual void keyboardCancel() = 0;
    virtual void KeyboardReturn(Label* text) = 0;
};
