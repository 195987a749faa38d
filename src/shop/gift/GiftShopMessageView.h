#pragma once

#include "data/Prelude.h"
#include "ui/dialogs/TopBanner.h"

// A banner that comes down for five seconds when a gift has gone to a friend.
class GiftShopMessageView : public TopBanner {
public:
    void setData(const std::string& friendName, const std::string& itemName, bool withoutItem);
};
