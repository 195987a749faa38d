#pragma once

#include "ui/dialogs/ITHAlertView.h"
#include "ui/lists/ScrollItem.h"

// The row of a proposal that the player has received. It shows the sender, the time left, and buttons to
// accept or refuse.
class CoupleReqestItem : public ScrollItem, public ITHAlertView {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* proposal) override;
    void initBG() override;
    void SetItemenable(bool enabled) override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    int64_t secondsLeft() const;
    std::string nickname() const;
    void UpdateRemainTime();
    void ConfirmButton();
    void DenyedButton();

    Ref<Dictionary> proposal_;
    Weak<Label> time_;
    Weak<Menu> buttons_;
};
