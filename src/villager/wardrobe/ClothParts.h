#pragma once

#include "ui/kit/Kit.h"
#include "villager/rules/VilClothDataManager.h"

// What the windows show of an outfit.

namespace Ink {
inline constexpr Color kBuff{0, 123, 49}, kNoBuff{137, 137, 137};
}

// Its buffs, or in the colour `none` that it has none.
Label* addBuffText(Node* parent, const std::string& cloth, int form, Spot at, LabelStyle look,
                   Color none = Ink::kNoBuff);
void addGradeStars(Node* parent, int grade, float x);  // five, for the grades 1 to 5
