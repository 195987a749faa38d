#pragma once

// Keys of the texts that are needed before the game's files are unpacked, and of the messages that the server
// may answer with. `getDefineString` returns the texts.
namespace StartText {
// A new player's profile form
inline constexpr char kNickname[] = "D001";
inline constexpr char kGender[] = "D002";
inline constexpr char kBirthday[] = "D003";
inline constexpr char kNicknameTaken[] = "D019";
inline constexpr char kNicknameTooShort[] = "D020";
inline constexpr char kFirstGreeting[] = "D022";
inline constexpr char kOtherGreeting[] = "D023";
inline constexpr char kRecommenderHeading[] = "D028";
inline constexpr char kConfirmRecommender[] = "D030";
inline constexpr char kReturningPlayer[] = "D031";
inline constexpr char kRecommenderHint[] = "D032";
inline constexpr char kNicknameHint[] = "D033";
inline constexpr char kGuestNickname[] = "D039";
inline constexpr char kReturningRecommender[] = "D040";
inline constexpr char kGuestRecommender[] = "D041";
inline constexpr char kRecommenderGift[] = "D043";
inline constexpr char kUnknownRecommender[] = "D052";
inline constexpr char kBirthYear[] = "D055";
inline constexpr char kBirthMonth[] = "D056";
inline constexpr char kBirthDay[] = "D057";
inline constexpr char kGreetingHint[] = "D058";

// Logging in
inline constexpr char kOtherDevice[] = "D009";
inline constexpr char kLoginFailed[] = "D010";
inline constexpr char kNoConnection[] = "D011";
inline constexpr char kLoggedOut[] = "D012";
inline constexpr char kLogInAgain[] = "D013";
inline constexpr char kGameDeleted[] = "D014";
inline constexpr char kServerFull[] = "D016";
inline constexpr char kUpdateNeeded[] = "D024";
inline constexpr char kUpdateOffered[] = "D025";
inline constexpr char kSwitchLanguage[] = "D059";
inline constexpr char kMaintenance[] = "D061";
inline constexpr char kFilesDamaged[] = "D063";
inline constexpr char kJustAMoment[] = "D068";
inline constexpr char kSuspendedFromTo[] = "ER0080";
inline constexpr char kSuspended[] = "ER0081";
inline constexpr char kSuspendedUntil[] = "ER0082";
inline constexpr char kSuspendedBecause[] = "ER0083";

// While playing
inline constexpr char kLena[] = "D034";
inline constexpr char kGuest[] = "D035";
inline constexpr char kNeedsAccount[] = "D038";
inline constexpr char kVaultExpired[] = "D042";
inline constexpr char kStoreUnreachable[] = "D060";
inline constexpr char kPurchaseArrives[] = "D062";
inline constexpr char kMissionOver[] = "ER0090";
inline constexpr char kInACoupleAlready[] = "ER0126";
inline constexpr char kCannotBeProposedTo[] = "ER0128";

// Messages that the server's replies name
inline constexpr char kSessionEnded[] = "ER0021";
inline constexpr char kFriendAlready[] = "ER0061";
inline constexpr char kNotEnough[] = "ER0100";
inline constexpr char kNotPossible[] = "ER0101";
inline constexpr char kOnlyOnce[] = "ER0102";
inline constexpr char kSoldAlready[] = "ER0103";

// The local server and its saved town
inline constexpr char kSavingFails[] = "D900";
inline constexpr char kTownUnreadable[] = "D901";
inline constexpr char kTownRestored[] = "D902";
inline constexpr char kAlreadyRunning[] = "D903";
inline constexpr char kCannotUse[] = "D904";  // a file or folder, and the reason
inline constexpr char kTownIsNewer[] = "D905";
}  // namespace StartText
