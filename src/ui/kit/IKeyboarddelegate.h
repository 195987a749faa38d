#pragma once

#include "data/Prelude.h"

// Gets the text that the player typed in a KeyboardExtractField.
class IKeyboarddelegate {
public:
    virtual ~IKeyboarddelegate() = default;
    virtual void keyboardCancel() = 0;
    virtual void KeyboardReturn(Label* text) = 0;
    virtual std::string textPurpose() const { return {}; }  // see TextField::setPurpose
};
