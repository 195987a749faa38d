#pragma once

#include <string>

#include "data/Prelude.h"
#include "data/codes/ErrorCodes.h"
#include "engine/core/Call.h"
#include "net/requests/Act.h"
#include "quest/model/QuestGain.h"

enum class Window;
class KDRequest;
class ReceiverManager;

// Handles the reply to one request. This class applies the keys that any reply may have (quests, counters,
// coupons, changed objects) and reports failures to GameManager. A subclass reads its own keys in `setResult`
// and then calls BaseReceiver::setResult.
//
// ReceiverManager keeps a receiver alive until the receiver removes itself from the queue. An alert that the
// receiver shows with reply::alert also keeps it alive until the player answers.
class BaseReceiver : public Object {
public:
    // With `userUpdate` the reply's balances become the player's, and the game logs in again after a failure.
    BaseReceiver(const std::string& act, const std::string& requestId, bool userUpdate);
    ~BaseReceiver() override;

    // Both are set by the Act that sends the request.
    void setKind(Act::Kind kind) { kind_ = kind; }
    void setAnswered(Call<bool> answered) { answered_ = std::move(answered); }
    Act::Kind kind() const { return kind_; }

    void setQuestAccept() { questAccept_ = true; }  // the reply's "questInfo" replaces the quest list
    void setTutorialStep(int step) { tutorialStep_ = step; }
    void setQuestActions(const Array* actions);
    void setVilOnOff(bool on) { vilOnOff_ = on; }
    void setKDRequest(KDRequest* request);
    KDRequest* getKDRequest() const { return request_.get(); }
    // `number` is the request's place in the order of sending.
    void setRcvManager(ReceiverManager* manager, int64_t number)
    {
        receiverManager_ = manager;
        number_ = number;
    }
    int64_t number() const { return number_; }
    void setQuestGains(std::vector<QuestGain> gains) { questGains_ = std::move(gains); }
    // Quests count this action once the server has accepted the request.
    void countWhenAccepted(ARTICLE_CODE action) { countedAction_ = action; }
    const std::string& getReqId() const { return requestId_; }
    const std::string& getAct() const { return act_; }

    // Returns true only for a successful reply. Afterwards a refused act that the game can take back is
    // undone.
    bool parseResult(const Dictionary* reply);
    virtual void setResult(const Dictionary* reply);
    // Called after `setResult`. Applies the counters if no newer request is open, and reloads the town if the
    // server has declined something.
    void settle(const Dictionary* reply);
    virtual bool bringsTown() const { return false; }  // a whole one, for which a loading screen waits
    virtual bool belongsToLogin() const { return bringsTown(); }  // a new login sends the request again
    // Whether the reply's "userInfo" can only be the player's own. If it is another player's, the reply
    // counts as lost.
    virtual bool expectsOwnData() const { return false; }
    virtual void dropped() {}  // called instead of `setResult` if the game no longer waits for the reply

protected:
    bool isSuccess() const { return success_; }
    bool isUserUpdate() const { return userUpdate_; }
    void applyCoupons();
    bool isLatest() const;  // whether no request is open that was sent later
    void reloadSoon();      // loads all data again as soon as no other request is open
    // The reply's "data". Empty when a successful reply has no data; may be null after a failure.
    Dictionary* data() const { return data_; }
    std::string errorCode() const { return data_ ? data_->text("errcode") : std::string(); }
    // After a lost reply nobody knows whether the server has carried out the act. A handler that is silent
    // about refusals must leave this failure to the common path, which logs in again.
    bool isReplyLost() const { return errorCode() == ErrorCode::kNoReply; }
    bool undoesRefusal() const { return bool(answered_); }  // else the common path logs in again
    bool hasErrorMessage() const { return data_ && data_->get<String>("message"); }
    std::string errorMessage() const;  // the message for the player; may be empty
    // False if the player has left the town that was on screen when the request was made. Towns reuse object
    // ids, so a late reply must not change the present town's objects.
    bool isSameTown() const;
    // Whether a window that the player asked for may still open. After the window with the question has
    // closed, over a newer window, or in another town or mode, it would lie over what the player does now,
    // and closing it would end that. While a town loads, loading would never end.
    bool mayOpenWindow() const;
    void reportError(const std::string& code);  // reports a failure with the general error message
    void setRequestError(const std::string& code, const std::string& message, bool userUpdate);
    void removeFromQueue();
    void resetQueue();

private:
    virtual void applyObjects() {}
    void applyQuests();
    Dictionary* purse() const;
    void forgetCounters();
    void takeCounters();
    void takeLevelOfVisit(const Dictionary* userInfo);
    void takeMissedCounters(const Dictionary* reply);
    void askForMissedCounters();
    void takeQuestsOfNewLevel();
    void reportFailure();

    std::string act_, requestId_;
    int64_t number_ = 0;
    std::string townOwner_, townId_;
    int menuMode_;        // at the request
    Window asker_;        // the window in front at the request
    int64_t lastWindow_;  // the number of the newest window at the request
    Act::Kind kind_ = Act::Asks;
    Call<bool> answered_;
    bool userUpdate_, success_ = false, parsed_ = false, questAccept_ = false, vilOnOff_ = false;
    int tutorialStep_ = 0;
    Ref<Dictionary> data_;
    Ref<Array> questActions_;
    std::vector<QuestGain> questGains_;
    ARTICLE_CODE countedAction_ = 0;
    Ref<KDRequest> request_;
    ReceiverManager* receiverManager_ = nullptr;
};
