#pragma once

#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/Kit.h"

// A small card over a window that asks whether to go on.
class ChoiceCard : public Sprite, public BackKeyPanel {
public:
    using Sprite::init;
    // Shows the card. It closes when the player answers.
    static Ref<ChoiceCard> ask(Node* window, const std::string& question, const std::string& font, Call<> ok,
                               Call<> cancel);
    void backKey() override { refuse(); }

private:
    void build(const std::string& question, const std::string& font);
    void accept();
    void refuse();

    Call<> ok_, cancel_;
};
