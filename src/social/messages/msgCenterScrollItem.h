#pragma once

#include "data/Prelude.h"
#include "social/messages/zqTableViewController.h"

// A row of the mailbox. It shows the sender's picture, up to two rewards, the title and a button.
class msgCenterScrollItem : public zqScrollItem {
public:
    static constexpr Size kSize{846, 86};

    bool init() override;
    void setMsgInfo(Dictionary* message, bool withLine);
    void showMoreMessage();  // shows the button that requests the next page, instead of a message

private:
    enum class Limit { None, Gold, Hearts, Storage };

    void addTitle(int rewards);
    void addReward(const Dictionary* reward, int position);
    Limit limitPassed() const;
    void accept();

    Ref<Dictionary> message_;
};
