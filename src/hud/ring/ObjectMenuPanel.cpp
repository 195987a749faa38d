/*
 * Builds the ring of five buttons around an object and holds what its three variants share:
 * switching buttons on and off, the busy flag and the closing animation. createObjectMenu picks
 * the variant, and initWithInfo makes the buttons before it lets the variant's DoInitialMenu
 * switch some off. Presses then reach the virtual Do methods. The object is held weakly, so these
 * methods have to cope with its being gone.
 */
#include "hud/ring/ObjectMenuPanel.h"

#include "data/codes/TutorialSteps.h"
#include "data/records/MapObj.h"
#include "engine/core/CallIf.h"
#include "game/rules/UserStateManager.h"
#include "hud/ring/ObjectEditPanel.h"
#include "hud/ring/ObjectInstallPanel.h"
#include "hud/ring/ObjectPlacePanel.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using namespace ObjectMenu;

namespace {

// Spreads the positions away from the centre: onRing(51, 65) gives (81.6, 104).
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

}  // namespace

Ref<ObjectMenuPanel> ObjectMenuPanel::createObjectMenu(OBJECT_MENU_TYPE type, TillhavenObject* object)
{
    Ref<ObjectMenuPanel> menu;
    if (type == kPlace) menu = make<ObjectPlacePanel>();
    if (type == kEdit) menu = make<ObjectEditPanel>();
    if (type == kInstall) menu = make<ObjectInstallPanel>();
    // An unknown type, a null object or an object without a record gives null instead of a
    // half-built ring.
    return menu && menu->initWithInfo(object) ? menu : nullptr;
}

bool ObjectMenuPanel::initWithInfo(TillhavenObject* object)
{
    if (!object || !object->getMapObj()) return false;
    object_ = object;
    setAnchorPoint(Anchor::kMiddle);
    circle_ = place(this, "edit_circleBg@2x.png", {0, 0}, Anchor::kMiddle);

    auto menu = make<Menu>();
    // The index serves both kRing and buttons_, whose size is kButtons. A new button needs an
    // entry in both lists at the same index, or this loop reads past the end of kRing.
    for (size_t i = 0; i < buttons_.size(); ++i) {
        for (auto& button : makeButtons(this, this, {kRing[i]})) {
            buttons_[i] = button;
            menu->addChild(button);
        }
    }
    addChild(menu);
    // Has to follow the loop, as it works on the buttons stored there. The panel is fully
    // constructed by now, so the call reaches the variant's override.
    DoInitialMenu(*object->getMapObj());
    return true;
}

void ObjectMenuPanel::DoInitialMenu(const MapObj& record)
{
    enable({kCancel, kStore, kSell}, false);
    if (!canTurn(record.getObjType())) enabledMenu(kTurn, false);
    if (record.isScenery()) enable({kTurn, kOk}, false);
}

void ObjectMenuPanel::enabledMenu(OBJECT_MENU_BUTTONS button, bool enabled)
{
    // kButtons is the count and not a button, so it is turned away along with values out of range.
    if (button >= 0 && button < kButtons) callIf(buttons_[button].get(), &MenuItem::setEnabled, enabled);
}

void ObjectMenuPanel::enable(std::initializer_list<OBJECT_MENU_BUTTONS> buttons, bool enabled)
{
    for (auto button : buttons) enabledMenu(button, enabled);
}

void ObjectMenuPanel::setMenuIsEnabled(bool enabled)
{
    enable({kTurn, kOk, kStore, kSell, kCancel}, enabled);
}

// The exchange sets the flag and returns its old value: the first press gets true, a second one
// false. Without an object the flag isn't touched.
bool ObjectMenuPanel::beginAction() { return object_ && !std::exchange(busy_, true); }

bool ObjectMenuPanel::circleBoxTouch(Point inWorld) const
{
    // The circle's box is in the panel's coordinates, so the touch is converted to them first.
    return circle_ && circle_->getBoundingBox().contains(convertToNodeSpace(inWorld));
}

void ObjectMenuPanel::closeMenuPanel()
{
    constexpr float kTime = 0.25f;
    busy_ = true;  // a second press, or the back key, would take the object off the field
    // Makes a new action on each call, so that no two nodes share one.
    auto toMiddle = [] { return easeBackIn(moveTo(kTime, {0, 0})); };
    for (auto& button : buttons_) {
        if (button) button->runAction(toMiddle());
    }
    if (circle_) circle_->runAction(together({easeBackIn(scaleTo(kTime, 0.1f)), toMiddle()}));
    // Waits as long as the animation runs, so the ring is removed when it has shrunk.
    runAction(sequence({delay(kTime), call({uiManager(), &UIManager::removeObjectMenu})}));
}

void ObjectMenuPanel::DoTurnButton()
{
    // Turning respects the flag but doesn't claim it, so the player can turn the object several
    // times in a row.
    if (!busy_) callIf(getTHObj(), &TillhavenObject::turnFieldItem);
}

void ObjectMenuPanel::DoCancelButton()
{
    if (!beginAction()) return;
    enable({kTurn, kOk}, false);
    uiManager()->releaseEditMode();
}
