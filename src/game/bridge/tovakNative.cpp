/*
 * Passes results and events from the platform side on to the manager that handles them. The
 * managers are looked up when a call arrives, and nothing is stored here. Most bodies are one call
 * with the arguments unchanged; the others fill in a missing value, convert a number, drop an
 * argument or act on a certain code. The outcome of an earlier command comes back this way, and
 * the manager it reaches decides what follows. Some functions at the end do nothing or return a
 * fixed text.
 */
#include "game/bridge/tovakNative.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "net/transport/RequestManager.h"
#include "ui/screens/UIManager.h"

void tovakNative::nativeRegisterResult(bool ok, int code) { platformManager()->authResult(ok, code); }

void tovakNative::nativeLogoutResult(bool ok, int code) { platformManager()->logoutResult(ok, code); }

void tovakNative::nativeUnRegisterResult(bool ok, int code) { platformManager()->unRegisterResult(ok, code); }

void tovakNative::nativeSuccessChangeDevice() { platformManager()->successChangeDevice(); }

void tovakNative::nativePlatformUserInfo(bool ok, const std::string& json, bool flag)
{
    platformManager()->userInfoResult(ok, json, flag);
}

void tovakNative::nativePlatformLoginBtn(bool show) { platformManager()->setLoginBtnVisible(show); }

void tovakNative::nativeRequestAuthUsersInfo(const std::string& id)
{
    gameManager()->requestAuthUsersInfo(id);
}

void tovakNative::nativeRequestAuthUserIdp(const std::string& idp) { dataManager()->setIdpId(idp); }

void tovakNative::nativeSetChangeIDP(const std::optional<std::string>& idp)
{
    // A missing idp is stored as an empty text, so readers of the setting can't tell the two
    // apart.
    dataManager()->setChangeIdp(idp.value_or(""));
}

void tovakNative::nativeSetAuthType(int type) { dataManager()->setAuthType(type); }

void tovakNative::nativeCancelGooogleLogin(bool cancelled)
{
    platformManager()->setIsGGLoginCancel(cancelled);
}

void tovakNative::nativeSetauthView(bool open) { platformManager()->setAuthView(open); }

void tovakNative::nativeLoginTwitterCancel() { platformManager()->loginTwitterCancel(); }

void tovakNative::nativeAgrementButton() { gameManager()->policyAccepted(); }

void tovakNative::nativeAgrementCancel() { gameManager()->setNotAgreement(); }

void tovakNative::nativeRetryGetAgrement() { gameManager()->retryGetAgreement(); }

// This has a real effect: it calls the setUnRegister() overload that takes no text.
void tovakNative::nativeTest() { gameManager()->setUnRegister(); }

void tovakNative::nativePonaGateInfoResult(const std::string& gameHost, const std::string& resourceHost)
{
    dataManager()->setServerInfo(gameHost, resourceHost);
}

void tovakNative::nativeGameVersionResult(const std::string& client, const std::string& resource)
{
    auto versions = make<Dictionary>();
    versions->set("client", client);
    versions->set("resource", resource);
    // The platform side gives no separate minimum, so the client version fills both keys: with
    // client "2.1.0", "client" and "min" both hold "2.1.0", while "resource" keeps its own value.
    versions->set("min", client);
    dataManager()->setKDVersion(versions);
}

void tovakNative::nativeUpdateStatusResult(int status) { dataManager()->setVersionStatus(status); }

void tovakNative::nativeOpenUpdateEssentialPopup() { gameManager()->openUpdateEssentialPopup(); }

void tovakNative::nativeShowPonaErrorAlertView(const std::string& message)
{
    uiManager()->showPonaErrorAlertView(message);
}

void tovakNative::nativeShowMaintenanceError(const std::string& message, const std::string& start,
                                             const std::string& end)
{
    uiManager()->showMaintenanceError(message, start, end);
}

void tovakNative::nativeShowMaintenanceError2(const std::string& text, int seconds)
{
    uiManager()->showMaintenanceError2(text, seconds);
}

void tovakNative::nativerequestComplete(const std::string& requestId, const std::string& reply)
{
    // The id is the one that was passed to tovakRequestJNI, and it is what ties this reply to its
    // request.
    JHttpManager::shareInstance()->getResponse(requestId, reply);
}

void tovakNative::nativeresDownloadProgress(int percent)
{
    // The percentage is given as an amount done out of a total of 100, so 37 arrives as 37.0 of
    // 100.
    gameManager()->setRscDownloadCount(static_cast<float>(percent), 100);
}

void tovakNative::nativeresDownloadComplete() { gameManager()->downloadCompleteCall(); }

