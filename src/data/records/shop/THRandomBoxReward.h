#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

using RANDOMBOXREWARD_TYPE = int;  // a BoxReward

// A possible reward of a random box, or a part of a package.
class THRandomBoxReward : public Object {
    FIELD(int, Rid, 0);  // number in the name of the reward's picture
    FIELD(RANDOMBOXREWARD_TYPE, Type, 0);
    FIELD(int, Objid, 0);
    FIELD(int, Amount, 0);
    FIELD(int, Order, 0);
    FIELD(int, Grade, 0);
    FIELD(std::string, RewardObjType);

public:
    THRandomBoxReward() = default;
    explicit THRandomBoxReward(const Dictionary* cashProduct);  // one of the rewards of a cash product
    void setRewardType(const std::string& word);                // takes the server's word for the type
    Array* getRewardPackArray() const { return pack_; }
    void setRewardPackArray(const Array* pack)
    {
        if (pack) pack_ = pack->copy();
    }

private:
    Ref<Array> pack_;
};
