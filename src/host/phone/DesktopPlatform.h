#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Journal.h"
#include "engine/io/Download.h"
#include "game/bridge/PlatformCodes.h"
#include "game/bridge/PlatformSide.h"
#include "host/server/SavedDocument.h"

class LocalGameServer;

// What the player and the world outside answer: a test or `drive` sets it beforehand.
struct PlatformScript {
    // Interrupted: paid, but the game is told that it failed.
    enum class Purchase { Bought, Cancelled, Interrupted };
    enum class Terms { Accepted, Refused, Retry };
    struct Notice {
        std::string text, url, picture;
    };
    struct Person {
        std::string id, name, picture;
        bool installed;
    };

    int connection = Network::kWifi;
    float replyDelay = 0;  // seconds from a request to the server's reply; replies never overtake each other
    bool loginWorks = true;
    bool downloadsWork = true;  // false: as if the file weren't there
    bool sendingWorks = true;   // messages, invites and posts
    Purchase purchase = Purchase::Bought;
    Terms terms = Terms::Accepted;

    std::string clientVersion = "1.0.0", resourceVersion = "1.0.0.0";
    std::string resourceServer;  // where patches are; empty: the local server, which has none
    int updateStatus = 0;        // 1: an optional update
    bool essentialUpdate = false;
    std::string maintenance, maintenanceStart, maintenanceEnd;  // a text: nobody can log in

    std::optional<std::vector<Notice>> notices;  // none given: those of assets/server/notices.json
    std::vector<Person> friends;
};

// The phone's side of the game on a desktop. It records every command, answers at the start of a later frame
// and remembers who is logged in and what was bought.
class DesktopPlatform : public PlatformSide {
public:
    DesktopPlatform(LocalGameServer& server, const std::string& folder);  // of the player's data
    ~DesktopPlatform() override;

    void start();           // delivers what a phone says unasked before the login
    void update();          // once a frame: transfers that have ended, and replies whose time has come
    void finishRequests();  // before quitting: gives requests to a remote server a few seconds to arrive

    // What the game asked, and what it was answered, since the last look: `name "text" 1`.
    std::vector<std::string> takeCommands() { return commands_.take(); }
    std::vector<std::string> takeAnswers() { return answers_->take(); }

    PlatformScript script;
    std::string remoteServer;  // an address: requests are posted there, not to the local server
    SavedDocument& memory() { return memory_; }
    bool deliversToGame = true;  // false: answers are only recorded

    // What a desktop can do about them; empty: they are only recorded. Addresses are always http or https.
    std::function<void(const std::string& address)> openAddress;
    std::function<void(const std::string&text)> showPage, copyText;
    std::function<void()> askToLeave;

    // The phone's own screens cover the game for a moment. Gets what is done meanwhile.
    std::function<void(const std::function<void()>&)> interrupt;
    std::function<bool(const std::string& file)> photographTown;
    void closeWebview() { webviewOpen_ = false; }
    struct Alarm {
        std::string title, text;
        int64_t due;  // ms
    };
    const std::vector<Alarm>& alarms() const { return startedAlarms_; }
    void forgetAlarms() { startedAlarms_.clear(); }

    void code(int code, int value, const std::string& a, const std::string& b) override;
    bool command(const PlatformCommand& command) override;
    std::string askText(const PlatformCommand& command) override;
    int askNumber(const PlatformCommand& command) override;
    bool request(const std::string& url, const std::string& requestId, const std::string& body) override;

private:
    struct Transfer {
        Download download;
        std::function<void(const Download&)> done;
        std::function<void(int percent)> progress;
        int percent = 0;
        bool isRequest = false;
    };

    struct LateReply {  // of the local server
        std::string requestId, text;
        int64_t sent, due;  // ms
    };
    void deliverLateReplies();

    // Calls an entry of tovakNative at the start of the next frame.
    template <class... Params, class... Args>
    void deliver(std::string line, void (*entry)(Params...), const Args&... args)
    {
        if (Journal::recording) (add(line, args), ...);
        later([answers = answers_, line, call = deliversToGame, entry, ... args = std::decay_t<Args>(args)] {
            answers->add(line);
            if (call) entry(args...);
        });
    }
    static void later(std::function<void()> call);
    static void add(std::string& line, const std::string& text) { line += " \"" + text + "\""; }
    static void add(std::string& line, int64_t number) { line += " " + std::to_string(number); }
    static std::string written(const PlatformCommand& command);
    bool perform(const PlatformCommand& command);
    using Commands = std::map<std::string, std::function<bool(DesktopPlatform&, const PlatformCommand&)>>;
    static Commands friendCommands();
    static Commands storeAndFileCommands();
    static Commands deviceCommands();  // push messages, pages, alarms and offers
    bool isOffline() const { return script.connection == Network::kNone; }
    bool canSend() const;
    bool open(const std::string& address);

    // --- Login
    bool performLogin(const PlatformCommand& command);
    bool performForProvider(int provider, const std::string& what);
    void deliverTerms();
    void deliverNotices();
    int loggedIn() const;  // the provider; −1: nobody
    void becomeUnique();
    std::string device() const, token() const;
    std::string userJson(int provider) const;
    void logIn(int provider);
    void logOut();
    bool deliverUser(int asked);
    bool deliverMaintenance();
    bool deliverFriends(const std::string& knownIds);  // which the game gets back with the lists

    // --- Store
    void buy(const std::string& productId, const std::string& transactionId);
    void reportOwned();
    bool consume(const std::string& purchase);  // false: it isn't owned, or no longer
    Ref<Array> purchases();

    // --- Files
    void download(const std::string& url, const std::string& name, const std::string& folder,
                  int64_t mostBytes, std::function<void()> done,
                  std::function<void(int percent)> progress = {});
    bool standIn(const std::string& text) const;  // for a page that only a phone can show
    bool downloadPicture(const PlatformCommand& command, std::function<void(int index)> done);
    void takePhoto(int slot, const std::string& picture);  // no picture: one of the town
    void upload(int slot, const std::string& picture);
    std::string newestPicture() const;

    LocalGameServer& server_;
    std::string folder_;
    SavedDocument memory_;
    Journal commands_;
    std::shared_ptr<Journal> answers_ = std::make_shared<Journal>();
    std::vector<std::unique_ptr<Transfer>> transfers_;
    std::deque<LateReply> lateReplies_;
    std::vector<Alarm> addedAlarms_, startedAlarms_;
    bool webviewOpen_ = false;
};
