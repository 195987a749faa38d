/*
 * Plays the phone's part for the game: it takes the commands, questions and server requests that
 * the game sends to its platform. Each one is first written to commands_, then handled here or
 * passed to a helper. Results go back through DELIVER, which waits for the next frame, so the game
 * isn't called back in the middle of its own call. Requests go to the built-in server, or through
 * remote_ when remoteServer is set. The fields of script decide how the connection, replies and
 * sending turn out, and callbacks such as showPage and openAddress, which may be unset, reach the
 * desktop.
 */
#include "host/phone/DesktopPlatform.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <string_view>
#include <thread>
#include <utility>

#include "BuildValues.h"
#include "data/codes/Languages.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "game/bridge/PlatformCodes.h"
#include "host/phone/Deliver.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"

namespace {

// 16 MiB, the limit for notices and thumbnails. Game resources have their own,
// Download::kLargestFile.
constexpr int64_t kLargestPicture = 16 << 20;
// Practically never, and small enough to add the time of day without an overflow.
constexpr int64_t kLongestAlarmDelay = INT64_MAX / 2;

// These commands are accepted and recorded, but have no effect on a desktop.
constexpr std::string_view kIgnoredCommands[] = {"set_game_language",
                                                 "set_change_idp",
                                                 "set_pona_version",
                                                 "close_authview",
                                                 "login_twittercancel",
                                                 "set_platform_id",
                                                 "facebook_app_event",
                                                 "invite_facebook",
                                                 "invite_kakao",
                                                 "album_show_dialog",
                                                 "album_close_dialog",
                                                 "album_save",
                                                 "send_email",
                                                 "close_promotion",
                                                 "partytrack_send_event",
                                                 "af_send_event_lv",
                                                 "plugin_adx_buy_log",
                                                 "plugin_adx_achieve",
                                                 "google_play_unlock_achievement",
                                                 "user_level_tapjoy"};

// A command may carry fewer texts than its handler reads; a missing one counts as "". The static
// string keeps the returned reference valid.
const std::string& textAt(const PlatformCommand& command, size_t index)
{
    static const std::string none;
    return index < command.texts.size() ? command.texts[index] : none;
}

// As with texts, a missing number isn't an error: it counts as 0.
int64_t numberAt(const PlatformCommand& command, size_t index)
{
    return index < command.numbers.size() ? command.numbers[index] : 0;
}

// The game's address with its host replaced by the server's. A server address with a path of its own is used
// unchanged.
std::string onServer(const std::string& server, const std::string& url)
{
    // Finds the first slash behind the host, or the end of the address when there is none. The
    // search starts behind "//", whose slashes would otherwise be taken for the path.
    auto pathOf = [](const std::string& address) {
        return std::min(address.find('/', address.find("//") + 2), address.size());
    };
    const size_t path = pathOf(server);
    return path + 1 < server.size() ? server : server.substr(0, path) + url.substr(pathOf(url));
}

// There are no pages below ".example", where the addresses of assets/build.conf are.
bool isPlaceholder(const std::string& address)
{
    const size_t host = address.find("//") + 2;
    return address.substr(host, address.find_first_of(":/?#", host) - host).ends_with(".example");
}

// The made-up network address of a device whose id ends with these digits. Its first byte, 02, marks it as
// locally assigned.
std::string networkAddress(const std::string& device)
{
    std::string address = "02";
    // Takes the last ten characters in pairs: an id that ends with "0123456789" gives
    // "02:01:23:45:67:89". The id must have at least ten characters.
    for (size_t at = device.size() - 10; at < device.size(); at += 2) address += ":" + device.substr(at, 2);
    return address;
}

// In groups of three digits, as the game's language writes them: "1,500", but in German "1.500".
std::string grouped(const std::string& digits)
{
    using namespace Language;
    const int language = dataManager()->getLanguage();
    const bool points = language == kGerman || language == kSpanish || language == kIndonesian;
    // Only the separators that comma_to_num has set are exchanged. French gets a no-break space,
    // so that an amount isn't split at the end of a line.
    return replaceAll(comma_to_num(digits), ",", points ? "." : language == kFrench ? "\u00a0" : ",");
}

// Compares the names as text, after resolving "." and "..": "/d/assets/../../x" becomes "/x" and
// isn't below "/d/". The folder must end with a slash, or "/data2" would count as below "/data".
bool isBelow(const std::string& path, const std::string& folder)
{
    auto normal = [](const std::string& name) {
        return std::filesystem::path(name).lexically_normal().string();
    };
    return normal(path).starts_with(normal(folder));
}

}  // namespace

