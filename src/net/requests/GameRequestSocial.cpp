/*
 * Sends the requests between players: guest book, message center, farm stays and couple towns.
 * Methods fill an act and pass it to a helper, or make the receiver themselves when it needs extra
 * details. Guest book calls depend on which town is open at the moment of the call, since that
 * decides whose book they address. Farm stay and couple receivers are given the object, friend or
 * page that the reply concerns.
 */
#include "data/store/DataManager.h"
#include "data/text/Encoding.h"
#include "net/replies/social/CoupleTownReceiver.h"
#include "net/replies/social/GuestBookReceiver.h"
#include "net/replies/social/MessageCenterReceiver.h"
#include "net/replies/town/FarmStayInviteReceiver.h"
#include "net/replies/town/FarmStayReceiver.h"
#include "net/requests/Act.h"
#include "net/requests/GameRequest.h"

namespace {

// The id of the player whose guest book is open.
std::string owner()
{
    // In the player's own town this is the user id, otherwise the id of the friend being visited.
    // It is read anew on each call, so a change of town between two calls changes the book.
    auto* store = dataManager();
    return store->isMyTown() ? store->getUserID() : store->getFUID();
}

// Adds the ids itself, so callers pass an act that has none yet.
void sendGuestBook(Act& act) { act.send(act.ids().handler<GuestBookReceiver>(false)); }

void sendPostAct(const char* name, const std::string& postId)
{
    Act act(name, Act::Asks);
    act.user().set("postId", postId);
    sendGuestBook(act);
}

// Gives the receiver the object's uid even when the request does not carry it, as in
// acceptFarmStay.
void sendFarmStay(Act& act, int64_t objectUid)
{
    auto receiver = act.ids().handler<FarmStayReceiver>(false);
    receiver->setObjUid(objectUid);
    act.send(receiver);
}

// Returns the act with the ids and the user already set, ready for the caller's own parameters and
// a receiver.
Act coupleAct(const char* name)
{
    Act act(name, Act::Asks);
    act.ids().user();
    return act;
}

}  // namespace

void GameRequest::getGuestBookData(int lastPostId)
{
    Act act("getPost", Act::Asks);
    // The book's owner is sent as "uid", so this act names whose book to read, not who is reading.
    act.set("uid", owner()).set("postId", lastPostId);
    sendGuestBook(act);
}

void GameRequest::sendWriteGuestBook(const std::string& text, bool secret)
{
    Act act("setPost", Act::Asks);
    // The text is URL-encoded before it enters the act. The user is the writer and "to" is the
    // owner of the book, and in the player's own town both are the same person.
    act.user().set("to", owner()).set("text", URLEncoding(text)).set("secret", secret ? "1" : "0");
    sendGuestBook(act);
}

void GameRequest::sendModifyGuestBook(const std::string& text, int postId)
{
    Act act("modifyPost", Act::Asks);
    act.user().set("to", owner()).set("text", URLEncoding(text)).set("postId", postId);
    sendGuestBook(act);
}

void GameRequest::delPostNotice(const std::string& postId) { sendPostAct("delPostNotice", postId); }
void GameRequest::sendPostNotice(const std::string& postId) { sendPostAct("setPostNotice", postId); }

void GameRequest::sendDeleteGuestBookAll()
{
    Act act("delPostAll", Act::Asks);
    act.reqID().user().token();
    act.send(act.handler<GuestBookReceiver>(false));
}

void GameRequest::sendDeleteGuestBook(const std::string& postId)
{
    Act act("delPost", Act::Asks);
    // The flag and the owner both come from the current town, so they agree: "isMyBook" is set
    // exactly when "uid" is the player's own id.
    act.flag("isMyBook", dataManager()->isMyTown()).set("uid", owner()).set("postId", postId);
    sendGuestBook(act);
}

void GameRequest::requestGuestBookReadChk()
{
    Act act("refreshPost", Act::Asks);
    act.user();
    sendGuestBook(act);
}

void GameRequest::getMessageCenterData(int lastMessageId)
{
    Act act("getMsg", Act::Asks);
    act.user().set("msgId", lastMessageId).ids();
    act.send(act.handler<MessageCenterReceiver>(true));
}

void GameRequest::delMessageCenterData(int messageId, const std::string& kind)
{
    Act act("delMsg", Act::Reports);
    act.user().set("msgId", messageId).set("type", kind).ids();
    act.send(act.handler<MessageCenterReceiver>(true));
}

