#pragma once

#include "data/Prelude.h"
#include "engine/input/TextField.h"
#include "engine/scene/Layer.h"
#include "ui/kit/IKeyboarddelegate.h"

// A full-screen text entry. It opens the keyboard at once. When the keyboard closes, it passes the text to
// its delegate and removes itself. The back key discards the text, as nobody wants to send half a sentence.
class KeyboardExtractField : public Layer, public TextFieldListener {
public:
    explicit KeyboardExtractField(IKeyboarddelegate* delegate) : delegate_(delegate) {}
    using Layer::init;
    // The field starts with `text`, which the player can edit.
    bool init(const std::string& text, int longest, int inputKind);

    void onEnter() override;
    bool onTextFieldDetach(TextField* field) override;
    bool onTextFieldCancel(TextField* field) override;
    void modifyOK();      // accepts the text, as closing the keyboard does
    void modifyCancel();  // discards the text

private:
    void finish();

    Weak<IKeyboarddelegate> delegate_;
    Ref<TextField> field_;
    Ref<Label> label_;
};
