/*
 * Names the keys of the texts about other players and the player's own account: photos, friends,
 * posts, messages, gifts, guest book and couples. The constants join the namespace Text that the
 * sibling headers share. The headings group them by subject, while the keys follow their own
 * numbering, so neighbours in number may stand in another section or header.
 */
#pragma once

// Keys of the texts about players, friends, couples and accounts.
namespace Text {
// Photos
inline constexpr char kPhotoBack[] = "0139";
inline constexpr char kPhotoRemove[] = "0140";
inline constexpr char kPhotoMakeProfilePicture[] = "0141";
inline constexpr char kPhotoChange[] = "0142";
inline constexpr char kPhotoSaved[] = "0143";
inline constexpr char kChoosePhoto[] = "0175";

// Profile and friends
inline constexpr char kFriends[] = "0164";
inline constexpr char kFollowers[] = "0165";
inline constexpr char kMutualFriends[] = "0166";
inline constexpr char kRecentVisitors[] = "0168";
// A key of its own beside kFriends, 0164; changing the text of one leaves the other as it was.
inline constexpr char kFriendsHeading[] = "0176";
inline constexpr char kFriendGoalsReached[] = "0177";
inline constexpr char kFollowersHint[] = "0178";
// Not the same as kRecentVisitors, 0168. The matching text for an empty list is kNoVisitors in
// General.h, whose key is "empty.today".
inline constexpr char kVisitorsOfToday[] = "0305";
inline constexpr char kFavouriteFriends[] = "0318";
inline constexpr char kNickname[] = "0181";
inline constexpr char kTypeANickname[] = "0182";
inline constexpr char kNicknameTooShort[] = "0211";
inline constexpr char kNoSuchNickname[] = "0213";
// The sentence is split in two, and a translation has to fit around the gap. The keys are 0190 and
// 0192; 0191 between them is kNumber in General.h.
inline constexpr char kNextFriendGiftBefore[] = "0190";
inline constexpr char kNextFriendGiftAfter[] = "0192";
inline constexpr char kFriendGifts[] = "0193";
inline constexpr char kFriendGiftCount[] = "0194";
inline constexpr char kInvitationCount[] = "0266";
inline constexpr char kInvitationGifts[] = "0268";
inline constexpr char kFriendsNeeded[] = "0156";
inline constexpr char kPlainMessage[] = "0216";
inline constexpr char kBefriendToVisit[] = "0217";
inline constexpr char kRemoveThis[] = "0218";
inline constexpr char kIsFriendNow[] = "0220";
inline constexpr char kCannotAddPlayer[] = "0250";
inline constexpr char kDropBy[] = "0252";
inline constexpr char kHasBeenInvited[] = "0259";
inline constexpr char kInviteFriend[] = "0262";
inline constexpr char kFriendLimit[] = "0265";
inline constexpr char kOldNeighbour[] = "0273";
inline constexpr char kInviteTile[] = "0274";
inline constexpr char kMessagesUsedUp[] = "0281";
inline constexpr char kProfileSaved[] = "0292";
inline constexpr char kAlreadyFriends[] = "0293";
inline constexpr char kAge[] = "4117";
inline constexpr char kPlayerIsBlocked[] = "4167";
inline constexpr char kBlockPlayer[] = "4168";
inline constexpr char kUnblockPlayer[] = "4169";
inline constexpr char kBlockHint[] = "4170";
inline constexpr char kBefriendBlockedPlayer[] = "4173";
// The reverse of kPlayerIsBlocked: here the other player has done the blocking. Mixing up the two
// would tell the player the opposite of what happened.
inline constexpr char kBlockedByPlayer[] = "4174";
inline constexpr char kInvitationSent[] = "9332";
inline constexpr char kInvitationFailed[] = "9333";
inline constexpr char kRefreshIn[] = "9334";

// Posts on other networks
inline constexpr char kPostAllHouses[] = "0284";
inline constexpr char kPostLevel[] = "0285";
inline constexpr char kPostHouse[] = "0286";
inline constexpr char kPostView[] = "0287";
inline constexpr char kPostSent[] = "0296";
inline constexpr char kPostFailed[] = "0297";
// Title, subtitle and text are three keys for the parts of a post, so a change to one usually
// concerns the others.
inline constexpr char kPostTitle[] = "9281";
inline constexpr char kPostSubtitle[] = "9282";
inline constexpr char kPostText[] = "9283";
inline constexpr char kPostInvitation[] = "9288";
inline constexpr char kInviteTitle[] = "5010";
inline constexpr char kInviteLink[] = "5011";

// Messages that the game writes to players
inline constexpr char kGreeting[] = "0260";
inline constexpr char kAsksForFarmStay[] = "0263";
inline constexpr char kSendMessage[] = "0264";
inline constexpr char kInvitationMessage[] = "0282";
// The other texts on secret entries, 0319 and 0320, stand under "Guest book".
inline constexpr char kSecretEntry[] = "0321";
// This key and 4162 lie within the number range of the market texts in Shop.h. Look there as well
// before giving a new text a number from that range.
inline constexpr char kSellsSomething[] = "4158";
inline constexpr char kHasBoughtFromYou[] = "4162";
inline constexpr char kInvitesToFarmStay[] = "4177";
inline constexpr char kFieldsMissYou[] = "4182";

// Account and options
inline constexpr char kDeleteGame[] = "0244";
inline constexpr char kNewsHeading[] = "0248";
inline constexpr char kYourId[] = "0289";
inline constexpr char kVersion[] = "0290";
inline constexpr char kNewestVersion[] = "0291";
inline constexpr char kKeepGameOfDevice[] = "0500";
inline constexpr char kKeepGameOf[] = "0501";
inline constexpr char kChooseGame[] = "0502";
inline constexpr char kAccounts[] = "0513";
inline constexpr char kIdCopied[] = "4303";
inline constexpr char kGameMoved[] = "9321";

// Gifts
inline constexpr char kSendPurchasedGift[] = "0300";
inline constexpr char kPurchasedGiftSent[] = "0301";
inline constexpr char kGiftPurchaseFailed[] = "0304";
inline constexpr char kSendGift[] = "0379";
inline constexpr char kGiftSent[] = "0380";
inline constexpr char kNotEnoughForGift[] = "0381";
// Failure comes before success here, 9307 and then 9308, while kInvitationSent and
// kInvitationFailed have the success first.
inline constexpr char kGiftNotDelivered[] = "9307";
inline constexpr char kGiftDelivered[] = "9308";
inline constexpr char kGiftOnItsWay[] = "9311";
inline constexpr char kPurchaseDelayed[] = "9312";

// Guest book
inline constexpr char kSecretsNeedMutualFriends[] = "0319";
inline constexpr char kSecretsUsedUp[] = "0320";
inline constexpr char kWriteHere[] = "0690";
inline constexpr char kClearGuestBook[] = "0345";
// Pin and unpin are two texts, so the choice depends on whether the entry is pinned already.
inline constexpr char kPinEntry[] = "0357";
inline constexpr char kUnpinEntry[] = "0358";

// Couples
inline constexpr char kPropose[] = "0400";
inline constexpr char kCoupleBenefit[] = "0401";
inline constexpr char kProposalCashOwned[] = "0402";
inline constexpr char kProposalPrice[] = "0403";
inline constexpr char kProposalFee[] = "0404";
inline constexpr char kProposalSent[] = "0405";
inline constexpr char kProposedTo[] = "0406";
inline constexpr char kWaitingForAnswer[] = "0407";
inline constexpr char kTimeToAnswer[] = "0412";
inline constexpr char kWithdrawProposal[] = "0413";
inline constexpr char kCoupleWith[] = "0414";
inline constexpr char kCoupleIsHappy[] = "0415";
inline constexpr char kCoupleTimeLeft[] = "0416";
inline constexpr char kBreakUp[] = "0417";
inline constexpr char kCoupleEnded[] = "0418";
inline constexpr char kNoPartnerYet[] = "0419";
// The two numbers that follow, 0421 and 0422, are the general texts kTimeLeftIs and
// kTimeLeftEnding; the couple texts go on at 0423.
inline constexpr char kSomebodyIsOutThere[] = "0420";
inline constexpr char kProposalsReceived[] = "0423";
inline constexpr char kAcceptProposal[] = "0424";
inline constexpr char kDeclineProposal[] = "0425";
// Stands apart from 0425 because 0426 is the general text kNotEnoughCash.
inline constexpr char kProposalExpired[] = "0428";
}  // namespace Text
