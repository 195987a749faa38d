#pragma once

// The error codes for GameManager::setRequestError. The server sends some of them as "errcode".
namespace ErrorCode {
inline constexpr char kNoReply[] = "ER000";    // no usable reply; the game logs in again
inline constexpr char kOutOfStep[] = "ER001";  // client and server may differ; the game logs in again
inline constexpr char kNetwork[] = "ER002";    // no connection; the game logs in again
inline constexpr char kRefused[] = "ER003";    // the player sees the message and goes on playing
inline constexpr char kServerCheck[] = "ER100", kResourcesFailed[] = "RSC_FAIL";
inline constexpr char kLogin[] = "ERLOGIN", kBlocked[] = "ERBLOCK", kLimited[] = "ERLIMIT";
}  // namespace ErrorCode

// Values of "errcode" that the game handles specially. Unrelated acts use the same number for different
// reasons.
namespace Refusal {
inline constexpr char kNetwork[] = "ERNET";
inline constexpr char kAccountBlocked[] = "ER007", kAccountLimited[] = "ER008";
inline constexpr char kProfileFailed[] = "ER001", kProfileRejected[] = "ER002";
inline constexpr char kNoMorePages[] = "ER002";  // the guest book or the message centre has no further page
inline constexpr char kUnknownPlayer[] = "ER004", kTooManyInvitations[] = "ER005";
inline constexpr char kAlreadyFriends[] = "ER0061", kPlayerBlocked[] = "ER010";
inline constexpr char kCoupleImpossible[] = "ER012";
inline constexpr char kUnavailable[] = "ER001",
                      kSoldOut[] = "ER007";  // a listing, a pack or a farm-stay invitation is gone
inline constexpr char kEventOver[] = "ER0090", kAttendedToday[] = "ER0091";
}  // namespace Refusal
