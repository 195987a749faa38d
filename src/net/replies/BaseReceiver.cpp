#include "net/replies/BaseReceiver.h"

#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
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
    : act_(act),
      requestId_(requestId),
      townOwner_(dataManager()->getFUID()),
      townId_(dataManager()->getTownID()),
      userUpdate_(userUpdate)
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
    if (!parsed_) parseResult(reply);
    applyQuests();
    if (userUpdate_ && success_ && dataManager()->isMyTown()) {
        if (auto* userInfo = data_->dictionary("userInfo")) applyCounters(userInfo);
    }
    if (data_) {
        applyCoupons();
        if (act_ == "fieldActs" || act_ == "buyItems") applyObjects();
    }
    if (act_ == "completecook") callIf(uiManager()->getCookingView(), &CookingView::unLockScreen);

    if (!success_ && act_ != "visitGetHeart") return reportFailure();
    if (success_ && userUpdate_) gameManager()->getRequestManager()->setResult(requestId_, true);
    removeFromQueue();
}

void BaseReceiver::applyQuests()
{
    auto* quests = QuestManager::shareInstance();
    if (auto* list = questAccept_ && success_ ? data_->array("questInfo") : nullptr) {
        quests->setIsReportReply(questActions_ != nullptr);
        gameManager()->setQuestData(list);
        list->clear();
    }
    auto* action = questActions_ ? questActions_->at<Dictionary>(0) : nullptr;
    auto* article = action ? action->dictionary("articles") : nullptr;
    if (article && action->has("quest") && article->has("no"))
        quests->questAction(action->integer("quest"), article->integer("no"));
}

void BaseReceiver::applyCounters(const Dictionary* userInfo)
{
    reply::storeLevel(userInfo);
    reply::storeLevelUpSale(userInfo);
    reply::storeAllCounters(userInfo);
}

void BaseReceiver::applyCoupons()
{
    if (auto* book = data_->array("couponbook")) reply::storeCoupons(book);
    if (auto* limits = data_->array("buycouponlimit")) dataManager()->setCouponLimitList(limits);
}

void BaseReceiver::applyObjects()
{
    auto* store = dataManager();
    for (auto& text : all<String>(isSameTown() ? data_->array("obj") : nullptr)) {
        Ref<MapObj> record = MapObj::mapObjWithString(text->get());
        if (!record) continue;
        store->updateTHObject(record);
        if (Ref<TillhavenObject> placed = uiManager()->findTHObject(record->getUid())) {
            placed->setMapObj(record);
            placed->initState();
        }
    }
    if (act_ != "buyItems" || !store->isMyTown()) return;
    for (auto& text : all<String>(data_->array("objextend")))
        store->addExtendObjectInfo(Util::DodelimiterValue(text->get()).get());
}

void BaseReceiver::reportFailure()
{
    constexpr char kNotFound[] = "ER404";
    const std::string unexplained = reply::unexplained();
    if (!data_) return reportError(ErrorCode::kNoReply);

    bool hasCode = data_->get<String>("errcode");
    std::string code = errorCode();
    std::string message = data_->text("message");
    if (code == Refusal::kNetwork) {
        code = ErrorCode::kNetwork;
        message = unexplained;
    }
    if (message == StartText::kSessionEnded) {
        if (auto* platform = platformManager()) platform->setPonaLogout();
    }
    message = reply::message(message);
    if (!hasCode) {
        if (data_->get<String>("error") && data_->text("error") != kNotFound) {
            code = data_->text("error");
        } else if (data_->get<String>("error") || data_->get<String>("code")) {
            code = ErrorCode::kNoReply;
            message = unexplained;
        }
    }
    if (message.empty()) message = unexplained;
    setRequestError(userUpdate_ ? ErrorCode::kOutOfStep : code, message, userUpdate_);
}

std::string BaseReceiver::errorMessage() const
{
    return data_ ? reply::message(data_->text("message")) : std::string();
}

bool BaseReceiver::isSameTown() const
{
    return dataManager()->getFUID() == townOwner_ && dataManager()->getTownID() == townId_;
}

void BaseReceiver::reportError(const std::string& code)
{
    setRequestError(code, reply::unexplained(), userUpdate_);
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
