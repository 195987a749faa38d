// The picture of a placed object and the parts that move on it.
#include "data/codes/AnimationKinds.h"
#include "engine/core/CallIf.h"
#include "town/icons/AnimationIcon.h"
#include "town/icons/FrameSheet.h"
#include "town/objects/ObjectCreator.h"
#include "town/objects/ObjectRules.h"
#include "ui/kit/AniPartSprite.h"

namespace {

// The part made from entry i of the offset table gets the tag 1020 + i. The third part has 1022
// even when the entry before it gave no sprite.
constexpr int kPartsTag = 103, kFirstPartTag = 1020;
constexpr float kSkyHeight = 286;  // above the town's top corner

}  // namespace

// ---------------------------------------------------------------- Body

std::string TillhavenObject::getSpriteFrameName(bool offsetName) const
{
    // The real animation kind only counts in a preview. In any other state it is taken as kNone,
    // so a placed object can't get the shop picture and gets its offset name whenever the caller
    // asks for one.
    int kind = isPreview() ? animationKind() : AnimationKind::kNone;
    if (AnimationKind::hasShopPicture(kind)) return ObjectCreator::objectViewName(mapObj_) + "_Shop";
    return offsetName && kind == AnimationKind::kNone ? ObjectCreator::objectOffsetViewName(mapObj_)
                                                      : ObjectCreator::objectViewName(mapObj_);
}

bool TillhavenObject::isPreview() const { return isOneOf(state(), {osShopping, osInstalling}); }

Point TillhavenObject::offsetOf(const std::string& picture)
{
    return callIf(uiManager()->getObjectCreator(), &ObjectCreator::objectOffSet, picture);
}

bool TillhavenObject::existBody() const
{
    return dataManager()->isExistAssetFile(dataManager()->getAssetFilePath(getSpriteFrameName(false), "png"));
}

void TillhavenObject::initObjectBodyView()
{
    std::string picture = getSpriteFrameName(false);
    // The number read from the picture's name becomes the body's tag. flipItem works out the tag
    // in the same way when it replaces the body.
    showBody(picture, toInt(picture));
}

void TillhavenObject::showBody(const std::string& picture, int tag)
{
    // The new sprite knows nothing of side, offset or opacity, so flipItem has to follow. For an
    // object with mirrored art that isn't being built, flipItem loads the body once more, by the
    // name that fits the current state.
    replaceBody(picture, tag);
    flipItem();
}

void TillhavenObject::replaceBody(const std::string& picture, int tag)
{
    releaseBody();
    body_ = make<Sprite>(dataManager()->getAssetFilePath(picture, "png"));
    if (body_) addChild(body_, kBodyZ, tag);
}

void TillhavenObject::releaseBody() { drop(body_); }

void TillhavenObject::hideBody(bool hide)
{
    if (body_) body_->setVisible(!hide);
    if (aniBatchNode_) aniBatchNode_->setVisible(!hide);
}

bool TillhavenObject::showsMirroredArt() const { return mapObj_->getIsReverse() && mapObj_->getIsFliped(); }

// Brings body and parts in line with the side the object faces. The offset comes first because all
// placing reads spriteOffset_: {12, -30} becomes {-12, -30} on a flipped object. Opacity and flat
// mode come last because they must reach the sprites that were replaced on the way.
void TillhavenObject::flipItem()
{
    bool flipped = mapObj_->getIsFliped();
    spriteOffset_ = pictureOffset();
    if (flipped) spriteOffset_.x = -spriteOffset_.x;
    // An object with mirrored art shows a second picture, named with "_r", instead of a flipped
    // sprite. While it is being built, its present body is flipped like that of other objects.
    if (mapObj_->getIsReverse() && state() != osBuilding) {
        std::string picture = getSpriteFrameName(false);
        replaceBody(flipped ? picture + "_r" : picture, toInt(picture));
    } else if (body_) {
        body_->setFlipX(flipped);
    }
    // Each side has its own sheet and offsets, so the parts are built anew. They are released
    // first because reloadAnimation leaves the old ones in place when it finds nothing to load.
    if (aniBatchNode_ && mapObj_->getIsReverse()) {
        releaseAnimation();
        reloadAnimation();
    }
    placeBodyAndParts();
    setOpacity(uiManager()->isTileEditMode() && type() != otTile ? kFaint : kOpaque);
    setFlatMode(uiManager()->getFlatMode());
}

