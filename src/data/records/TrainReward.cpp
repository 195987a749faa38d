/*
 * Reads the reward of one wagon from the server's reply, which must not be null, and turns its
 * letter into a reward code.
 */
#include "data/records/TrainReward.h"

#include "data/codes/RewardCodes.h"

namespace {

// Case matters. An unlisted letter gives rcUnknown, and the reward keeps its ID and count.
REWARD_CODE rewardCode(const std::string& letter)
{
    static const std::pair<const char*, REWARD_CODE> kLetters[] = {
        {"P", rcProduct},      {"C", rcCash},   {"G", rcGold},      {"H", rcHearts},
        {"T", rcTrainPresent}, {"U", rcCoupon}, {"E", rcExperience}};
    for (auto& [known, code] : kLetters) {
        if (letter == known) return code;
    }
    return rcUnknown;
}

}  // namespace

TrainReward::TrainReward(const Dictionary* reward, int wagon)
{
    setObjType(rewardCode(reward->text("reward_type")));
    setObjID(reward->integer("reward_seq"));
    setObjCnt(reward->integer("reward_count"));
    setIsReward(reward->boolean("is_rewarded"));
    setIndex(wagon);
}
