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
#include "host/phone/RemoteServer.h"
#include "host/server/SavedDocument.h"

class LocalGameServer;

// How the player, the network and the stores respond to the game's commands. A test or `drive` sets this
// beforehand.
struct PlatformScript {
    // Interrupted: the player has paid, but the game is told that the purchase failed.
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
    float replyDelay = 0;   // seconds from a request to the server's reply; replies never overtake each other
    int repliesToLose = 0;  // of so many next requests the server's reply gets lost on the way
    float storeDelay = 0;   // seconds until the phone's store answers
    bool loginWorks = true;
    bool downloadsWork = true;  // false: every download fails as if the file didn't exist
    bool sendingWorks = true;   // whether messages, invitations and posts can be sent
    Purchase purchase = Purchase::Bought;
    Terms terms = Terms::Accepted;

    std::string clientVersion = "1.0.0", resourceVersion = "1.0.0.0";
    std::string resourceServer;  // the address of the patches; "": the local server, which has no patches
    int updateStatus = 0;        // 1: an optional update is available
    bool essentialUpdate = false;
    // With a text in `maintenance` nobody can log in.
    std::string maintenance, maintenanceStart, maintenanceEnd;

    std::optional<std::vector<Notice>> notices;  // when not set, the notices of assets/server/notices.json
    std::vector<Person> friends;
};

// The phone's side of the game on a desktop. It records every command, replies at the start of a later frame,
// and remembers the player's login and purchases.
class DesktopPlatform : public PlatformSide {
public:
    DesktopPlatform(LocalGameServer& server, const std::string& folder);  // `folder`: of the player's data
    ~DesktopPlatform() override;

    void start();           // delivers what a phone reports by itself before the login
    void update();          // once a frame: delivers finished transfers and the replies that are due
    void finishRequests();  // before quitting: gives requests to a remote server a few seconds to arrive

    // The game's commands and the platform's replies since the last call, as `name "text" 1`.
    std::vector<std::string> takeCommands() { return commands_.take(); }
    std::vector<std::string> takeAnswers() { return answers_->take(); }

    PlatformScript script;
    std::string remoteServer;  // when set, requests are posted to this address instead of the local server
    SavedDocument& memory() { return memory_; }
    bool isStoreBusy() const { return !lateStoreAnswers_.empty(); }
    // The frame in which the game asked for the reply that was delivered since the last call; 0: none was.
    long takeLastReplyAsked() { return std::exchange(lastReplyAsked_, 0); }
    bool deliversToGame = true;  // false: replies are only recorded

    // How the desktop carries out these commands. A command without a function is only recorded. Addresses
    // are always http or https.
    std::function<void(const std::string& address)> openAddress;
    std::function<void(const std::string&text)> showPage, copyText;
    std::function<void()> askToLeave;

    // Runs the given function while the game is in the background, as when the phone's own screen covers it.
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
    };

    struct LateAnswer {
        int64_t sent, due;  // ms
        std::function<void()> deliver;
    };
    using LateAnswers = std::deque<LateAnswer>;  // in the order of the questions
    static void answerAfter(float seconds, LateAnswers& late, std::function<void()> deliver);
    static void deliverDue(LateAnswers& late);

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
    static Commands deviceCommands();  // for push messages, web pages, alarms and offers
    bool isOffline() const { return script.connection == Network::kNone; }
    bool canSend() const;
    bool open(const std::string& address);

    // --- Login
    bool performLogin(const PlatformCommand& command);
    bool performForProvider(int provider, const std::string& what);
    void deliverTerms();
    void deliverNotices();
    int loggedIn() const;  // the provider; −1: nobody is logged in
    void becomeUnique();
    std::string device() const, token() const;
    std::string userJson(int provider) const;
    void logIn(int provider);
    void logOut();
    bool deliverUser(int asked);
    bool deliverMaintenance();
    // `knownIds`: returned to the game with the lists of friends
    bool deliverFriends(const std::string& knownIds);

    // --- Store
    void buy(const std::string& productId, const std::string& transactionId);
    void reportOwned();
    void consume(const std::string& purchase, bool pending);
    bool forgetOwned(const std::string& purchase);  // false: it isn't owned, or was consumed before
    Ref<Array> purchases();

    // --- Files
    void download(const std::string& url, const std::string& name, const std::string& folder,
                  int64_t mostBytes, std::function<void()> done,
                  std::function<void(int percent)> progress = {});
    // Shows this text in place of a page that only a phone can show.
    bool standIn(const std::string& text) const;
    bool downloadPicture(const PlatformCommand& command, std::function<void(int index)> done);
    // `picture`: the file to use; "": a picture of the town
    void takePhoto(int slot, const std::string& picture);
    void upload(int slot, const std::string& picture);
    std::string newestPicture() const;

    LocalGameServer& server_;
    std::string folder_;
    SavedDocument memory_;
    Journal commands_;
    std::shared_ptr<Journal> answers_ = std::make_shared<Journal>();
    std::vector<std::unique_ptr<Transfer>> transfers_;
    LateAnswers lateReplies_, lateStoreAnswers_;  // of the local server, and of the phone's store
    RemoteServer remote_;
    std::vector<Alarm> addedAlarms_, startedAlarms_;
    long lastReplyAsked_ = 0;
    bool webviewOpen_ = false;
};
