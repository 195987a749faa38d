/*
 * Chooses between the shop file and the plain file of a resource; without animation info, id 12
 * gives 12.png.
 */
#include "hud/panels/ObjectPictures.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"

Ref<Sprite> townPicture(int resourceId, int exceptedKind)
{
    auto* animation = dataManager()->getAnimationInfo(resourceId);
    bool forShop =
        animation && animation->kind != exceptedKind && AnimationKind::hasShopPicture(animation->kind);
    return assetPicture(forShop ? "%d_Shop.png" : "%d.png", resourceId);
}
