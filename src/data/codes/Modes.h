#pragma once

// The mode of the town's menu, which decides how the town reacts to touches.
namespace MenuMode {
inline constexpr int kTown = 0, kEdit = 1, kShop = 2, kStorage = 3, kSow = 5, kInventory = 6, kInstall = 7,
                     kFriendTown = 8, kNeighbourTown = 9, kPlace = 10, kCutScene = 13, kPhoto = 14,
                     kNotice = 16, kPost = 17, kGiftShop = 18, kWardrobe = 19, kLevelUpSale = 20,
                     kLevelUp = 21, kBackground = 22, kCropChoice = 24;
}

// The mode of the window in front; see UIManager::getViewMode. OpenWindows.cpp says what the back key does.
namespace ViewMode {
inline constexpr int kNone = 0, kShop = 1, kRandomBox = 2, kRandomBoxOpening = 3, kMyHouse = 4, kAtOnce = 5,
                     kOption = 6, kLanguage = 7, kBlockList = 8, kAuthSelect = 9, kMessageCenter = 10,
                     kMyProfile = 11, kProfileEdit = 12, kFriendProfile = 13, kCouplePropose = 14,
                     kSocial = 15, kFriendInvite = 16, kInventory = 17, kFriendMarket = 18, kMarketSell = 19,
                     kMarketBuyBySearch = 20, kMarketBuy = 21, kGiftShop = 22, kQuestDetail = 23,
                     kMarketSearch = 24, kVillagerInfo = 25, kCooking = 26, kDoCooking = 27,
                     kPasswordPad = 29, kGlobalNotice = 30, kDailyBonus = 31, kLevelUp = 32,
                     kLevelUpSale = 33, kCutScene = 34, kPhotoPicker = 35, kPhotoViewer = 36,
                     kAtOnceResult = 37, kQuestReward = 38, kGetItem = 39, kVillagerClothBuy = 40,
                     kGuide = 41, kMarketCancel = 42, kMultiTown = 44, kSnsSelect = 45, kWeeklyQuest = 46,
                     kLandmarkInfo = 47, kLandmark = 48, kLandmarkDetail = 49, kVipShop = 50, kTradeShop = 51,
                     kTradeItemInfo = 52, kTrainQuest = 53;
}

// What the player is doing with an object in the town.
namespace UserAction {
inline constexpr int kNone = 0, kExtending = 1, kPlacing = 2, kMoving = 7, kInstalling = 10;
}

namespace InventoryTab {
inline constexpr int kMarket = 3;
}

// Tags by which children of the UI layer and of the running scene are found.
namespace UITag {
inline constexpr int kWindow = 41000;  // any window without a tag of its own
inline constexpr int kProfile = 30010, kPasswordPad = 1228, kNpc = 1236, kGetItemPanel = 1235,
                     kLandmarkInfo = 2345, kObjectInfoPanel = 20070, kFarmStayInfoPanel = 20071,
                     kCoupon = 40005, kPost = 1982762, kIntro = 987678765, kLogin = 123454321,
                     kPhotoPicker = 1000, kPhotoViewer = 4321;
}  // namespace UITag
