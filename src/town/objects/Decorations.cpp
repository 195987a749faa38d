/*
 * Animates decorations and adapts touch and flat view for those in the sky. Starting, reloading
 * and switching the animation go through the base class first, except that a balloon loads just
 * its shadow as a part, while its body is moved up and down by a tagged action.
 */
#include "town/objects/Decorations.h"

#include <cmath>

#include "data/codes/AnimationKinds.h"
#include "town/objects/ObjectRectTile.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/Kit.h"

namespace {

constexpr int kBobTag = 100;
constexpr float kBobHeight = 11, kBobSeconds = 0.76f;

}  // namespace

void THObject::initStateView()
{
    initObjectBodyView();
    // A preview stands still.
    if (!isPreview()) initAnimation();
}

void THObject::initAnimation()
{
    TillhavenObject::initAnimation();
    if (bobs()) doBalloonMove();
}

void THObject::reloadAnimation()
{
    if (animationKind() == AnimationKind::kBalloon)
        loadParts("Balloon_Shadow", false);
    else
        TillhavenObject::reloadAnimation();
}

bool THObject::bobs() const { return hasParts() && getBody() && animationKind() == AnimationKind::kBalloon; }

void THObject::enableAnimation(bool on)
{
    TillhavenObject::enableAnimation(on);
    if (!bobs()) return;
    if (on)
        doBalloonMove();
    else
        getBody()->stopActionByTag(kBobTag);
}

void THObject::doBalloonMove()
{
    Sprite* body = getBody();
    if (!body) return;
    // The path is worked out from the picture's offset, mirrored for a flipped object, and not
    // from where the body is now. A restart in mid-air therefore doesn't shift it.
    Point rest = pictureOffset();
    if (getMapObj()->getIsFliped()) rest.x = -rest.x;
    rest = lifted(rest);
    body->stopActionByTag(kBobTag);
    body->runAction(
            forever(sequence({moveTo(kBobSeconds, rest + Point{0, kBobHeight}), moveTo(kBobSeconds, rest)})))
        ->setTag(kBobTag);
}

void THObject::placeOK()
{
    setState(osComplete);
    TillhavenObject::placeOK();
}

void THObject::installOK()
{
    setState(osComplete);
    TillhavenObject::installOK();
}

// ---------------------------------------------------------------- In the sky

Rect THSkyObject::getObjectRect() const
{
    // A footprint of 2 by 3 reaches from -44 to 66 around the position, which gives a side of 110.
    float side = 22.0f * (getThWidth() + getThHeight());
    float top = pictureOffset().y + std::floor(anchorHeight(22.0f * getThHeight()) / 2);
    return {getPosition() + Point{-22.0f * getThWidth(), top}, {side, side}};
}

// While the object is edited, its touch area is larger, because the picture is far from the footprint.
bool THSkyObject::doIsOnBaseTile(Point inObject) const
{
    constexpr Point kWider[] = {{0, -121}, {-132, 0}, {0, 121}, {132, 0}};
    Footprint footprint(getThWidth(), getThHeight());
    // Corners and offsets are paired by index, so both must keep the same order.
    for (size_t i = 0; getIsEditMode() && i < footprint.corners.size(); ++i)
        footprint.corners[i] = footprint.corners[i] + kWider[i];
    return footprint.contains(inObject);
}

void THSkyObject::hideBody(bool hide) { setOpacity(hide ? kFaint : kOpaque); }

void THSkyObject::setFlatMode(bool flat)
{
    // While objects are being arranged, the footprint stays coloured even in the upright view.
    setBaseTileColor(flat || isArranging() ? btFlatObject : btNone);
    hideBody(flat);
}
