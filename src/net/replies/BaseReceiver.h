#pragma once

#include <string>

#include "data/Prelude.h"
#include "data/codes/ErrorCodes.h"
#include "quest/model/QuestGain.h"

class KDRequest;
class ReceiverManager;

// Takes the reply of one request. On its own it applies what any reply may carry: quests, counters, coupons
// and changed objects, and sends failures on to the game flow. A subclass reads its own keys in `setResult`
// and then calls this one's. The receiver manager holds it until it removes itself, and the request for as
// long as it calls it. A receiver that shows an alert is kept alive by it until it is answered
// (reply::alert).
class BaseReceiver : public Object {
public:
    BaseReceiver(const std::string& act, const std::string& requestId, bool userUpdate);
    ~BaseReceiver() override;

    void setQuestAccept() { questAccept_ = true; }  // the reply's "questInfo" replaces the quest list
    void setTutorialStep(int step) { tutorialStep_ = step; }
    void setQuestActions(const Array* actions);
    void setVilOnOff(bool on) { vilOnOff_ = on; }
    void setKDRequest(KDRequest* request);
    KDRequest* getKDRequest() const { return request_.get(); }
    // `number`: of its request, in the order in which they were sent.
    void setRcvManager(ReceiverManager* manager, int64_t number)
    {
        receiverManager_ = manager;
        number_ = number;
    }
    int64_t number() const { return number_; }
    void setQuestGains(std::vector<QuestGain> gains) { questGains_ = std::move(gains); }
    const std::string& getReqId() const { return requestId_; }
    const std::string& getAct() const { return act_; }

    bool parseResult(const Dictionary* reply);  // true only for a successful reply
    virtual void setResult(const Dictionary* reply);
    // After `setResult`: if nothing newer is open, the screen shows from now on what the server has.
    void settle(const Dictionary* reply);
    // The reply brings the whole town, for which a loading screen waits. A new login asks for it again.
    virtual bool bringsTown() const { return false; }

protected:
    bool isSuccess() const { return success_; }
    bool isUserUpdate() const { return userUpdate_; }
    void applyCoupons();
    // The reply's own copy. A success without data reads like an empty one; a failure may have none.
    Dictionary* data() const { return data_; }
    std::string errorCode() const { return data_ ? data_->text("errcode") : std::string(); }
    bool hasErrorMessage() const { return data_ && data_->get<String>("message"); }
    std::string errorMessage() const;  // as the player reads it; empty when there is none
    // False once the player has left the town that was shown at the request: ids of objects repeat from town
    // to town, so a late reply must not change the one that is shown now.
    bool isSameTown() const;
    void reportError(const std::string& code);  // with the text for unexplained failures
    void setRequestError(const std::string& code, const std::string& message, bool userUpdate);
    void removeFromQueue();
    void resetQueue();

private:
    void applyQuests();
    Dictionary* purse() const;
    bool isLatest() const;
    void forgetCounters();
    void takeCounters();
    void applyObjects();
    void reportFailure();

    std::string act_, requestId_;
    int64_t number_ = 0;
    std::string townOwner_, townId_;
    bool userUpdate_, success_ = false, parsed_ = false, questAccept_ = false, vilOnOff_ = false;
    int tutorialStep_ = 0;
    Ref<Dictionary> data_;
    Ref<Array> questActions_;
    std::vector<QuestGain> questGains_;
    Ref<KDRequest> request_;
    ReceiverManager* receiverManager_ = nullptr;
};
