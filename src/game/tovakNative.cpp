/*
 * Receives results and events from the native side and hands them to the game's managers. Login,
 * friend and notice results go through tellPlatform, which drops them when there is no platform
 * manager; the rest go straight to the game controller, the data, the UI, the store or the HTTP
 * manager. The functions keep no state of their own, so what happens next depends on the manager
 * that is called.
 */
#include "game/tovakNative.h"

#include "data/DataManager.h"
#include "game/GameManager.h"
#include "game/InAppPurchaseManager.h"
#include "game/PlatformManager.h"
#include "game/UserStateManager.h"
#include "net/RequestManager.h"
#include "ui/UIManager.h"

namespace {

// These short accessors fetch the shared instance at each use, so no pointer to a manager is
// stored in this code.
GameManager* game() { return GameManager::sharedManager(); }
DataManager* data() { return DataManager::shareInstance(); }
UIManager* ui() { return UIManager::shareInstance(); }
InAppPurchaseManager* store() { return InAppPurchaseManager::shareInstance(); }

// The manager of the login lives with the game controller and may be absent.
template <class... Params, class... Args>
void tellPlatform(void (PlatformManager::*operation)(Params...), const Args&... args)
{
    // The Ref is held for the whole call, so the manager stays alive even if the operation makes
    // the game controller let go of it. Params and Args are deduced separately, so an argument may
    // convert to the type the method takes.
    if (Ref<PlatformManager> manager = game()->getPlatformManager()) ((*manager).*operation)(args...);
}

}  // namespace

void tovakNative::nativeRegisterResult(bool ok, int code)
{
    tellPlatform(&PlatformManager::authResult, ok, code);
}

void tovakNative::nativeLogoutResult(bool ok, int code)
{
    tellPlatform(&PlatformManager::logoutResult, ok, code);
}

void tovakNative::nativeUnRegisterResult(bool ok, int code)
{
    tellPlatform(&PlatformManager::unRegisterResult, ok, code);
}

void tovakNative::nativeSuccessChangeDevice() { tellPlatform(&PlatformManager::successChangeDevice); }

void tovakNative::nativePlatformUserInfo(bool ok, const std::string& json, bool flag)
{
    // The variable's type selects the signature. A bare method name couldn't be deduced by the
    // template if userInfoResult has overloads.
    void (PlatformManager::*result)(bool, const std::string&, bool) = &PlatformManager::userInfoResult;
    tellPlatform(result, ok, json, flag);
}

void tovakNative::nativePlatformLoginBtn(bool show)
{
    tellPlatform(&PlatformManager::setLoginBtnVisible, show);
}

void tovakNative::nativeRequestAuthUsersInfo(const std::string& id) { game()->requestAuthUsersInfo(id); }

// Only stores the id. Unlike nativeRequestAuthUsersInfo, it doesn't ask the game controller to
// request anything.
void tovakNative::nativeRequestAuthUserIdp(const std::string& idp) { data()->setIdpId(idp); }

void tovakNative::nativeSetChangeIDP(const std::optional<std::string>& idp)
{
    // A missing value is stored as an empty text, so later readers can't tell it from an empty
    // value that was sent.
    data()->setChangeIdp(idp.value_or(""));
}

void tovakNative::nativeSetAuthType(int type) { data()->setAuthType(type); }

void tovakNative::nativeCancelGooogleLogin(bool cancelled)
{
    tellPlatform(&PlatformManager::setIsGGLoginCancel, cancelled);
}

void tovakNative::nativeSetauthView(bool open) { tellPlatform(&PlatformManager::setAuthView, open); }

void tovakNative::nativeLoginTwitterCancel() { tellPlatform(&PlatformManager::loginTwitterCancel); }

// LanguageSettingView calls the same policyAccepted after the first choice of a language.
void tovakNative::nativeAgrementButton() { game()->policyAccepted(); }

void tovakNative::nativeAgrementCancel() { game()->setNotAgreement(); }

void tovakNative::nativeRetryGetAgrement() { game()->retryGetAgreement(); }

// Not a harmless probe, whatever its name suggests: it calls setUnRegister on the game controller.
void tovakNative::nativeTest() { game()->setUnRegister(); }

void tovakNative::nativePonaGateInfoResult(const std::string& gameHost, const std::string& resourceHost)
{
    data()->setServerInfo(gameHost, resourceHost);
}

void tovakNative::nativeGameVersionResult(const std::string& client, const std::string& resource)
{
    auto versions = make<Dictionary>();
    versions->set("client", client);
    versions->set("resource", resource);
    // No separate minimum arrives, so the client version serves as both. A client of "1.4" and a
    // resource of "88" give client "1.4", resource "88" and min "1.4".
    versions->set("min", client);
    data()->setKDVersion(versions);
}

void tovakNative::nativeUpdateStatusResult(int status) { data()->setVersionStatus(status); }

void tovakNative::nativeOpenUpdateEssentialPopup() { game()->openUpdateEssentialPopup(); }

void tovakNative::nativeShowPonaErrorAlertView(const std::string& message)
{
    ui()->showPonaErrorAlertView(message);
}

void tovakNative::nativeShowMaintenanceError(const std::string& message, const std::string& start,
                                             const std::string& end)
{
    ui()->showMaintenanceError(message, start, end);
}

void tovakNative::nativeShowMaintenanceError2(const std::string& text, int seconds)
{
    ui()->showMaintenanceError2(text, seconds);
}