// Mirrored pictures have moving parts of their own. Only the parts that factories share are moved to the
// other side.
void TillhavenObject::placeBodyAndParts()
{
    if (body_) body_->setPosition(lifted(spriteOffset_));
    if (!aniBatchNode_) return;
    bool mirrored = mapObj_->getIsFliped() && !mapObj_->getIsReverse();
    bool otherSide = mirrored || (showsMirroredArt() && AnimationKind::hasFactoryParts(animationKind()));
    for (auto& child : aniBatchNode_->getChildren()) {
        // The cast isn't checked: whatever is added to the batch must be an AniPartSprite, as the
        // sprites from makePart are.
        auto* part = as<AniPartSprite>(child);
        part->setFlipX(mirrored);
        // With a body offset of 10 and a part offset of 25, the part stands at x = 35. When the
        // object is flipped, spriteOffset_.x is already -10, so negating the part's own offset
        // gives -35.
        part->setPosition(
            lifted(spriteOffset_ + Point{otherSide ? -part->offset.x : part->offset.x, part->offset.y}));
    }
}

// For a sky object its own height cancels out. With the corner at 900, the object at 640 and an
// offset of 10, the result is 10 + 900 - 640 + 286 = 556, and 640 + 556 is 1196, which is 286 + 10
// above the corner.
Point TillhavenObject::lifted(Point offset) const
{
    if (type() != otSky) return offset;
    return offset + Point{0, uiManager()->getLocWithFieldLocInfo({0, 0}).y - getPosition().y + kSkyHeight};
}

void TillhavenObject::setPosition(Point position)
{
    Sprite::setPosition(position);
    // The lift depends on the object's y, so each move makes it stale. Other objects simply carry
    // their children along.
    if (type() == otSky) placeBodyAndParts();
}

void TillhavenObject::setOpacity(int opacity)
{
    Sprite::setOpacity(opacity);
    for (auto& child : getChildren()) {
        // The action icon keeps its own opacity. The batch is a child too, but its parts hold
        // their own values and are set one by one below.
        if (child != actionIcon_) child->setOpacity(opacity);
    }
    if (!aniBatchNode_) return;
    for (auto& part : aniBatchNode_->getChildren()) part->setOpacity(opacity);
}

// ---------------------------------------------------------------- Flat mode: footprints in place of bodies

bool TillhavenObject::isFlatAnyway() const { return isOneOf(type(), {otEmptyField, otCrop, otRoad, otTile}); }

void TillhavenObject::setFlatMode(bool flat)
{
    if (isFlatAnyway()) return;
    if (flat) {
        baseTileColor_ = makesGoods(type()) ? btFlatFactory : type() == otTree ? btFlatTree : btFlatObject;
    } else {
        baseTileColor_ = btNone;
        // Leaving the flat view also undoes the weaker opacity that showBodyWhenFlat may have left
        // behind. While objects are being arranged outside the edit menu, the opacity stays as it
        // is.
        if (inMode({MenuMode::kEdit}))
            setOpacity(editOpacity());
        else if (!isArranging())
            setOpacity(kOpaque);
    }
    hideBody(flat);
}

// In the flat view the object's picture shows while a finger or a panel is on the object.
void TillhavenObject::showBodyWhenFlat()
{
    constexpr int kGlimpse = 200;
    if (!uiManager()->getFlatMode() || !mapObj_->hasHeight()) return;
    hideBody(false);
    setOpacity(kGlimpse);
}

void TillhavenObject::hideBodyWhenFlat()
{
    if (uiManager()->getFlatMode() && mapObj_->hasHeight()) hideBody(true);
}

// ---------------------------------------------------------------- Moving parts

int TillhavenObject::animationKind() const
{
    auto* animation = dataManager()->getAnimationInfo(mapObj_->getRes_id(), showsMirroredArt());
    return animation ? animation->kind : AnimationKind::kNone;
}

int TillhavenObject::animationId() const
{
    auto* animation = dataManager()->getAnimationInfo(mapObj_->getRes_id(), showsMirroredArt());
    // A row can point to the animation of another id. For object 512, a row with id 340 leads to
    // the sheet "340_Ani"; a row with id 0, or no row, leads to "512_Ani".
    return animation && animation->id >= 1 ? animation->id : mapObj_->getRes_id();
}

std::string TillhavenObject::ownSheet() const
{
    return formatText(showsMirroredArt() ? "%d_Ani_r" : "%d_Ani", animationId());
}

