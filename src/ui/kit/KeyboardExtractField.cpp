#include "ui/kit/KeyboardExtractField.h"

#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

bool KeyboardExtractField::init(const std::string& text, int longest, int inputKind)
{
    constexpr float kSize = 26, kWidest = 530, kLabelWidth = 250, kMargin = 10;
    constexpr Point kPlace{36, 2};
    if (!Layer::init()) return false;
    Size screen = UINode::getRealWinsize();
    setContentSize(screen);

    // The layer's origin stands in the middle of the screen.
    float width = std::min(kWidest, screen.width / 2 - kPlace.x - kMargin);
    TextStyle style{.size = kSize, .box = {kLabelWidth, 0}};
    label_ = make<Label>(text, style);
    style.box.width = width;
    field_ = make<TextField>(text, style);
    field_->setCharacterLimit(longest);
    field_->setInputKind(inputKind);
    field_->setTextColor(Ink::kBrown);
    field_->setListener(this);
    field_->attachWithIME();
    place(this, field_, kPlace);
    return true;
}

bool KeyboardExtractField::onTextFieldDetach(TextField* field)
{
    if (auto delegate = delegate_.hold()) delegate->KeyboardReturn(field);
    finish();
    return false;
}

void KeyboardExtractField::modifyOK()
{
    label_->setString(field_->getText());
    if (auto delegate = delegate_.hold()) delegate->KeyboardReturn(label_);
    finish();
}

void KeyboardExtractField::modifyCancel()
{
    if (auto delegate = delegate_.hold()) delegate->keyboardCancel();
    label_->setString(field_->getPlaceholder());
    finish();
}

void KeyboardExtractField::finish()
{
    Ref<KeyboardExtractField> alive = this;
    field_->setListener(nullptr);  // the answer was given
    field_->detachWithIME();
    removeAllChildren();
    removeFromParent();
}
