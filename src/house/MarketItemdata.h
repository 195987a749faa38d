#pragma once

#include "data/Field.h"
#include "data/Masked.h"
#include "data/Prelude.h"

// One listing of the player market.
class MarketItemdata : public Object {
    FIELD(Ref<Array>, Invite);  // user ids of the friends already invited to it; null: none told
    FIELD(int, UID, 0);         // the seller
    FIELD(std::string, Fpic);
    FIELD(std::string, SelectedFriend);  // picked in the messenger's list
    MASKED_FIELD(Mkid);
    MASKED_FIELD(Price);  // of the whole listing, in gold
    MASKED_FIELD(Qty);
    MASKED_FIELD(Panel);   // stall slot, from 1
    MASKED_FIELD(State);   // other than 0: no longer on sale
    MASKED_FIELD(ObjSeq);  // what is sold
    MASKED_FIELD(Ratio);   // percent of the shop's price
    MASKED_FIELD(Profit);
    MASKED_FIELD(Fee);
    MASKED_FIELD(Depsit);

public:
    explicit MarketItemdata(const Dictionary* listing = nullptr);  // as the server sends it
    bool hasPassword() const { return secret_; }
    bool passwordMatching(int pin) const;    // any PIN fits a listing without one
    std::string getDecryptPassword() const;  // four digits, for the seller in his own town

private:
    int pass_ = -1;  // as the server stores it
    bool secret_ = false;
};
