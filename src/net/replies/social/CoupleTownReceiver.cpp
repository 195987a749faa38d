/*
 * Applies replies about couples: proposals made, received, accepted, denied or withdrawn, and
 * couples that end. Couple data is stored and the partner befriended before the act decides which
 * views change. A further page of proposals takes a path of its own and skips both steps. A
 * refusal that makes the proposal impossible shows an alert, and its callback sends the player
 * home.
 */
#include "net/replies/social/CoupleTownReceiver.h"

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Players.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "net/replies/Reply.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kNoLongerPossible = 12;  // tag of the alert after which the player returns home
// Compared with the "message" field of the reply, not with the text shown to the player.
constexpr const char* kMessagesWithName[] = {StartText::kInACoupleAlready, StartText::kCannotBeProposedTo};

// Partners become friends. The higher count makes the game request the friend list again.
void befriendPartner()
{
    auto* store = dataManager();
    const Dictionary* partner = store->getCoupleData();
    // This runs after every successful reply except a next page, so a partner who is already a
    // friend must be skipped, or the count would rise again.
    if (!partner || store->isAddedFriend(partner->text("fuid"))) return;
    store->deleteFollower(partner->text("fuid"));
    store->setFriendsCount(store->getFriendCount() + 1);
    socialManager()->requestAllFriends(false);
}

void refreshTown() { callIf(uiManager()->getTownScene(), &TownScene::refreshCoupleTown); }

}  // namespace

void CoupleTownReceiver::applySuccess()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    const std::string& act = getAct();
    // A next page is added to the requests already stored, so it must not go through
    // setCoupleData().
    if (act == "getCoupleInfo" && cancelType_ == NextPage) return applyNextPage();
    if (auto* couple = data()->dictionary("coupleInfo")) store->setCoupleData(couple);
    befriendPartner();
    if (act == "Acceptcouple") {
        screens->closeCoupleRequestView();
        screens->showAmazingViewWithType(Celebration::kCouple, 0);
        refreshTown();
    } else if (act == "requestCouple") {
        reply::storePaidAbroad(data(), {"cash"});
        reply::alert(store->getLocaleString(Text::kProposalSent));
        screens->closeCoupleProposeView();
    } else if (act == "CancelCouple") {
        applyCancelled();
    } else if (act == "getCoupleInfo" && openView_ && mayOpenWindow()) {
        showProposals();
    }
}

void CoupleTownReceiver::applyCancelled()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    // The same act serves three cases, and the cancel type set for the request tells them apart.
    if (cancelType_ == WithdrawProposal) {
        screens->closeCoupleProposeView();
    } else if (cancelType_ == DenyProposal) {
        // While other proposals remain, the view stays open and is reloaded. After the last one it
        // closes.
        if (store->getReceivedProposeCount() != 0)
            screens->reLoadCoupleRequestView();
        else
            screens->closeCoupleRequestView();
        refreshTown();
    } else if (cancelType_ == EndCouple) {
        refreshTown();
        screens->closeCoupleProposeView();
        if (!friendName_.empty())
            reply::alert(formatText(store->getLocaleString(Text::kCoupleEnded), friendName_));
    }
}

void CoupleTownReceiver::applyNextPage()
{
    auto* store = dataManager();
    auto* couple = data()->dictionary("coupleInfo");
    if (!couple) return;
    store->setIsNextRequestCouple(couple->text("next") == "Y");
    // A page without a total keeps the stored count.
    if (couple->get<String>("receive_total_cnt"))
        store->setReceivedProposeCount(couple->integer("receive_total_cnt"));
    if (auto* proposals = couple->array("receive")) {
        store->addReceiveredCoupleRequest(proposals);
        uiManager()->reLoadCoupleRequestView();
    }
}

void CoupleTownReceiver::showProposals()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    refreshTown();
    auto* received = store->getReceivedCoupleData();
    // The received proposals open only for a player who has no partner, has no proposal of their
    // own pending and has received at least one. In every other case the propose view opens.
    if (!store->getCoupleData() && !store->getRequestCoupleData() && received && !received->empty())
        screens->openCoupleRequestView();
    else
        screens->openCoupleProposeView();
    // The view is opened once for each request to open it.
    openView_ = false;
}

bool CoupleTownReceiver::handleFailure()
{
    // Without data there is no code or message to judge, so nothing is shown.
    if (!data()) return true;
    if (errorCode() != Refusal::kCoupleImpossible || !hasErrorMessage()) return false;
    auto* arguments = data()->array("addparam");
    std::string name = arguments ? arguments->textAt(0) : std::string();
    // The name is filled in only for the two messages listed above, and only if the reply brings
    // one. With an empty "addparam", even those messages are shown as they came.
    bool named = !name.empty() && std::ranges::count(kMessagesWithName, data()->text("message"));
    // Passing this receiver with the tag leads to callbackTHAlertView() once the player answers.
    reply::alert(named ? formatText(errorMessage(), name) : errorMessage(), this, kNoLongerPossible);
    uiManager()->closeCoupleProposeView();
    return true;
}

// The button doesn't matter: any answer closes the propose view, and tag 12 also takes the player
// home.
void CoupleTownReceiver::callbackTHAlertView(int tag, THAlertView_ButtonType)
{
    uiManager()->closeCoupleProposeView();
    if (tag == kNoLongerPossible) reply::goHome();
}