void GameRequest::requestFarmStay(const std::string& friendId, int64_t objectUid, const std::string& farmInfo,
                                  const std::string& farmName, int useCoupon, bool secret,
                                  const std::string& pin)
{
    auto* store = dataManager();
    // A remaining limit comes first and turns the coupon off, whatever the caller asked. With no
    // limit left, a coupon is used if the player has one. With neither, the caller's value is sent
    // as it is. So limit 2 sends 0, and limit 0 with 3 coupons sends 1.
    if (store->getFarmStayLimit() > 0)
        useCoupon = false;
    else if (store->getUserCoupon() > 0)
        useCoupon = true;
    Act act("requestFarmstay", Act::Asks);
    act.user()
        .set("fuid", friendId)
        .town()
        .set("objUid", objectUid)
        .set("usecoupon", useCoupon)
        .flag("secret", secret);
    // The pin is sent only for a secret stay, so a pin given with secret off is dropped.
    if (secret) act.set("pass", pin);
    auto receiver = act.ids().handler<FarmStayReceiver>(false);
    receiver->setObjUid(objectUid);
    receiver->setFUid(friendId);
    receiver->setFarmInfo(farmInfo, farmName);
    act.send(receiver);
}

void GameRequest::acceptFarmStay(int64_t objectUid, const std::string& mapInfo)
{
    Act act("acceptFarmstay", Act::Asks);
    // The request names the place by its map info, while the uid goes just to the receiver.
    act.user().town().set("mapInfo", mapInfo);
    sendFarmStay(act, objectUid);
}

void GameRequest::rejectFarmStay(int64_t objectUid)
{
    Act act("rejectFarmstay", Act::Asks);
    act.user().town().set("objUid", objectUid);
    sendFarmStay(act, objectUid);
}

void GameRequest::secretFarmStay(int64_t objectUid, bool secret, const std::string& pin,
                                 const std::string& mode)
{
    Act act("secretFarmstay", Act::Asks);
    // The pin is sent whatever the secret flag says, unlike in requestFarmStay.
    act.user().town().set("objUid", objectUid).flag("secret", secret).set("pass", pin).set("mode", mode);
    sendFarmStay(act, objectUid);
}

void GameRequest::requestFarmStayInviteList(int objectId)
{
    Act act("getfarmstayinvitedlist", Act::Asks);
    act.reqID().user().token();
    auto receiver = act.handler<FarmStayInviteReceiver>(true);
    // The object is not a parameter of the request, so the receiver is where it is kept until the
    // reply.
    receiver->setObjSeq(objectId);
    act.send(receiver);
}

void GameRequest::sendFarmStayInvitedId(const std::string& invitedId)
{
    Act act("setfarmstayinvitedlist", Act::Asks);
    act.reqID().user().set("fkid", invitedId).token();
    act.send(act.handler<FarmStayInviteReceiver>(false));
}

void GameRequest::requestAcceptcouple(const std::string& friendId)
{
    Act act = coupleAct("Acceptcouple");
    act.set("fuid", friendId);
    act.send(act.handler<CoupleTownReceiver>(false));
}

void GameRequest::requestSetMakeCouple(const std::string& friendId)
{
    Act act = coupleAct("requestCouple");
    act.set("fuid", friendId);
    act.send(act.handler<CoupleTownReceiver>(false));
}

void GameRequest::requestCancelCouple(const std::string& friendId, const std::string& friendName,
                                      COUPLE_TOWN_REQUEST_TYPE kind)
{
    Act act = coupleAct("CancelCouple");
    act.set("fuid", friendId);
    auto receiver = act.handler<CoupleTownReceiver>(false);
    // The kind of cancellation and the friend's name stay on this side; the server gets the
    // friend's id.
    receiver->setCancelType(kind);
    receiver->setFNick(friendName);
    act.send(receiver);
}

void GameRequest::requestSeeCoupleNoti(const std::string& noticeId)
{
    Act act = coupleAct("SeeCoupleNoti");
    act.set("cseq", noticeId);
    act.send(act.handler<CoupleTownReceiver>(false));
}

void GameRequest::requestgetCoupleInfo(int page)
{
    Act act = coupleAct("getCoupleInfo");
    auto receiver = act.handler<CoupleTownReceiver>(false);
    // Page 0 means opening the view: it asks for page 1 and tells the receiver to open. Other
    // pages are marked as a continuation and sent unchanged, so 0 sends "1," and 3 sends "3,".
    if (page == 0) {
        receiver->setOpenView(true);
        page = 1;
    } else {
        receiver->setCancelType(CoupleTownReceiver::NextPage);
        receiver->setPage(page);
    }
    act.set("pg", formatText("%d,", page));  // this act expects a comma after the number
    act.send(receiver);
}
