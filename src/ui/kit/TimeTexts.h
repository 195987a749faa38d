#pragma once

#include <cstdint>
#include <string>

// A span of seconds in words. With every unit: DataManager::convertSecToHMS and convertSecToDHMS.

// "5 min 3 s", "5 min", "3 s": for spans below an hour. Whole hours are dropped.
std::string minutesText(int64_t seconds);
// Like minutesText, then "2 h" on the full hour and "2 h 5 min" otherwise. Empty below 0.
std::string convertSecToGenerateHMS(int64_t seconds);
// "3 days", "2 hours", "5 minutes", "Less than a minute" down to 0, "Expired" below 0.
std::string largestUnitText(int64_t seconds);
// "3 days left" of the player's couple, in two lines. Empty without a couple.
std::string coupleTimeText();

// What is left of a vault's term, which ends at this second. Urgent: less than an hour.
struct TermText {
    std::string text;
    bool urgent;
};
TermText termText(int64_t end);

int64_t serverSeconds();  // now
