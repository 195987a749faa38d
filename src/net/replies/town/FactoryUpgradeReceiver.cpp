/*
 * Writes the new level into the factory's record after a successful reply, updates the store and
 * takes the upgrade details off the object panel if it is open. The base class gets the reply in
 * each case.
 */
#include "net/replies/town/FactoryUpgradeReceiver.h"

#include "data/store/DataManager.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "ui/screens/UIManager.h"

void FactoryUpgradeReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && factory_) {
        factory_->setUserUpgradeStep(level_);
        dataManager()->updateTHObject(factory_);
        auto* panel = as<ObjectInfoPanel>(uiManager()->getUIChildByTag(UITag::kObjectInfoPanel));
        if (panel) panel->removeFactoryUpgradeInfoView();
    }
    BaseReceiver::setResult(reply);
}
