/*
 * Builds the ring of round buttons around an object that is being placed, moved or installed, and
 * turns taps into calls on that object, the UI manager or the user state. createObjectMenu picks
 * the subclass, initWithInfo fills buttons_ from kRing, and DoInitialMenu then switches off what
 * the object's type and state forbid. Most handlers go through beginAction, whose busy_ flag holds
 * off a second action until setBusy(false). A handler that has to ask first ends with an alert,
 * and callbackTHAlertView finishes or drops the action.
 */
#include "hud/panels/ObjectMenuPanel.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using namespace ObjectMenu;

namespace {

// The tag comes back in callbackTHAlertView and tells which question was answered.
enum AlertTag { kConfirmSale = 343, kConfirmCash = 78625, kConfirmRestaurant = 78626 };

// Stretches an offset from the middle of the ring by 1.6: onRing(51, 65) gives {81.6, 104}.
constexpr Point onRing(float x, float y)
{
    constexpr float kSpacing = 1.6f;
    return {x * kSpacing, y * kSpacing};
}

// In the order of OBJECT_MENU_BUTTONS
const Button<ObjectMenuPanel> kRing[] = {
    {"edit_circleBtnRotate", onRing(1, -75), &ObjectMenuPanel::DoTurnButton, Anchor::kMiddle,
     TutorialTag::kMenuTurn},
    {"edit_circleBtnOk", onRing(51, 65), &ObjectMenuPanel::DoOkButton, Anchor::kMiddle,
     TutorialTag::kMenuConfirm},
    {.name = "edit_circleBtnInven",
     .at = onRing(-71, -23),
     .call = &ObjectMenuPanel::DoStoreButton,
     .anchor = Anchor::kMiddle,
     .sound = kSilent},
    {"edit_circleBtnSell", onRing(71, -23), &ObjectMenuPanel::DoSellButton, Anchor::kMiddle},
    {"edit_circleBtnBack", onRing(-51, 65), &ObjectMenuPanel::DoCancelButton, Anchor::kMiddle},
};

bool inTutorial() { return gameManager()->isTutorial(); }

bool canTurn(OBJECT_TYPE type) { return type != otEmptyField && type != otCrop && type != otTile; }
bool isScenery(OBJECT_TYPE type) { return type == otBackground || type == otFieldScenery; }
bool isOneOfAKind(OBJECT_TYPE type) { return type == otMyHouse || type == otCookRoom; }

// Relies on the order of the type codes: a type inserted between otEmptyField and otVault counts
// as having a work cycle.
bool hasWorkCycle(OBJECT_TYPE type)
{
    return (type >= otEmptyField && type <= otVault) || type == otThemePark;
}

// What grows, produces or is being built has to finish before it can be stored or sold.
bool isAtWork(OBJECT_TYPE type, int state)
{
    if (!hasWorkCycle(type)) return false;
    // A tree that waits for water counts as idle and can still be stored or sold; other types in
    // this state are at work.
    if (state == osWater) return type != otTree;
    // A withered vault is not at work, which is how DoSellButton can get one and offer it for 0.
    if (state == osWither) return type != otVault;
    // The range depends on the order of the state codes; osWatering and osBuilding are named
    // separately.
    return (state >= osSeed && state <= osComplete) || state == osWatering || state == osBuilding;
}

}  // namespace

// Returns null for a type without a panel, and also when initWithInfo refuses an object that is
// null or has no record, so the caller has to check.
Ref<ObjectMenuPanel> ObjectMenuPanel::createObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object)
{
    Ref<ObjectMenuPanel> menu;
    if (type == kPlace) menu = make<ObjectPlacePanel>();
    if (type == kEdit) menu = make<ObjectEditPanel>();
    if (type == kInstall) menu = make<ObjectInstallPanel>();
    return menu && menu->initWithInfo(object) ? menu : nullptr;
}

