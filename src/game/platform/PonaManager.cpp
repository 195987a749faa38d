/*
 * Sends login, profile, friend and post operations as named commands to the phone's side and
 * handles the answers in methods such as authResult. The auth type stored in DataManager selects
 * the provider's command. A successful login passes from authResult to the manager; a profile
 * answer reaches userInfoResult and, once a user is set, continueLogin, which asks the game for
 * its server check. Two flags tie these calls together: logoutInProgress_ makes authResult ignore
 * answers, and isLogin_ holds back requestUserInfo while a provider's login runs.
 */
#include "game/platform/PonaManager.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/LoginReasons.h"
#include "data/files/JsonTree.h"
#include "data/files/JsonUtil.h"
#include "data/records/social/PlatformUInfo.h"
#include "data/store/DataManager.h"
#include "data/store/ServerConfig.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "ui/screens/UIManager.h"

namespace {

// Tests by range, so the auth codes from kDevice to kLine must stay contiguous.
bool isProvider(int type) { return type >= AuthType::kDevice && type <= AuthType::kLine; }

// A command's name begins with the provider's name.
std::string commandOf(int provider, const std::string& what)
{
    // The auth type is the index, so the names must follow the numeric order of AuthType, starting
    // at zero. Index 2 with "login" gives "google_login". A type outside the range falls back to
    // the device, which keeps the index within the array.
    constexpr const char* kNames[] = {"device", "facebook", "google", "twitter", "line"};
    return formatText("%s_%s", kNames[isProvider(provider) ? provider : AuthType::kDevice], what);
}

std::string commandOf(const std::string& what) { return commandOf(dataManager()->getAuthType(), what); }

std::string serverType() { return formatText("%d", ServerConfig::getSVRType()); }

// Accepts null, so that lookups can be chained: one missing level makes the whole chain null.
const Dictionary* inside(const Dictionary* dictionary, const char* key)
{
    return dictionary ? dictionary->dictionary(key) : nullptr;
}

std::string pictureOf(const Dictionary* person)
{
    auto* picture = inside(inside(person, "picture"), "data");
    return picture ? picture->text("url") : std::string();
}

// Returns the list of people in {key: {"data": [...]}}, or null when it is missing.
const Array* peopleIn(const Dictionary* list, const char* key)
{
    auto* named = inside(list, key);
    return named ? named->array("data") : nullptr;
}

Ref<PlatformUInfo> friendRecord(const Dictionary* person, const char* idSuffix)
{
    auto user = make<Dictionary>();
    // The suffix tells the two friend lists apart: a playing friend "12" becomes "12.facebook",
    // while an invitable one stays "12". sendMessage removes it again.
    user->set("user_id", person->text("id") + idSuffix);
    user->set("profile_image_url", pictureOf(person));
    user->set("nickname", person->text("name"));
    user->set("friend_nickname", person->text("name"));
    user->set("message_blocked", "N");
    return make<PlatformUInfo>(user.get(), person->boolean("installed"));
}

}  // namespace

// --- Login

void PonaManager::login()
{
    // Without this, authResult would drop the answer to a login that follows an unanswered logout.
    logoutInProgress_ = false;
    manager()->setLoginBtnVisible(false);
    // Must be read before the next line overwrites it; the rest of the method works with this
    // copy.
    int provider = dataManager()->getAuthType();
    dataManager()->setAuthType(AuthType::kDevice);  // the phone's side reports the real one
    if (provider == AuthType::kTwitter || provider == AuthType::kLine) {
        // On a second press the provider's page is open already, and savedIsLogin_ must not change.
        if (!dataManager()->getAuthViewPopup()) savedIsLogin_ = isLogin_;
        dataManager()->setAuthViewPopup(true);
    }
    if (provider >= AuthType::kFacebook && provider <= AuthType::kLine) isLogin_ = true;
    // Needs the form with an explicit provider: the stored type is kDevice by now, so the short
    // form would send "device_login" for any provider.
    tovakCallbackJNISS(commandOf(provider, "login"), serverType());
}

void PonaManager::authResult(bool ok, int code)
{
    // A login's answer that arrives during a logout is dropped before it can change isLogin_ or
    // move the start-up on.
    if (logoutInProgress_) return;
    isLogin_ = false;
    if (!ok) return manager()->loginFailed();
    PlatformBase::authResult(ok, code);
    manager()->platformAuthWithType(LoginReason::kStart);
}

void PonaManager::logout()
{
    logoutInProgress_ = true;
    tovakCallbackJNIString(commandOf("logout"));
}

void PonaManager::reloadDeviceLogin() { tovakCallbackJNIString("reload_device_login"); }

void PonaManager::logoutResult(bool ok, int)
{
    logoutInProgress_ = false;
    // The restart flag is cleared just on success, whereas logoutInProgress_ ends with either
    // outcome, so that later logins are heard again.
    if (ok) manager()->setRestartLogin(false);
    gameManager()->resultPlatformLogout(ok, false);
}

