#include "net/replies/BaseReceiver.h"

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "game/rules/UserStateManager.h"
#include "game/timers/HeartBeat.h"
#include "net/replies/Reply.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"
#include "net/transport/KDRequest.h"
#include "net/transport/RequestManager.h"
#include "quest/model/QuestManager.h"
#include "ui/screens/UIManager.h"

namespace {

// Whether the error has its own way to a new login, which brings the server's data.
bool leadsToLogin(const std::string& code)
{
    using namespace ErrorCode;
    return std::ranges::count(
               std::initializer_list<std::string_view>{kNoReply, kServerCheck, kLogin, kBlocked, kLimited},
               code) > 0;
}

}  // namespace

BaseReceiver::BaseReceiver(const std::string& act, const std::string& requestId, bool userUpdate)
    : act_(act),
      requestId_(requestId),
      townOwner_(dataManager()->getFUID()),
      townId_(dataManager()->getTownID()),
      menuMode_(uiManager()->getMenuMode()),
      asker_(uiManager()->frontWindow()),
      lastWindow_(uiManager()->lastWindowNumber()),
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
    if (reply && reply->has("retv")) {
        if (auto* data = reply->dictionary("data")) data_ = data->copy();
        success_ = reply->boolean("retv");
    }
    if (success_ && !data_) data_ = make<Dictionary>();
    if (!isLatest()) forgetCounters();
    answered_(success_);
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
    if (!success_) return reportFailure();
    if (userUpdate_) gameManager()->getRequestManager()->setResult(requestId_, true);
    removeFromQueue();
}

void BaseReceiver::applyQuests()
{
    auto* quests = questManager();
    if (auto* list = questAccept_ && success_ ? data_->array("questInfo") : nullptr) {
        gameManager()->setQuestData(list, questActions_ != nullptr);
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
    takeQuestsOfNewLevel();
    askForMissedCounters();
    if (!dataManager()->isMyTown() || !isLatest() || !receiverManager_) return;
    if (receiverManager_->takeOutdated() && !bringsTown()) reply::goHome();
}

void BaseReceiver::takeCounters()
{
    auto* userInfo = purse();
    if (!userInfo) return;
    if (!dataManager()->isMyTown()) return takeLevelOfVisit(userInfo);
    reply::storeLevel(userInfo);
    reply::storeLevelUpSale(userInfo);
    if (isLatest()) reply::storeAllCounters(userInfo);
}

// A friend's villager can bring the experience for a new level, and only this reply tells of it. The window
// about it waits until the player is at home.
void BaseReceiver::takeLevelOfVisit(const Dictionary* userInfo)
{
    if (!userInfo->boolean("lvup")) return;
    reply::storeLevel(userInfo);
    HeartBeat::shareManager()->resumeBeat();  // a new level pauses it until the window has been closed
    if (receiverManager_) receiverManager_->setCountersMissed(true);
}

// Counters that came too early are taken from the first later reply that has them, whatever it is about:
// during a visit, and after a purchase for real money, no other reply would bring them.
void BaseReceiver::takeMissedCounters(const Dictionary* reply)
{
    if (!success_ || !receiverManager_ || !receiverManager_->countersMissed() || !isLatest()) return;
    auto* data = reply->dictionary("data");
    auto* userInfo = data ? data->dictionary("userInfo") : nullptr;
    if (!userInfo || userInfo->has("uid") || !userInfo->has("cash")) return;  // a changed profile has none
    reply::storeCounters(userInfo, reply::kCounters);
    reply::refreshPurse();
    receiverManager_->setCountersMissed(false);
    const bool isRewardToCome = dataManager()->getHeartActionCount() > 0 || uiManager()->getIsHeartReward();
    uiManager()->setIsRewardInPurse(!dataManager()->isMyTown() && isRewardToCome);
}

// The last reply may have none: that with a friend's town contains the friend's.
void BaseReceiver::askForMissedCounters()
{
    if (!receiverManager_ || userState()->hasAction() || !gameManager()->getRequestManager()->isIdle())
        return;
    if (receiverManager_->takeCountersQuestion()) userState()->getGameRequest()->getMissedCounters();
}

// A new level brings quests, whatever the request was about.
void BaseReceiver::takeQuestsOfNewLevel()
{
    auto* userInfo = questAccept_ ? nullptr : purse();  // with `questAccept_` they are in the list already
    if (!userInfo || !userInfo->boolean("lvup")) return;
    if (auto* quests = data_->array("questInfo")) gameManager()->setQuestData(quests);
}

void BaseReceiver::applyCoupons()
{
    if (auto* book = data_->array("couponbook")) reply::storeCoupons(book);
    if (auto* limits = data_->array("buycouponlimit")) dataManager()->setCouponLimitList(limits);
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
    const bool isWrong = Act::isShownAsDone(kind_) && !answered_ && !leadsToLogin(code);
    setRequestError(userUpdate_ || isWrong ? ErrorCode::kOutOfStep : code, message, userUpdate_);
}

void BaseReceiver::reloadSoon()
{
    if (receiverManager_) receiverManager_->setOutdated();
}

std::string BaseReceiver::errorMessage() const
{
    return data_ ? reply::message(data_->text("message")) : std::string();
}

bool BaseReceiver::isSameTown() const
{
    return dataManager()->getFUID() == townOwner_ && dataManager()->getTownID() == townId_;
}

bool BaseReceiver::mayOpenWindow() const
{
    const auto* screens = uiManager();
    return isSameTown() && screens->getUILayer() && screens->getMenuMode() == menuMode_ &&
           (asker_ == Window::Count || screens->isShown(asker_)) && !screens->isNewerWindowShown(lastWindow_);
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
