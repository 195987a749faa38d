/*
 * Translates the server's letters and numbers into the codes of a random box and computes the wait
 * until its next discount.
 */
#include "data/records/shop/THRandomBox.h"

RANDOMBOX_TYPE THRandomBox::currency(const std::string& letter, RANDOMBOX_TYPE otherwise)
{
    auto named = Coding::kLetter.decode(letter);
    return named ? Coding::kBox.encode(*named) : otherwise;
}

void THRandomBox::setRbBadge(const std::string& number)
{
    setBadge(number == "1"   ? BoxBadge::kNew
             : number == "2" ? BoxBadge::kLimited
             : number == "3" ? BoxBadge::kSale
                             : BoxBadge::kNone);
}

void THRandomBox::setGameType(const std::string& number)
{
    if (number == "1" || number == "2" || number == "3") setGame(toInt(number));
}

int64_t THRandomBox::secondsUntilDiscount(int64_t now) const
{
    // Each part is limited to a quarter of the range, so their sum can't overflow. Last purchase
    // 1000, interval 600, now 1200: 400 seconds remain.
    auto sane = [](int64_t seconds) { return std::clamp(seconds, INT64_MIN / 4, INT64_MAX / 4); };
    return getLastTime() == 0 ? 0 : sane(getLastTime()) + sane(getDueTime()) - now;
}
