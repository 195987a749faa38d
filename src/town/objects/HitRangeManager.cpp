#include "town/objects/HitRangeManager.h"

#include "data/codes/AnimationKinds.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Util.h"
#include "engine/scene/Node.h"
#include "town/objects/TillhavenObject.h"

HitRangeManager* HitRangeManager::shareInstance() { return single<HitRangeManager>(); }

void HitRangeManager::reloadData()
{
    std::string file = dataManager()->getResourceFilePath("Object_HitRange.plist");
    outlines_ = Util::DoloadArrayContentFromFileDicArray(file, false);
    if (!outlines_) outlines_ = make<Dictionary>();
}

// The object's height is stored as the y of the outline's last point.
int HitRangeManager::getObjectHeight(const std::string& picture) const
{
    auto* outline = outlines_->array(picture);
    for (int i = outline ? outline->count() - 1 : -1; i >= 0; --i) {
        auto* point = outline->at<Dictionary>(i);
        if (point && point->has("y")) return point->integer("y");
    }
    return 0;
}

bool HitRangeManager::isHit(Point point, const Node* picture, const MapObj* object) const
{
    return DoIsHitRange(point, picture, object->getIsFliped());
}

namespace {

constexpr int kFieldTag = 101;
constexpr int kPlainHouseLevels = 6;

// An object with moving parts uses the outline of its shop picture, because only that one shows all parts.
bool usesShopOutline(const MapObj* object)
{
    auto* data = dataManager();
    if (object->getObjID() == kHouseId && data->getHouseLevel() <= kPlainHouseLevels) return false;
    auto* animation = data->getAnimationInfo(object->getRes_id());
    return animation && AnimationKind::hasShopPicture(animation->kind);
}

Point cornerOf(const Object* item)
{
    auto* corner = as<const Dictionary>(item);
    if (!corner || !corner->has("x") || !corner->has("y")) return {};
    return {corner->real("x"), corner->real("y")};
}

}  // namespace

const Array* HitRangeManager::outlineOf(const Node* picture) const
{
    // The tag of an object's body is the number of its picture, which can be equal to kFieldTag by chance.
    auto* object = as<TillhavenObject>(picture->getParent());
    bool isBody = object && object->getBody() == picture;
    if (picture->getTag() == kFieldTag && !isBody) return outlines_->array("0");
    if (!object) return nullptr;
    std::string name = object->getSpriteFrameName(false);
    return outlines_->array(usesShopOutline(object->getMapObj()) ? name + "_Shop" : name);
}

bool HitRangeManager::DoIsHitRange(Point point, const Node* picture, bool flipped) const
{
    auto* outline = picture ? outlineOf(picture) : nullptr;
    if (!outline || outline->count() < 2) return false;
    float width = picture->getContentSize().width;
    auto placed = [&](const Object* item) {
        Point corner = cornerOf(item);
        return flipped ? Point{width - corner.x, corner.y} : corner;
    };

    // Ray casting: the point is inside when an odd number of edges lie to its left. Of each edge only the
    // upper end counts, so that a corner isn't counted twice.
    bool inside = false;
    Point before = placed(outline->last());
    for (auto& item : *outline) {
        if (!as<Dictionary>(item)) continue;
        Point corner = placed(item);
        if ((corner.y < point.y) != (before.y < point.y)) {
            float x = corner.x + (point.y - corner.y) / (before.y - corner.y) * (before.x - corner.x);
            if (x < point.x) inside = !inside;
        }
        before = corner;
    }
    return inside;
}
