/*
 * Puts an object from the storage on the field if it fits there, and otherwise tells the player
 * that there is no room.
 */
#include "hud/ring/ObjectInstallPanel.h"

#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "engine/core/CallIf.h"
#include "game/rules/UserStateManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"

using namespace ObjectMenu;

void ObjectInstallPanel::DoInitialMenu(const MapObj& record)
{
    ObjectMenuPanel::DoInitialMenu(record);
    // The base call has switched off all five buttons for scenery, so the circle behind them is
    // hidden too.
    if (circle_ && record.isScenery()) circle_->setVisible(false);
}

void ObjectInstallPanel::DoOkButton()
{
    Ref<TillhavenObject> object = getTHObj();
    if (!object) return;
    if (object->isPlace()) {
        enable({kTurn, kCancel}, false);
        object->installOK();
    } else {
        THAlertView::ask(localeText(Text::kNoRoomHere), nullptr);
    }
}
