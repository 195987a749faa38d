/*
 * Names the keys of the texts about villagers, their clothes and the player's house, as further
 * members of the namespace Text.
 */
#pragma once

// Keys of the texts about villagers and the house.
namespace Text {
// Villagers
inline constexpr char kVillagersHint[] = "0195";
inline constexpr char kDishHelpers[] = "0199";
// The ways to get a villager have a text each, and their keys are not consecutive: 0202, 0203,
// 4166 and 0334.
inline constexpr char kVillagerByConditions[] = "0202";
inline constexpr char kVillagerAsGift[] = "0203";
inline constexpr char kVillagerByObject[] = "4166";
inline constexpr char kVillagerByEvent[] = "0334";
inline constexpr char kNoClothBonus[] = "0323";
inline constexpr char kBuyCloth[] = "0324";
inline constexpr char kClothNotForSale[] = "0326";
inline constexpr char kVillagerIsCooking[] = "0440";
inline constexpr char kMissing[] = "1998";
// These three are general requirements; the kHouseNeeds texts below are separate keys for the
// house.
inline constexpr char kNeedsFriends[] = "4012";
inline constexpr char kNeedsLevel[] = "4016";
inline constexpr char kNeedsHouseLevel[] = "4018";
inline constexpr char kLikes[] = "4098";
inline constexpr char kDislikes[] = "4099";

// The house
inline constexpr char kSkinNeedsVillagers[] = "0205";
inline constexpr char kHouseNeedsFriends[] = "0206";
inline constexpr char kHouseNeedsLevel[] = "0207";
// When both friends and level are lacking, this one text covers both, so the two before it need
// not be joined.
inline constexpr char kHouseNeedsLevelAndFriends[] = "0208";
inline constexpr char kUpgradeHouseForCash[] = "0277";
inline constexpr char kBuyHouseSkin[] = "0448";
inline constexpr char kSkinIsWorn[] = "0449";
inline constexpr char kSkinsFromLevel[] = "0488";
inline constexpr char kGoToHouse[] = "0506";
inline constexpr char kGoToHouseForSkins[] = "0507";
// The key skips 0508, so it cannot be reached by counting on from kGoToHouse.
inline constexpr char kGoToHouseForThisSkin[] = "0509";
inline constexpr char kBiggerHouseBenefit[] = "2081";
inline constexpr char kHouseTopLevel[] = "4035";
inline constexpr char kUpgradeHouse[] = "4080";
inline constexpr char kHouseNeedsRoom[] = "6137";
inline constexpr char kChooseHousePlace[] = "6138";
}  // namespace Text
