/*
 * Builds one server request step by step and sends it together with its receiver. The chained
 * setters fill params_ and return the same Act, so their calls can follow one another until send.
 * QuestProgress gathers the quest records that a request carries under questInfo, or that report
 * sends on their own.
 */
#include "net/Act.h"

#include "data/DataManager.h"
#include "game/GameManager.h"
#include "game/PlatformManager.h"
#include "game/UserStateManager.h"
#include "net/BaseReceiver.h"
#include "net/RequestManager.h"
#include "quest/QuestManager.h"

// Records pile up over several calls unless keep_ is Last. Then each call that changes a quest
// starts a fresh array, so after two such calls just the records of the second remain.
void QuestProgress::add(ARTICLE_CODE code, int objectId, int amount)
{
    auto* quests = QuestManager::shareInstance();
    if (!quests->checkUserAction(code, objectId)) return;
    Ref<Array> changed = quests->updateQuest(code, objectId, amount);
    // An empty result must not create records_, because a null records() tells report and quests
    // that nothing changed.
    if (changed->empty()) return;
    if (keep_ == Last || !records_) records_ = make<Array>();
    records_->addAll(changed);
}

void QuestProgress::report(ARTICLE_CODE code)
{
    QuestProgress progress;
    progress.add(code, 0, 1);
    if (progress.records())
        GameManager::sharedManager()->getUserStateManager()->requestQuestInfo(progress.records());
}

Act::Act(const std::string& name, int idUnit)
    : name_(name),
      id_(GameManager::sharedManager()->getRequestManager()->newRequestId(idUnit)),
      params_(make<Dictionary>())
{}

// A given dictionary replaces the empty one made by the other constructor; null leaves that empty
// one in place, so params_ is set either way.
Act::Act(const std::string& name, Ref<Dictionary> params) : Act(name)
{
    if (params) params_ = std::move(params);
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

// A null list is sent as an empty one. Otherwise a copy goes in, so entries the caller adds later
// stay out of the request.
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

Act& Act::user() { return set("uid", DataManager::shareInstance()->getUserID()); }
Act& Act::town() { return set("gameid", DataManager::shareInstance()->getTownID()); }
// Writes the same key as town(), so a request should use one or the other.
Act& Act::home() { return set("gameid", DataManager::shareInstance()->getDefaultTownID()); }
Act& Act::time() { return set("time", DataManager::shareInstance()->getServerTimeByMSec()); }
Act& Act::reqID() { return set("reqID", id_); }
Act& Act::token() { return set("accessToken", DataManager::shareInstance()->getAccessToken()); }
Act& Act::freshToken() { return set("accessToken", refreshedToken()); }

Act& Act::tutorial()
{
    auto* game = GameManager::sharedManager();
    return game->isTutorial() ? set("tutorialStep", game->severSetStep()) : *this;
}

// Without records the request has no questInfo at all, unless evenWhenEmpty asks for the key.
Act& Act::quests(const QuestProgress& progress, bool evenWhenEmpty)
{
    return progress.records() || evenWhenEmpty ? set("questInfo", progress.records()) : *this;
}

void Act::send(Ref<BaseReceiver> receiver)
{
    send(std::move(receiver), DataManager::shareInstance()->getUserHost());
}

void Act::send(Ref<BaseReceiver> receiver, const std::string& url)
{
    auto* requests = GameManager::sharedManager()->getRequestManager();
    // The receiver is registered first, so that it is already known when the reply comes.
    requests->getRcvManager()->pushRCVDelegate(receiver);
    requests->getNetManager()->sendAction(name_, id_, params_, url, receiver);
}

Ref<Object> listOf(Ref<Object> only)
{
    auto list = make<Array>();
    list->add(std::move(only));
    return list;
}

// Providers 3 and 4 get a token built from the platform's token followed by a new request id, and
// it replaces the stored one. Other providers get the stored token as it is.
std::string refreshedToken()
{
    auto* store = DataManager::shareInstance();
    int provider = store->getAuthType();
    if (provider != 3 && provider != 4) return store->getAccessToken();
    auto* game = GameManager::sharedManager();
    store->setAccessToken(game->getPlatformManager()->getAuthToken() +
                          game->getRequestManager()->newRequestId());
    return store->getAccessToken();
}
