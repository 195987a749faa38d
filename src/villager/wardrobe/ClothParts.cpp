/*
 * Adds the text of an outfit's buffs and its row of grade stars to a window.
 */
#include "villager/wardrobe/ClothParts.h"

#include "data/codes/texts/House.h"
#include "data/store/DataManager.h"

Label* addBuffText(Node* parent, const std::string& cloth, int form, Spot at, LabelStyle look, Color none)
{
    std::string buffs = dataManager()->getVilClothBuffDesc(cloth, form);
    if (buffs.empty()) look.color = none;
    return addLabel(parent, buffs.empty() ? localeText(Text::kNoClothBonus) : buffs, at, look);
}

void addGradeStars(Node* parent, int grade, float x)
{
    constexpr int kStars = 5;
    // A grade outside 1 to 5 adds no stars at all.
    if (grade < 1 || grade > kStars) return;
    for (int star = 0; star < kStars; ++star) {
        // Grade 3 at x = 106 puts filled stars at 106, 136 and 166 and empty ones at 196 and 226.
        place(parent, formatText("albumProfile_clothes_iconStar_%s@2x.png", star < grade ? "On" : "Off"),
              fromTop(x + 30 * float(star), 52));
    }
}
