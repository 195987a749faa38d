#pragma once

#include "ui/lists/ScrollItem.h"

// A gift that was sent: to whom, when, what, and whether it has arrived.
class GiftOrderItem : public ScrollItem {
public:
    static constexpr float kLift = 12;  // of every row above its place

    explicit GiftOrderItem(float contentWidth) : width_(contentWidth) {}
    void setCashItemInfo(const Dictionary& gift);
    void setObjectItemInfo(const Dictionary& gift);

private:
    void addReceiver(const Dictionary& gift);
    void addProduct(Ref<Sprite> picture, const std::string& name);
    void showStatus(const std::string& key, bool delivered);
    void requestDelivery(Node* button);

    float width_;
    Weak<Node> status_;
};
