#pragma once

// Names for the numbers that tables, server and records share. A record holds plain integers, which may also
// be numbers without a name here.

enum : int {           // types
    otFreeOffer = -1,  // the card of the offer wall in the cash shop
    otEmptyField = 0,
    otCrop = 1,  // a field with a crop
    otTree = 2,
    otShed = 3,
    otFactory = 4,
    otVault = 5,
    otObject = 6,  // decoration
    otRoad = 7,
    otFieldMap = 8,
    otTile = 10,
    otMyHouse = 11,
    otNature = 12,
    otVehicle = 13,
    otBuilding = 14,
    otWall = 16,
    otWater = 17,
    otTopiary = 18,
    otTheme = 20,
    otSky = 21,
    otLandMark = 22,
    otCookRoom = 23,
    otRecipe = 24,
    otHouseSkin = 25,
    otThemePark = 26,
    otBackground = 30,
    otFieldScenery = 40,
    otOtherDecoration = 90,  // has no shop tab of its own
    otProduct = 100,         // a product in the inventory
    otSocialItem = 1000,
    otCashPack = 2000,
    otGoldPack = 2001,
    otHeartPack = 2002,
    otCashCoupon = 2003,
    otPictureCoupon = 2004,
    otCoupon = 2008,  // counts toward the limits on coupons
    otUnionCoupon = 2010,
};

constexpr bool makesGoods(int type) { return type == otShed || type == otFactory || type == otThemePark; }

enum : int {  // states
    osWater = 0,
    osSeed,
    osSprout,
    osGrowing,
    osComplete,
    osWither,
    osReady,
    osPlowing,
    osWatering,
    osShopping,
    osHarvesting,
    osNone,
    osEmpty,
    osBuilding,
    osCompleteBuilding,
    osReadyGenerate,
    osCleaning,
    osInstalling,
    osRevive,
    osRepair,
};

// The kinds of yield of a production
enum : int { ptGold = 1, ptCash = 2, ptHeart = 3, ptItem = 6, ptTrain = 9 };

// Where an object that is being placed comes from
using MYHOUSE_FROM_TYPE = int;
enum : int { fromInventory = 0, fromStorage = 1, fromElsewhere = 3 };

using REWARD_TYPE = int;
