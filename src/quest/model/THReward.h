#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "data/util/Masked.h"

// What a quest pays: 1 gold, 2 cash, 3 hearts, 4 a villager, 5 an object, 6 what an object yields,
// 7 experience, 8 an outfit, 9 a coupon.
class THReward final : public Object {
    FIELD(int, QuestId, 0);
    FIELD(int, RewardNo, 0);
    FIELD(REWARD_CODE, Code, 0);
    MASKED_FIELD(ItemId);
    MASKED_FIELD(ItemCnt);

public:
    explicit THReward(int quest) { setQuestId(quest); }
    THReward(int quest, const Dictionary* source);

    void setRewardType(const std::string& letter);
    Ref<Sprite> getRewardImage() const;
    std::string getRewardText() const;
};
