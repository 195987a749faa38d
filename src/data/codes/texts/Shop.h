/*
 * Names the keys of the texts for buying and selling: the shop, the player's goods, boxes,
 * coupons, the market between players and the trading post. They are part of the namespace Text,
 * and general texts on money, such as kNotEnoughGold, are in General.h. Many names differ only by
 * a prefix such as kBox, kMarket or kTrade, which tells the place that the text belongs to.
 */
#pragma once

// Keys of the texts of the shop, the market and the trading post.
namespace Text {
// The shop
inline constexpr char kNeedsEcoPoints[] = "0258";
inline constexpr char kRequirementsNotMet[] = "0261";
inline constexpr char kCropOwned[] = "0386";
inline constexpr char kShopExperience[] = "0389";
inline constexpr char kMembersOnly[] = "0460";
inline constexpr char kFieldsAllowed[] = "4008";
inline constexpr char kStoredCount[] = "4019";
inline constexpr char kExpandTown[] = "4069";
inline constexpr char kTownNeedsEcoPoints[] = "4087";
inline constexpr char kBuyItem[] = "4088";
inline constexpr char kFreeCashUsedUp[] = "0511";
inline constexpr char kFreeCashHint[] = "6141";

// Selling goods
inline constexpr char kSellGoods[] = "0157";
inline constexpr char kInStock[] = "0158";
inline constexpr char kSalePrice[] = "0159";
inline constexpr char kSaleCount[] = "0160";
inline constexpr char kSaleTotal[] = "0161";
inline constexpr char kGoodsHint[] = "0162";
inline constexpr char kGoodsTotalValue[] = "0163";
// For things from the storage; the texts above, 0157 to 0163, are about goods.
inline constexpr char kSellStored[] = "4081";

// Boxes
inline constexpr char kBoxContents[] = "0328";
inline constexpr char kBoxCount[] = "0329";
inline constexpr char kBoxVillager[] = "0330";
inline constexpr char kPackageContents[] = "0459";
// Unit price, count and total are consecutive, 0469 to 0471. The market has its own set, so these
// are for boxes only.
inline constexpr char kBoxUnitPrice[] = "0469";
inline constexpr char kBoxPurchaseCount[] = "0470";
inline constexpr char kBoxPurchaseTotal[] = "0471";
inline constexpr char kNextOfferIn[] = "0472";
inline constexpr char kSpecialPrice[] = "0473";
inline constexpr char kBoxSold[] = "0474";
inline constexpr char kBoxCash[] = "4300";
inline constexpr char kBoxExtra[] = "4301";
// The numbers for boxes end here: 4303 is kIdCopied in Players.h.
inline constexpr char kBoxComesByMail[] = "4302";

// Coupons
inline constexpr char kUseCouponNow[] = "0390";
inline constexpr char kCouponGaveExperience[] = "0391";
// Not the same text as kCouponGaveExperience, which speaks of a coupon already used. The numbers
// between them, 0392 to 0395, are about eco points.
inline constexpr char kCouponExperience[] = "0396";
inline constexpr char kTicketCount[] = "4121";
inline constexpr char kReceivedNamed[] = "4122";
// A second text beside kUseCouponNow, 0390, with its own key.
inline constexpr char kUseCoupon[] = "4123";
inline constexpr char kReceivedFarmStays[] = "4124";
inline constexpr char kCouponExpired[] = "4126";
inline constexpr char kCouponNoRefund[] = "4127";
inline constexpr char kDiscardCoupon[] = "4128";
inline constexpr char kCouponPictureFailed[] = "4130";
inline constexpr char kCouponFarmStays[] = "4133";
inline constexpr char kCouponValid[] = "4134";
// Takes the place of kCouponValid for a coupon without an end date, which has no time to show.
inline constexpr char kCouponNoExpiry[] = "4135";
inline constexpr char kReceivedCoupon[] = "4217";
inline constexpr char kAlreadyMember[] = "4219";

// The market
inline constexpr char kMarketHint[] = "4136";
inline constexpr char kMarketSlots[] = "4137";
inline constexpr char kMarketShopPrice[] = "4138";
inline constexpr char kMarketOffer[] = "4139";
inline constexpr char kMarketUnitPrice[] = "4140";
inline constexpr char kMarketCount[] = "4141";
// Proceeds, fee, deposit and the amount that the seller gets are separate texts, 4142 to 4145.
// Keep proceeds and kMarketYouGet apart, since the names distinguish the two amounts.
inline constexpr char kMarketProceeds[] = "4142";
inline constexpr char kMarketFee[] = "4143";
inline constexpr char kMarketDeposit[] = "4144";
inline constexpr char kMarketYouGet[] = "4145";
inline constexpr char kCannotListMore[] = "4146";
inline constexpr char kMarketListed[] = "4147";
inline constexpr char kMarketExtraProfit[] = "4148";
inline constexpr char kMarketListedPrice[] = "4149";
inline constexpr char kMarketDepositHint[] = "4150";
inline constexpr char kFriendsMarketHint[] = "4151";
inline constexpr char kMarketBuy[] = "4152";
inline constexpr char kMarketOwned[] = "4153";
inline constexpr char kMarketPrice[] = "4154";
// Delivery by mail has three texts: this one, kMarketSearchComesByMail for a purchase through the
// search, and kBoxComesByMail for boxes.
inline constexpr char kMarketComesByMail[] = "4155";
inline constexpr char kTellFriendsOfOffer[] = "4156";
inline constexpr char kTellThisFriend[] = "4157";
inline constexpr char kWithdrawOffer[] = "4159";
inline constexpr char kMarketBought[] = "4160";
// The question is put to the buyer; kHasBoughtFromYou in Players.h, the next number, is the
// message to the seller.
inline constexpr char kTellSeller[] = "4161";
inline constexpr char kMarketLeastCount[] = "4163";
// For the deposit only. The general kNotEnoughGold has the next number, 4165, so a slip by one
// still gives a plausible text.
inline constexpr char kNotEnoughGoldForDeposit[] = "4164";
// The invitations to a stay stand among the market texts by number, although they sell nothing.
// The message itself is kInvitesToFarmStay, 4177, in Players.h.
inline constexpr char kInviteToStay[] = "4178";
inline constexpr char kNoFriendToInvite[] = "4179";
inline constexpr char kInviteThisFriendToStay[] = "4180";
inline constexpr char kMarketSearchHint[] = "4183";
inline constexpr char kMarketSearchTimeLeft[] = "4184";
inline constexpr char kMarketSearchComesByMail[] = "4185";
inline constexpr char kMarketSeller[] = "4186";
inline constexpr char kMarketSold[] = "4187";
inline constexpr char kMarketSoldMeanwhile[] = "4188";
inline constexpr char kMarketSearchPrompt[] = "4189";
inline constexpr char kMarketSearchFor[] = "4190";
inline constexpr char kMarketNothingFound[] = "4191";
inline constexpr char kMarketFound[] = "4192";
inline constexpr char kMarketOffersOf[] = "4193";
// One of three texts about the time of a search, with kMarketSearchTimeLeft, 4184, and
// kMarketSearchEndsIn, 4201. They are separate keys, so a change of wording has to consider all
// three.
inline constexpr char kMarketSearchTime[] = "4194";
inline constexpr char kMarketSearchOver[] = "4196";
inline constexpr char kMarketSearchSkipWait[] = "4197";
inline constexpr char kMarketSearch[] = "4198";
inline constexpr char kMarketSearchCaption[] = "4199";
inline constexpr char kMarketSearchClosed[] = "4200";
inline constexpr char kMarketSearchEndsIn[] = "4201";
// Its number is far from the other market texts; the next ones, 9332 and 9333, are about
// invitations.
inline constexpr char kMarketNeedsLevel[] = "9331";

// The trading post
inline constexpr char kTradePrice[] = "4205";
inline constexpr char kTradeUntil[] = "4206";
inline constexpr char kNotEnoughForTrade[] = "4207";
inline constexpr char kTradeHint[] = "4208";
inline constexpr char kTradeUsualPrice[] = "4209";
inline constexpr char kTradeNoneOwned[] = "4211";
inline constexpr char kTradeUpgradedObjects[] = "4212";
// The counterpart of kTradeUntil, for an offer without an end. The number before it, 4213, is
// kTradedIntoStorage in General.h.
inline constexpr char kTradeNoTimeLimit[] = "4214";
inline constexpr char kTradeOwned[] = "4215";
inline constexpr char kTradeNeeds[] = "4216";
// Belongs with kTradeNeeds, 4216, despite the distance; the numbers 4217 and 4219 between them are
// coupon texts.
inline constexpr char kTradeNeedsNoMore[] = "4234";
}  // namespace Text
