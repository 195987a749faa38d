#pragma once

#include <array>

#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/ModalView.h"

class TillhavenObject;

// The keypad for a four-digit PIN, either of a market listing or of a secret farm stay.
class NumberPad : public ModalView, public ITHAlertView {
public:
    using ModalView::init;
    bool init(TillhavenObject* farmStay);  // null: the PIN belongs to a listing
    TillhavenObject* getThObj() const;
    const std::string& getPassWord() const { return digits_; }
    void resetPassword();
    // OK does the same as the confirm key
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    static constexpr size_t kLength = 4;

    void AddNumBykeypad(int digit);
    void backbutton();
    void cancelbutton();
    void confirmbutton();
    void storePassword();
    void showDigits();

    Weak<Node> farmStay_;
    bool forMarket_ = true;
    std::string digits_;
    std::array<Weak<Label>, kLength> labels_;
    Weak<MenuItem> confirm_;
};
