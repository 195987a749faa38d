/*
 * Shows a question card over a window and runs one of two callbacks. ask() stores the callbacks,
 * builds the card, then fades it in while it rises to the centre; accept, refuse and the back key
 * close it before the answer runs.
 */
#include "game/windows/ChoiceCard.h"

#include "data/util/SoundUtil.h"
#include "engine/scene/Label.h"
#include "ui/kit/Shade.h"
#include "ui/kit/UINode.h"

namespace {
constexpr float kRise = 40, kSeconds = 0.3f;
}

Ref<ChoiceCard> ChoiceCard::ask(Node* window, const std::string& question, const std::string& font, Call<> ok,
                                Call<> cancel)
{
    SoundUtil::playSound("UI_notice_choose");
    auto card = make<ChoiceCard>(pictureFile("notifSelect_item_bg@2x.png"));
    if (!card) return nullptr;
    card->ok_ = std::move(ok);
    card->cancel_ = std::move(cancel);
    card->build(question, font);
    // Starts 40 below the centre, and the move below brings it up by the same 40 in 0.3 seconds.
    place(window, card, UINode::getCenterPoint() - Point{0, kRise}, Anchor::kMiddle, 10);
    addShade(card, fromMiddle(0, 0).on(card) - UINode::getCenterPoint());
    fadeInAll(card, kSeconds);
    card->runAction(moveBy(kSeconds, {0, kRise}));
    return card;
}

void ChoiceCard::build(const std::string& question, const std::string& font)
{
    Size size = getContentSize();
    float textLeft = 20;
    if (Sprite* icon =
            place(this, "notifSelect_icon_Select@2x.png", {10, size.height / 2 + 50}, Anchor::kLeft)) {
        // Makes room for the icon: one 80 wide moves the text from x 20 to 100. Without an icon
        // the text stays at 20.
        textLeft += icon->getContentSize().width;
    }
    TextStyle style{font, 24, {340, 0}};  // no fixed height, so that the text can be centred
    if (auto text = make<Label>(question, style)) {
        text->setColor(Ink::kBrown);
        place(this, text, {textLeft, size.height / 2 + 40}, Anchor::kLeft);
    }
    const Button<ChoiceCard> buttons[] = {
        {"notifSelect_btnOk", {20, 0}, &ChoiceCard::accept, Anchor::kLeft},
        {"notifSelect_btnCancle", {size.width - 20, 0}, &ChoiceCard::refuse, Anchor::kRight},
    };
    for (auto& button : buttons) {
        ImageItem* item = addButton(this, this, button, 1);
        // Uses the button's own height as its y, so a button 60 high sits at y 60.
        if (item) item->setPositionY(item->getContentSize().height);
    }
}

void ChoiceCard::accept()
{
    // Copied first, because removing the card may destroy it together with ok_.
    auto answer = ok_;
    removeFromParent();
    answer();
}

void ChoiceCard::refuse()
{
    auto answer = cancel_;
    removeFromParent();
    answer();
}
