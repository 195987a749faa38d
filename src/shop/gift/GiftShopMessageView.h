#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// A banner that comes down for five seconds when a gift has gone to a friend.
class GiftShopMessageView : public Layer {
public:
    void setData(const std::string& friendName, const std::string& itemName, bool withoutItem);
    void show();
    void doClose() { removeFromParent(); }
};
