#pragma once

#include "data/Prelude.h"
#include "data/codes/ObjectTypes.h"

inline constexpr int kTypes[] = {otObject, otRoad, otFactory, otCrop, otTree};

// The objects of a town as in a server reply, in mixed order.
inline Ref<Array> townOf(int objects)
{
    auto texts = make<Array>();
    for (int i = 0; i < objects; ++i) {
        int kind = i % 5, place = i * 7919 % objects;
        texts->add(formatText("%d|%d|%d|true|4|1400000000000|1400000060000|0|%d|%d|false|0", 100000 + place,
                              kTypes[kind], kind + 1, 1 + place % 50 * 2, 1 + place / 50 * 2));
    }
    return texts;
}
