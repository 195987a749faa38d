/*
 * Opens the choice between two accounts, the current one and the checked one. If either record or
 * its uid is missing, the reply becomes the request error ER000 and no view opens.
 */
#include "net/AuthUsersReceiver.h"

#include "net/Reply.h"
#include "ui/UIManager.h"

void AuthUsersReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* current = data()->dictionary("nowIDInfo");
        auto* checked = data()->dictionary("chkIDInfo");
        if (!current || !checked || !current->get<String>("uid") || !checked->get<String>("uid")) {
            return setRequestError("ER000", reply::unexplained(), true);
        }
        UIManager::shareInstance()->showAuthSelectView(current, checked, checkedId_);
    }
    BaseReceiver::setResult(reply);
}