void tovakNative::nativethumbnailDownloadComplete(int index)
{
    uiManager()->thumbnailDownloadComplete(index);
}

void tovakNative::nativenoticeDownloadComplete(int index)
{
    uiManager()->setGlobalNoticeDownloadComplete(index);
}

void tovakNative::nativeNoticeListInit() { platformManager()->initNoticeArray(); }

void tovakNative::nativeNoticeList(const std::string& text, const std::string& url)
{
    platformManager()->setNoticeArray(text, url);
}

void tovakNative::nativeNoticeList2(const std::string& text, const std::string& url,
                                    const std::string& picture)
{
    platformManager()->setNoticeArray2(text, url, picture);
}

// The success flag is dropped, so setNoticeResult() also runs after a failure and has only the
// json to go by.
void tovakNative::nativeNoticeResult(bool, const std::string& json)
{
    platformManager()->setNoticeResult(json);
}

void tovakNative::nativesetCaptureImagePath(const std::string& json)
{
    uiManager()->refreshCurrentView(json);
}

void tovakNative::nativeFileUploadResult(int result)
{
    // Results other than 0 are ignored, so a finished upload changes nothing from here.
    if (result == 0) uiManager()->FailedImageUpload();
}

void tovakNative::nativeCheckDailyEvent() { uiManager()->checkDailyEvent(); }

void tovakNative::nativesetAccount(const std::string& account) { gameManager()->setBillAccount(account); }

// Receipts aren't logged, as they contain the order's token.
void tovakNative::navtiveConsumePurchase(const std::string& purchase)
{
    purchaseManager()->paymentQueue(purchase);
}

// This route has its own pair of methods in the purchase manager, paymentInvenQueue() here and
// paymentInvenQueueConsume() after the consumption, beside paymentQueue() and
// paymentQueueConsume(). Keep the pairs apart when changing either.
void tovakNative::navtiveInvenPurchase(const std::string& purchase)
{
    purchaseManager()->paymentInvenQueue(purchase);
}

void tovakNative::nativeRemainedInventory()
{
    // The message is opened before remainInventory() runs. GameManager::checkNoticeEvent() starts
    // the same step without this message.
    gameManager()->openPurchaseInventoryError();
    purchaseManager()->remainInventory();
}

void tovakNative::navtivesetConsumeFinished(const std::string& purchase, const std::string& currency,
                                            const std::string& country, bool consumed)
{
    purchaseManager()->paymentQueueConsume(purchase, currency, country, consumed);
}

void tovakNative::navtivesetConsumeBackEndFinished(const std::string& purchase, const std::string& currency,
                                                   const std::string& country, bool consumed)
{
    purchaseManager()->paymentInvenQueueConsume(purchase, currency, country, consumed);
}

void tovakNative::nativeSetGiftEndPurchaseFail(const std::string& transactionId)
{
    purchaseManager()->paymentFail(transactionId);
}

void tovakNative::nativePlatformFriendList(bool ok, const std::string& friends, const std::string& invitable,
                                           const std::string& appFriends)
{
    // The platform side sends no number with this list, so the second argument is 0 even when `ok`
    // is false. A failure shows in `ok` alone.
    platformManager()->friendListResult(ok, 0, friends, invitable, appFriends);
}

void tovakNative::nativePlatformSendMessageResult(bool ok, int code)
{
    platformManager()->sendMessageResult(ok, code);
}

void tovakNative::nativePlatformSendInviteMessageResult(bool ok, int code)
{
    platformManager()->sendInviteResult(ok, code);
}

void tovakNative::nativeInviteResult(bool ok) { gameManager()->showInviteFacebookResult(ok); }

void tovakNative::nativePlatformPostWithImagePermission() { platformManager()->postWithImagePermission(); }

void tovakNative::nativePlatformPostWithImageResult(bool ok, int mode)
{
    // Mode 1 turns publish mode on whatever `ok` says, and before the result is handled, so code
    // run by postWithImageResult() already sees it. Other modes leave the setting as it was.
    if (mode == 1) gameManager()->setPublishMode(true);
    platformManager()->postWithImageResult(ok);
}

void tovakNative::nativeGCMRegisterd(const std::string& token) { gameManager()->sendDeviceToken(token); }

void tovakNative::nativesetPausePulse() { gameManager()->pausePulse(); }

void tovakNative::nativesetAssetUNZIP(int) {}

void tovakNative::nativesetCommon(const std::string&) {}

// The one callback here that returns something; the answer is the same text for any number.
std::string tovakNative::nativeKDSSetting(int) { return "test"; }

void tovakNative::nativeSetCallbackResult(int) {}

void tovakNative::nativeAssert(int) {}

void tovakNative::nativeInappGiftFailCheck() {}
