/*
 * Replaces the digit pictures on a plate with those of a new level.
 */
#include "hud/bars/LevelDigits.h"

#include "ui/kit/Kit.h"

void LevelDigits::show(Node* plate, int level, Places places)
{
    discard(first_);
    discard(second_);
    std::string digits = std::to_string(level);
    auto add = [&](size_t which, float x, int z) {
        auto name = formatText("gnv_lv_nun%s@2x.png", digits.substr(which, 1));
        return place(plate, name, fromTop(x, 4), Anchor::kTopLeft, z);
    };
    bool alone = digits.size() == 1;
    // Level 42 puts the 4 at places.first, drawn over the 2 at places.second.
    first_ = alone ? add(0, places.alone, 7) : add(0, places.first, 9);
    second_ = alone ? nullptr : add(1, places.second, 7);
}