// The folder's name must end with a slash, as file names are simply appended to it. Replies from a
// remote server come in through the callback given to remote_ and take the same way to the game as
// local ones. Only a phone without a stored memory gets a new identity; otherwise the player would
// be a stranger after each start.
DesktopPlatform::DesktopPlatform(LocalGameServer& server, const std::string& folder)
    : server_(server),
      folder_(folder),
      memory_(folder + "phone.json"),
      remote_([this](auto& id, auto& reply) { DELIVER(nativerequestComplete, id, reply); })
{
    PlatformSide::use(this);
    if (memory_.isNew()) becomeUnique();
}

// Another platform may have registered itself in the meantime. It must stay in use, so this one
// only withdraws itself.
DesktopPlatform::~DesktopPlatform()
{
    if (PlatformSide::current() == this) PlatformSide::use(nullptr);
}

// Queues what the game is told about its surroundings at the start: server addresses, login type,
// versions and update status. The local address also serves for resources unless script names
// another. loggedIn() is negative when nobody is logged in, and the game then gets 0.
void DesktopPlatform::start()
{
    std::string local = LocalGameServer::kAddress;
    DELIVER(nativePonaGateInfoResult, local, script.resourceServer.empty() ? local : script.resourceServer);
    DELIVER(nativeSetAuthType, std::max(0, loggedIn()));
    DELIVER(nativeGameVersionResult, script.clientVersion, script.resourceVersion);
    DELIVER(nativeUpdateStatusResult, script.updateStatus);
}

void DesktopPlatform::later(std::function<void()> call) { Director::shared().post(Call<>(std::move(call))); }

// Makes the one line under which a command is recorded: its name, then its texts, then its
// numbers. request uses it too, with a made-up command, so that requests appear in the same
// record.
std::string DesktopPlatform::written(const PlatformCommand& command)
{
    std::string line = command.name;
    for (auto& text : command.texts) add(line, text);
    for (int64_t number : command.numbers) add(line, number);
    return line;
}

// The local server handles the request at once, as the app may be about to go to the background. Only the
// reply is delayed.
bool DesktopPlatform::request(const std::string& url, const std::string& requestId, const std::string& body)
{
    commands_.add(written({"tovakRequestJNI", {url, requestId}, {}}));
    // Being offline counts more than a remote server: nothing is sent, and the game gets an empty
    // reply.
    if (remoteServer.empty() || isOffline()) {
        std::string reply = isOffline() ? std::string() : server_.answer(body);
        // The server has already handled the request when its reply is lost. The game sees a
        // failure although the request took effect, as happens when a real connection breaks.
        if (script.repliesToLose > 0) {
            --script.repliesToLose;
            reply.clear();
        }
        // The frame number is taken now, not on delivery, so lastReplyAsked_ tells when the
        // delivered reply was asked for, however late it arrives.
        answerAfter(script.replyDelay, lateReplies_,
                    [this, requestId, reply, asked = Director::shared().frames()] {
                        lastReplyAsked_ = asked;
                        DELIVER(nativerequestComplete, requestId, reply);
                    });
        return true;
    }
    remote_.post(onServer(remoteServer, url), requestId, body);
    return true;
}

// Answers arrive in the order in which they were asked for. Even one without a delay joins the
// queue while others wait: if the first is sent at 1000 ms with a delay of 500 and the second at
// 1200 without one, the second waits behind the first until 1500.
void DesktopPlatform::answerAfter(float seconds, LateAnswers& late, std::function<void()> deliver)
{
    const int64_t now = Clock::milliseconds(), delay = static_cast<int64_t>(seconds * 1000);
    if (delay > 0 || !late.empty())
        late.push_back({now, now + delay, std::move(deliver)});
    else
        deliver();
}

