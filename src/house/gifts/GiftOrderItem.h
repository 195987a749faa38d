#pragma once

#include "ui/lists/ScrollItem.h"

// A row about a gift that the player sent: the receiver, the time, the object, and whether it has arrived.
class GiftOrderItem : public ScrollItem {
public:
    static constexpr float kLift = 12;  // how far each row is raised within its place in the list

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
