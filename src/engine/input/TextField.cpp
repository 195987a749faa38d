/*
 * Edits a label's text with what the keyboard sends, for one field at a time. focusedField names
 * the field that has the keyboard; attachWithIME, detachWithIME and onExit change it. Text still
 * being composed is kept as the label's suffix until insertText adds it to the real text. The
 * listener is asked before a change and may remove the field, so methods that call it first take a
 * reference to the field.
 */
#include "engine/input/TextField.h"

#include <map>

#include "engine/core/Clock.h"
#include "engine/core/Single.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Renderer.h"

namespace engine {

namespace {

Weak<TextField> focusedField;

// What a removed field leaves in onExit for the next one with its purpose; attachWithIME takes it
// out, so it is used once.
struct Unfinished {
    std::string text, composing;
};

struct UnfinishedTexts {
    std::map<std::string, Unfinished> byPurpose;
};

}  // namespace

bool TextField::init(const std::string& placeholder, const TextStyle& style)
{
    if (!Label::init("", style)) return false;
    placeholder_ = make<Label>(placeholder, style);
    if (!placeholder_) return false;
    placeholder_->setColor({127, 127, 127});
    placeholder_->setAnchorPoint({0, 0});
    addChild(placeholder_);
    refresh();
    return true;
}

void TextField::setString(const std::string& text)
{
    Label::setString(limit_ > 0 ? characters(text, 0, limit_) : text);
    refresh();
}

void TextField::setStyle(const TextStyle& style)
{
    Label::setStyle(style);
    if (placeholder_) placeholder_->setStyle(style);
    refresh();
}

void TextField::setTextColor(Color color) { setColor(color); }

void TextField::setPlaceholderColor(Color color)
{
    if (placeholder_) placeholder_->setColor(color);
}

void TextField::setCharacterLimit(int limit)
{
    limit_ = limit;
    if (limit > 0 && characterCount(getText()) > limit) setText(getText());
}

void TextField::setOpacity(int opacity)
{
    Label::setOpacity(opacity);
    if (placeholder_) placeholder_->setOpacity(opacity);
}

// Shows or hides the placeholder. An empty field takes the placeholder's size, so that both are aligned
// alike.
void TextField::refresh()
{
    if (!placeholder_) return;
    const bool empty = getText().empty() && !isComposing();
    placeholder_->setVisible(empty);
    if (empty) setContentSize(placeholder_->getContentSize());
}

TextField* TextField::focused() { return focusedField; }

bool TextField::attachWithIME()
{
    if (isAttached()) return true;
    Ref<TextField> alive = this;
    // The field that has the keyboard must give it up first; if its listener refuses, this one
    // doesn't get it.
    if (auto other = focusedField.hold(); other && !other->detachWithIME()) return false;
    if (auto listener = listener_.hold(); listener && listener->onTextFieldAttach(this)) return false;
    focusedField = this;
    // A field that was only moved is still composing.
    if (auto unfinished = single<UnfinishedTexts>()->byPurpose.extract(purpose_))
        setText(unfinished.mapped().text + (isComposing() ? "" : unfinished.mapped().composing));
    return true;
}

void TextField::cancel()
{
    Ref<TextField> alive = this;
    auto listener = listener_.hold();
    if (!listener || !listener->onTextFieldCancel(this)) detachWithIME();
}

bool TextField::detachWithIME()
{
    if (!isAttached()) return false;
    Ref<TextField> alive = this;
    finishWord();  // who clicks elsewhere has finished the word, too
    // Finishing the word calls the listener, which may have closed the keyboard already.
    if (!isAttached()) return false;
    // Reset before the listener is called, because the listener may remove the field, which calls
    // detachWithIME again.
    focusedField.reset();
    if (auto listener = listener_.hold(); listener && listener->onTextFieldDetach(this)) {
        // A listener that refuses may have given the keyboard to another field, which then keeps
        // it.
        if (!focusedField) focusedField = this;
        return false;
    }
    return true;
}

void TextField::insertText(const std::string& text)
{
    Ref<TextField> alive = this;
    setComposing({});
    // The first line break ends the input: "ab\ncd" inserts "ab", drops "cd" and closes the
    // keyboard.
    size_t end = text.find_first_of("\r\n");
    std::string typed = text.substr(0, end);
    auto listener = listener_.hold();
    if (!typed.empty() && !(listener && listener->onTextFieldInsert(this, typed))) {
        setText(getText() + typed);
        if (listener) listener->onTextFieldChanged(this);
    }
    if (end != std::string::npos) detachWithIME();
}

void TextField::setComposing(const std::string& text)
{
    setSuffix(text);
    refresh();
}

void TextField::finishWord()
{
    // insertText clears the suffix before it uses its argument, so it gets a copy.
    if (isComposing()) insertText(std::string(getSuffix()));
}

void TextField::deleteBackward()
{
    Ref<TextField> alive = this;
    auto listener = listener_.hold();
    if (getText().empty() || (listener && listener->onTextFieldDelete(this))) return;
    setText(characters(getText(), 0, characterCount(getText()) - 1));
    if (listener) listener->onTextFieldChanged(this);
}

void TextField::draw()
{
    constexpr int64_t kBlink = 1000, kShown = 600;  // milliseconds
    Label::draw();
    // The caret is hidden for the last 400 ms of each second: 2300 % 1000 = 300 shows it, 2700 %
    // 1000 = 700 doesn't.
    if (!isAttached() || Clock::milliseconds() % kBlink >= kShown) return;
    const TextStyle& style = getStyle();
    const auto lines = breakLines(getText() + getSuffix(), style);
    const Size size = getContentSize();
    const float width = lines.back().width;
    // align / 2 is the share of the free space that lies left of the line: with a field 200 wide,
    // a last line of 100 and align 1, the caret stands at 50 + 100 = 150.
    const float end = (size.width - width) * float(style.align) / 2 + width;
    auto part = [](int of255) { return float(of255) / 255; };
    const Color color = getColor();
    Renderer::shared().rectangle(
        {end, size.height - heightOf(lines.size(), style), style.size / 12, style.size},
        {part(color.r), part(color.g), part(color.b), part(getOpacity())});
}

void TextField::onExit()
{
    if (isAttached()) {
        // Doesn't go through detachWithIME: the listener can't refuse here, and a word being
        // composed stays unfinished for the next field.
        focusedField.reset();
        if (!purpose_.empty()) single<UnfinishedTexts>()->byPurpose[purpose_] = {getText(), getSuffix()};
    }
    Label::onExit();
}

}  // namespace engine
