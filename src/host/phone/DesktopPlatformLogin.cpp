/*
 * Answers the game's commands for login, terms, notices and friends, using the script's settings
 * and the player's saved document. A command's name is split into a provider and an action, which
 * then runs for that provider. The document's "provider" entry is the whole login state: logging
 * in writes it, logging out removes it, and the user reply is built from it. Replies are queued
 * for a later frame instead of being returned, and the methods' bool results mostly say whether a
 * command was recognized.
 */
#include <random>

#include "data/codes/AuthTypes.h"
#include "data/codes/TutorialSteps.h"
#include "data/files/JsonUtil.h"
#include "host/phone/Deliver.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"

namespace {

// There are no notices before the tutorial is over: they would cover the cut-scene that follows it.
std::vector<PlatformScript::Notice> ownNotices(const LocalAccount& account)
{
    std::vector<PlatformScript::Notice> notices;
    // With a user, the saved tutorial step decides. Before there is one, the account counts as new
    // unless it skips the tutorial.
    bool isNew = account.user() ? account.user()->integer("tutorial") < TutorialStep::kFinished
                                : !account.skipsTutorial;
    if (isNew) return notices;
    for (auto& notice : all<Dictionary>(localContent("notices"))) {
        std::string picture = notice->text("picture");
        // A notice with a picture carries the picture's full address as its text, while the third
        // field keeps the short path. Without a picture the text is looked up as a localized text.
        std::string text = picture.empty() ? localText(notice->text("text"))
                                           : formatText("%s/%s", LocalGameServer::kAddress, picture);
        notices.push_back({text, notice->text("url"), picture});
    }
    return notices;
}

// A name's index is used as the provider's number and is compared with the AuthType constants, so
// the order here must agree with them.
constexpr const char* kProviders[] = {"device", "facebook", "google", "twitter", "line"};
constexpr int kNobody = -1;

// `base` must not exceed the number of characters in `digits`, because the remainder is used as an
// index into it.
std::string randomDigits(size_t count, const char* digits, unsigned base)
{
    std::random_device chance;
    std::string text;
    while (text.size() < count) text += digits[chance() % base];
    return text;
}

std::string textOr(const Dictionary* values, const char* key, const char* missing)
{
    return values->has(key) ? values->text(key) : missing;
}

// Picks the people whose `installed` matches and wraps them as
// {"friends":{"data":[{"id":…,"picture":{"data":{"url":…}}}]}}, with `key` as the outer name. If
// nobody matches, "data" is an empty list.
Ref<Dictionary> listOf(const std::string& key, const std::vector<PlatformScript::Person>& people,
                       bool installed)
{
    auto data = make<Array>();
    for (auto& person : people) {
        if (person.installed != installed) continue;
        auto entry = make<Dictionary>();
        entry->set("id", person.id);
        entry->set("name", person.name);
        entry->set("installed", person.installed ? "1" : "0");
        auto url = make<Dictionary>();
        url->set("url", person.picture);
        auto picture = make<Dictionary>();
        picture->set("data", url);
        entry->set("picture", picture);
        data->add(entry);
    }
    auto list = make<Dictionary>();
    list->set("data", data);
    auto whole = make<Dictionary>();
    whole->set(key, list);
    return whole;
}

}  // namespace

// --- The player's identity on a remote game server. It is chosen at random. Players' folders from older
// versions have no such identity, and keep the one that they logged in with.

void DesktopPlatform::becomeUnique()
{
    constexpr const char* kHexadecimal = "0123456789abcdef";
    auto part = [](size_t length) { return randomDigits(length, kHexadecimal, 16); };
    Dictionary* values = memory_.root();
    // This has the form of a random UUID, 8-4-4-4-12 digits. The fixed 4 marks the version and the
    // fixed 8 the variant, so those two groups get only three random digits.
    values->set("device", formatText("%s-%s-4%s-8%s-%s", part(8), part(4), part(3), part(3), part(12)));
    values->set("token", part(32));
    // The leading 1 keeps the number at 16 digits when it is converted to an integer and back, and
    // it fits in 64 bits with the provider added.
    values->set("account", "1" + randomDigits(15, "0123456789", 10));
    memory_.change();
}

std::string DesktopPlatform::device() const
{
    return textOr(memory_.root(), "device", "00000000-0000-4000-8000-000000000001");
}

std::string DesktopPlatform::token() const { return textOr(memory_.root(), "token", "desktop-token"); }

std::string DesktopPlatform::userJson(int provider) const
{
    auto user = make<Dictionary>();
    // One account gives a different user for each provider: with the account 10000000, google (2)
    // becomes "10000002".
    user->set("id", std::to_string(toInt64(textOr(memory_.root(), "account", "10000000")) + provider));
    user->set("name", "Farmer");
    return JsonUtil::makeString(user);
}

int DesktopPlatform::loggedIn() const
{
    // A missing entry and a number outside the known providers both count as nobody, so a damaged
    // document can't pass an unknown provider on to the game.
    const int provider = memory_.root()->has("provider") ? memory_.root()->integer("provider") : kNobody;
    return provider >= AuthType::kDevice && provider <= AuthType::kLine ? provider : kNobody;
}

