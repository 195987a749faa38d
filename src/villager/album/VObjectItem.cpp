#include "villager/album/VObjectItem.h"

#include "data/codes/HouseCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr OBJECT_TYPE otSocialGoods = 1000, otEventObject = 90;

void chooseShopTab(OBJECT_TYPE type)
{
    auto* ui = uiManager();
    auto cashPage = [ui](SHOP_TAB_TYPE page) {
        ui->setSelectedShopTabType(ShopTab::kCash);
        ui->setSelectedCashShopTabType(page);
    };
    switch (type) {
        case otEmptyField:
        case otCrop:
            return ui->setSelectedShopTabType(ShopTab::kCrops);
        case otTree:
            return ui->setSelectedShopTabType(ShopTab::kTrees);
        case otShed:
        case otFactory:
            return ui->setSelectedShopTabType(ShopTab::kBuildings);
        case otFieldMap:
            return ui->setSelectedShopTabType(ShopTab::kTownExtension);
        case otSocialGoods:
            return ui->setSelectedShopTabType(ShopTab::kSocial);
        case otThemePark:
            return cashPage(ShopTab::kThemeParks);
        case otCashPack:
            return cashPage(ShopTab::kCash);
        case otCashCoupon:
            return cashPage(ShopTab::kTickets);
    }
    constexpr OBJECT_TYPE kOnObjectsPage[] = {otObject, otRoad, otNature,   otVehicle,    otBuilding,
                                              otWater,  otSky,  otLandMark, otEventObject};
    ui->setSelectedShopTabType(ShopTab::kObjects);
    if (std::ranges::count(kOnObjectsPage, type)) ui->setSelectedObjectShopTabType(ShopTab::kObjects);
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
    addChild(_createIcon(Coding::kPriceIcon.encode(price->currency), {0, -254}));
    Color ink = !canPay(*price) ? Ink::kRed : gold ? Ink::kBrown : Color{32, 110, 30};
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
    if (objectType_ == otMyHouse) {
        ui->setSelectedMyHouseTabType(HouseTab::kHouse);
        return ui->openMyHouse();
    }
    chooseShopTab(objectType_);
    ui->setScrollingShopItemID(objectId_);
    ui->openShop();
}
