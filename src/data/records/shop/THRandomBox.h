#pragma once

#include "data/Prelude.h"
#include "data/codes/BoxCodes.h"
#include "data/util/Field.h"

using RANDOMBOX_TYPE = int;  // the currency of the price, as a code of Coding::kBox
using RANDOMBOX_TAG = int;   // a BoxBadge

// A random box or package that the shop sells. Setters whose names differ from the getters (`setRbType`) take
// the server's letters.
class THRandomBox : public Object {
    FIELD(int, Gid, 0);
    FIELD(int, Resid, 0);
    FIELD(std::string, Name);
    FIELD(RANDOMBOX_TYPE, Type, 0);
    FIELD(int, Price, 0);
    FIELD(RANDOMBOX_TAG, Badge, BoxBadge::kNone);
    FIELD(int, Order, 0);
    FIELD(Ref<Array>, RewardList);  // of THRandomBoxReward
    FIELD(int, Town, 0);            // the player must own more towns than this
    FIELD(int, DcPrice, 0);
    FIELD(RANDOMBOX_TYPE, DcType, 0);
    FIELD(RANDOMBOXBUY_TYPE, Game, BoxSale::kDiscount);
    FIELD(int64_t, DueTime, 0);  // seconds between two purchases at the discount
    FIELD(bool, BullKYN, false);
    FIELD(int, SellLimit, 0);
    FIELD(int64_t, LastTime, 0);  // time of the last discounted purchase, in seconds; 0: never
    FIELD(int, BuyCNT, 0);

public:
    void setRbType(const std::string& letter) { setType(currency(letter, getType())); }
    void setDCType(const std::string& letter) { setDcType(currency(letter, getDcType())); }
    void setRbBadge(const std::string& number);
    void setGameType(const std::string& number);
    void setbulkyn(const std::string& letter) { setBullKYN(letter == "Y"); }
    int64_t secondsUntilDiscount(int64_t now) const;  // 0 or less: the discount is available

private:
    static RANDOMBOX_TYPE currency(const std::string& letter, RANDOMBOX_TYPE otherwise);
};