void DesktopPlatform::logIn(int provider)
{
    // The provider is stored before the replies are queued, so a user request that follows them
    // already finds the player logged in.
    memory_.root()->set("provider", std::to_string(provider));
    memory_.change();
    memory_.save();
    DELIVER(nativeSetAuthType, provider);
    DELIVER(nativeRegisterResult, true, 0);
}

void DesktopPlatform::logOut()
{
    // Only the provider is forgotten. The device, token and account stay, so logging in again
    // gives the same user.
    memory_.root()->remove("provider");
    memory_.change();
    memory_.save();
}

bool DesktopPlatform::deliverMaintenance()
{
    // The result tells callers that the maintenance message was queued. They still send their own
    // failure reply after it.
    if (script.maintenance.empty()) return false;
    DELIVER(nativeShowMaintenanceError, script.maintenance, script.maintenanceStart, script.maintenanceEnd);
    return true;
}

// `what` is the command's name without the provider's. Returns false when it is no login command.
bool DesktopPlatform::performForProvider(int provider, const std::string& what)
{
    if (what == "userinfo") return deliverUser(provider);
    if (what == "login") {
        // Maintenance is tested first, so its message is also delivered when the login would fail
        // for another reason.
        if (!deliverMaintenance() && script.loginWorks && !isOffline())
            logIn(provider);
        else
            DELIVER(nativeRegisterResult, false, 1);
    } else if (what == "logout") {
        logOut();
        DELIVER(nativeLogoutResult, true, 0);
    } else if (what == "unregister") {
        logOut();
        DELIVER(nativeUnRegisterResult, true, 0);
    } else {
        return false;
    }
    return true;
}

bool DesktopPlatform::performLogin(const PlatformCommand& command)
{
    const std::string& name = command.name;
    for (int provider = 0; provider < static_cast<int>(std::size(kProviders)); ++provider) {
        const std::string prefix = std::string(kProviders[provider]) + "_";
        // For example, "google_login" becomes provider 2 and "login". A name with a provider's
        // prefix is decided here and never reaches the names below.
        if (name.starts_with(prefix)) return performForProvider(provider, name.substr(prefix.size()));
    }
    if (name == "reload_device_login") {
        logIn(AuthType::kDevice);
    } else if (name == "state_change_auth") {
        // The command must have at least one text. With "Y" the device becomes the provider;
        // otherwise the current provider is logged in again, or the device if nobody is.
        const bool keepsDeviceGame = command.texts.front() == "Y";
        logIn(keepsDeviceGame || loggedIn() == kNobody ? AuthType::kDevice : loggedIn());
    } else if (name == "change_device") {
        DELIVER(nativeSuccessChangeDevice);
    } else if (name == "open_agreementview") {
        deliverTerms();
    } else if (name == "set_pona_notice") {
        deliverNotices();
    } else {
        return false;
    }
    return true;
}

void DesktopPlatform::deliverTerms()
{
    if (script.terms == PlatformScript::Terms::Accepted) DELIVER(nativeAgrementButton);
    if (script.terms == PlatformScript::Terms::Refused) DELIVER(nativeAgrementCancel);
    if (script.terms == PlatformScript::Terms::Retry) DELIVER(nativeRetryGetAgrement);
}

void DesktopPlatform::deliverNotices()
{
    // The game gets the start of the list first, then one reply per notice, then the result that
    // closes it, even if there are no notices.
    DELIVER(nativeNoticeListInit);
    // A script list that is set but empty means no notices; only an unset one falls back to the
    // player's own.
    for (auto& [text, url, picture] : script.notices ? *script.notices : ownNotices(server_.account())) {
        if (picture.empty())
            DELIVER(nativeNoticeList, text, url);
        else
            DELIVER(nativeNoticeList2, text, url, picture);
    }
    DELIVER(nativeNoticeResult, true, R"({"notice":[]})");
}

// When the game asks for the device's login while the player is logged in with another provider, the reply
// says so, and the game asks for that provider next.
bool DesktopPlatform::deliverUser(int asked)
{
    if (script.essentialUpdate) {  // nobody can log in before the update
        DELIVER(nativeOpenUpdateEssentialPopup);
        return true;
    }
    // The reply describes the provider that is logged in, not the one asked for. If facebook is
    // asked for while google is logged in, google's user is sent and the last flag is false.
    int provider = deliverMaintenance() || isOffline() ? kNobody : loggedIn();
    if (provider == kNobody)
        DELIVER(nativePlatformUserInfo, false, "", false);
    else
        DELIVER(nativePlatformUserInfo, true, userJson(provider),
                asked == AuthType::kDevice && provider != AuthType::kDevice);
    return true;
}

bool DesktopPlatform::deliverFriends(const std::string& knownIds)
{
    // Both lists are sent even when sending is impossible; only the first value tells the game so.
    DELIVER(nativePlatformFriendList, canSend(),
            JsonUtil::makeString(listOf("friends", script.friends, true).get()),
            JsonUtil::makeString(listOf("invitable_friends", script.friends, false).get()), knownIds);
    return true;
}
