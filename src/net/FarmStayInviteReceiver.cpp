/*
 * Opens the alarm view with the players already invited to a farm stay, or tells why an invitation
 * failed. ER001 and ER007 share one alert and end there.
 */
#include "net/FarmStayInviteReceiver.h"

#include "data/DataManager.h"
#include "house/MarketItemdata.h"
#include "net/Reply.h"
#include "ui/UIManager.h"

namespace {
constexpr MARKET_KAKAO_ALARMVIEW_TYPE kForFarmStay = 1;
}

void FarmStayInviteReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) {
        std::string code = data() ? data()->text("errcode") : std::string();
        bool full = code == "ER001" || code == "ER007";
        if (full) reply::alert(DataManager::shareInstance()->getLocaleString("4181"));
        // A failed reply without data leaves the queue without a message.
        if (full || !data()) return removeFromQueue();
    } else if (auto* invited = data()->array("invitedList");
               invited && getAct() == "getfarmstayinvitedlist") {
        // MarketItemdata is built from a dictionary, so the list and the id are packed into one;
        // id 42 goes in as the text "42".
        auto invitation = make<Dictionary>();
        invitation->set("invite", invited);
        invitation->set("objSeq", format("%i", objectId_));
        auto item = make<MarketItemdata>(invitation.get());
        UIManager::shareInstance()->openMarketAlarmView(kForFarmStay, item);
    }
    BaseReceiver::setResult(reply);
}
