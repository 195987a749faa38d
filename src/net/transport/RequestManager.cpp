/*
 * Keeps the open requests, creates their ids and connects them with the phone's side.
 * ReceiverManager lists the reply handlers, and through them their requests, to decide which
 * replies are current and whether the waiting indicator is needed. RequestManager takes field acts
 * from its queue, gives each a handler, and lets NetManager create and start the KDRequest.
 * JHttpManager sends the encrypted body and keeps a reply under its id until the request collects
 * it.
 */
#include "net/transport/RequestManager.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Single.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "net/replies/town/FieldReceiver.h"
#include "net/transport/KDRequest.h"
#include "quest/model/QuestManager.h"
#include "ui/screens/UIManager.h"

namespace {

// Ends the handler's request. A later reply is ignored.
void endRequest(const BaseReceiver* receiver)
{
    // A handler that is registered but not yet sent has no request.
    if (auto* request = receiver->getKDRequest()) request->endAction();
}

// Whether the handler still waits for its reply. A handler is registered shortly before it gets its request.
bool isOpen(const BaseReceiver& receiver)
{
    return !receiver.getKDRequest() || receiver.getKDRequest()->isUnderWay();
}

// A handler may stay in the list after its request has ended, so the kind alone doesn't decide.
bool showsIndicator(const BaseReceiver& receiver)
{
    return receiver.getKDRequest() && receiver.getKDRequest()->isUnderWay() &&
           NetManager::checkShowIndicatorView(receiver.kind());
}

}  // namespace

ReceiverManager::ReceiverManager() = default;
ReceiverManager::~ReceiverManager() = default;

void ReceiverManager::pushRCVDelegate(Ref<BaseReceiver> receiver)
{
    // The numbers rise in the order of registration. isLatest relies on that.
    receiver->setRcvManager(this, ++lastSent_);
    receivers_.push_back(std::move(receiver));
}

void ReceiverManager::removeFromQueue(BaseReceiver* receiver)
{
    auto found = std::find(receivers_.begin(), receivers_.end(), receiver);
    // A handler that was already removed or dropped is ignored, so a second call does no harm.
    if (found == receivers_.end()) return;
    // Replies may come out of order. If 5 is answered before 4, the value stays at 5.
    lastAnswered_ = std::max(lastAnswered_, receiver->number());
    // Destroyed only at the end, when the list is complete again.
    Ref<BaseReceiver> removed = std::move(*found);
    receivers_.erase(found);
    endRequest(removed);
}

void ReceiverManager::resetQueue()
{
    drop([](auto&) { return true; });
}

void ReceiverManager::dropLogins()
{
    drop([](auto& receiver) { return receiver.belongsToLogin(); });
}

void ReceiverManager::drop(const std::function<bool(const BaseReceiver&)>& isDropped)
{
    // Moves the dropped handlers to the end and keeps the order of the others. `rest` is the
    // dropped part.
    auto rest =
        std::ranges::stable_partition(receivers_, [&](auto& receiver) { return !isDropped(*receiver); });
    // These references keep the handlers alive after the erase, and the loop below doesn't depend
    // on the list if dropped() changes it.
    std::vector<Ref<BaseReceiver>> removed(rest.begin(), rest.end());
    receivers_.erase(rest.begin(), rest.end());
    // The removed handlers get no reply, so nothing else would close the waiting indicator that their
    // requests opened.
    const bool shown = std::ranges::any_of(removed, [](auto& receiver) { return showsIndicator(*receiver); });
    // Must follow the computation of `shown`, because endRequest clears the ids that
    // showsIndicator looks at.
    for (auto& receiver : removed) {
        endRequest(receiver);
        receiver->dropped();
    }
    if (shown && !isAwaited(nullptr)) uiManager()->closeIndicatorView();
}

// A purchase keeps the indicator open too. `besides` leaves out a request that is just finishing,
// since it still counts as under way then. With nullptr no request is left out.
bool ReceiverManager::isAwaited(const KDRequest* besides) const
{
    return purchaseManager()->isUnderWay() || std::ranges::any_of(receivers_, [&](auto& receiver) {
               return receiver->getKDRequest() != besides && showsIndicator(*receiver);
           });
}

// With handlers 4 and 5 open, 4 isn't the latest. It doesn't become so when 5 is answered and
// removed, because lastAnswered_ is then 5.
bool ReceiverManager::isLatest(const BaseReceiver* receiver) const
{
    return receiver->number() >= lastAnswered_ && std::ranges::none_of(receivers_, [&](auto& other) {
               return other->number() > receiver->number() && isOpen(*other);
           });
}

bool ReceiverManager::knows(const std::string& requestId) const
{
    return std::any_of(receivers_.begin(), receivers_.end(),
                       [&](const Ref<BaseReceiver>& receiver) { return receiver->getReqId() == requestId; });
}

void ReceiverManager::handOverWaiting()
{
    // Walks through a copy, because a hand-over can fail at once and its handler may then leave
    // the list.
    for (auto& receiver : std::vector(receivers_)) {
        Ref<KDRequest> request = receiver->getKDRequest();
        if (request && request->isWaiting()) request->sendJRequest();
    }
}

