/*
 * Derives a harvest's amount, experience and product text from the object's record, without
 * changing it.
 */
#include "game/rules/HarvestYield.h"

#include "data/codes/Currency.h"
#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"

int harvestAmount(const MapObj* harvested)
{
    // The cases replace each other instead of adding up, and a good crop wins over a farm stay.
    return harvested->getIsGoodCrop()   ? dataManager()->getGoodCrop()
           : harvested->getIsFarmStay() ? harvested->getFarmStayBonusAmount()
                                        : harvested->getProduct_amount();
}

int harvestExperience(const MapObj* harvested)
{
    if (harvested->getObjType() == otVault) return 0;
    // The buff raises the base experience alone; the upgrade's share is added afterwards.
    return boundedSum(withBuff(harvested->getExp_harvesting(), kBuffHarvestExp),
                      harvested->getUpgradeExpHarvesting());
}

std::string harvestProduct(const MapObj* harvested)
{
    const bool isVault = harvested->getObjType() == otVault;
    // A vault whose product type doesn't decode to money falls back to the product id, as in
    // "12|5".
    auto money = isVault ? Coding::kProduct.decode(harvested->getProductType()) : std::nullopt;
    return formatText(
        "%s|%d",
        money ? std::string(Coding::kLetter.encode(*money)) : std::to_string(harvested->getProduct_id()),
        harvestAmount(harvested));
}
