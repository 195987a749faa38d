// The panels that a placed object opens over itself.
#include "data/records/social/ReviveData.h"
#include "engine/core/CallIf.h"
#include "hud/panels/ObjectEcoInfoPanel.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "hud/panels/ObjectProductionStatePanel.h"
#include "hud/panels/RevivalPanels.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/ObjectRules.h"
#include "town/objects/TillhavenObject.h"

namespace {

constexpr int kEcoPanelTag = 116;
constexpr float kEcoPanelSeconds = 2;

}  // namespace

// Lets the template `drop` in the header work without knowing TownPanelLayer. `drop` empties the
// member before it calls this, so code that runs during the removal already finds null there.
void TillhavenObject::takeOff(Ref<Node> node) { TownPanelLayer::takeOff(std::move(node)); }

// ---------------------------------------------------------------- The bubble

void TillhavenObject::initObjectStatePanel(bool animate)
{
    if (uiManager()->isVisiting()) return;
    drop(statePanel_);
    // The old bubble may have been dropped in the middle of its closing animation, which would
    // have left the flag false and the new bubble impossible to close.
    statePanelClosable_ = true;
    statePanel_ = make<ObjectProductionStatePanel>(this, animate);
    uiManager()->addStatePanel(statePanel_);
    statePanel_->startAnimation();
}

void TillhavenObject::closeObjectStatePanel()
{
    // Freshly sown crops and trees lose their bubble at once, without the animation.
    if (state() == osSeed && isOneOf(type(), {otCrop, otTree})) return DoCloseObjectStatePanel();
    if (!statePanel_ || !statePanelClosable_) return;
    // Cleared while the animation runs, so that a second call can't start it again.
    // DoCloseObjectStatePanel sets it back at the end.
    statePanelClosable_ = false;
    statePanel_->runAction(sequence({easeOut(together({scaleBy(0.2f, 1.2f), fadeOut(0.2f)}), 3),
                                     call({this, &TillhavenObject::DoCloseObjectStatePanel})}));
}

void TillhavenObject::DoCloseObjectStatePanel()
{
    drop(statePanel_);
    statePanelClosable_ = true;
    // In the flat view the body may have been shown only for the time of the panel, so it is
    // hidden again.
    hideBodyWhenFlat();
}

// Used by `viewObjectPanel`. An object has a bubble only while it waits for the player.
void TillhavenObject::showBubble(bool show, bool waits)
{
    // Without `show` the bubble goes at once, whatever `waits` says. An object that no longer
    // waits gets the closing animation.
    if (!show)
        DoCloseObjectStatePanel();
    else if (waits)
        initObjectStatePanel(true);
    else
        closeObjectStatePanel();
}

// ---------------------------------------------------------------- Name and eco points

void TillhavenObject::openObjectEcoInfoPanel()
{
    // In the player's own town a touch only brings out the body in the flat view. On a visit it
    // shows the name, unless a revival picket is there.
    if (!uiManager()->isVisiting())
        showBodyWhenFlat();
    else if (!revivalPicket_)
        viewObjectEcoInfoPanel();
}

// For objects that have no other panel. They show their name in the player's own town too.
void TillhavenObject::openEcoInfoAnywhere()
{
    // Names the base class, so that an override of openObjectEcoInfoPanel can call this method
    // without ending up in itself again. On a visit this call has already done the work.
    TillhavenObject::openObjectEcoInfoPanel();
    if (!uiManager()->isVisiting()) viewObjectEcoInfoPanel();
}

void TillhavenObject::viewObjectEcoInfoPanel()
{
    if (inMode({MenuMode::kEdit, MenuMode::kSow, MenuMode::kInventory}) || isPreview()) return;
    initObjectEcoInfoPanel();
    // Must follow initObjectEcoInfoPanel, which cancels any timer through
    // removeObjectEcoInfoPanel.
    scheduleOnce(&TillhavenObject::closeObjectEcoInfoPanel, kEcoPanelSeconds);
}

void TillhavenObject::initObjectEcoInfoPanel()
{
    removeObjectEcoInfoPanel();
    ecoInfoPanel_ = make<ObjectEcoInfoPanel>();
    ecoInfoPanel_->initWithInfo(mapObj_);
    uiManager()->doOpenObjectEcoInfoPanel(this, ecoInfoPanel_, kEcoPanelTag);
}

