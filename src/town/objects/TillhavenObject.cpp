/*
 * Holds what all placed objects share: the record, the footprint and rectangles, the pulse,
 * redrawing and the action icon. Each object works on its own copy of the record, and subclasses
 * supply pulse and initStateView. They report a new stage through showStage or redrawAs, which
 * write the record first and then rebuild the view from it.
 */
#include "town/objects/TillhavenObject.h"

#include <cmath>

#include "data/records/social/ReviveData.h"
#include "data/util/Bounds.h"
#include "hud/panels/ObjectEcoInfoPanel.h"
#include "hud/panels/ObjectInfoPanel.h"
#include "hud/panels/ObjectProductionStatePanel.h"
#include "hud/panels/RevivalPanels.h"
#include "town/icons/AnimationIcon.h"
#include "town/objects/HitRangeManager.h"
#include "town/objects/ObjectRectTile.h"
#include "town/objects/ObjectRules.h"

namespace {

constexpr int kGroundDepth = 10000;  // objects on the ground are drawn over those in the sky
constexpr int kSowAlert = 87644;

}  // namespace

// Starts with a blank record because setMapObj keeps the old one when it can't copy the new, so
// mapObj_ is not null even then.
TillhavenObject::TillhavenObject(MapObj* record) : mapObj_(make<MapObj>()) { setMapObj(record); }

TillhavenObject::~TillhavenObject()
{
    drop(statePanel_);
    drop(revivalPicket_);
    drop(revivalPhoto_);
    drop(ecoInfoPanel_);
    drop(objectInfoPanel_);
    drop(baseTileDelegate_);
}

bool TillhavenObject::init()
{
    if (!Sprite::init()) return false;
    if (type() == otLandMark) dataManager()->updateExtendObjectInfo(mapObj_);
    measureFootprint();
    return true;
}

void TillhavenObject::onEnter()
{
    doSetOldLoc();
    initStateView();
}

// Does nothing when the catalogue doesn't know the record.
void TillhavenObject::setMapObj(MapObj* record)
{
    // The record is replaced and not altered, so a pointer taken from getMapObj() earlier no
    // longer follows this object.
    if (Ref<MapObj> copy = MapObj::mapObjWithMapObj(record)) mapObj_ = copy;
}

int TillhavenObject::type() const { return mapObj_->getObjType(); }
int TillhavenObject::state() const { return mapObj_->getState(); }
void TillhavenObject::setState(int state) { mapObj_->setState(state); }

// ---------------------------------------------------------------- Place

void TillhavenObject::setMapOrderIndex(int index)
{
    // Index 5 stays 5 in the sky and becomes 10005 on the ground.
    mapOrderIndex_ = type() == otSky ? index : index + kGroundDepth;
}

void TillhavenObject::measureFootprint()
{
    thWidth_ = boundedCell(mapObj_->getObjWidth());
    thHeight_ = boundedCell(mapObj_->getObjHeight());
    // A flipped object of 3 by 2 tiles covers 2 by 3. The sizes are stored already swapped, so
    // they must be measured again after a flip.
    if (mapObj_->getIsFliped()) std::swap(thWidth_, thHeight_);
}

float TillhavenObject::getHeight() const
{
    return float(HitRangeManager::shareInstance()->getObjectHeight(getSpriteFrameName(true)));
}

Rect TillhavenObject::getObjectRect() const
{
    float height = getHeight();
    return rectAround(pictureOffset(), std::floor(anchorHeight(height) / 2), height);
}

Rect TillhavenObject::getObjectRectName(const std::string& picture) const
{
    float height = getHeight();
    return rectAround(offsetOf(picture), height / 2, height);
}

// Crops with seed pictures of their own keep their bubble at one height while they grow.
float TillhavenObject::anchorHeight(float usual) const
{
    constexpr int kOwnSeedPictures = 1;
    // The caller halves this, so the rectangle starts 14 above the offset, however tall the
    // picture is.
    return mapObj_->getSeed_type() == kOwnSeedPictures ? 28 : usual;
}

Rect TillhavenObject::rectAround(Point offset, float top, float pictureHeight) const
{
    Point at = getPosition();
    // Takes 22 units per tile to each side. For 2 by 1 tiles at (100, 50), with a vertical offset
    // of 10, a top of 20 and a picture 40 high, this gives x 56, y 80, width 66 and height 52. The
    // horizontal offset plays no part.
    return {at.x - 22.0f * thWidth_, at.y + offset.y + top, 22.0f * (thWidth_ + thHeight_),
            offset.y + pictureHeight / 2 + 22};
}

// ---------------------------------------------------------------- Time

void TillhavenObject::onPulse()
{
    // An object that ignores the pulse stays registered, so it needn't join again afterwards.
    if (!ignorePulse_) pulse();
}

void TillhavenObject::joinPulse() { gameManager()->registPulse(this); }
void TillhavenObject::leavePulse() { gameManager()->unRegistPulse(this); }

void TillhavenObject::showStage(int stage, int state)
{
    // The construction step doubles as a note of the stage last drawn, which saves a redraw at
    // every pulse. When the stage is the same, the state isn't written either.
    if (mapObj_->getConstructionStep() != stage) redrawAs(stage, state);
}

void TillhavenObject::redrawAs(int stage, int state)
{
    // Step and state come before the view, which chooses its picture by them.
    mapObj_->setConstructionStep(stage);
    setState(state);
    initStateView();
}

// ---------------------------------------------------------------- Actions

void TillhavenObject::startIcon(Ref<AnimationIcon> icon, int tag)
{
    // An object has one action icon at a time, so a new one ends the old.
    removeIcon();
    actionIcon_ = std::move(icon);
    addChild(actionIcon_, kIconZ, tag);
}

void TillhavenObject::removeIcon() { drop(actionIcon_); }

void TillhavenObject::completeNow()
{
    SoundUtil::playSound("effect_SeedDown");
    userState()->completeNow(this);
}

bool TillhavenObject::hasEnoughStuff() const
{
    const Array *ids = mapObj_->getFood_ids(), *counts = mapObj_->getFood_counts();
    for (int i = 0; i < ids->count(); ++i) {
        // The two lists run in parallel: the id at place i needs the count at place i. With 2 in
        // the inventory and 3 needed the answer is no; an empty list is always satisfied.
        if (dataManager()->existItemInInven(ids->textAt(i)) < toInt(counts->textAt(i))) return false;
    }
    return true;
}

// An object that teaches beginners gives no experience to players above the beginners' level.
void TillhavenObject::dropBeginnersExp()
{
    // Changes only this object's copy of the record.
    if (isOutgrown(mapObj_->getObjID(), dataManager()->getMyLevel())) mapObj_->setExp_harvesting(0);
}

void TillhavenObject::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    // Other alerts and other buttons are ignored.
    if (tag == kSowAlert && button == AlertButton::kOk) sowing();
}
