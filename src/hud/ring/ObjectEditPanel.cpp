/*
 * Decides which buttons work while an existing object is moved, and carries out confirm, store,
 * sell and cancel. Storing, selling and cancelling first claim the busy flag through beginAction,
 * so a second press does nothing until the flag is cleared. A sale takes two steps: DoSellButton
 * fixes the price and asks, then callbackTHAlertView sells at that price or clears the flag. While
 * a house upgrade is previewed, confirm and cancel settle the upgrade as well.
 */
#include "hud/ring/ObjectEditPanel.h"

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

using namespace ObjectMenu;

namespace {

constexpr int kConfirmSale = 343;

bool isOneOfAKind(OBJECT_TYPE type) { return type == otMyHouse || type == otCookRoom; }

bool hasWorkCycle(OBJECT_TYPE type)
{
    return (type >= otEmptyField && type <= otVault) || type == otThemePark;
}

// An object that grows, produces or is being built has to finish before it can be stored or sold.
bool isAtWork(OBJECT_TYPE type, int state)
{
    if (!hasWorkCycle(type)) return false;
    // A tree in osWater counts as idle, while the same state blocks the other types that have a
    // work cycle.
    if (state == osWater) return type != otTree;
    // A vault in osWither has expired and may still be sold, at the price of 0 set in
    // DoSellButton.
    if (state == osWither) return type != otVault;
    return (state >= osSeed && state <= osComplete) || state == osWatering || state == osBuilding;
}

}  // namespace

void ObjectEditPanel::DoInitialMenu(const MapObj& record)
{
    OBJECT_TYPE type = record.getObjType();
    if (!canTurn(type)) enabledMenu(kTurn, false);
    if (isOneOfAKind(type) || isAtWork(type, record.getState())) enable({kStore, kSell}, false);
    if (isOneOfAKind(type) && inTutorial()) enabledMenu(kCancel, false);
    // Being empty rules out storing but not selling.
    if (hasWorkCycle(type) && type != otTree && record.getState() == osEmpty) enabledMenu(kStore, false);
}

void ObjectEditPanel::DoOkButton()
{
    Ref<TillhavenObject> object = getTHObj();
    if (!object) return;
    // The house skips both the check for room and the switching off of the other buttons.
    if (object->getMapObj()->getObjType() != otMyHouse) {
        if (!object->isPlace()) {
            THAlertView::notify(localeText(Text::kNoRoomHere));
            return;
        }
        enable({kStore, kSell, kTurn, kCancel}, false);
    }
    object->editOK();
    if (uiManager()->getUpgradeMode() != UpgradeMode::kPreview) return;
    uiManager()->setUpgradeMode(UpgradeMode::kConfirmed);
    uiManager()->releaseEditMode();
    userState()->upgradeSizeMyHouseOK();
}

void ObjectEditPanel::DoStoreButton()
{
    if (!beginAction()) return;
    Ref<TillhavenObject> object = getTHObj();
    if (dataManager()->canStoreObject(object->getMapObj())) {
        click();
        object->storeFieldItem();
    } else {
        object->closeEditPanel();
        THAlertView::notify(localeText(Text::kStorageFullForThis));
    }
}

void ObjectEditPanel::DoSellButton()
{
    if (!beginAction()) return;
    const MapObj* record = getTHObj()->getMapObj();
    bool expiredVault = record->getObjType() == otVault && record->getState() == osWither;
    // Kept in a member because the answer comes later, and the sale must use the amount that the
    // question showed.
    sellPrice_ = expiredVault ? 0 : record->getSell_gamecash();
    // No question follows here, so the flag has to be cleared or the ring would stay blocked.
    if (!checkRoomForGold(sellPrice_)) return setBusy(false);
    THAlertView::ask(localeText(Text::kSellObject, getCurrencyFormat(sellPrice_)), this, kConfirmSale);
}

void ObjectEditPanel::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    Ref<TillhavenObject> object = getTHObj();
    // The object may have gone while the question was open; then a yes is treated like a no.
    if (object && tag == kConfirmSale && button == AlertButton::kOk)
        object->sellFieldItem(sellPrice_);
    else
        setBusy(false);
}

void ObjectEditPanel::DoCancelButton()
{
    if (!beginAction()) return;
    setMenuIsEnabled(false);
    if (uiManager()->getUpgradeMode() == UpgradeMode::kPreview)
        userState()->upgradeSizeMyHouseCancel();
    else
        Ref<TillhavenObject>(getTHObj())->closeEditPanel();
}
