#pragma once

// The tabs of the box window, and two more values for other ways into it.
namespace BoxTab {
inline constexpr int kBoxes = 1, kPackages = 2;
inline constexpr int kTickets = 3;   // opens kPackages, scrolled to its start, when the list arrives
inline constexpr int kCashPack = 4;  // the cash shop shows the contents of a pack
}  // namespace BoxTab

// How a box is sold, and the sub-tab that lists it
namespace BoxSale {
inline constexpr int kAny = 0, kDiscount = 1, kBulk = 2, kLimited = 3;
}

namespace PackageTab {
inline constexpr int kAll = 1, kGold = 2, kCash = 3, kHearts = 4;
}

namespace BoxBadge {
inline constexpr int kNone = 1, kLimited = 2, kNew = 3, kSale = 4;
}

namespace BoxReward {
inline constexpr int kObject = 1, kGoods = 2, kCoupon = 3, kVillager = 4, kGold = 5, kCash = 6, kHearts = 7,
                     kCashBonus = 8;
}

namespace VipTab {
inline constexpr int kBuildings = 0, kObjects = 1, kBoxes = 2, kCash = 3, kCount = 4;
}
