/*
 * Answers what the house looks like and costs, from the player's data and the skin table, and
 * offers the trip to the town where it can be changed.
 */
#include "house/home/HouseLook.h"

#include "data/codes/LoadingCodes.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

int appliedSkin()
{
    int skin = toInt(dataManager()->getMyhouseSkinTheme());
    return skin > 0 ? skin : kHouseId;
}

bool ownsSkin(int skin) { return dataManager()->getStorageData(skin, 0); }

Price skinPrice(const MapObj* skin)
{
    return priceIn(skin->getBuy_hardcash() > 0 ? Currency::Cash : Currency::Gold, skin);
}

Ref<MapObj> skinAtLevel(int skin, int level, bool orLater)
{
    Ref<MapObj> entry = dataManager()->getHouseSkinFromLevel(skin, level);
    // If level 7 is asked for and the lookup finds an entry for level 9, the exact call returns
    // null, while `orLater` accepts that entry.
    return entry && (orLater || entry->getUserUpgradeStep() == level) ? entry : nullptr;
}

Ref<Sprite> housePicture(const MapObj* skinEntry, int skin, int level, float height)
{
    Ref<Sprite> house =
        skinEntry ? shopPicture(skinEntry->getRes_id())
                  : make<Sprite>(dataManager()->getAssetFilePath(formatText("%d_%d_Shop.png", skin, level)));
    // Second try, for callers without an entry: the plain house at level 3 uses 100_3.png, and a
    // skin uses a picture named after its id alone. An entry whose picture is missing gets no such
    // fallback, so the result can be null.
    if (!house && !skinEntry)
        house = skin == kHouseId ? assetPicture("100_%d.png", level) : assetPicture("%d.png", skin);
    if (house) house->setScale(height / house->getContentSize().height);
    return house;
}

void offerWayHome(const std::string& key, int tag)
{
    THAlertView::ask(
        localeText(key), [] { gameManager()->getMyMultiTown(AfterTown::kHouse, kMainTownId); }, tag);
}
