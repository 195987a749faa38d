#pragma once

#include <cstdint>
#include <string>

// Time spans in words. DataManager::convertSecToHMS and convertSecToDHMS write all units.

// For spans below an hour: "5 min 3 s", "5 min" or "3 s". Whole hours are left out.
std::string minutesText(int64_t seconds);
// Below an hour like minutesText; from an hour on "2 h" or "2 h 5 min". Empty for a negative span.
std::string convertSecToGenerateHMS(int64_t seconds);
// "3 days", "2 h", "5 min"; "Less than a minute" down to 0 s; "Expired" for a negative span.
std::string largestUnitText(int64_t seconds);
// The remaining time of the player's couple in two lines, such as "3 days left". Empty without a couple.
std::string coupleTimeText();

// The remaining time of a vault that expires at this server time in seconds. `urgent`: less than an hour is
// left.
struct TermText {
    std::string text;
    bool urgent;
};
TermText termText(int64_t end);

int64_t serverSeconds();  // the server's present time
