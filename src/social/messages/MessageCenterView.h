#pragma once

#include "ui/kit/ModalView.h"

class zqTableViewController;

// The player's mailbox. It contains rewards to collect, and notices that a guide reads out.
class MessageCenterView : public ModalView {
public:
    bool init() override;
    void msgCenterTableUpdate();  // rebuilds the list from the current messages
    void visit() override;

private:
    void addTable();

    Weak<zqTableViewController> table_;
    Weak<Node> emptyPicture_, topShade_, bottomShade_;
    Ref<Menu> overTable_;  // the close button, and areas that block taps on rows beyond the table's edges
};
