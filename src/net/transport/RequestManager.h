#pragma once

#include <deque>
#include <functional>
#include <set>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "data/Prelude.h"
#include "net/requests/Act.h"

class BaseReceiver;
class KDRequest;

// The handlers of all open requests, in the order of sending. The manager owns them: removing a handler
// destroys it and its request.
class ReceiverManager {
public:
    ReceiverManager();
    ~ReceiverManager();
    void pushRCVDelegate(Ref<BaseReceiver> receiver);
    void removeFromQueue(BaseReceiver* receiver);  // removing a handler twice has no effect
    void resetQueue();
    void dropLogins();  // drops only the handlers of requests that a new login sends again

    // Whether the handler's reply is up to date: no later request is open or has been answered.
    bool isLatest(const BaseReceiver* receiver) const;

    // Marks the client's data as wrong, after the server has declined an action that the game shows as done.
    // All data is loaded again as soon as no other request is open.
    void setOutdated() { outdated_ = true; }
    bool takeOutdated() { return std::exchange(outdated_, false); }

    // Whether the counters of a reply weren't taken, because a newer request was open.
    void setCountersMissed(bool missed)
    {
        countersMissed_ = missed;
        countersAsked_ = false;
    }
    bool countersMissed() const { return countersMissed_; }
    // Whether the game should ask for them. It does so only once, as a server may leave them out again.
    bool takeCountersQuestion() { return countersMissed_ && !std::exchange(countersAsked_, true); }

    bool isEmpty() const { return receivers_.empty(); }
    // Whether the waiting indicator is still needed for another request.
    bool isAwaited(const KDRequest* besides) const;
    bool knows(const std::string& requestId) const;
    void handOverWaiting();  // sends waiting requests at once, see KDRequest::sendJRequest
    // Called when a reply has come: the other requests get their full time again before the player has to
    // wait for them, as a slow server answers one after the other.
    void lineIsAlive();

private:
    void drop(const std::function<bool(const BaseReceiver&)>& isDropped);

    std::vector<Ref<BaseReceiver>> receivers_;
    int64_t lastSent_ = 0, lastAnswered_ = 0;  // numbers of the latest requests
    bool outdated_ = false, countersMissed_ = false, countersAsked_ = false;
};

// Starts and ends requests.
class NetManager {
public:
    void sendAction(const std::string& act, const std::string& requestId, const Dictionary* params,
                    const std::string& url, BaseReceiver* receiver, bool flag = false);
    static bool checkShowIndicatorView(Act::Kind kind);  // whether such an act shows the waiting indicator
    void actionEnd(KDRequest* request);
};

// Work on the field that waits to be sent. A request is normally sent as soon as it is queued, so the queue
// holds more than one only when requests are added during sending.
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

// Sends all requests to the game server and passes the replies to their handlers.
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
    // True when no request is open.
    bool isIdle() const { return queue_.isEmpty() && receiverManager_.isEmpty(); }

    // Sends waiting requests at once. Needed before the app goes to the background, where timers stop.
    void handOverWaiting() { receiverManager_.handOverWaiting(); }

    // Returns the present second × unit + a random number below unit, or the next id that is free. `unit` is
    // 1000 for the policy text.
    std::string newRequestId(int unit = 10000);

private:
    RequestQueue queue_;
    NetManager netManager_;
    ReceiverManager receiverManager_;
    int64_t idSecond_ = 0;
    // Ids given out in this second, as a request gets its id before its handler is known.
    std::set<std::string> idsOfSecond_;
};

// The replies that the phone's side has delivered, until their requests take them.
class JHttpManager {
public:
    static JHttpManager* shareInstance();

    // Encrypts the body and passes it to the phone's side. Returns false when an argument is empty.
    bool requestJHttpSend(const std::string& url, const std::string& body, const std::string& requestId);
    // Stores a reply. Later replies with the same id are ignored.
    void getResponse(const std::string& requestId, const std::string& reply);
    bool isComplete(const std::string& requestId) const { return replies_.contains(requestId); }
    // Removes and returns the reply; decrypts it if it has no "{".
    std::string getResult(const std::string& requestId);

private:
    std::unordered_map<std::string, std::string> replies_;
};
