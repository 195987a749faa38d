/*
 * Draws the random harvest bonus of a staying friend: the level sets the range, repeated rounds
 * shrink the draw, and a buff may add to it.
 */
#include "data/records/social/FarmStayInfo.h"

#include <algorithm>

#include "data/store/DataManager.h"
#include "engine/core/Clock.h"

int FarmStayInfo::getBonusAmount() const
{
    auto* data = dataManager();
    int level = std::max(friendLevel_, 0);
    // Level 45 gives 4 + 5 + 3 = 12, so the start lies between 1 and 12.
    int start = 1 + int(Random::below(uint32_t(level / 10 + level / 9 + 3)));
    int bonus = calculateBonus(start, data->getFarmStayBonusLoop()) + 1;
    auto buff = data->getFarmStayBuffData();  // [0]: amount, [1]: chance in percent
    if (buff && randomBoolWithYesPercentage(toFloat(buff->textAt(1)))) bonus += toInt(buff->textAt(0));
    return std::max(bonus, 1);
}

int FarmStayInfo::calculateBonus(int start, int rounds) const
{
    constexpr int kMostRounds = 1000;  // limits a number from the server; the value reaches 1 long before
    rounds = std::clamp(rounds, 1, kMostRounds);
    int value = start;
    do {
        // Takes away at most value - 1, so the value never falls below 1.
        value -= int(Random::below(uint32_t(value)));
    } while (--rounds > 0);
    return value;
}

bool FarmStayInfo::randomBoolWithYesPercentage(float percent) const
{
    return percent >= 100 || float(Random::below(100)) < percent;
}