void TillhavenObject::initAnimation()
{
    // The parts are placed while they load, perhaps with an outdated spriteOffset_. flipItem then
    // works out the offset and places them again.
    reloadAnimation();
    flipItem();
}

void TillhavenObject::reloadAnimation()
{
    // Kinds that are neither kNone nor have parts of their own load nothing here.
    int kind = animationKind();
    if (kind == AnimationKind::kNone)
        loadOverlay();
    else if (AnimationKind::hasOwnParts(kind))
        loadOwnParts();
}

// Loads the animation of an object without a row in the animation table. It covers the whole picture.
void TillhavenObject::loadOverlay()
{
    FrameSheet sheet(ownSheet());
    if (!sheet) return;
    std::string prefix = std::to_string(animationId());
    addParts(sheet, {makePart(sheet.atFrameRate(prefix, sheet.count()), nullptr)});
}

void TillhavenObject::loadOwnParts() { loadParts(ownSheet(), showsMirroredArt()); }

void TillhavenObject::loadParts(const std::string& sheetName, bool mirrored)
{
    FrameSheet sheet(sheetName);
    Ref<Dictionary> offsets =
        sheet ? dataManager()->getAnimationOffsetInfo(animationId(), mirrored) : nullptr;
    Array* entries = offsets ? offsets->array("part") : nullptr;
    // Without a sheet or a part list the present animation stays, because only addParts releases
    // it.
    if (!entries) return;
    std::vector<Ref<Sprite>> parts;
    // Entries without a sprite stay in the list as null, so that index and tag still match the
    // table.
    for (int i = 0; i < entries->count(); ++i) parts.push_back(getAniSprite(entries->at<Dictionary>(i), i));
    addParts(sheet, parts);
}

void TillhavenObject::addParts(const FrameSheet& sheet, const std::vector<Ref<Sprite>>& parts)
{
    releaseAnimation();
    aniBatchNode_ = make<SpriteBatch>(sheet.pictureFile());
    if (!aniBatchNode_) return;
    addChild(aniBatchNode_, kBodyZ, kPartsTag);
    for (int i = 0; i < int(parts.size()); ++i) {
        if (parts[i]) aniBatchNode_->addChild(parts[i], 0, kFirstPartTag + i);
    }
    placeBodyAndParts();
}

// An entry of the offset table has one key, which names the part, and below it the part's offset.
Ref<Sprite> TillhavenObject::getAniSprite(const Dictionary* entry, int index) const
{
    if (!entry || entry->empty()) return nullptr;
    const std::string& name = entry->begin()->key;
    return makePart(partAnimation(name, index), entry->dictionary(name));
}

// The name decides where the frames come from. "Cover" uses the object's own sheet and
// "MultiCover" one numbered series of it: id 340 at index 2 reads "340-3" from "340_Ani". Any
// other name is both the sheet and the prefix of its frames.
Ref<Animation> TillhavenObject::partAnimation(const std::string& name, int index) const
{
    std::string id = std::to_string(animationId());
    if (name == "Cover") {
        FrameSheet sheet(ownSheet());
        return sheet.atOwnDelays(showsMirroredArt() ? id + "_r" : id, sheet.count(id));
    }
    bool oneOfMany = name == "MultiCover";
    std::string prefix = oneOfMany ? formatText("%s-%d", id, index + 1) : name;
    FrameSheet sheet(oneOfMany ? id + "_Ani" : name);
    return sheet.atOwnDelays(prefix, sheet.count(prefix));
}

Ref<Sprite> TillhavenObject::makePart(const Ref<Animation>& animation, const Dictionary* offset)
{
    if (!animation) return nullptr;
    // The first frame is the picture the part starts with, so an animation must have at least one.
    auto part = AniPartSprite::AnispriteWithSpriteFrame(animation->frames().front().picture);
    if (offset) part->offset = {offset->real("x"), offset->real("y")};
    part->runAction(forever(animate(animation)));
    return part;
}

void TillhavenObject::releaseAnimation() { drop(aniBatchNode_); }

void TillhavenObject::enableAnimation(bool on)
{
    if (!aniBatchNode_) return;
    // The pause belongs to the single sprites. Parts that are built later start out running.
    for (auto& part : aniBatchNode_->getChildren()) {
        if (on)
            part->resumeSchedulerAndActions();
        else
            part->pauseSchedulerAndActions();
    }
}
