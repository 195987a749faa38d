/*
 * Stores the house's theme and the purse after a successful change and shows the new amounts. A
 * field that the reply lacks is skipped. The base class receives the reply afterwards in either
 * case.
 */
#include "net/replies/town/MyhouseSkinChangeReceiver.h"

#include "data/store/DataManager.h"
#include "ui/screens/UIManager.h"

void MyhouseSkinChangeReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        auto* store = dataManager();
        auto* screens = uiManager();
        store->updateTownData();
        if (auto* userInfo = data()->dictionary("userInfo")) {
            if (userInfo->get<String>("homeTc")) store->setMyHouseSkinTheme(userInfo->text("homeTc"));
            if (userInfo->get<String>("cash")) {
                // The store takes the amount as text and the display takes it as a number, both
                // from the same field.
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
