#pragma once

// What a failed request reports to GameManager::setRequestError. The server sends some of them as "errcode".
namespace ErrorCode {
inline constexpr char kNoReply[] = "ER000";    // none that can be used; the game logs in again
inline constexpr char kOutOfStep[] = "ER001";  // the game's counters may be wrong; it logs in again
inline constexpr char kNetwork[] = "ER002";    // the game logs in again
inline constexpr char kRefused[] = "ER003";    // the player is told, and plays on
inline constexpr char kServerCheck[] = "ER100", kResourcesFailed[] = "RSC_FAIL";
inline constexpr char kLogin[] = "ERLOGIN", kBlocked[] = "ERBLOCK", kLimited[] = "ERLIMIT";
}  // namespace ErrorCode

// The "errcode" of refusals that have a meaning of their own. Acts of different subjects reuse the numbers.
namespace Refusal {
inline constexpr char kNetwork[] = "ERNET";
inline constexpr char kAccountBlocked[] = "ER007", kAccountLimited[] = "ER008";
inline constexpr char kProfileFailed[] = "ER001", kProfileRejected[] = "ER002";
inline constexpr char kNoMorePages[] = "ER002";  // of a guest book or the message centre
inline constexpr char kUnknownPlayer[] = "ER004", kTooManyInvitations[] = "ER005";
inline constexpr char kAlreadyFriends[] = "ER0061", kPlayerBlocked[] = "ER010";
inline constexpr char kCoupleImpossible[] = "ER012";
inline constexpr char kUnavailable[] = "ER001",
                      kSoldOut[] = "ER007";  // listings, packs, farm-stay invitations
inline constexpr char kEventOver[] = "ER0090", kAttendedToday[] = "ER0091";
}  // namespace Refusal
