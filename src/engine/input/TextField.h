#pragma once

#include "engine/scene/Label.h"

namespace engine {

class TextField;

// Asked before a text field changes; false means "go ahead".
class TextFieldListener {
public:
    virtual ~TextFieldListener() = default;
    virtual bool onTextFieldAttach(TextField*) { return false; }
    virtual bool onTextFieldDetach(TextField*) { return false; }
    virtual bool onTextFieldInsert(TextField*, const std::string&) { return false; }
    virtual bool onTextFieldDelete(TextField*) { return false; }
};

// A label that can be typed into. Shows its placeholder while empty.
class TextField : public Label {
public:
    using Label::init;
    bool init(const std::string& placeholder, const TextStyle& style);
    const std::string& getText() const { return getString(); }  // never the placeholder
    void setText(const std::string& text) { setString(text); }
    void setString(const std::string& text) override;  // cut to the limit
    std::string getPlaceholder() const { return placeholder_ ? placeholder_->getString() : std::string(); }
    void setStyle(const TextStyle& style);  // its placeholder's too
    void setTextColor(Color color);
    void setPlaceholderColor(Color color);
    void setCharacterLimit(int characters);  // 0: none
    void setInputKind(int kind) { inputKind_ = kind; }
    int getInputKind() const { return inputKind_; }
    void setListener(TextFieldListener* listener) { listener_ = listener; }

    bool attachWithIME();  // opens the keyboard
    bool detachWithIME();  // closes it; not attached: calls nobody
    bool isAttached() const { return focused() == this; }
    static TextField* focused();  // who gets the typed text

    void insertText(const std::string& text);  // from the keyboard; "\n" ends the entry
    void deleteBackward();
    void setComposing(const std::string& text);  // shown, but not yet part of the text
    bool isComposing() const { return !getSuffix().empty(); }
    void setOpacity(int opacity) override;
    void onExit() override;

private:
    void refresh();
    Ref<Label> placeholder_;
    int limit_ = 0, inputKind_ = 0;
    Weak<TextFieldListener> listener_;
};

}  // namespace engine
