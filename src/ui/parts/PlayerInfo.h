#pragma once

#include "ui/kit/Kit.h"

// What windows show about a player beside the picture.

inline int Utf8StringSize(const std::string& text) { return characterCount(text); }

// What a stranger wrote, cut by characters and ended with "..." where it would be higher than the box.
std::string cutToFit(const std::string& text, float fontSize, Size box);
// A label of such a text: as wide as its style says, and never higher than so many lines.
Label* addCutLabel(Node* parent, const std::string& text, int lines, Spot at, const LabelStyle& look,
                   Point anchor = Anchor::kTopLeft, int z = 0);

// A name for a question or a banner: no real one is cut.
inline std::string nameInSentence(const std::string& name) { return shortName(name, 40); }

const char* sexIcon(std::string_view sex);  // "M", "F" or neither
// Null for a language code without a picture.
Sprite* addLanguageBubble(Node* parent, const std::string& code, Spot at, Point anchor = Anchor::kTopLeft);

inline constexpr int kOldestShown = 100;
// For `Text::kAge`: languages in which it is long get more room and smaller letters.
OutlineStyle ageStyle(float smallerSize = 20);
// At the lower left of a main photo's frame. An empty or unlikely age shows as "??".
Node* addAge(Node* frame, const std::string& age);
// An age or a level as the server wrote it, but never longer than its label.
inline std::string shortNumber(std::string_view text) { return characters(text, 0, 4); }

// Asks before it blocks the player whose profile this is.
void askToBlock(const std::string& userId, const Dictionary* profile, int alertTag);

// The box with a profile's visitors of today, friends, mutual friends and followers.
struct CounterPlaces {
    float right, today, firstRow;  // the values' right edge; down from the box's top
};
Sprite* addProfileCounters(Node* parent, const Dictionary* profile, Spot lowerLeft, CounterPlaces places);

// Of a profile, with what stands for a missing value.
std::string levelOf(const Dictionary* profile);
std::string ageOf(const Dictionary* profile);
// Below a main photo's frame; a name of two lines begins higher.
void addNickname(Node* frame, const Dictionary* profile, float y, float twoLinesY);
void addClubFrame(Node* frame, int z = 0);  // over the main photo of a member

// What is left of the player's couple, kept up to date.
Label* addCoupleTime(Node* parent, Spot at, float width, Point anchor);
