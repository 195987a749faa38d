#pragma once

#include "data/Prelude.h"
#include "engine/input/TextField.h"
#include "engine/scene/Layer.h"
#include "ui/kit/IKeyboarddelegate.h"

// The player types a text: opens the keyboard at once, passes the text to its listener when it closes, and is
// gone.
class KeyboardExtractField : public Layer, public TextFieldListener {
public:
    explicit KeyboardExtractField(IKeyboarddelegate* delegate) : delegate_(delegate) {}
    using Layer::init;
    // Opens with this text, which the player goes on writing.
    bool init(const std::string& text, int longest, int inputKind);

    void onEnter() override;
    bool onTextFieldDetach(TextField* field) override;
    void modifyOK();      // as when the keyboard closes
    void modifyCancel();  // forgets what was typed

private:
    void finish();

    Weak<IKeyboarddelegate> delegate_;
    Ref<TextField> field_;
    Ref<Label> label_;
};
