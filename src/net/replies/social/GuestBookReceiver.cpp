/*
 * Applies guest book replies through a table instead of a branch for each act. applySuccess looks
 * up the effects of the act, stores posts and notice first, and refreshes the window afterwards,
 * so the window finds the new data in place.
 */
#include "net/replies/social/GuestBookReceiver.h"

#include "data/store/DataManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

namespace {

// The effects of each act: the data that its reply contains, and the parts of the window to refresh.
enum Effect : unsigned {
    // Each value is a separate bit, so effects can be combined: "getPost" is 1 + 4 + 8 = 13.
    NextPage = 1,
    NewList = 2,
    Notice = 4,
    AddData = 8,
    Table = 16,
    SecretBadge = 32,
    Read = 64
};
constexpr std::pair<const char*, unsigned> kEffects[] = {
    {"getPost", NextPage | Notice | AddData},
    {"setPost", NewList | Notice | Table | SecretBadge},
    {"delPost", NewList | Table},
    {"modifyPost", Notice | NewList | Table},
    {"refreshPost", Read},
    {"delPostAll", NewList | AddData | Table},
    {"setPostNotice", Notice | AddData | Table},
    {"delPostNotice", AddData | Table},
};

}  // namespace

void GuestBookReceiver::applySuccess()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    // An act that isn't in the table keeps 0 and changes nothing.
    unsigned effects = 0;
    for (auto& [act, does] : kEffects) {
        if (getAct() == act) effects = does;
    }
    // The last argument is true for a new list and false for a following page.
    if (effects & (NextPage | NewList))
        reply::storePosts(data(), data()->text("next") == "Y", effects & NewList);
    if (effects & Notice) reply::storeNotice(data());
    // A deleted notice has no data to store, so it is cleared here, before the refreshes below.
    if (getAct() == "delPostNotice") store->setNoticeData(nullptr);
    if (effects & Read) {
        store->setNewGuestBook(false);
        screens->updateGuestBadge();
    }
    if (effects & AddData) screens->guestBookAddData();
    if (effects & Table) screens->guestBookTableUpdate();
    if (effects & SecretBadge) screens->updateSecretWriteBadge(data()->integer("secretcnt"));
}

bool GuestBookReceiver::handleFailure()
{
    // Reaching the last page counts as settled, so no error handling follows.
    return getAct() == "getPost" && errorCode() == Refusal::kNoMorePages;
}
