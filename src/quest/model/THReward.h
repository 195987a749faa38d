#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "data/util/Masked.h"

// A reward of a quest. The codes of its kinds are in data/codes/RewardCodes.h.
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
