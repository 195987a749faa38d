#pragma once

#include "ui/kit/Kit.h"

// Parts of windows that show information about a player.

inline int Utf8StringSize(const std::string& text) { return characterCount(text); }

// Shortens a text that another player wrote to this number of lines. A shortened text ends in "...".
std::string cutToFit(const std::string& text, float fontSize, float width, int lines);
// Adds a label with a text from another player. The text is cut after this number of lines.
Label* addCutLabel(Node* parent, const std::string& text, int lines, Spot at, const LabelStyle& look,
                   Point anchor = Anchor::kTopLeft, int z = 0);

// A player's name for a question or a banner. The limit is longer than any regular name.
inline std::string nameInSentence(const std::string& name) { return shortName(name, 40); }

const char* sexIcon(std::string_view sex);  // for "M", "F" or an unknown sex
// Null if there is no picture for the language code.
Sprite* addLanguageBubble(Node* parent, const std::string& code, Spot at, Point anchor = Anchor::kTopLeft);

inline constexpr int kOldestShown = 100;
// The style for `Text::kAge`. In languages with a long text for it, the box is wider and the font smaller.
OutlineStyle ageStyle(float smallerSize = 20);
// Adds the age to the lower left of a main photo's frame. A missing or unlikely age is shown as "??".
Node* addAge(Node* frame, const std::string& age);
// An age or a level as the server sent it, cut to the length that fits its label.
inline std::string shortNumber(std::string_view text) { return characters(text, 0, 4); }

// Asks the player for confirmation, then blocks the owner of this profile.
void askToBlock(const std::string& userId, const Dictionary* profile, int alertTag);

// Positions in the box with a profile's numbers: today's visitors, friends, mutual friends and followers.
struct CounterPlaces {
    // Right edge of the numbers; distances of the first two lines from the box's top.
    float right, today, firstRow;
};
Sprite* addProfileCounters(Node* parent, const Dictionary* profile, Spot lowerLeft, CounterPlaces places);

// Values of a profile, with a default if the value is missing.
std::string levelOf(const Dictionary* profile);
std::string ageOf(const Dictionary* profile);
// Adds the name below a main photo's frame, at height y; a name of two lines is placed at twoLinesY.
void addNickname(Node* frame, const Dictionary* profile, float y, float twoLinesY);
void addClubFrame(Node* frame, int z = 0);  // the frame that club members have around their main photo

// Adds a label with the remaining time of the player's couple, and keeps it up to date.
Label* addCoupleTime(Node* parent, Spot at, float width, Point anchor);
