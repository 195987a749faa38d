/*
 * Moves the two ground marks of a carried villager: the shadow grows and shrinks, the icon bobs up
 * and down. Both use `swing`, which keeps at most one tagged endless action per mark.
 */
#include "villager/walking/VillagerShadow.h"

#include "ui/kit/Kit.h"

namespace {
constexpr int kSwingTag = 9999;
constexpr float kSwing = 0.5f;
}  // namespace

bool VillagerGroundMark::initWithFile(const std::string& picture)
{
    return place(this, picture, {0, 0}, Anchor::kMiddle) != nullptr;
}

void VillagerGroundMark::swing(ActionRef way)
{
    stopMoving();
    // One round takes a second: half a second out and half a second back.
    ActionRef swinging = forever(sequence({easeOut(way, 0.5f), easeOut(way->reversed(), 0.5f)}));
    swinging->setTag(kSwingTag);
    runAction(swinging);
    setIsMove(true);
}

void VillagerGroundMark::stopMoving()
{
    if (getIsMove()) stopActionByTag(kSwingTag);
    setIsMove(false);
}

void VillagerShadow::shadowAniStart() { swing(scaleBy(kSwing, 2)); }

void VillagerShadow::updateLoc(Point ground)
{
    setPosition(ground + Point{0, 25});
    if (getIsMove()) shadowAniStart();
}

bool VillagerMoveIcon::initWithFile(const std::string& picture)
{
    setEnable(false);
    return VillagerGroundMark::initWithFile(picture);
}

void VillagerMoveIcon::iconAniStart()
{
    if (!getIsMove()) swing(moveBy(kSwing, {0, -10}));
}

void VillagerMoveIcon::updateLoc(Point ground)
{
    // `iconAniStart` skips an icon that is already moving, so the old swing must end before a new
    // one can start from the new place.
    stopMoving();
    setPosition(ground);
    iconAniStart();
}
