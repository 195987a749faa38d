#pragma once

#include <deque>
#include <functional>
#include <set>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "data/Prelude.h"

class BaseReceiver;
class KDRequest;

// The handlers of the replies that are still to come, in the order of their requests. It alone keeps them
// alive: a handler that is taken out goes, and its request with it.
class ReceiverManager {
public:
    ReceiverManager();
    ~ReceiverManager();
    void pushRCVDelegate(Ref<BaseReceiver> receiver);
    void removeFromQueue(BaseReceiver* receiver);  // again: no effect
    void resetQueue();
    void dropLogins();  // the replies that would bring a whole town; all others are still waited for

    // Whether a reply tells how things stand: nothing that was sent after its request is still unanswered,
    // nor answered already.
    bool isLatest(const BaseReceiver* receiver) const;

    // The server has declined something that the game shows as done. Everything comes anew as soon as nothing
    // else is open.
    void setOutdated() { outdated_ = true; }
    bool takeOutdated() { return std::exchange(outdated_, false); }

    bool isEmpty() const { return receivers_.empty(); }
    bool isAwaited(const KDRequest* besides) const;  // the indicator stands for the reply of another request
    bool knows(const std::string& requestId) const;
    void handOverWaiting();  // see KDRequest::sendJRequest

private:
    void drop(const std::function<bool(const BaseReceiver&)>& isDropped);

    std::vector<Ref<BaseReceiver>> receivers_;
    int64_t lastSent_ = 0, lastAnswered_ = 0;  // their numbers
    bool outdated_ = false;
};

// Starts requests and ends them.
class NetManager {
public:
    void sendAction(const std::string& act, const std::string& requestId, const Dictionary* params,
                    const std::string& url, BaseReceiver* receiver, bool flag = false);
    // False for the acts that the player doesn't have to wait for.
    static bool checkShowIndicatorView(const std::string& act);
    void actionEnd(KDRequest* request);
};

// Requests that wait for their turn. Since each is sent as soon as it is queued, the queue is only longer
// than that while another one is being sent.
class RequestQueue {
public:
    void setRequest(const std::string& act, const std::string& url, const Dictionary* params,
                    const std::string& requestId);
    Ref<Dictionary> findNextRequest();  // "reqID", "method", "param", "url"; null when there is none
    bool isEmpty() const { return items_.empty(); }
    void resetRequest() { items_.clear(); }

private:
    struct RQItem {
        std::string method, url, requestId;
        Ref<Dictionary> params;
    };
    std::deque<RQItem> items_;
};

// Everything that goes to the game server passes through here.
class RequestManager : public Object {
public:
    NetManager* getNetManager() { return &netManager_; }
    ReceiverManager* getRcvManager() { return &receiverManager_; }

    void setRequest(const std::string& act, const std::string& url, const Dictionary* params,
                    const std::string& requestId);
    void sendNextRequest();
    void sendRequest(const Dictionary* entry);
    void setResult(const std::string& requestId, bool success);
    void resetAllRequest() { queue_.resetRequest(); }
    bool isIdle() const { return queue_.isEmpty() && receiverManager_.isEmpty(); }  // every reply is there

    // Hands over at once what still waits for its moment: timers stand still once the app is in the
    // background.
    void handOverWaiting() { receiverManager_.handOverWaiting(); }

    // Second × unit + chance; the next free one when it was given out before, or another request under way
    // has it. unit: 10000, for the policy text 1000.
    std::string newRequestId(int unit = 10000);

private:
    RequestQueue queue_;
    NetManager netManager_;
    ReceiverManager receiverManager_;
    int64_t idSecond_ = 0;
    std::set<std::string> idsOfSecond_;  // a request has its id some time before its receiver is known
};

// The replies that the phone's side has delivered and no request has taken yet.
class JHttpManager {
public:
    static JHttpManager* shareInstance();

    // Encrypts the body and hands it to the phone's side; false when one of the three is empty.
    bool requestJHttpSend(const std::string& url, const std::string& body, const std::string& requestId);
    void getResponse(const std::string& requestId,
                     const std::string& reply);  // the first reply for an id counts
    bool isComplete(const std::string& requestId) const { return replies_.contains(requestId); }
    std::string getResult(const std::string& requestId);  // takes it out; decrypted when it holds no "{"

private:
    std::unordered_map<std::string, std::string> replies_;
};
