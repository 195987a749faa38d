#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

// The values that a villager's clothes increase, by a percentage.
enum : BUFF_TYPE {
    kBuffSaleGold = 1,
    kBuffQuestExp,
    kBuffQuestGold,
    kBuffGoodCrop,
    kBuffFarmStay,  // has two values: an amount, and its chance in percent
    kBuffHarvestExp,
};

// One buff of an outfit, from its table.
class VilBuffData final : public Object {
    FIELD(BUFF_TYPE, VilClothBuffType, 0);
    FIELD(std::string, VilClothBuffValue1);
    FIELD(std::string, VilClothBuffValue2);
    FIELD(std::string, VilClothBuffDesc);
};
