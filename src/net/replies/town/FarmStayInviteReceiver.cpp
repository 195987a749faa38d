#include "net/replies/town/FarmStayInviteReceiver.h"

#include "data/codes/HouseCodes.h"
#include "data/store/DataManager.h"
#include "house/market/MarketItemdata.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void FarmStayInviteReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) {
        std::string code = data() ? data()->text("errcode") : std::string();
        bool full = code == "ER001" || code == "ER007";
        if (full) reply::alert(dataManager()->getLocaleString("4181"));
        if (full || !data()) return removeFromQueue();
    } else if (auto* invited = data()->array("invitedList");
               invited && getAct() == "getfarmstayinvitedlist") {
        auto invitation = make<Dictionary>();
        invitation->set("invite", invited);
        invitation->set("objSeq", format("%i", objectId_));
        auto item = make<MarketItemdata>(invitation.get());
        uiManager()->openMarketAlarmView(AlarmAbout::kFarmStay, item);
    }
    BaseReceiver::setResult(reply);
}
