/*
 * Writes the new upgrade step into the object after a successful reply and closes the upgrade
 * view.
 */
#include "net/FactoryUpgradeReceiver.h"

#include "data/DataManager.h"
#include "hud/ObjectInfoPanel.h"
#include "ui/UIManager.h"

void FactoryUpgradeReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply) && factory_) {
        factory_->setUserUpgradeStep(level_);
        DataManager::shareInstance()->updateTHObject(factory_);
        // The child may be absent or of another type, hence the test below.
        auto* panel =
            as<ObjectInfoPanel>(UIManager::shareInstance()->getUIChildByTag(UITag::kObjectInfoPanel));
        if (panel) panel->removeFactoryUpgradeInfoView();
    }
    BaseReceiver::setResult(reply);
}
