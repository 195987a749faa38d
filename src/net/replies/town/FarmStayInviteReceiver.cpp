/*
 * Opens the window for inviting friends to a farm stay. The list from the reply and the object's
 * id are packed into a market item, since that is the form the window takes.
 */
#include "net/replies/town/FarmStayInviteReceiver.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/store/DataManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void FarmStayInviteReceiver::applySuccess()
{
    auto* invited = data()->array("invitedList");
    if (!invited || getAct() != "getfarmstayinvitedlist") return;
    auto invitation = make<Dictionary>();
    invitation->set("invite", invited);
    invitation->set("objSeq", std::to_string(objectId_));
    auto item = make<MarketItemdata>(invitation.get());
    if (mayOpenWindow()) uiManager()->openMarketAlarmView(AlarmAbout::kFarmStay, item);
}

bool FarmStayInviteReceiver::handleFailure()
{
    // For other errors, a reply without data counts as settled, while one with data goes to the
    // common handling.
    if (errorCode() != Refusal::kUnavailable && errorCode() != Refusal::kSoldOut) return !data();
    reply::alert(dataManager()->getLocaleString(Text::kNobodyToInvite));
    return true;
}