bool ObjectMenuPanel::initWithInfo(TillhavenObject* object)
{
    if (!object || !object->getMapObj()) return false;
    object_ = object;
    setAnchorPoint(Anchor::kMiddle);
    circle_ = place(this, "edit_circleBg@2x.png", {0, 0}, Anchor::kMiddle);

    auto menu = make<Menu>();
    for (size_t i = 0; i < buttons_.size(); ++i) {
        // Entries go in one at a time, so that a button which could not be made leaves its own
        // slot empty and the others keep the index that matches their code.
        for (auto& button : makeButtons(this, this, {kRing[i]})) {
            buttons_[i] = button;
            menu->addChild(button);
        }
    }
    addChild(menu);
    // Has to follow the loop, because it switches buttons off through buttons_.
    DoInitialMenu(*object->getMapObj());
    return true;
}

// The base rules: ObjectInstallPanel adds to them, ObjectEditPanel replaces them. For scenery all
// five buttons end up disabled.
void ObjectMenuPanel::DoInitialMenu(const MapObj& record)
{
    enable({kCancel, kStore, kSell}, false);
    if (!canTurn(record.getObjType())) enabledMenu(kTurn, false);
    if (isScenery(record.getObjType())) enable({kTurn, kOk}, false);
}

// Codes outside 0 to kButtons - 1 are ignored.
void ObjectMenuPanel::enabledMenu(OBJECT_MENU_BUTTONS button, bool enabled)
{
    if (button >= 0 && button < kButtons) callIf(buttons_[button].get(), &MenuItem::setEnabled, enabled);
}

void ObjectMenuPanel::enable(std::initializer_list<OBJECT_MENU_BUTTONS> buttons, bool enabled)
{
    for (auto button : buttons) enabledMenu(button, enabled);
}

// Pays no attention to the rules of DoInitialMenu: with true it also switches on buttons that were
// switched off there.
void ObjectMenuPanel::setMenuIsEnabled(bool enabled)
{
    enable({kTurn, kOk, kStore, kSell, kCancel}, enabled);
}

// True only for the first caller, as std::exchange sets busy_ and returns its old value. Without
// an object the && stops early and busy_ stays as it was. A handler that gives up after this must
// call setBusy(false), or later actions are refused.
bool ObjectMenuPanel::beginAction() { return object_ && !std::exchange(busy_, true); }

bool ObjectMenuPanel::circleBoxTouch(Point inWorld) const
{
    // The circle is a child of this layer, so its box is in layer coordinates and the world point
    // has to be converted first.
    return circle_ && circle_->getBoundingBox().contains(convertToNodeSpace(inWorld));
}

void ObjectMenuPanel::closeMenuPanel()
{
    constexpr float kTime = 0.25f;
    auto toMiddle = [] { return easeBackIn(moveTo(kTime, {0, 0})); };
    for (auto& button : buttons_) {
        if (button) button->runAction(toMiddle());
    }
    if (circle_) circle_->runAction(together({easeBackIn(scaleTo(kTime, 0.1f)), toMiddle()}));
    // Waits as long as the buttons need to reach the middle, so that the ring is not removed
    // halfway through the movement.
    runAction(sequence({delay(kTime), call({uiManager(), &UIManager::removeObjectMenu})}));
}

void ObjectMenuPanel::DoTurnButton()
{
    // Only reads busy_ and does not set it, so the object can be turned repeatedly, but not while
    // another action runs.
    if (!busy_) callIf(getTHObj(), &TillhavenObject::turnFieldItem);
}

void ObjectMenuPanel::DoCancelButton()
{
    if (!beginAction()) return;
    enable({kTurn, kOk}, false);
    uiManager()->releaseEditMode();
}

// ---------------------------------------------------------------- Moving

void ObjectEditPanel::DoInitialMenu(const MapObj& record)
{
    OBJECT_TYPE type = record.getObjType();
    if (!canTurn(type)) enabledMenu(kTurn, false);
    if (isOneOfAKind(type) || isAtWork(type, record.getState())) enable({kStore, kSell}, false);
    if (isOneOfAKind(type) && inTutorial()) enabledMenu(kCancel, false);
    // With a work cycle but nothing in progress, the object can be sold but not stored. Trees are
    // exempt.
    if (hasWorkCycle(type) && type != otTree && record.getState() == osEmpty) enabledMenu(kStore, false);
}