void PonaManager::unregister()
{
    int provider = dataManager()->getAuthType();
    // Facebook and Google have their own command here; any other type, Twitter and LINE included,
    // sends "device_unregister".
    tovakCallbackJNIString(commandOf(
        provider == AuthType::kFacebook || provider == AuthType::kGoogle ? provider : AuthType::kDevice,
        "unregister"));
}

void PonaManager::unregisterResult(bool ok, int) { gameManager()->resultPlatformUnRegister(ok); }

void PonaManager::stateChangeAuth(bool keepDeviceGame)
{
    isLogin_ = false;
    tovakCallbackJNISS("state_change_auth", keepDeviceGame ? "Y" : "N");
}

void PonaManager::setChangeAuthIDP() { tovakCallbackJNISS("set_change_idp", serverType()); }

void PonaManager::closeAuthView()
{
    if (!dataManager()->getAuthViewPopup()) return;
    // Undoes what login did for the page that is now closed. If no login was running before, login
    // set isLogin_ to true and this sets it back to false, so requestUserInfo works again.
    isLogin_ = savedIsLogin_;
    tovakCallbackJNIString("close_authview");
    // Twitter and LINE share this command, and it is left out while the option window is open.
    if (!uiManager()->isOpen(Window::Option)) tovakCallbackJNIString("login_twittercancel");
    dataManager()->setAuthViewPopup(false);
}

std::string PonaManager::getAuthToken() const
{
    std::string token = tovakStringCallbackJNIString(commandOf("auth_token"));
    // An answer of zero or one character counts as no token.
    return token.size() < 2 ? std::string() : token;
}

// --- User info

void PonaManager::requestUserInfo()
{
    if (!isLogin_) tovakCallbackJNIString("device_userinfo");
}

void PonaManager::askForLogin()
{
    if (dataManager()->isAutoLogin())
        manager()->login();
    else
        manager()->showLoginView(LoginReason::kStart, 1);
}

void PonaManager::requestPlatformUserInfo()
{
    int provider = dataManager()->getAuthType();
    // An unknown type leads to a login instead of a request, because commandOf would silently
    // treat it as the device.
    if (!isProvider(provider)) return askForLogin();
    tovakCallbackJNIString(commandOf(provider, "userinfo"));
}

void PonaManager::userInfoResult(bool ok, const std::string& json, bool providerLogin)
{
    setChangeAuthIDP();
    // The old user goes first, so that a failed answer doesn't leave an earlier profile in place.
    setUser(nullptr);
    isLogin_ = false;
    if (!ok || !dataManager()->isAutoLogin()) return askForLogin();
    if (!providerLogin) return userInfoParsing(json);
    // For a provider other than the device, the JSON at hand isn't used; the profile is requested
    // through the manager instead.
    if (dataManager()->getAuthType() != AuthType::kDevice) return manager()->requestPlatformUserInfo();
    std::string changeTo = dataManager()->getChangeIdp();
    // A stored change of fewer than two characters counts as none. "google" opens the provider
    // choice, while "" and "device" go on to the parsing below.
    if (changeTo.size() >= 2 && changeTo != "device")
        return manager()->showLoginView(LoginReason::kChooseProvider, -1);
    userInfoParsing(json);
}

void PonaManager::userInfoParsing(const std::string& json)
{
    auto tree = parseJson(json);
    auto isText = [&](const char* key) {
        return cJSON_IsString(cJSON_GetObjectItemCaseSensitive(tree.get(), key));
    };
    // Both values must be JSON strings, so a numeric id or a missing name ends in the error path.
    // cJSON accepts a null tree and finds nothing in it, so that case ends here too.
    if (!isText("id") || !isText("name")) return manager()->processRequestUserInfoError(0, 1);
    auto parsed = JsonUtil::parse(tree.get());
    auto user = make<Dictionary>();
    user->set("user_id", parsed->text("id"));
    user->set("nickname", parsed->text("name"));
    user->set("profile_image_url", pictureOf(parsed));
    setUser(make<PlatformUInfo>(user.get(), true));
    continueLogin();
}

// The variant with error codes: it hands the text to PlatformUInfo unparsed and checks neither the
// auto login nor the provider.
void PonaManager::userInfoResult(bool ok, int code, int retryCode, const std::string& json)
{
    setUser(nullptr);
    if (!ok) return manager()->processRequestUserInfoError(code, retryCode);
    setUser(make<PlatformUInfo>(json));
    continueLogin();
}

void PonaManager::continueLogin()
{
    // The pending login is asked first, so that it is taken on each pass. If there is one, restart
    // is false whatever getRestartLogin would say.
    bool restart = !manager()->takeSnsLoginPending() && manager()->getRestartLogin();
    gameManager()->requestChkServer(restart);
}

// --- Friends, messages, posts

void PonaManager::requestFriendList(const Dictionary* ids)
{
    tovakCallbackJNISS("facebook_friendlist", JsonUtil::makeString(ids));
}