// A clock that was set back doesn't delay the answers further.
void DesktopPlatform::deliverDue(LateAnswers& late)
{
    const int64_t now = Clock::milliseconds();
    // Only the front is looked at, so an answer that is due still waits for those before it.
    while (!late.empty() && (now < late.front().sent || now >= late.front().due)) {
        // The answer leaves the queue before it is called, as the call may change the queue.
        auto deliver = std::move(late.front().deliver);
        late.pop_front();
        deliver();
    }
}

// Blocks until the remote requests are done, but for five seconds at most, so that a dead
// connection can't hold up the caller for long. update() runs between the pauses. The steady clock
// keeps the limit right when the system's time is changed. Local requests need no waiting, as they
// are handled when they are made.
void DesktopPlatform::finishRequests()
{
    using namespace std::chrono_literals;
    const auto limit = std::chrono::steady_clock::now() + 5s;
    for (; !remote_.isIdle() && std::chrono::steady_clock::now() < limit; remote_.update())
        std::this_thread::sleep_for(10ms);
}

// Logins are tried first, and the tables of perform see only what performLogin doesn't take. For
// questions such as is_installed_line, the returned value is the answer itself.
bool DesktopPlatform::command(const PlatformCommand& command)
{
    commands_.add(written(command));
    return performLogin(command) || perform(command);
}

bool DesktopPlatform::perform(const PlatformCommand& command)
{
    // The tables are built once and shared by all platforms. That is why a handler gets its
    // platform as an argument and must not capture one.
    static const Commands groups[] = {friendCommands(), storeAndFileCommands(), deviceCommands()};
    for (auto& group : groups) {
        if (auto found = group.find(command.name); found != group.end()) return found->second(*this, command);
    }
    // An ignored command still returns true, so that the game doesn't take it for a failure. Only
    // a name found nowhere is logged and refused.
    if (std::ranges::find(kIgnoredCommands, command.name) != std::end(kIgnoredCommands)) return true;
    logLine("the platform side doesn't know \"%s\"", command.name);
    return false;
}

// Nothing is really sent to friends. The handlers only report success or failure, as canSend
// decides, and the game hears of it in the next frame like a phone's late answer.
DesktopPlatform::Commands DesktopPlatform::friendCommands()
{
    return {
        {"facebook_friendlist",
         [](auto& phone, auto& command) { return phone.deliverFriends(textAt(command, 0)); }},
        {"facebook_send_message",
         [](auto& phone, auto&) {
             phone.DELIVER(nativePlatformSendMessageResult, phone.canSend(), 0);
             return true;
         }},
        {"facebook_send_invite_message",
         [](auto& phone, auto&) {
             phone.DELIVER(nativePlatformSendInviteMessageResult, phone.canSend(), 0);
             return true;
         }},
        {"facebook_invite_dialog",
         [](auto& phone, auto&) {
             phone.DELIVER(nativeInviteResult, phone.canSend());
             return true;
         }},
        {"facebook_request_post_permission",
         [](auto& phone, auto&) {
             phone.DELIVER(nativePlatformPostWithImagePermission);
             return true;
         }},
        {"facebook_post",
         [](auto& phone, auto&) {
             // The last number tells the two kinds of post apart: 1 here, 0 for facebook_wall.
             phone.DELIVER(nativePlatformPostWithImageResult, phone.canSend(), 1);
             return true;
         }},
        {"facebook_wall",
         [](auto& phone, auto&) {
             phone.DELIVER(nativePlatformPostWithImageResult, phone.canSend(), 0);
             return true;
         }},
        {"is_installed_kakao", [](auto&, auto&) { return false; }},
        {"is_installed_line", [](auto&, auto&) { return false; }},
    };
}

