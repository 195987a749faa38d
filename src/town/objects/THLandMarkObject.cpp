/*
 * Opens the landmark's panel on a tap and holds on to it until it is removed. Closing asks the
 * panel to close itself, while removing drops the reference and refreshes the menu mode.
 */
#include "town/objects/THLandMarkObject.h"

#include "hud/landmark/LandMarkObjectInfoPanel.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/Kit.h"

THLandMarkObject::THLandMarkObject(MapObj* record) : THObject(record) {}

THLandMarkObject::~THLandMarkObject() { drop(panel_); }

void THLandMarkObject::touchAction()
{
    if (!uiManager()->isVisiting()) showObjectInfoPanel();
}

void THLandMarkObject::showObjectInfoPanel()
{
    // Keeps a second call from leaving two panels.
    drop(panel_);
    click();
    auto panel = make<LandMarkObjectInfoPanel>();
    panel_ = panel;
    panel->doInitial(this);
    panel->show();
    uiManager()->setViewMode(ViewMode::kLandmarkInfo);
}

void THLandMarkObject::closeObjectInfoPanel()
{
    // The local reference keeps the panel alive if closing it leads to removeObjectInfoPanel.
    if (Ref<LandMarkObjectInfoPanel> panel = panel_) panel->doClose();
}

void THLandMarkObject::removeObjectInfoPanel()
{
    if (!panel_) return;
    drop(panel_);
    hideBodyWhenFlat();
    uiManager()->viewMenuModeChange();
}
