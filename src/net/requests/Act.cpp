/*
 * Builds a request from a name, an id and a dictionary of parameters, and hands it to the
 * transport together with the receiver for its reply. Constructing an Act already calls fireAll()
 * and then draws the id, so build one only when it is about to be sent. The setters return the Act
 * for chaining. Sending gives the receiver the kind, the undo callback and the quest gains before
 * the receiver is queued.
 */
#include "net/requests/Act.h"

#include "data/codes/AuthTypes.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/ActReceiver.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"

void QuestProgress::add(ARTICLE_CODE code, int objectId, int amount)
{
    auto* quests = questManager();
    objectId = dataManager()->countsAs(objectId);
    // Leaves before updateQuest(), which changes the progress, when no quest counts the action.
    if (!quests->checkUserAction(code, objectId)) return;
    Ref<Array> changed = quests->updateQuest(code, objectId, amount);
    if (changed->empty()) return;
    if (!records_) records_ = make<Array>();
    records_->addAll(changed);
}

void QuestProgress::report(ARTICLE_CODE code)
{
    QuestProgress progress;
    progress.add(code, 0, 1);
    if (progress.records()) userState()->requestQuestInfo(progress.records());
}

Act::Act(const std::string& name, Kind kind, int idUnit)
    : name_(name), kind_(kind), params_(make<Dictionary>())
{
    userState()->fireAll();
    id_ = gameManager()->getRequestManager()->newRequestId(idUnit);
}

Act::Act(const std::string& name, Kind kind, Ref<Dictionary> params) : Act(name, kind)
{
    // The caller's dictionary is used itself, not a copy, so later set() calls show up in it.
    if (params) params_ = std::move(params);
}

Act& Act::undoneBy(Call<bool> answered)
{
    answered_ = std::move(answered);
    return *this;
}

Act& Act::set(const std::string& key, const std::string& value)
{
    params_->set(key, value);
    return *this;
}

Act& Act::set(const std::string& key, Ref<Object> value)
{
    params_->set(key, std::move(value));
    return *this;
}

Act& Act::set(const std::string& key, const Array* list)
{
    return set(key, list ? list->copy() : make<Array>());
}

Act& Act::set(const std::string& key, const Dictionary* record)
{
    return set(key, record ? record->copy() : make<Dictionary>());
}

Act& Act::add(const Dictionary* entries)
{
    if (entries) {
        for (auto& [key, value] : *entries) params_->set(key, value);
    }
    return *this;
}

Act& Act::user() { return set("uid", dataManager()->getUserID()); }
Act& Act::town() { return set("gameid", dataManager()->getTownID()); }
Act& Act::home() { return set("gameid", dataManager()->getDefaultTownID()); }
Act& Act::time() { return set("time", dataManager()->getServerTimeByMSec()); }
Act& Act::reqID() { return set("reqID", id_); }
Act& Act::token() { return set("accessToken", dataManager()->getAccessToken()); }
Act& Act::wither() { return set("wither", formatText("%f", dataManager()->getWitherDurationBonusRatio())); }

Act& Act::freshToken()
{
    const int provider = dataManager()->getAuthType();
    if (provider == AuthType::kTwitter || provider == AuthType::kLine) {
        auto* game = gameManager();
        // The stored token is replaced by the platform's token with a new request id appended,
        // built anew on each call.
        dataManager()->setAccessToken(game->getPlatformManager()->getAuthToken() +
                                      game->getRequestManager()->newRequestId());
    }
    return token();
}

Act& Act::tutorial()
{
    auto* game = gameManager();
    return game->isTutorial() ? set("tutorialStep", game->severSetStep()) : *this;
}

Act& Act::quests(const QuestProgress& progress, bool evenWhenEmpty)
{
    return progress.records() || evenWhenEmpty ? set("questInfo", progress.records()) : *this;
}

void Act::send(Ref<BaseReceiver> receiver) { send(std::move(receiver), dataManager()->getUserHost()); }

void Act::send(Ref<BaseReceiver> receiver, const std::string& url)
{
    auto* requests = gameManager()->getRequestManager();
    receiver->setKind(kind_);
    receiver->setAnswered(answered_);
    // Reads "questInfo" from the parameters, so quests() has to be called before send().
    receiver->setQuestGains(questManager()->takeGains(params_->array("questInfo")));
    requests->getRcvManager()->pushRCVDelegate(receiver);
    requests->getNetManager()->sendAction(name_, id_, params_, url, receiver);
}

void Act::sendUnnoticed(DoneTwice twice) { sendUnnoticed(dataManager()->getUserHost(), twice); }

void Act::sendUnnoticed(const std::string& url, DoneTwice twice)
{
    auto receiver = handler<EmptyReceiver>(false);
    // The callback outlives this Act, so it captures the name, parameters and url by value. It
    // holds the receiver weakly because the receiver owns the callback, and a strong reference
    // would keep both alive.
    undoneBy(
        [name = name_, params = params_, url, twice, sent = Weak<EmptyReceiver>(receiver)](bool accepted) {
            if (accepted || (twice == DoneTwice::Harmful && sent->isReplyLost())) return;
            // The copied parameters still carry the old "reqID", which is replaced by the new
            // Act's id. The new Act gets no callback, so there is no third attempt.
            Act again(name, Asks, params->copy());
            if (params->has("reqID")) again.reqID();
            again.send(again.handler<EmptyReceiver>(false), url);
        });
    send(receiver, url);
}

Ref<Object> listOf(Ref<Object> only)
{
    auto list = make<Array>();
    list->add(std::move(only));
    return list;
}
