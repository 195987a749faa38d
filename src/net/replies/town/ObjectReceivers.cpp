/*
 * Applies the successful replies to three town actions: one on many objects at once, a factory
 * upgrade and a new house theme. The first two need data kept from the request, so their setters
 * have to run before the reply arrives.
 */
#include "net/replies/town/ObjectReceivers.h"

#include "data/store/DataManager.h"
#include "hud/bulk/AtOnceDoManager.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void AtOnceReceiver::applySuccess()
{
    AtOnceDoManager::sharedManager()->requireAtOnceUpdate(onceType_, onceData_, data());
}

void FactoryUpgradeReceiver::applySuccess()
{
    // The reply isn't read here: factory and step come from the request, and they count only while
    // its town is shown.
    if (!factory_ || !isSameTown()) return;
    factory_->setUserUpgradeStep(level_);
    dataManager()->updateTHObject(factory_);
    auto* panel = as<ObjectInfoPanel>(uiManager()->getUIChildByTag(UITag::kObjectInfoPanel));
    if (panel) panel->removeFactoryUpgradeInfoView();
}

void MyhouseSkinChangeReceiver::applySuccess()
{
    auto* store = dataManager();
    if (!store->isMyTown()) return;  // a late reply: coming home brings theme and purse
    store->updateTownData();
    auto* userInfo = data()->dictionary("userInfo");
    if (!userInfo) return;
    if (userInfo->get<String>("homeTc")) store->setMyHouseSkinTheme(userInfo->text("homeTc"));
    reply::storeCounters(userInfo, {"cash", "gold"});
    // The amount is read back from the store, so storeCounters has to run first.
    if (userInfo->get<String>("cash")) uiManager()->updateCashInfo(store->getUserCash());
    if (userInfo->get<String>("gold")) uiManager()->updateGoldInfo(store->getUserGold());
}
