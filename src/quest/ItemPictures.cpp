/*
 * Makes sprites from numeric ids by forming a file name and asking DataManager for its path.
 */
#include "quest/ItemPictures.h"

#include "data/DataManager.h"
#include "data/MapObj.h"
#include "engine/Sprite.h"

Ref<Sprite> assetPicture(const char* name, int id)
{
    return make<Sprite>(DataManager::shareInstance()->getAssetFilePath(format(name, id)));
}

Ref<Sprite> shopPicture(int id)
{
    // For id 12, 12_Shop.png is tried first and 12.png is the fallback.
    Ref<Sprite> own = assetPicture("%d_Shop.png", id);
    return own ? own : assetPicture("%d.png", id);
}

Ref<Sprite> goodsPicture(int id)
{
    return make<Sprite>(
        DataManager::shareInstance()->getAssetChildPath("icon_field", format("%d@2x.png", id)));
}

Ref<Sprite> productPicture(int objectId)
{
    // Null when the object is unknown or didn't parse.
    Ref<MapObj> object = MapObj::mapObjWithID(objectId);
    return object && object->parseOK() ? goodsPicture(object->getProduct_id()) : nullptr;
}
