#pragma once

#include "data/Prelude.h"

// The table of the daily bonus: one entry a day, with a "type" and a "value".
namespace DailyBonus {
inline constexpr int kDays = 7;

std::optional<Currency> currencyOf(const Dictionary& day);
int amountOf(const Dictionary& day);
}  // namespace DailyBonus

// Decides when the board of the daily bonus opens, and shows what a claim has brought.
class DailyBonusManager : public Object {
public:
    void chkDailyEvent();
    void dailyEventReceiver(const std::string& days);
};
