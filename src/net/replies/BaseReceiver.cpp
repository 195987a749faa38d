#include "net/replies/BaseReceiver.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Util.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "net/replies/Reply.h"
#include "net/transport/KDRequest.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"
#include "restaurant/windows/CookingView.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

BaseReceiver::BaseReceiver(const std::string& act, const std::string& requestId, bool userUpdate)
    : act_(act), requestId_(requestId), userUpdate_(userUpdate)
{}

BaseReceiver::~BaseReceiver() = default;

void BaseReceiver::setKDRequest(KDRequest* request) { request_ = request; }

void BaseReceiver::setQuestActions(const Array* actions)
{
    questActions_ = actions ? actions->copy() : make<Array>();
}

bool BaseReceiver::parseResult(const Dictionary* reply)
{
    parsed_ = true;
    if (!reply || !reply->has("retv")) return false;
    if (auto* data = reply->dictionary("data")) data_ = data->copy();
    success_ = reply->boolean("retv");
    if (success_ && !data_) data_ = make<Dictionary>();
    return success_;
}

void BaseReceiver::setResult(const Dictionary* reply)
{
    auto* game = gameManager();
    if (!parsed_) parseResult(reply);

    if (questAccept_ && success_ && data_) {
        if (auto* quests = data_->array("questInfo")) {
            QuestManager::shareInstance()->setIsReportAnswer(questActions_ != nullptr);
            game->setQuestData(quests);
            quests->clear();
        }
    }
    if (questActions_) {
        auto* action = questActions_->at<Dictionary>(0);
        auto* article = action ? action->dictionary("articles") : nullptr;
        if (article && action->has("quest") && article->has("no")) {
            QuestManager::shareInstance()->questAction(action->integer("quest"), article->integer("no"));
        }
    }
    if (userUpdate_ && success_ && data_ && dataManager()->isMyTown()) {
        if (auto* userInfo = data_->dictionary("userInfo")) applyCounters(userInfo);
    }
    if (data_) applyObjects();
    if (act_ == "completecook") callIf(uiManager()->getCookingView(), &CookingView::unLockScreen);

    if (success_) {
        if (userUpdate_) game->getRequestManager()->setResult(requestId_, true);
        removeFromQueue();
    } else if (act_ == "visitGetHeart") {
        removeFromQueue();
    } else {
        reportFailure();
    }
}

void BaseReceiver::applyCounters(const Dictionary* userInfo)
{
    reply::storeLevel(userInfo);
    if (UpdateConfig::getBUY_RECOMMEND() && userInfo->has("popup")) {
        dataManager()->setLvUpSaleData(userInfo->dictionary("popup"));
    }
    reply::storeCounters(userInfo, {"gold", "cash", "heart", "exp", "coupon", "market"});
    reply::storeMembership(userInfo);
    reply::refreshHud(true);
}

void BaseReceiver::applyObjects()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (auto* book = data_->array("couponbook")) reply::storeCoupons(book);
    if (auto* limits = data_->array("buycouponlimit")) store->setCouponLimitList(limits);

    if (act_ == "fieldActs" || act_ == "buyItems") {
        if (auto* objects = data_->array("obj")) {
            for (auto& entry : objects->snapshot()) {
                if (!as<String>(entry)) continue;
                Ref<MapObj> record = MapObj::mapObjWithString(textOf(entry));
                if (!record) continue;
                store->updateTHObject(record);
                if (Ref<TillhavenObject> placed = screens->findTHObject(record->getUid())) {
                    placed->setMapObj(record);
                    placed->initState();
                }
            }
        }
        auto* extensions = act_ == "buyItems" ? data_->array("objextend") : nullptr;
        if (!extensions) return;
        for (auto& entry : *extensions) {
            if (!as<String>(entry)) continue;
            auto fields = Util::DodelimiterValue(textOf(entry));
            store->addExtendObjectInfo(fields);
        }
    }
}

void BaseReceiver::reportFailure()
{
    const std::string unexplained = reply::unexplained();
    if (!data_) return setRequestError("ER000", unexplained, userUpdate_);

    bool hasCode = data_->get<String>("errcode");
    std::string code = data_->text("errcode");
    std::string message = data_->text("message");
    if (code == "ERNET") {
        code = "ER002";
        message = unexplained;
    }
    if (message == "ER0021") {
        if (auto* platform = platformManager()) platform->setPonaLogout();
    }
    message = reply::message(message);
    if (!hasCode) {
        if (data_->get<String>("error") && data_->text("error") != "ER404") {
            code = data_->text("error");
        } else if (data_->get<String>("error") || data_->get<String>("code")) {
            code = "ER000";
            message = unexplained;
        }
    }
    if (message.empty()) message = unexplained;
    setRequestError(userUpdate_ ? "ER001" : code, message, userUpdate_);
}

void BaseReceiver::setRequestError(const std::string& code, const std::string& message, bool userUpdate)
{
    gameManager()->setRequestError(code, message, userUpdate, tutorialStep_);
    removeFromQueue();
}

void BaseReceiver::removeFromQueue()
{
    if (receiverManager_) receiverManager_->removeFromQueue(this);
}

void BaseReceiver::resetQueue()
{
    if (receiverManager_) receiverManager_->resetQueue();
}