void tovakNative::nativerequestComplete(const std::string& requestId, const std::string& reply)
{
    // The id goes along with the reply, so that the HTTP manager can match it to its request.
    JHttpManager::shareInstance()->getResponse(requestId, reply);
}

void tovakNative::nativeresDownloadProgress(int percent)
{
    // The percentage is passed as a count out of 100, so 40 means 40 of 100.
    game()->setRscDownloadCount(static_cast<float>(percent), 100);
}

void tovakNative::nativeresDownloadComplete() { game()->downloadCompleteCall(); }

void tovakNative::nativethumbnailDownloadComplete(int index) { ui()->thumbnailDownloadComplete(index); }

void tovakNative::nativenoticeDownloadComplete(int index) { ui()->setGlobalNoticeDownloadComplete(index); }

void tovakNative::nativeNoticeListInit() { tellPlatform(&PlatformManager::initNoticeArray); }

void tovakNative::nativeNoticeList(const std::string& text, const std::string& url)
{
    tellPlatform(&PlatformManager::setNoticeArray, text, url);
}

void tovakNative::nativeNoticeList2(const std::string& text, const std::string& url,
                                    const std::string& picture)
{
    tellPlatform(&PlatformManager::setNoticeArray2, text, url, picture);
}

// The success flag is ignored, so the JSON is passed on after a failure too.
void tovakNative::nativeNoticeResult(bool, const std::string& json)
{
    tellPlatform(&PlatformManager::setNoticeResult, json);
}

// The whole JSON text goes to the view, not a path taken from it.
void tovakNative::nativesetCaptureImagePath(const std::string& json) { ui()->refreshCurrentView(json); }

void tovakNative::nativeFileUploadResult(int result)
{
    // Only 0 has an effect here. Other results are dropped without a message to the player.
    if (result == 0) ui()->FailedImageUpload();
}

void tovakNative::nativeCheckDailyEvent() { ui()->checkDailyEvent(); }

void tovakNative::nativesetAccount(const std::string& account) { game()->setBillAccount(account); }

// What was bought, and by whom, stays out of the log.
void tovakNative::navtiveConsumePurchase(const std::string& purchase)
{
    log("ConsumePurchase");
    store()->paymentQueue(purchase);
}

// Inventory purchases have their own pair of store calls: paymentInvenQueue here and
// paymentInvenQueueConsume once consumption has ended. New data for one route must not be sent
// down the other, which uses paymentQueue and paymentQueueConsume.
void tovakNative::navtiveInvenPurchase(const std::string& purchase)
{
    log("InvenPurchase");
    store()->paymentInvenQueue(purchase);
}

void tovakNative::nativeRemainedInventory()
{
    // The error window is requested before the store is told about the remaining purchases.
    game()->openPurchaseInventoryError();
    store()->remainInventory();
}

void tovakNative::navtivesetConsumeFinished(const std::string& purchase, const std::string& currency,
                                            const std::string& country, bool consumed)
{
    log("ConsumeFinished");
    // The consumed flag is passed on unchecked, so the store must handle both outcomes.
    store()->paymentQueueConsume(purchase, currency, country, consumed);
}

void tovakNative::navtivesetConsumeBackEndFinished(const std::string& purchase, const std::string& currency,
                                                   const std::string& country, bool consumed)
{
    log("ConsumeFinished");
    store()->paymentInvenQueueConsume(purchase, currency, country, consumed);
}

void tovakNative::nativeSetGiftEndPurchaseFail(const std::string& transactionId)
{
    // Only the transaction id is handed over, so the store has to find the purchase by it.
    store()->paymentFail(transactionId);
}

void tovakNative::nativeInappGiftFailCheck() { game()->getUserStateManager()->BillingGiftError(); }

void tovakNative::nativePlatformFriendList(bool ok, const std::string& friends, const std::string& invitable,
                                           const std::string& appFriends)
{
    // The native side sends no result code for the friend list, so a fixed 0 fills that place in
    // friendListResult.
    tellPlatform(&PlatformManager::friendListResult, ok, 0, friends, invitable, appFriends);
}

void tovakNative::nativePlatformSendMessageResult(bool ok, int code)
{
    tellPlatform(&PlatformManager::sendMessageResult, ok, code);
}

void tovakNative::nativePlatformSendInviteMessageResult(bool ok, int code)
{
    tellPlatform(&PlatformManager::sendInviteResult, ok, code);
}

void tovakNative::nativeInviteResult(bool ok) { game()->showInviteFacebookResult(ok); }

void tovakNative::nativePlatformPostWithImagePermission()
{
    tellPlatform(&PlatformManager::postWithImagePermission);
}

void tovakNative::nativePlatformPostWithImageResult(bool ok, int mode)
{
    // Mode 1 switches publish mode on even when ok is false, and before the platform manager hears
    // the result. Other modes leave publish mode as it was.
    if (mode == 1) game()->setPublishMode(true);
    tellPlatform(&PlatformManager::postWithImageResult, ok);
}

void tovakNative::nativeGCMRegisterd(const std::string& token) { game()->sendDeviceToken(token); }

void tovakNative::nativesetPausePulse() { game()->pausePulse(); }

// This function and the other empty ones below accept their call and ignore it. nativeKDSSetting
// returns the same text for every argument.
void tovakNative::nativesetAssetUNZIP(int) {}

void tovakNative::nativesetCommon(const std::string&) {}

std::string tovakNative::nativeKDSSetting(int) { return "test"; }

void tovakNative::nativeSetCallbackResult(int) {}

void tovakNative::nativeAssert(int) {}
