#pragma once

#include "ui/kit/Kit.h"

class THArticle;
class THQuest;

// Parts that the quest window and the weekly missions have in common.

inline constexpr Color kCountInk{255, 238, 166};
inline constexpr int kQuestEffectZ = 57, kQuestEffectTag = 100000;

Node* addNpcName(Node* panel, const THQuest& quest);  // above the panel's upper left corner
void addStory(Node* panel, const std::string& text, Spot at, Size box);
void addTaskPicture(Node* parent, const THArticle& task, Spot middle);
bool hasLink(const THArticle& task);

// Puts the price on the button that completes a task for cash. A task without a price greys out and disables
// the button.
void showPassPrice(MenuItem* button, const THArticle& task);
// The paid price, which rises from the button
void showPassCost(Node* parent, const THArticle& task, Point at);

// The x positions of a quest's rewards. A reward's picture ends at x, and its text begins there. The first
// reward is at `first`, each further one `pitch` more to the right, and a single reward at `single`.
struct RewardRow {
    float single, first, pitch, y, textSize;
    float x(const THQuest& quest, size_t index) const;
};
void addRewards(Node* parent, const THQuest& quest, const RewardRow& row);
