#include "ui/kit/KeyboardExtractField.h"

#include "data/codes/texts/Players.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

bool KeyboardExtractField::init(const std::string& text, int longest, int inputKind)
{
    constexpr float kSize = 26, kWidth = 530, kLabelWidth = 250;
    if (!Layer::init()) return false;
    Size screen = UINode::getRealWinsize();
    setContentSize(screen);

    // The layer's origin is in the middle of the screen. The background picture is visible where no keyboard
    // covers it.
    addDimmer(this, -1, {this, [this](Node*) { field_->detachWithIME(); }})
        ->setPosition(Point() - UINode::getCenterPoint());
    // A button, so that taps on it don't reach the dimmer, which ends the entry.
    Node* sheet = addButton(this, this,
                            {.name = "textEntry_bg@2x.png",
                             .at = {0, 0},
                             .call = [this] { field_->attachWithIME(); },
                             .anchor = Anchor::kMiddle,
                             .sound = kSilent});
    if (!sheet) sheet = place(this, make<Node>(), {0, 0});
    TextStyle style{.size = kSize, .box = {kLabelWidth, 0}};
    label_ = make<Label>(text, style);
    style.box.width = kWidth;
    field_ = make<TextField>(localeText(Text::kWriteHere), style);
    field_->setCharacterLimit(longest);
    field_->setText(text);
    field_->setInputKind(inputKind);
    field_->setTextColor(Ink::kBrown);
    if (auto delegate = delegate_.hold()) field_->setPurpose(delegate->textPurpose());
    field_->setListener(this);
    field_->attachWithIME();
    place(sheet, field_, fromMiddle(-kWidth / 2, 98));
    return true;
}

// Moving this view to the front takes the keyboard from the field, so it is opened again.
void KeyboardExtractField::onEnter()
{
    Layer::onEnter();
    if (field_) field_->attachWithIME();
}

bool KeyboardExtractField::onTextFieldDetach(TextField* field)
{
    if (auto delegate = delegate_.hold()) delegate->KeyboardReturn(field);
    finish();
    return false;
}

bool KeyboardExtractField::onTextFieldCancel(TextField*)
{
    modifyCancel();
    return true;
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
    finish();
}

void KeyboardExtractField::finish()
{
    Ref<KeyboardExtractField> alive = this;
    field_->setListener(nullptr);  // otherwise closing the keyboard would call back a second time
    field_->detachWithIME();
    removeAllChildren();
    removeFromParent();
}
