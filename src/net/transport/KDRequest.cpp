/*
 * Takes one request from its JSON body to its settled reply. sendPOST prepares the body,
 * sendJRequest hands it to JHttpManager, getJResult looks for the reply, and finish passes that or
 * a made-up failure to the handler. Beside this, a timer turns a slow background report into one
 * that the player has to wait for. Whether the request is still open depends on its id, which
 * endAction clears.
 */
#include "net/transport/KDRequest.h"

#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "net/replies/BaseReceiver.h"
#include "net/replies/Reply.h"
#include "net/transport/RequestManager.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kHandOverAfter = 0.01f;
// For how long the player goes on after a report while no reply comes. If the line is dead, nothing of what
// follows the report reaches the server. In the tutorial the crop is ripe 3 s after its watering, and can
// only be harvested if the server knows of that.
constexpr float kGoesOn = 5, kGoesOnInTutorial = 2;

// Built like a refusal from the server, so handlers need no separate path for a lost reply.
Ref<Dictionary> failureReply()
{
    auto data = make<Dictionary>();
    data->set("errcode", ErrorCode::kNoReply);
    data->set("message", reply::unexplained());
    auto failure = make<Dictionary>();
    failure->set("retv", "false");
    failure->set("data", data);
    return failure;
}

// Something between the game and its server, such as a cache, may mix up the players.
bool isAnotherPlayers(const Dictionary& reply)
{
    auto* data = reply.dictionary("data");
    auto* user = data ? data->dictionary("userInfo") : nullptr;
    const std::string me = dataManager()->getUserID();
    // Without a "uid" in the reply or an own id, as before the login, nothing can be compared and
    // the reply is accepted.
    return user && user->has("uid") && !me.empty() && user->text("uid") != me;
}

}  // namespace

void KDRequest::sendPOST(const std::string& url, const std::string& act, const std::string& requestId,
                         const Dictionary* params, BaseReceiver* receiver)
{
    url_ = url;
    requestId_ = requestId;
    receiver_ = receiver;
    auto envelope = make<Dictionary>();
    envelope->set("act", act);
    envelope->set("param", params ? params->copy() : make<Dictionary>());
    body_ = JsonUtil::makeString(envelope);
    // The short delay lets sendPOST return first, so a failed hand-over can't settle the handler
    // while it is still being set up.
    Director::shared().scheduler().scheduleOnce(this, {this, &KDRequest::sendJRequest}, kHandOverAfter);
}

bool KDRequest::isWaiting() const
{
    auto* self = const_cast<KDRequest*>(this);
    return Director::shared().scheduler().isScheduled(self, {self, &KDRequest::sendJRequest});
}

void KDRequest::sendJRequest()
{
    auto& scheduler = Director::shared().scheduler();
    // handOverWaiting may call this before the timer does. The timer would then send the request a
    // second time.
    scheduler.unschedule(this, {this, &KDRequest::sendJRequest});
    if (!JHttpManager::shareInstance()->requestJHttpSend(url_, body_, requestId_)) return finish(nullptr);
    scheduler.schedule(this, {this, &KDRequest::getJResult});
    letPlayerGoOn();
}

void KDRequest::letPlayerGoOn()
{
    auto& scheduler = Director::shared().scheduler();
    // Starts the time anew. If another reply arrives after 4 s, the limit of 5 s moves to 9 s.
    scheduler.unschedule(this, {this, &KDRequest::letPlayerWait});
    scheduler.scheduleOnce(this, {this, &KDRequest::letPlayerWait},
                           gameManager()->isTutorial() ? kGoesOnInTutorial : kGoesOn);
}

void KDRequest::letPlayerWait()
{
    auto receiver = receiver_.hold();
    if (!receiver || receiver->kind() != Act::ReportsInBackground) return;
    // The new kind makes isAwaited count this request, so the end of another one doesn't close the
    // indicator.
    receiver->setKind(Act::Reports);
    uiManager()->showIndicatorView();
}

void KDRequest::getJResult()
{
    auto* http = JHttpManager::shareInstance();
    if (!http->isComplete(requestId_)) return;
    Director::shared().scheduler().unscheduleAll(this);
    gameManager()->getRequestManager()->getRcvManager()->lineIsAlive();
    Ref<Dictionary> reply = JsonUtil::parse(http->getResult(requestId_));
    finish(reply);
}

void KDRequest::finish(Ref<Dictionary> reply)
{
    if (reply && receiver_ && receiver_->expectsOwnData() && isAnotherPlayers(*reply)) reply = nullptr;
    if (!reply) reply = failureReply();
    // Settling may release the handler, which owns this request.
    Ref<KDRequest> alive(this);
    if (!gameManager()->getRequestManager()->getRcvManager()->isAwaited(this))
        uiManager()->closeIndicatorView();
    if (auto receiver = receiver_.hold()) {
        receiver->setResult(reply);
        receiver->settle(reply);
    }
    netManager_->actionEnd(this);
}

void KDRequest::endAction()
{
    // Also stops the timer that lineIsAlive may just have started again for this request.
    Director::shared().scheduler().unscheduleAll(this);
    url_.clear();
    body_.clear();
    requestId_.clear();
}
