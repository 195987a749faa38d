#pragma once

#include "shop/boxes/BoxOrder.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/ModalView.h"

// The window for buying two to five random boxes of a kind at once.
class randombox_multi_buy : public ModalView, public BackKeyPanel {
public:
    bool init(const BoxOrder& order);
    void backKey() override { doCloseButton(); }

private:
    void initText();
    void showCount();
    void plusSlide();
    void minusSlide();
    void actionSlider();
    void BuyMultiBoxItem();
    void BuyMultiSeedBoxItem();
    void doCloseButton();

    BoxOrder order_;
    Weak<Slider> slider_;
    Weak<Label> count_, total_;
};