void TillhavenObject::removeObjectEcoInfoPanel()
{
    // Without this, the timer of an earlier panel would close a newer one. If panels open at 0 and
    // at 1.5 seconds, the second now stays until 3.5 instead of going at 2.
    unschedule(&TillhavenObject::closeObjectEcoInfoPanel);
    drop(ecoInfoPanel_);
}

// ---------------------------------------------------------------- The info popup

void TillhavenObject::showObjectInfoPanel()
{
    SoundUtil::playSound("UI_notice_choose");
    openInfoPanel(false);
}

void TillhavenObject::showRequireStuffPanel() { openInfoPanel(true); }

void TillhavenObject::openInfoPanel(bool lacksIngredients)
{
    removeObjectInfoPanel();
    auto panel = make<ObjectInfoPanel>();
    // Stored before doInitial, so getObjectInfoPanel already finds the panel while it is being set
    // up. The local reference keeps it alive until show has returned.
    objectInfoPanel_ = panel;
    panel->doInitial(this, lacksIngredients);
    panel->show();
}

void TillhavenObject::updateObjectInfoPanel(int64_t secondsLeft)
{
    // The local reference keeps the panel alive even if an update leads to removeObjectInfoPanel.
    Ref<ObjectInfoPanel> panel = objectInfoPanel_;
    if (!panel) return;
    panel->updateTimer(secondsLeft);
    if (type() == otVault) panel->updateLimit();
}

void TillhavenObject::closeObjectInfoPanel()
{
    Ref<ObjectInfoPanel> panel = objectInfoPanel_;
    if (!panel) return;
    // Only starts the closing. The member stays set until the panel calls removeObjectInfoPanel.
    panel->doClose();
    uiManager()->closePasswordPad(this);
}

void TillhavenObject::removeObjectInfoPanel()
{
    // Without a panel nothing happens, so a repeated call doesn't hide the body a second time.
    if (!objectInfoPanel_) return;
    drop(objectInfoPanel_);
    hideBodyWhenFlat();
}

// ---------------------------------------------------------------- Revival

void TillhavenObject::showRevivalPicket()
{
    // An object has one picket at most, so an earlier one goes without its closing animation.
    closeRevivalPicket();
    revivalPicket_ = make<RevivalPicket>();
    revivalPicket_->initWithTHObj(this);
    uiManager()->addStatePanel(revivalPicket_);
}

void TillhavenObject::removeRevivalPicket() { callIf(revivalPicket_.get(), &RevivalPicket::closeAnimation); }
void TillhavenObject::closeRevivalPicket() { drop(revivalPicket_); }
void TillhavenObject::doShowRevivalPicket(bool visible)
{
    callIf(revivalPicket_.get(), &Node::setVisible, visible);
}

void TillhavenObject::showRevivalPhoto(const ReviveData* reviver)
{
    // Without a reviver, an earlier photo and its data stay as they are.
    if (!reviver) return;
    // Must be set first, because the three getters below read from it. It outlives the photo:
    // closeRevivalPhoto doesn't clear it.
    reviveData_ = reviver;
    showRevivalPhoto(getReviveLevel(), getReviveUrl(), getReviveFUID());
}

void TillhavenObject::showRevivalPhoto(int level, const std::string& picture, const std::string& userId)
{
    // This overload leaves reviveData_ alone, so the getters don't report the values passed here.
    closeRevivalPhoto();
    revivalPhoto_ = make<RevivalPhoto>();
    revivalPhoto_->initWithTHObj(this, level, picture, userId);
    uiManager()->addStatePanel(revivalPhoto_);
}

void TillhavenObject::removeRevivalPhoto() { callIf(revivalPhoto_.get(), &RevivalPhoto::closeAnimation); }
void TillhavenObject::closeRevivalPhoto() { drop(revivalPhoto_); }
void TillhavenObject::doShowRevivalPhoto(bool visible)
{
    callIf(revivalPhoto_.get(), &Node::setVisible, visible);
}

std::string TillhavenObject::getReviveUrl() const { return callIf(reviveData_.get(), &ReviveData::getFPic); }
std::string TillhavenObject::getReviveFUID() const { return callIf(reviveData_.get(), &ReviveData::getFUID); }
int TillhavenObject::getReviveLevel() const { return callIf(reviveData_.get(), &ReviveData::getLevel); }
