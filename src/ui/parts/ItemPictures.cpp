#include "ui/parts/ItemPictures.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/scene/Sprite.h"

Ref<Sprite> assetPicture(const char* name, int id)
{
    return make<Sprite>(dataManager()->getAssetFilePath(format(name, id)));
}

Ref<Sprite> shopPicture(int id)
{
    Ref<Sprite> own = assetPicture("%d_Shop.png", id);
    return own ? own : assetPicture("%d.png", id);
}

Ref<Sprite> goodsPicture(int id)
{
    return make<Sprite>(dataManager()->getAssetChildPath("icon_field", format("%d@2x.png", id)));
}

Ref<Sprite> productPicture(int objectId)
{
    Ref<MapObj> object = MapObj::mapObjWithID(objectId);
    return object && object->parseOK() ? goodsPicture(object->getProduct_id()) : nullptr;
}
