/*
 * Opens the choice between the current account and the checked one. A success that lacks either
 * entry or its "uid" becomes an error, and the common handling is skipped.
 */
#include "net/replies/account/AuthUsersReceiver.h"

#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void AuthUsersReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* current = data()->dictionary("nowIDInfo");
        auto* checked = data()->dictionary("chkIDInfo");
        if (!current || !checked || !current->get<String>("uid") || !checked->get<String>("uid")) {
            return setRequestError("ER000", reply::unexplained(), true);
        }
        uiManager()->showAuthSelectView(current, checked, checkedId_);
    }
    BaseReceiver::setResult(reply);
}