void PonaManager::friendListResult(bool ok, const std::string& friends, const std::string& invitable,
                                   const std::string& appFriends)
{
    // On failure the game isn't called, so it keeps the lists it has.
    if (!ok) return;
    auto playing = JsonUtil::parse(friends), others = JsonUtil::parse(invitable),
         known = JsonUtil::parse(appFriends);
    auto messenger = make<Array>(), all = make<Array>(), installed = make<Array>();
    auto take = [&](const Array* people, const char* idSuffix) {
        for (int i = 0; people && i < people->count(); ++i) {
            auto* person = people->at<Dictionary>(i);
            if (!person) continue;
            auto record = friendRecord(person, idSuffix);
            // Known friends are looked up by the id with its suffix, so "12.facebook" must be the
            // key. They are left out of messenger but still go into all; without a readable third
            // text, everyone counts as unknown.
            if (!known || !known->has(record->getUserId())) messenger->add(record);
            all->add(record);
            if (record->isInstalled()) installed->add(record);
        }
    };
    // If the second text is malformed, the first isn't used either, and the invite window opens empty.
    auto* invitablePeople = peopleIn(others, "invitable_friends");
    // An empty second text is a valid answer without invitable friends, so the playing ones are
    // still taken.
    if (invitable.empty() || invitablePeople) take(peopleIn(playing, "friends"), ".facebook");
    take(invitablePeople, "");
    gameManager()->requestFriendResult(messenger, all, installed);
}

void PonaManager::sendMessage(const std::string& text, const std::string&, const std::string& receiver)
{
    // The lists carry ids such as "12.facebook", but the command gets the bare "12". The sender's
    // argument is sent empty.
    tovakCallbackJNISSSS("facebook_send_message", text, "", replaceAll(receiver, ".facebook", ""));
}

void PonaManager::sendMessageResult(bool ok, int) { gameManager()->sendMessageResult(ok); }

void PonaManager::sendInvite(const std::string& text, const std::string& sender, const std::string& target)
{
    tovakCallbackJNISSSS("facebook_send_invite_message", text, sender, target);
}

void PonaManager::sendInviteResult(bool ok, int) { gameManager()->inviteKakaoFriendResult(ok); }

void PonaManager::postWithImage(const std::string& picture, const std::string& text)
{
    // The post has to wait for the permission, so its parts are kept for postWithImagePermission.
    // A second call before then replaces the first post.
    postPicture_ = picture;
    postText_ = text;
    tovakCallbackJNIString("facebook_request_post_permission");
}

void PonaManager::postWithImagePermission()
{
    // Without a picture, the post uses the one that the screenshot call returns, and the album
    // dialog is closed before the post is sent.
    if (postPicture_.empty()) {
        postPicture_ = uiManager()->atScreenShotWithInstantMsg(true);
        tovakCallbackJNIString("album_close_dialog");
    }
    uiManager()->showIndicatorView();
    tovakCallbackJNISSS("facebook_post", postPicture_, postText_);
}

void PonaManager::postWithoutImage(const std::string& title, const std::string& text, const std::string& link,
                                   const std::string& description)
{
    uiManager()->showIndicatorView();
    tovakCallbackJNISSSSS("facebook_wall", title, text, link, description);
}

void PonaManager::postWithImageResult(bool ok)
{
    // The dialog closes on success and failure alike; the outcome just decides what the post panel
    // is told.
    tovakCallbackJNIString("album_close_dialog");
    if (ok)
        postWithImageResultTrueCall();
    else
        postWithImageResultFalseCall();
}

void PonaManager::postWithImageResultTrueCall() { uiManager()->closeSocialPostPanel(true); }
void PonaManager::postWithImageResultFalseCall() { uiManager()->closeSocialPostPanel(false); }

void PonaManager::sendFBAppEventPurchase(int amount, const std::string& currency, const std::string& item)
{
    tovakCallbackJNISSSS("facebook_app_event", formatText("%d", amount), currency, item);
}

void PonaManager::showInviteDialog()
{
    // The sender's name comes from the user's profile, so nothing is shown before one is set. The
    // stored invite text is the format into which the name goes.
    if (getUserInfo())
        tovakCallbackJNISS("facebook_invite_dialog",
                           formatText(dataManager()->getKakaoMsgInvite(), getSenderName()));
}

// --- The publisher's pages

void PonaManager::changeDevice()
{
    if (dataManager()->getAuthType() == AuthType::kDevice) tovakCallbackJNIString("change_device");
}

void PonaManager::showPromotion()
{
    // With the promotion switched off, the daily event check follows directly, so that the flow
    // doesn't stop here.
    if (dataManager()->getShowPona())
        tovakCallbackJNIString("show_promotion");
    else
        uiManager()->checkDailyEvent();
}

void PonaManager::closePromotion() { tovakCallbackJNIString("close_promotion"); }
void PonaManager::showPonaBoardView(const std::string& key) { tovakCallbackJNISS("show_pona_board", key); }
void PonaManager::setPonaVersion() { tovakCallbackJNIString("set_pona_version"); }
void PonaManager::setPonaNoticeInfo() { tovakCallbackJNIString("set_pona_notice"); }
