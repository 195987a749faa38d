#include "net/replies/BaseReceiver.h"

#include <algorithm>
#include <typeinfo>

#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/Util.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "net/replies/Reply.h"
#include "net/requests/Act.h"
#include "net/transport/KDRequest.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"
#include "restaurant/windows/CookingView.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

// The first of the states that follow each other by the clock alone.
int workOf(const MapObj& object)
{
    const int state = object.getState();
    if (state >= osSeed && state <= osWither) return osSeed;
    return state == osCompleteBuilding ? osBuilding : state;
}

// Whether both records describe the same work. A server may keep times of its own, which the client takes
// over. Only work that began earlier there is another: the server has declined to begin it anew.
bool doesTheSame(const MapObj& shown, const MapObj& sent)
{
    constexpr int64_t kOtherClock = 10'000;  // ms
    return shown.getObjID() == sent.getObjID() && workOf(shown) == workOf(sent) &&
           sent.getStartTime() >= shown.getStartTime() - kOtherClock;
}

}  // namespace

BaseReceiver::BaseReceiver(const std::string& act, const std::string& requestId, bool userUpdate)
    : act_(act),
      requestId_(requestId),
      townOwner_(dataManager()->getFUID()),
      townId_(dataManager()->getTownID()),
      menuMode_(uiManager()->getMenuMode()),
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
    if (!isLatest()) forgetCounters();
    return success_;
}

void BaseReceiver::setResult(const Dictionary* reply)
{
    if (!parsed_) parseResult(reply);
    applyQuests();
    if (userUpdate_) takeCounters();
    if (data_) {
        applyCoupons();
        applyObjects();
    }
    if (act_ == "completecook") callIf(uiManager()->getCookingView(), &CookingView::unLockScreen);

    if (!success_ && act_ != "visitGetHeart") return reportFailure();
    if (success_ && userUpdate_) gameManager()->getRequestManager()->setResult(requestId_, true);
    removeFromQueue();
}

void BaseReceiver::applyQuests()
{
    auto* quests = questManager();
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

// The player's "userInfo", or null. A "userInfo" with a "uid" can belong to another player.
Dictionary* BaseReceiver::purse() const
{
    auto* userInfo = success_ ? data_->dictionary("userInfo") : nullptr;
    return userInfo && (userUpdate_ || !userInfo->has("uid")) ? userInfo : nullptr;
}

// The game changes gold and other counters before the server replies. An older reply doesn't include the
// latest changes and would undo them. So the counters are taken only from a reply after which no request is
// open.
bool BaseReceiver::isLatest() const
{
    return !userState()->hasAction() && (!receiverManager_ || receiverManager_->isLatest(this));
}

void BaseReceiver::forgetCounters()
{
    auto* userInfo = purse();
    if (!userInfo) return;
    auto rest = userInfo->copy();
    for (const char* counter : reply::kCounters) rest->remove(counter);
    data_->set("userInfo", rest);
    if (receiverManager_) receiverManager_->setCountersMissed(true);
}

void BaseReceiver::settle(const Dictionary* reply)
{
    if (!parsed_) parseResult(reply);
    if (!success_) questManager()->undo(questGains_);
    if (success_) reply::storeNewMessages(data_);
    takeCounters();
    takeMissedCounters(reply);
    if (success_ && countedAction_) QuestProgress::report(countedAction_);
    if (!dataManager()->isMyTown() || !isLatest() || !receiverManager_) return;
    if (receiverManager_->takeOutdated() && !bringsTown()) reply::goHome();
}

void BaseReceiver::takeCounters()
{
    auto* userInfo = purse();
    if (!userInfo || !dataManager()->isMyTown()) return;
    reply::storeLevel(userInfo);
    reply::storeLevelUpSale(userInfo);
    if (isLatest()) reply::storeAllCounters(userInfo);
}

// Counters that came too early are taken from the first later reply that has them, whatever it is about:
// during a visit, and after a purchase for real money, no other reply would bring them.
void BaseReceiver::takeMissedCounters(const Dictionary* reply)
{
    if (!success_ || !receiverManager_ || !receiverManager_->countersMissed() || !isLatest()) return;
    auto* data = reply->dictionary("data");
    auto* userInfo = data ? data->dictionary("userInfo") : nullptr;
    if (!userInfo || userInfo->has("uid")) return;
    reply::storeCounters(userInfo, reply::kCounters);
    reply::refreshPurse();
    receiverManager_->setCountersMissed(false);
}

void BaseReceiver::applyCoupons()
{
    if (auto* book = data_->array("couponbook")) reply::storeCoupons(book);
    if (auto* limits = data_->array("buycouponlimit")) dataManager()->setCouponLimitList(limits);
}

// Replies to field actions contain the objects as the server has them. If an object differs, the server has
// declined an action, and the goods and experience shown for it are wrong, too. Then all data is loaded
// again.
void BaseReceiver::applyObjects()
{
    constexpr std::string_view kFieldWork[] = {"fieldActs", "atOnce", "actSow", "buyItems"};
    if (!std::ranges::count(kFieldWork, act_)) return;
    auto* store = dataManager();
    const bool latest = isLatest();
    for (auto& text : all<String>(data_->array("obj"))) {
        Ref<MapObj> record = MapObj::mapObjWithString(text->get());
        if (!record) continue;
        Ref<TillhavenObject> placed = isSameTown() ? uiManager()->findTHObject(record->getUid()) : nullptr;
        const bool declined = !isSameTown() || (placed && !doesTheSame(*placed->getMapObj(), *record));
        if (declined && !gameManager()->isTutorial()) {
            if (receiverManager_) receiverManager_->setOutdated();
        } else if (latest) {
            store->updateTHObject(record);
            if (!placed) continue;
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
    const bool isUndone = code == ErrorCode::kRefused && isShownAsDone();
    setRequestError(userUpdate_ || isUndone ? ErrorCode::kOutOfStep : code, message, userUpdate_);
}

// A request without a handler of its own only reports what the player has done.
bool BaseReceiver::isShownAsDone() const { return typeid(*this) == typeid(BaseReceiver); }

std::string BaseReceiver::errorMessage() const
{
    return data_ ? reply::message(data_->text("message")) : std::string();
}

bool BaseReceiver::isSameTown() const
{
    return dataManager()->getFUID() == townOwner_ && dataManager()->getTownID() == townId_;
}

bool BaseReceiver::mayOpenWindow() const { return isSameTown() && uiManager()->getMenuMode() == menuMode_; }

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
