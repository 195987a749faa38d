#pragma once

#include "ui/kit/Kit.h"

class THArticle;
class THQuest;

// What the quest window and the steps of the weekly missions show alike.

inline constexpr Color kCountInk{255, 238, 166};
inline constexpr int kQuestEffectZ = 57, kQuestEffectTag = 100000;

void addNpcName(Node* panel, const THQuest& quest);  // above the panel's upper left corner
void addStory(Node* panel, const std::string& text, Spot at, Size box);
void addTaskPicture(Node* parent, const THArticle& task, Spot middle);
bool hasLink(const THArticle& task);

// The button that completes a task for cash, with the price on it; grey and off when the task has no price.
void showPassPrice(MenuItem* button, const THArticle& task);
void showPassCost(Node* parent, const THArticle& task, Point at);  // rises from the button once it is paid

// Each reward's picture ends, and its text begins, at x: `first`, then `pitch` further for each.
struct RewardRow {
    float single, first, pitch, y, textSize;
    float x(const THQuest& quest, size_t index) const;
};
void addRewards(Node* parent, const THQuest& quest, const RewardRow& row);
