/*
 * Takes a window about one object from opening to removal. build has to come first, as it creates
 * the panel; show then disables the menu and adds the window to the UI. doClose starts the
 * shrinking, and removeView follows through leaveObject, which enables the menu again and tells
 * the object to drop its window.
 */
#include "hud/panels/ObjectWindow.h"

#include "data/codes/TutorialSteps.h"
#include "data/records/MapObj.h"
#include "engine/core/CallIf.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/IndicatorView.h"
#include "ui/screens/UIManager.h"

ObjectWindow::ObjectWindow(int layerTag) : layerTag_(layerTag) {}
ObjectWindow::~ObjectWindow() = default;

void ObjectWindow::build(TillhavenObject* object, const std::string& panelPicture)
{
    constexpr int kPanelTag = 1, kPanelZ = 10;
    object_ = object;
    firstRecord_ = object->getMapObj();
    ModalView::init(panelPicture);
    panel()->setTag(kPanelTag);
    panel()->setZOrder(kPanelZ);
}

// The button has no sound, because doClose plays it, also when the window closes by itself.
void ObjectWindow::addClose(Spot at, Point anchor)
{
    addButton(panel(), this,
              {.name = "C_btnClose",
               .at = at,
               .call = &ObjectWindow::doClose,
               .anchor = anchor,
               .tag = TutorialTag::kPanelButton,
               .sound = kSilent},
              kContentZ);
}

MapObj* ObjectWindow::record() const { return object_ ? object_->getMapObj() : firstRecord_.get(); }

void ObjectWindow::show()
{
    constexpr int kZ = 100;
    uiManager()->setMenuEnable(false);
    // A window that is already closing must not grow against its own shrinking.
    if (!closing_) grow();
    uiManager()->addUIChild(this, kZ, layerTag_);
    blockFirstMoment(this);
}

void ObjectWindow::doClose()
{
    // Only the first call gets through, so a second tap or the back key cannot start another
    // shrink.
    if (std::exchange(closing_, true)) return;
    click();
    callIf(alert_.get(), &THAlertView::close);
    shrink({this, &ObjectWindow::removeView});
}

void ObjectWindow::removeView() { leaveObject(&TillhavenObject::removeObjectInfoPanel); }

void ObjectWindow::leaveObject(void (TillhavenObject::*drop)(), bool townTouchable)
{
    // Has to come before the search by tag, which could otherwise find this window itself.
    removeFromParent();
    // While this window faded, the object may have opened its next window, which must stay.
    auto* next = as<ObjectWindow>(uiManager()->getUIChildByTag(layerTag_));
    if (!next && townTouchable) uiManager()->setMenuEnable(true);
    if (!next || next->object() != object()) callIf(object(), drop);
}
