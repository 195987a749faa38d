#pragma once

#include "data/Prelude.h"

// Reads the table of daily bonuses. It has an entry for each day, with a "type" and a "value".
namespace DailyBonus {
inline constexpr int kDays = 7;

std::optional<Currency> currencyOf(const Dictionary& day);
int amountOf(const Dictionary& day);
}  // namespace DailyBonus

// Decides when the board with the daily bonuses opens, and shows the reward when the player has claimed it.
class DailyBonusManager : public Object {
public:
    void chkDailyEvent();
    void dailyEventReceiver(const std::string& days);
};
