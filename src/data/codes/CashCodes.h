#pragma once

#include "data/codes/Kinds.h"

// The entries of the price table, for DataManager::getCashInfo. A BulkAction is its own entry.
namespace CashInfo {
enum : CASH_INFO_TYPE {
    kWaterAll = 1,
    kHarvestAll,
    kCleanAll,
    kFinishProduction,
    kFinishBuilding,
    kRevive,
    kStartCash,
    kStartGold,
    kLevelUp,  // the cash that a new level brings
    kProposal,
    kCommission,
    kAcceptAllStays,
    kCollectAllHearts,
    kSowAll,
    kSecondTrain,
    kMembersTrain,
};
}

// The extra experience of a bulk action, for DataManager::getOnceBonusExpInfo.
namespace BulkBonus {
enum : ONCE_BONUS_EXP_TYPE { kHarvest = 1, kWater, kClean };
}

// The products of the phone's store that are bought for a friend.
constexpr bool isGiftProduct(int product) { return product >= 41101 && product <= 41106; }

// What the banner after a gift confirms.
namespace GiftBanner {
inline constexpr int kCash = 0, kObject = 1;
}
