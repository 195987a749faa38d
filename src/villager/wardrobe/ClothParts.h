#pragma once

#include "ui/kit/Kit.h"
#include "villager/rules/VilClothDataManager.h"

// Parts with which the windows show an outfit.

namespace Ink {
inline constexpr Color kBuff{0, 123, 49}, kNoBuff{137, 137, 137};
}

// Adds a text with the outfit's buffs. For an outfit without buffs it says so, in the colour `none`.
Label* addBuffText(Node* parent, const std::string& cloth, int form, Spot at, LabelStyle look,
                   Color none = Ink::kNoBuff);
void addGradeStars(Node* parent, int grade, float x);  // five stars, of which `grade` are filled
