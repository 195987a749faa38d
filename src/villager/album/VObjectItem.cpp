#include "villager/album/VObjectItem.h"

#include "data/codes/HouseCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

// Unlike a quest's link it leads to all objects, not to those of one type.
void chooseTabOf(OBJECT_TYPE type)
{
    using namespace ShopTab;
    switch (type) {
        case otEmptyField:
        case otCrop:
            return chooseShopTab(kCrops);
        case otTree:
            return chooseShopTab(kTrees);
        case otShed:
        case otFactory:
            return chooseShopTab(kBuildings);
        case otFieldMap:
            return chooseShopTab(kTownExtension);
        case otSocialItem:
            return chooseShopTab(kSocial);
        case otThemePark:
            return chooseShopTab(kCash, kThemeParks);
        case otCashPack:
            return chooseShopTab(kCash, kCash);
        case otCashCoupon:
            return chooseShopTab(kCash, kTickets);
    }
    bool amongAll = isOneOf(type, {otObject, otRoad, otNature, otVehicle, otBuilding, otWater, otSky,
                                   otLandMark, otOtherDecoration});
    chooseShopTab(kObjects, amongAll ? kObjects : kNoSubTab);
}

}  // namespace

bool VObjectItem::init(MapObj* object, bool enough)
{
    auto* data = dataManager();
    const struct {
        const char* name;
        float x;
        bool met;
    } marks[] = {{"House", 20, !object || data->getHouseLevel() >= object->getReq_houseLevel()},
                 {"Level", 72, !object || data->getUserLevel() >= object->getReq_level()},
                 {"Friend", 124, !object || data->getFriendCount() >= object->getReq_friendCount()}};
    for (auto& [name, x, met] : marks)
        place(this, format("albumCondition_chk%s_%s@2x.png", name, met ? "on" : "off"), {x, -296});
    go_ = addButton(this, this, {"albumCondition_btnGo", {12, -358}, &VObjectItem::doOnSelect});
    if (object) setObjectInfo(object, enough);
    return true;
}

void VObjectItem::setObjectInfo(const MapObj* object, bool enough)
{
    objectId_ = object->getObjID();
    objectType_ = object->getObjType();
    place(this, fitted(objectPicture(object->getRes_id()), {91, 110}, 2), {kWidth / 2, -250},
          Anchor::kBottom);
    if (enough) place(this, "albumCondition_labelCheck@2x.png", {42, -114});
    addOutlinedLabel(this, dataManager()->getLocaleItemName(objectId_), {0, 0},
                     {.size = 26, .width = 178, .align = Align::Centre});
    addPrice(object);
}

void VObjectItem::addPrice(const MapObj* object)
{
    std::optional<Price> price = priceOf(object, {Currency::Gold, Currency::Cash});
    if (!price) return;
    bool gold = price->currency == Currency::Gold;
    place(this, gold ? "albumCondition_cost_bg@2x.png" : "albumCondition_checkBg_Cash@2x.png", {12, -252});
    place(this, priceIcon(price->currency), {0, -254});
    Color ink = !canPay(*price) ? Ink::kRed : gold ? Ink::kBrown : Ink::kAmount;
    addLabel(this, getCurrencyFormat(price->amount), {46, -273}, {.color = ink}, Anchor::kLeft);
}

void VObjectItem::setGoEnabled(bool enabled)
{
    if (go_) go_->setEnabled(enabled);
}

void VObjectItem::doOnSelect()
{
    auto* ui = uiManager();
    ui->closeMyHouse(false);
    ui->removeVillagerInfoView();
    if (objectType_ == otMyHouse) return openHouseTab(HouseTab::kHouse);
    chooseTabOf(objectType_);
    ui->setScrollingShopItemID(objectId_);
    ui->openShop();
}