// One reply shows that the connection works, so each request under way gets its full time again.
void ReceiverManager::lineIsAlive()
{
    for (auto& receiver : receivers_) {
        if (auto* request = receiver->getKDRequest(); request && request->isUnderWay())
            request->letPlayerGoOn();
    }
}

void NetManager::sendAction(const std::string& act, const std::string& requestId, const Dictionary* params,
                            const std::string& url, BaseReceiver* receiver, bool)
{
    if (checkShowIndicatorView(receiver->kind())) uiManager()->showIndicatorView();
    auto request = make<KDRequest>(this);
    // The handler must own the request before it starts, because it is what keeps the request
    // alive.
    receiver->setKDRequest(request);
    request->sendPOST(url, act, requestId, params, receiver);
}

bool NetManager::checkShowIndicatorView(Act::Kind kind) { return Act::showsIndicator(kind); }

void NetManager::actionEnd(KDRequest* request) { request->endAction(); }

void RequestQueue::setRequest(const std::string& act, const std::string& url, const Dictionary* params,
                              const std::string& requestId)
{
    // The copy protects the queued act from later changes to `params`. A null stays null, and
    // sendRequest then skips the entry.
    items_.push_back({act, url, requestId, params ? params->copy() : nullptr});
}

Ref<Dictionary> RequestQueue::findNextRequest()
{
    if (items_.empty()) return nullptr;
    RQItem item = std::move(items_.front());
    items_.pop_front();
    auto entry = make<Dictionary>();
    entry->set("reqID", item.requestId);
    entry->set("method", item.method);
    if (item.params) entry->set("param", item.params);
    entry->set("url", item.url);
    return entry;
}

void RequestManager::setRequest(const std::string& act, const std::string& url, const Dictionary* params,
                                const std::string& requestId)
{
    queue_.setRequest(act, url, params, requestId);
    sendNextRequest();
}

void RequestManager::sendNextRequest()
{
    if (auto entry = queue_.findNextRequest()) sendRequest(entry);
}

void RequestManager::sendRequest(const Dictionary* entry)
{
    auto* params = entry->dictionary("param");
    // Passes over an incomplete entry and goes on with the next, until one can be sent or the
    // queue is empty.
    if (!entry->has("method") || !entry->has("url") || !params) return sendNextRequest();
    std::string act = entry->text("method");
    std::string requestId = newRequestId();
    auto receiver = make<FieldReceiver>(act, requestId, true);
    // Must be set before sendAction, which reads the kind to decide whether to show the indicator.
    receiver->setKind(Act::ReportsInBackground);
    receiver->setWork(params->array("obj"));
    receiver->setQuestAccept();
    receiver->setQuestGains(questManager()->takeGains(params->array("questInfo")));
    if (params->has("tutorialStep")) receiver->setTutorialStep(params->integer("tutorialStep"));
    receiverManager_.pushRCVDelegate(receiver);
    netManager_.sendAction(act, requestId, params, entry->text("url"), receiver);
}

void RequestManager::setResult(const std::string&, bool success)
{
    // After a failure the queue rests until setRequest is called or a later result succeeds.
    if (success) sendNextRequest();
}

// Builds an id from the current second and a random number below `unit`, so ids from different
// seconds can't be equal while `unit` stays the same.
std::string RequestManager::newRequestId(int unit)
{
    const int64_t second = Clock::now().seconds;
    // Only the ids of the current second are remembered. If all `unit` numbers are used up, the
    // set is emptied, since no free one would be left.
    if (std::exchange(idSecond_, second) != second || std::ssize(idsOfSecond_) >= unit) idsOfSecond_.clear();
    auto isTaken = [&](const std::string& id) {
        return idsOfSecond_.contains(id) || receiverManager_.knows(id) ||
               JHttpManager::shareInstance()->isComplete(id);
    };
    auto chance = static_cast<int>(Random::below(unit));
    std::string id = formatText("%lld", second * unit + chance);
    // Tries the following numbers and wraps around. With unit 1000, second 1700 and chance 998, it
    // tries 1700998, 1700999 and then 1700000.
    for (int i = 1; i < unit && isTaken(id); ++i)
        id = formatText("%lld", second * unit + (chance + i) % unit);
    idsOfSecond_.insert(id);
    return id;
}

JHttpManager* JHttpManager::shareInstance() { return single<JHttpManager>(); }

bool JHttpManager::requestJHttpSend(const std::string& url, const std::string& body,
                                    const std::string& requestId)
{
    // sendJRequest turns this false into a failure reply for the handler.
    if (url.empty() || body.empty() || requestId.empty()) return false;
    tovakRequestJNI(url, requestId, gameManager()->getEncryptWithRandomKey(body));
    return true;
}

void JHttpManager::getResponse(const std::string& requestId, const std::string& reply)
{
    // emplace keeps the first reply, so a second one with the same id is ignored until the first
    // is collected.
    replies_.emplace(requestId, reply);
}

std::string JHttpManager::getResult(const std::string& requestId)
{
    // Takes the reply out of the map, so it can be read only once.
    auto taken = replies_.extract(requestId);
    std::string reply = taken ? std::move(taken.mapped()) : std::string();
    // JSON objects contain a brace, so a text without one is taken to be encrypted.
    if (reply.empty() || contains(reply, "{")) return reply;
    return gameManager()->getDecryptWithRandomKey(reply);
}
