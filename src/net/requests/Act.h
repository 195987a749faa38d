#pragma once

#include <concepts>
#include <string>

#include "data/Prelude.h"

class BaseReceiver;

// Quest progress that one request causes and reports. Asking the quest manager also applies it locally.
class QuestProgress {
public:
    enum Keep { All, Last };  // the records of all calls, or those of the last call that gave any
    explicit QuestProgress(Keep keep = All) : keep_(keep) {}
    void add(ARTICLE_CODE code, int objectId, int amount);
    Array* records() const { return records_; }  // null: nothing counted

    static void report(ARTICLE_CODE code);  // done once: goes out by itself when a quest counts it

private:
    Keep keep_;
    Ref<Array> records_;
};

// One request to the game server in the making: its parameters in the order in which they are set, then
// `send`. What the player did on the field before, and what still waits to be sent, goes first: the server
// hears everything in the order in which it happened.
//
//     Act act("setQuestRead");
//     act.user().set("quest", questId).ids();
//     act.send(act.handler<BaseReceiver>(false));
class Act {
public:
    explicit Act(const std::string& name, int idUnit = 10000);
    Act(const std::string& name, Ref<Dictionary> params);  // adds to these

    const std::string& id() const { return id_; }
    Dictionary* params() const { return params_; }

    // Numbers travel as decimal text, flags as "Y" or "N".
    Act& set(const std::string& key, const std::string& value);
    Act& set(const std::string& key, const char* value) { return set(key, std::string(value)); }
    Act& set(const std::string& key, Ref<Object> value);
    template <class T>
    requires std::derived_from<T, Object> Act& set(const std::string& key, const Ref<T>& value)
    {
        return set(key, Ref<Object>(value));
    }
    Act& set(const std::string& key, const Array* list);  // null: an empty one
    Act& set(const std::string& key, const Dictionary* record);
    Act& set(const std::string& key, bool) = delete;
    template <class T>
    requires std::is_integral_v<T> Act& set(const std::string& key, T number)
    {
        return set(key, std::to_string(number));
    }
    Act& flag(const std::string& key, bool on) { return set(key, on ? "Y" : "N"); }
    Act& add(const Dictionary* entries);  // each under its own key

    // --- What many acts carry
    Act& user();    // "uid": the player
    Act& town();    // "gameid": the town on screen
    Act& home();    // "gameid": the player's first town
    Act& time();    // server time in milliseconds
    Act& wither();  // the town's bonus on the time until crops wither
    Act& reqID();
    Act& token();       // "accessToken"
    Act& freshToken();  // "accessToken" of the providers whose token serves one request only; stored too
    Act& ids() { return reqID().token(); }
    Act& tutorial();  // "tutorialStep" while the tutorial runs
    Act& quests(const QuestProgress& progress, bool evenWhenEmpty = false);

    template <class Receiver, class... More>
    Ref<Receiver> handler(bool userUpdate, More&&... more) const
    {
        return make<Receiver>(name_, id_, userUpdate, std::forward<More>(more)...);
    }
    // The same, and the reply's quests replace the game's.
    template <class Receiver>
    Ref<Receiver> questHandler(bool userUpdate) const
    {
        auto receiver = handler<Receiver>(userUpdate);
        receiver->setQuestAccept();
        return receiver;
    }
    void send(Ref<BaseReceiver> receiver);  // to the player's game host
    void send(Ref<BaseReceiver> receiver, const std::string& url);

private:
    std::string name_, id_;
    Ref<Dictionary> params_;
};

Ref<Object> listOf(Ref<Object> only);
