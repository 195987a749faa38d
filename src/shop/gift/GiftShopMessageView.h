#pragma once

#include "data/Prelude.h"
#include "ui/dialogs/TopBanner.h"

// The banner that tells the player for five seconds that a gift was sent to a friend.
class GiftShopMessageView : public TopBanner {
public:
    void setData(const std::string& friendName, const std::string& itemName, bool withoutItem);
};
