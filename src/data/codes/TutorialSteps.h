#pragma once

// The steps of the tutorial, as GameManager::tutorialStep returns them. Each is named after the player's
// action that ends it.
namespace TutorialStep {
enum : int {
    kWelcome = 0,
    kTapField = 1,
    kChooseSeed = 2,
    kSow = 3,
    kEndSowing = 4,
    kWater = 5,
    kWaitForCrop = 6,
    kHarvest = 7,
    kOpenInventory = 8,
    kCloseInventory = 9,
    kReadAboutExp = 10,
    kFeedShed = 11,
    kTapBusyShed = 12,
    kHurryShed = 13,
    kCollectShed = 14,
    kTapHungryFactory = 15,
    kTakeIngredient = 16,
    kIngredientFlies = 17,
    kIngredientArrived = 18,
    kFeedFactory = 19,
    kWaitForFactory = 20,
    kCollectFactory = 21,
    kOpenInventoryToSell = 22,
    kChooseItem = 23,
    kSell = 24,
    kCloseAfterSale = 25,
    kReadAboutEco = 26,
    kOpenShop = 27,
    kReadAboutShop = 28,
    kChooseObjectTab = 29,
    kChooseObject = 30,
    kPlaceObject = 31,
    kReadAboutEcoGain = 32,
    kTapHouse = 33,
    kUpgradeHouse = 34,
    kConfirmUpgrade = 35,
    kConfirmHouseSize = 36,
    kTapNewHouse = 37,
    kChooseAlbumTab = 38,
    kCloseHouse = 39,
    kFarewell = 40,
    kTakeReward = 41,
    kCount = 42,
    kFinished = 1000,  // also returned while no tutorial runs
};
}

// The tags by which the tutorial recognises the buttons that a step lets the player press.
namespace TutorialTag {
enum : int {
    kAlbumTab = 2,       // the album tab of the house window
    kObjectTab = 4,      // the objects tab of the shop
    kMenuTurn = 199,     // "turn" in the round menu over an object
    kMenuConfirm = 200,  // "confirm" in the same menu
    kPanelButton = 201,  // OK and close buttons of panels
    kInventory = 202,    // the inventory button of the tool box
    kHouseUpgrade = 1234,
    kDone = 7777,  // the button that ends sowing, and the one that closes the house window
    kHouseConfirm = 9995,
    kShop = 9998,    // the shop button of the town menu
    kAction = 9999,  // the action button of an info panel, and the inventory's close button
    kAlertOk = 10011,
    kGuideAnswer = 100087,
};
}

// The objects that the tutorial works with, by catalogue id.
namespace TutorialObject {
enum : int {
    kField = 0,  // the empty field at kFieldColumn, kFieldRow
    kCrop = 1,
    kShed = 14,
    kFactory = 16,
    kHouse = 100,
    kDecoration = 318,
    kIngredient = 10002,  // the ingredient that the player gets for the factory
};
inline constexpr int kFieldColumn = 13, kFieldRow = 3;
inline constexpr int kLawnColumn = 17, kLawnRow = 17;  // open grass, where the new decoration appears
inline constexpr int kRewards[] = {2406, 2407};
inline constexpr int kRewardGold = 15000, kRewardCash = 2;
}  // namespace TutorialObject
