#pragma once

#include <concepts>
#include <string>

#include "data/Prelude.h"
#include "engine/core/Call.h"

class BaseReceiver;

// Collects the quest progress that one request causes, for reporting it in the request. `add` also applies
// the progress locally.
class QuestProgress {
public:
    void add(ARTICLE_CODE code, int objectId, int amount);
    Array* records() const { return records_; }  // null when no quest made progress

    static void report(ARTICLE_CODE code);  // reports one action in a separate request, if a quest counts it

private:
    Ref<Array> records_;
};

// Builds one request to the game server: set its parameters in order, then call `send`. Queued field actions
// and waiting requests are sent first, so that the server gets everything in the order in which it happened.
//
//     Act act("setQuestRead", Act::Reports);
//     act.user().set("quest", questId).ids();
//     act.send(act.handler<BaseReceiver>(false));
class Act {
public:
    // What the player sees before the server has replied. Each act says it where it is built, so that the
    // code that all requests share knows none of them by name.
    enum Kind {
        Asks,                 // The player waits. The screen changes with the reply, if at all.
        AsksInBackground,     // The same without the waiting indicator.
        Reports,              // The screen shows the act as done already. A refusal has to be undone.
        ReportsInBackground,  // The same without the waiting indicator, unless the reply takes long.
    };
    static constexpr bool showsIndicator(Kind kind) { return kind == Asks || kind == Reports; }
    static constexpr bool isShownAsDone(Kind kind) { return kind == Reports || kind == ReportsInBackground; }

    Act(const std::string& name, Kind kind, int idUnit = 10000);
    Act(const std::string& name, Kind kind, Ref<Dictionary> params);  // adds to the caller's parameters

    // For an act that the game can take back by itself: called with whether the server has accepted it.
    // Without this the player logs in again after a refusal.
    Act& undoneBy(Call<bool> answered);

    const std::string& id() const { return id_; }
    Dictionary* params() const { return params_; }

    // Numbers are sent as decimal text, flags as "Y" or "N".
    Act& set(const std::string& key, const std::string& value);
    Act& set(const std::string& key, const char* value) { return set(key, std::string(value)); }
    Act& set(const std::string& key, Ref<Object> value);
    template <class T>
    requires std::derived_from<T, Object> Act& set(const std::string& key, const Ref<T>& value)
    {
        return set(key, Ref<Object>(value));
    }
    Act& set(const std::string& key, const Array* list);  // null is sent as an empty list
    Act& set(const std::string& key, const Dictionary* record);
    Act& set(const std::string& key, bool) = delete;
    template <class T>
    requires std::is_integral_v<T> Act& set(const std::string& key, T number)
    {
        return set(key, std::to_string(number));
    }
    Act& flag(const std::string& key, bool on) { return set(key, on ? "Y" : "N"); }
    Act& add(const Dictionary* entries);  // adds each entry under its own key

    // --- Parameters that many acts share
    Act& user();    // "uid": the player
    Act& town();    // "gameid": the town on screen
    Act& home();    // "gameid": the player's first town
    Act& time();    // server time in milliseconds
    Act& wither();  // the town's extra time until crops wither
    Act& reqID();
    Act& token();  // "accessToken"
    // A new "accessToken", for providers whose token is valid for one request; also stored.
    Act& freshToken();
    Act& ids() { return reqID().token(); }
    Act& tutorial();  // "tutorialStep" while the tutorial runs
    Act& quests(const QuestProgress& progress, bool evenWhenEmpty = false);

    template <class Receiver, class... More>
    Ref<Receiver> handler(bool userUpdate, More&&... more) const
    {
        return make<Receiver>(name_, id_, userUpdate, std::forward<More>(more)...);
    }
    // Like `handler`, but the quests in the reply replace the client's list.
    template <class Receiver>
    Ref<Receiver> questHandler(bool userUpdate) const
    {
        auto receiver = handler<Receiver>(userUpdate);
        receiver->setQuestAccept();
        return receiver;
    }
    void send(Ref<BaseReceiver> receiver);  // sends the request to the player's game host
    void send(Ref<BaseReceiver> receiver, const std::string& url);
    // For what the game reports by itself. A refusal would puzzle the player, so the request is only sent
    // once more. After a lost reply the server may have carried it out already: then it is sent again only if
    // doing it twice does no harm.
    enum class DoneTwice { Harmless, Harmful };
    void sendUnnoticed(DoneTwice twice = DoneTwice::Harmless);
    void sendUnnoticed(const std::string& url, DoneTwice twice = DoneTwice::Harmless);

private:
    std::string name_, id_;
    Kind kind_;
    Call<bool> answered_;
    Ref<Dictionary> params_;
};

Ref<Object> listOf(Ref<Object> only);
