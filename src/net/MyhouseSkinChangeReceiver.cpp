/*
 * Applies a changed house skin: the town data is updated, then the theme, cash and gold from
 * userInfo, each only if present. Money is stored as text but passed to the screens as a number.
 * The base receiver finishes the request after success and failure alike.
 */
#include "net/MyhouseSkinChangeReceiver.h"

#include "data/DataManager.h"
#include "ui/UIManager.h"

void MyhouseSkinChangeReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = DataManager::shareInstance();
        auto* screens = UIManager::shareInstance();
        store->updateTownData();
        if (auto* userInfo = data()->dictionary("userInfo")) {
            if (userInfo->get<String>("homeTc")) store->setMyHouseSkinTheme(userInfo->text("homeTc"));
            if (userInfo->get<String>("cash")) {
                store->setUserCash(userInfo->text("cash"));
                screens->updateCashInfo(userInfo->integer("cash"));
            }
            if (userInfo->get<String>("gold")) {
                store->setUserGold(userInfo->text("gold"));
                screens->updateGoldInfo(userInfo->integer("gold"));
            }
        }
    }
    BaseReceiver::setResult(reply);
}