void ObjectEditPanel::DoOkButton()
{
    Ref<TillhavenObject> object = getTHObj();
    if (!object) return;
    // The house skips the isPlace() check and keeps its buttons enabled.
    if (object->getMapObj()->getObjType() != otMyHouse) {
        if (!object->isPlace()) {
            THAlertView::notify(localeText("2071"));
            return;
        }
        enable({kStore, kSell, kTurn, kCancel}, false);
    }
    object->editOK();
    // Only an upgrade preview goes on from here. The mode changes first, so that releaseEditMode
    // already starts with kConfirmed.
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
        // This button is silent in kRing, so the click is heard only when the object can be
        // stored.
        click();
        object->storeFieldItem();
    } else {
        object->closeEditPanel();
        THAlertView::notify(localeText("2073"));
    }
}

void ObjectEditPanel::DoSellButton()
{
    if (!beginAction()) return;
    const MapObj* record = getTHObj()->getMapObj();
    bool expiredVault = record->getObjType() == otVault && record->getState() == osWither;
    sellPrice_ = expiredVault ? 0 : record->getSell_gamecash();
    // Widened to 64 bits before adding: 2,000,000,000 gold plus a price of 200,000,000 would not
    // fit into a 32-bit int. A sum of exactly kMostGold is still allowed.
    if (int64_t{dataManager()->getUserGold()} + sellPrice_ > kMostGold) {
        THAlertView::notify(localeText("4093", getCurrencyFormat(kMostGold)));
        setBusy(false);
    } else {
        THAlertView::ask(localeText("2076", getCurrencyFormat(sellPrice_)), this, kConfirmSale);
    }
}

void ObjectEditPanel::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    Ref<TillhavenObject> object = getTHObj();
    // Sells at the price kept from the question, so the owner gets the amount that was shown. Any
    // other answer frees the ring for the next action.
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

// ---------------------------------------------------------------- From the storage

void ObjectInstallPanel::DoInitialMenu(const MapObj& record)
{
    ObjectMenuPanel::DoInitialMenu(record);
    // The base rules leave scenery no enabled button, so the circle is hidden as well.
    if (circle_ && isScenery(record.getObjType())) circle_->setVisible(false);
}

void ObjectInstallPanel::DoOkButton()
{
    Ref<TillhavenObject> object = getTHObj();
    if (!object) return;
    if (object->isPlace()) {
        // The base rules have already disabled kStore and kSell, so these two are what remains.
        enable({kTurn, kCancel}, false);
        object->installOK();
    } else {
        THAlertView::ask(localeText("2071"), nullptr);
    }
}

// ---------------------------------------------------------------- From the shop

void ObjectPlacePanel::DoOkButton()
{
    Ref<TillhavenObject> object = getTHObj();
    // beginAction comes last, because a tap while the object is not placeable would otherwise set
    // busy_ and block the next try.
    if (!object || !object->isPlace() || !beginAction()) return;
    if (inTutorial()) return object->placeOK();

    enable({kTurn, kCancel}, false);
    int cash = object->getMapObj()->getBuy_hardcash();
    // A free object is placed without a question, except the cook room. A price of 5 asks with
    // kConfirmCash, a cook room at 0 asks with kConfirmRestaurant.
    if (cash <= 0 && object->getMapObj()->getObjType() != otCookRoom) return object->placeOK();
    // Both ways out of the question switch this on again: OK in the callback, everything else in
    // backKeyAlertViewCloseState.
    uiManager()->setMenuEnable(false);
    THAlertView::ask(localeText(cash > 0 ? "0333" : "0446", getCurrencyFormat(cash)), this,
                     cash > 0 ? kConfirmCash : kConfirmRestaurant);
}

void ObjectPlacePanel::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (tag != kConfirmCash && tag != kConfirmRestaurant) return;
    if (button != AlertButton::kOk) return backKeyAlertViewCloseState();
    uiManager()->setMenuEnable(true);
    if (Ref<TillhavenObject> object = getTHObj()) object->placeOK();
}

void ObjectPlacePanel::backKeyAlertViewCloseState()
{
    uiManager()->setMenuEnable(true);
    enable({kTurn, kCancel}, true);
    // Without this, beginAction would refuse the next tap on OK.
    setBusy(false);
}