// Downloads end long after their handler has returned, and their callbacks hold the platform by
// reference. It must therefore outlive them. The returned true means that a download was accepted,
// not that it succeeded.
DesktopPlatform::Commands DesktopPlatform::storeAndFileCommands()
{
    return {
        {"inapp_purchase",
         [](auto& phone, auto& command) {
             phone.buy(textAt(command, 0), textAt(command, 2));
             return true;
         }},
        {"thumnail_download",
         [](auto& phone, auto& command) {
             return phone.downloadPicture(
                 command, [&phone](int index) { phone.DELIVER(nativethumbnailDownloadComplete, index); });
         }},
        {"notice_download",
         [](auto& phone, auto& command) {
             return phone.downloadPicture(
                 command, [&phone](int index) { phone.DELIVER(nativenoticeDownloadComplete, index); });
         }},
        {"resource_download",
         [](auto& phone, auto& command) {
             phone.download(
                 textAt(command, 0), textAt(command, 1), "assets/", Download::kLargestFile,
                 [&phone] { phone.DELIVER(nativeresDownloadComplete); },
                 [&phone](int percent) { phone.DELIVER(nativeresDownloadProgress, percent); });
             return true;
         }},
        {"common_mkdir",
         [](auto& phone, auto& command) {
             const std::string& path = textAt(command, 0);
             // The path comes from the game, so it is compared with the player's folder before
             // anything is made on the disk.
             if (isBelow(path, phone.folder_)) return Files::shared().makeFolder(path);
             logLine("no folder is made outside the player's data: %s", path);
             return false;
         }},
    };
}

DesktopPlatform::Commands DesktopPlatform::deviceCommands()
{
    return {
        {"gcm_connect",
         [](auto& phone, auto& command) {
             // Any other text, or none, gets no registration, but the command still counts as
             // done.
             if (textAt(command, 0) == "YES") phone.DELIVER(nativeGCMRegisterd, "desktop");
             return true;
         }},
        {"open_browser_url",
         [](auto& phone, auto& command) {
             const std::string& address = textAt(command, 0);
             // Real web addresses are opened. What isn't a web address goes to open as well, which
             // logs and refuses it. Only a placeholder, which no browser could show, is replaced
             // by a text of the game's own.
             if (!isWebAddress(address) || !isPlaceholder(address)) return phone.open(address);
             return phone.standIn(localText(address == build::kTermsPage ? "policy.terms" : "phone.page"));
         }},
        {"open_webview_url",
         [](auto& phone, auto& command) { return phone.webviewOpen_ = phone.open(textAt(command, 0)); }},
        {"checkWebviewOpen", [](auto& phone, auto&) { return phone.webviewOpen_; }},
        {"open_serverfail", [](auto& phone, auto& command) { return phone.standIn(textAt(command, 0)); }},
        {"open_backkey_popup",
         [](auto& phone, auto&) {
             if (phone.askToLeave) phone.askToLeave();
             return true;
         }},
        {"id_copy",
         [](auto& phone, auto& command) {
             if (phone.copyText) phone.copyText(textAt(command, 0));
             return true;
         }},
        {"show_promotion",
         [](auto& phone, auto&) {
             // There is no event page to show, so the game is told that it was closed.
             phone.DELIVER(nativeCheckDailyEvent);
             return true;
         }},
        {"add_alarm",
         [](auto& phone, auto& command) {
             // The delay is in milliseconds, as it is added to the clock's time. It is limited
             // before the addition, since the sum could otherwise overflow.
             int64_t delay = std::min(numberAt(command, 0), kLongestAlarmDelay);
             phone.addedAlarms_.push_back(
                 {textAt(command, 0), textAt(command, 1), Clock::milliseconds() + delay});
             return true;
         }},
        {"start_alarm",
         [](auto& phone, auto&) {
             // The alarms collected since the last start replace the earlier ones instead of
             // joining them. A start without any new alarm therefore clears them all.
             phone.startedAlarms_ = std::exchange(phone.addedAlarms_, {});
             return true;
         }},
        {"show_pona_board", [](auto& phone, auto&) { return phone.standIn(localText("phone.board")); }},
        {"google_play_show_achievements",
         [](auto& phone, auto&) { return phone.standIn(localText("phone.awards")); }},
        // Only the built-in server is known to pay for a video or an offer.
        {"show_video_tapjoy",
         [](auto& phone, auto&) {
             const bool isPaid = phone.remoteServer.empty();
             return phone.standIn(localText(isPaid ? "phone.film" : "phone.unpaid"));
         }},
        {"show_offerwall_tapjoy",
         [](auto& phone, auto&) {
             const bool isPaid = phone.remoteServer.empty();
             // The reward is booked on the built-in server's account at once, before the page is
             // shown and whether or not showPage is set.
             if (isPaid) rewardOffer(phone.server_.account());
             return phone.standIn(localText(isPaid ? "phone.offers" : "phone.unpaid"));
         }},
    };
}

