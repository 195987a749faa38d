#pragma once

#include <array>

#include "engine/core/Geometry.h"

// Fixed places of small elements, in the units of the window or cell that they belong to.

// A shop cell's price and condition lines: icons, and the texts beside them.
inline constexpr std::array<engine::Point, 9> SHOP_ICON_LOC_LIST = {{{-134, 170},
                                                                     {-134, 130},
                                                                     {-134, 90},
                                                                     {-134, 50},
                                                                     {-134, 100},
                                                                     {-134, 60},
                                                                     {18, 50},
                                                                     {18, 50},
                                                                     {24, 200}}};
inline constexpr std::array<engine::Point, 9> SHOP_ICON_VALUE_LOC_LIST = {
    {{-84, 170}, {-84, 130}, {-84, 90}, {-84, 50}, {-134, 100}, {-134, 60}, {64, 50}, {-134, 70}, {70, 200}}};
inline constexpr std::array<engine::Point, 7> GIFTSHOP_ICON_LOC_LIST = {
    {{-134, 170}, {-134, 130}, {-134, 90}, {-134, 50}, {-134, 100}, {-134, 60}, {18, 50}}};
inline constexpr std::array<engine::Point, 7> GIFTSHOP_ICON_VALUE_LOC_LIST = {
    {{-84, 170}, {-84, 130}, {-84, 90}, {-84, 50}, {-134, 100}, {-134, 60}, {64, 50}}};
inline constexpr std::array<engine::Point, 5> SHOP_STARTER_LOC_LIST = {
    {{-84, 130}, {-84, 90}, {-84, 55}, {54, 90}, {54, 55}}};

inline constexpr std::array<engine::Point, 15> ICON_LOC_LIST_BG_TYPE = {{{47, 36},
                                                                         {30, 36},
                                                                         {62, 36},
                                                                         {15, 36},
                                                                         {47, 36},
                                                                         {79, 36},
                                                                         {16, 36},
                                                                         {48, 36},
                                                                         {80, 36},
                                                                         {112, 36},
                                                                         {16, 36},
                                                                         {48, 36},
                                                                         {80, 36},
                                                                         {112, 36},
                                                                         {114, 36}}};

// The sparks of a level-up: where each one starts and where it flies to, in half units from the panel's top.
inline constexpr std::array<engine::Point, 20> LEVELUP_EFFECT_START_LIST = {
    {{209, 94}, {215, 77}, {219, 79}, {254, 79}, {245, 68}, {245, 98}, {248, 85},
     {217, 98}, {243, 74}, {214, 69}, {219, 90}, {219, 77}, {229, 88}, {237, 86},
     {236, 87}, {230, 91}, {231, 87}, {225, 96}, {237, 78}, {225, 79}}};
inline constexpr std::array<engine::Point, 20> LEVELUP_EFFECT_END_LIST = {
    {{-37, 166}, {-22, 1},   {-31, 106}, {500, 13}, {418, -26}, {480, 139}, {478, 166},
     {76, 152},  {483, -16}, {58, -30},  {-31, 82}, {57, -34},  {-20, 139}, {485, 112},
     {326, -21}, {358, 184}, {488, 17},  {-26, 6},  {397, -26}, {131, -26}}};

// The days of the attendance calendar, seven in a row, in half units from the board's top left.
inline constexpr std::array<engine::Point, 28> ATTEND_DAY_LOC_LIST = [] {
    constexpr float x[] = {21, 55, 89, 122, 156, 190, 224};
    constexpr float y[] = {99, 145, 192, 238};
    std::array<engine::Point, 28> days{};
    for (int day = 0; day < 28; ++day) days[day] = {x[day % 7], y[day / 7]};
    return days;
}();
