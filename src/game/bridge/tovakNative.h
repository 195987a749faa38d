/*
 * Declares the entry points by which the platform side reports back to the game. The functions are
 * static, so callers need no object and the class holds no state. A command sent over the bridge
 * returns at most a bool, a text or a number; a result that takes longer arrives here, after that
 * command has returned. As the callers are on the platform side, a changed name or argument has to
 * be changed there as well.
 */
#pragma once

#include <optional>
#include <string>

// The platform side delivers its results and events by calling these functions, always on the engine's
// thread.
class tovakNative {
public:
    // --- Login and account
    static void nativeRegisterResult(bool ok, int code);
    static void nativeLogoutResult(bool ok, int code);
    static void nativeUnRegisterResult(bool ok, int code);
    static void nativeSuccessChangeDevice();
    // `json` and `flag` are passed on even when `ok` is false, so userInfoResult() has to tell the
    // cases apart.
    static void nativePlatformUserInfo(bool ok, const std::string& json, bool flag);
    static void nativePlatformLoginBtn(bool show);
    // The id is used only if a user ID is already stored; without one the device login is reloaded
    // instead.
    static void nativeRequestAuthUsersInfo(const std::string& id);
    static void nativeRequestAuthUserIdp(const std::string& idp);
    static void nativeSetChangeIDP(const std::optional<std::string>& idp);
    static void nativeSetAuthType(int type);  // 0 device, 1 Facebook, 2 Google, 3 Twitter, 4 LINE
    static void nativeCancelGooogleLogin(bool cancelled);
    static void nativeSetauthView(bool open);
    static void nativeLoginTwitterCancel();
    static void nativeAgrementButton();
    static void nativeAgrementCancel();
    static void nativeRetryGetAgrement();
    static void nativeTest();  // asks the player whether to delete the account

    // --- Versions, hosts and errors
    static void nativePonaGateInfoResult(const std::string& gameHost, const std::string& resourceHost);
    static void nativeGameVersionResult(const std::string& client, const std::string& resource);
    static void nativeUpdateStatusResult(int status);  // 1: an optional update
    static void nativeOpenUpdateEssentialPopup();
    // `message` is a text, or the key kStoreUnreachable or kLoginFailed.
    static void nativeShowPonaErrorAlertView(const std::string& message);
    static void nativeShowMaintenanceError(const std::string& message, const std::string& start,
                                           const std::string& end);
    // Takes a number of seconds, where nativeShowMaintenanceError() takes start and end as texts.
    static void nativeShowMaintenanceError2(const std::string& text, int seconds);

    // --- Game server, downloads, notices and pictures
    static void nativerequestComplete(const std::string& requestId, const std::string& reply);
    // A whole percentage, counted against 100. The end of the download is reported separately by
    // nativeresDownloadComplete().
    static void nativeresDownloadProgress(int percent);
    static void nativeresDownloadComplete();
    static void nativethumbnailDownloadComplete(int index);
    static void nativenoticeDownloadComplete(int index);
    static void nativeNoticeListInit();
    // Carries a single text and url, so a list of three notices takes three calls.
    static void nativeNoticeList(const std::string& text, const std::string& url);
    static void nativeNoticeList2(const std::string& text, const std::string& url,
                                  const std::string& picture);
    static void nativeNoticeResult(bool ok, const std::string& json);
    static void nativesetCaptureImagePath(const std::string& json);
    static void nativeFileUploadResult(int result);  // 0: failed
    static void nativeCheckDailyEvent();

    // --- Store
    static void nativesetAccount(const std::string& account);
    static void navtiveConsumePurchase(const std::string& purchase);
    static void navtiveInvenPurchase(const std::string& purchase);
    static void nativeRemainedInventory();
    static void navtivesetConsumeFinished(const std::string& purchase, const std::string& currency,
                                          const std::string& country, bool consumed);
    // The counterpart of navtiveInvenPurchase(), as navtivesetConsumeFinished() is of
    // navtiveConsumePurchase(). The purchase manager is also called when `consumed` is false.
    static void navtivesetConsumeBackEndFinished(const std::string& purchase, const std::string& currency,
                                                 const std::string& country, bool consumed);
    // Identifies the purchase by its transaction id, not by the purchase text used in the calls
    // above.
    static void nativeSetGiftEndPurchaseFail(const std::string& transactionId);

    // --- Friends and posts
    static void nativePlatformFriendList(bool ok, const std::string& friends, const std::string& invitable,
                                         const std::string& appFriends);
    static void nativePlatformSendMessageResult(bool ok, int code);
    static void nativePlatformSendInviteMessageResult(bool ok, int code);
    static void nativeInviteResult(bool ok);
    static void nativePlatformPostWithImagePermission();
    // `mode` 1 also records that the player has allowed posts with pictures, independently of
    // `ok`.
    static void nativePlatformPostWithImageResult(bool ok, int mode);

    // --- Notifications
    static void nativeGCMRegisterd(const std::string& token);
    static void nativesetPausePulse();

    // --- Still called by the platform side, but without effect
    static void nativesetAssetUNZIP(int value);
    static void nativesetCommon(const std::string& value);
    static std::string nativeKDSSetting(int value);
    static void nativeSetCallbackResult(int value);
    static void nativeAssert(int value);
    static void nativeInappGiftFailCheck();
};
