#pragma once

#include "engine/scene/Label.h"

namespace engine {

class TextField;

// Asked before a text field changes: returning false allows the change, true refuses it.
class TextFieldListener {
public:
    virtual ~TextFieldListener() = default;
    virtual void onTextFieldChanged(TextField*) {}  // the player has typed or deleted something
    // The back key closes the keyboard. A listener that discards the text closes it itself and returns true.
    virtual bool onTextFieldCancel(TextField*) { return false; }
    virtual bool onTextFieldAttach(TextField*) { return false; }
    virtual bool onTextFieldDetach(TextField*) { return false; }
    virtual bool onTextFieldInsert(TextField*, const std::string&) { return false; }
    virtual bool onTextFieldDelete(TextField*) { return false; }
};

// A label that the player can type into. Shows its placeholder while it is empty, and a blinking caret while
// it has the keyboard.
class TextField : public Label {
public:
    using Label::init;
    bool init(const std::string& placeholder, const TextStyle& style);
    const std::string& getText() const { return getString(); }  // the typed text, never the placeholder
    void setText(const std::string& text) { setString(text); }
    void setString(const std::string& text) override;  // cuts the text to the character limit
    std::string getPlaceholder() const { return placeholder_ ? placeholder_->getString() : std::string(); }
    void setStyle(const TextStyle& style);  // also sets the placeholder's style
    void setTextColor(Color color);
    void setPlaceholderColor(Color color);
    void setCharacterLimit(int characters);  // 0 means no limit
    void setInputKind(int kind) { inputKind_ = kind; }
    int getInputKind() const { return inputKind_; }
    void setListener(TextFieldListener* listener) { listener_ = listener; }
    // When the field is removed while the player types, for example because another app is opened, the next
    // field for the same purpose gets the unfinished text together with the keyboard.
    void setPurpose(const std::string& purpose) { purpose_ = purpose; }

    bool attachWithIME();  // opens the keyboard
    bool detachWithIME();  // closes the keyboard; does nothing if the field doesn't have it
    void cancel();         // the back key
    bool isAttached() const { return focused() == this; }
    static TextField* focused();  // the field that gets the typed text; null if none does

    void insertText(const std::string& text);  // text from the keyboard; "\n" closes the keyboard
    void deleteBackward();
    // Shows text that an input method is still composing; it isn't part of getText().
    void setComposing(const std::string& text);
    bool isComposing() const { return !getSuffix().empty(); }
    void finishWord();  // what is being composed becomes part of getText()
    void setOpacity(int opacity) override;
    void draw() override;
    void onExit() override;

private:
    void refresh();
    Ref<Label> placeholder_;
    int limit_ = 0, inputKind_ = 0;
    std::string purpose_;
    Weak<TextFieldListener> listener_;
};

}  // namespace engine
