#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"

// An outfit that one villager can wear.
class VilClothData final : public Object {
    FIELD(std::string, VilClothId);
    FIELD(int, VilClothType, 0);
    FIELD(std::string, VilClothName);
    FIELD(std::string, VilClothResId);  // the names of the wearer's pictures contain this id
    FIELD(int, VilClothIndex, 0);
    FIELD(int, VilClothDefault, 0);  // 1: the villager always has it
    FIELD(int, VilClothGrade, 0);
    FIELD(std::string, VilClothVillId);
    FIELD(int, VilClothBuyType, 0);  // a code of Coding::kBuyType
    FIELD(int, VilClothBuyCash, 0);  // the price in the currency of VilClothBuyType
    FIELD(int, VilClothSellCash, 0);
    FIELD(int, VilClothSellAble, 0);
    FIELD(int, VilClothUserCnt, 0);
    FIELD(bool, VilClothUserNowCloth, false);
    FIELD(Ref<Array>, VilBuffList);  // the outfit's VilBuffData; null when it has none
};
