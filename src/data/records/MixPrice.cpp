#include "data/records/MixPrice.h"

#include <algorithm>

#include "data/records/MapObj.h"

int64_t mixPrice(const MapObj& material)
{
    constexpr int64_t kLeast = 2500;
    constexpr double kGoldPerPoint = 195.67;
    int eco = material.getOption_eco(), gold = material.getBuy_gamecash();
    if (gold <= 0) return eco / 2;
    if (eco == 0) return kLeast;
    // In single precision on purpose: with a double some prices would be one gold higher.
    float paidPerPoint = static_cast<float>(gold) / static_cast<float>(eco);
    return std::max(kLeast, static_cast<int64_t>(eco * (kGoldPerPoint - paidPerPoint)));
}