// Shared by both kinds of picture, which differ only in the call that reports the end. The index
// is copied into the callback, as the command may be gone by then; it tells the game which picture
// has arrived.
bool DesktopPlatform::downloadPicture(const PlatformCommand& command, std::function<void(int index)> done)
{
    download(textAt(command, 0), textAt(command, 1), "assets/cache/", kLargestPicture,
             [done, index = static_cast<int>(numberAt(command, 0))] { done(index); });
    return true;
}

// Answers questions whose result is a text. The fixed answers are looked up first, then those that
// depend on the arguments, the folder or the login. An unknown question is logged and gets "".
std::string DesktopPlatform::askText(const PlatformCommand& command)
{
    commands_.add(written(command));
    static const std::map<std::string, std::string> answers = {
        {"get_appversion_name", "1.0.0"},
        {"get_device", "desktop"},
        {"get_osversion", "1"},
        {"get_telecom", "none"},
        {"get_country", "US"},
        {"get_devkey", "desktop"},
        {"get_imei", ""},
    };
    if (auto found = answers.find(command.name); found != answers.end()) return found->second;

    const std::string& text = textAt(command, 0);
    if (command.name == "get_currency_format") return grouped(text);
    if (command.name == "sub_string") {
        return characters(text, static_cast<int>(numberAt(command, 0)),
                          static_cast<int>(numberAt(command, 1)));
    }
    if (command.name == "replace_id_string") return text;
    if (command.name == "common_get_sdcard_directory") return folder_ + "pictures";
    if (command.name == "get_uuid") return device();
    if (command.name == "get_macaddress") return networkAddress(device());
    // One rule covers the tokens of all login services, whatever stands before the ending. Without
    // a login the token is empty.
    if (command.name.ends_with("_auth_token")) return loggedIn() < 0 ? "" : token();
    logLine("the platform side doesn't know \"%s\"", command.name);
    return {};
}

// An unknown question gives -1 and a line in the log.
int DesktopPlatform::askNumber(const PlatformCommand& command)
{
    commands_.add(written(command));
    if (command.name == "get_internet_connection") return script.connection;
    if (command.name == "get_appversion_code") return 1;
    if (command.name == "get_string_length") return characterCount(textAt(command, 0));
    logLine("the platform side doesn't know \"%s\"", command.name);
    return -1;
}

// Handles the commands that come as a number instead of a name. They return nothing, so a result
// must reach the game by another way.
void DesktopPlatform::code(int code, int value, const std::string& a, const std::string& b)
{
    commands_.add(formatText("code %d %d \"%s\" \"%s\"", code, value, a, b));
    // The camera has no picture to offer and passes "", while the album passes the newest one.
    // Both hand on value unchanged.
    if (code == PhotoCommand::kCamera) return takePhoto(value, "");
    if (code == PhotoCommand::kAlbum) return takePhoto(value, newestPicture());
    if (code == PhotoCommand::kUpload) return upload(1, b);
    // Both codes lead to the same call; pending tells it which of the two it was.
    if (const bool pending = code == StoreCommand::kConsumePending; pending || code == StoreCommand::kConsume)
        return consume(a, pending);
    if (code == StoreCommand::kCheckInventory) return reportOwned();
    logLine("the platform side doesn't know code %d", code);
}

// Sending fails when offline, whatever script.sendingWorks says.
bool DesktopPlatform::canSend() const { return !isOffline() && script.sendingWorks; }

// False means that the address was refused. Without an openAddress callback nothing opens, yet the
// result is true.
bool DesktopPlatform::open(const std::string& address)
{
    if (!isWebAddress(address)) {
        logLine("only web addresses are opened: %s", address);
        return false;
    }
    if (openAddress) openAddress(address);
    return true;
}

// Shows a text in place of something that a desktop lacks. It returns true even when no showPage
// is set, so handlers can pass the result on as their own.
bool DesktopPlatform::standIn(const std::string& text) const
{
    if (showPage) showPage(text);
    return true;
}
