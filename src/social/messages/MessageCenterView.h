#pragma once

#include "ui/kit/ModalView.h"

class zqTableViewController;

// The player's mailbox: rewards to collect, and notices that a guide reads out.
class MessageCenterView : public ModalView {
public:
    bool init() override;
    void msgCenterTableUpdate();  // shows the list as it is now
    void visit() override;

private:
    void addTable();

    Weak<zqTableViewController> table_;
    Weak<Node> emptyPicture_, topShade_, bottomShade_;
    Ref<Menu> overTable_;  // the close button, and what keeps taps off the rows beyond the table's edges
};
