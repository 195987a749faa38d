/*
 * Fills one card with an object that a villager wants, and leads from there to the place where the
 * player can get it. The data is a flat dictionary whose keys end in the card's number.
 * setObjectInfo draws the picture, texts and price and stores the id and type; it must run before
 * addMarks, which looks the object up by that id. The button later uses both values to choose a
 * tab and an item before the shop opens.
 */
#include "villager/album/VObjectItem.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ObjectTypes.h"
#include "data/records/MapObj.h"
#include "shop/filters/ShopFilterBar.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

namespace {

// Chooses the shop's tab for a type of object. Unlike the link of a quest, it shows all objects of the tab
// and not only those of the type.
void chooseTabOf(OBJECT_TYPE type)
{
    using namespace ShopTab;
    // Types without a case reach the call after the switch and land among the objects.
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
        case otVault:
        case otCookRoom:
            return chooseShopTab(kCash, kVaults);
        case otThemePark:
            return chooseShopTab(kCash, kThemeParks);
        case otCashPack:
            return chooseShopTab(kCash, kCash);
        case otCashCoupon:
            return chooseShopTab(kCash, kTickets);
    }
    chooseShopTab(kObjects, kObjects);
}

}  // namespace

bool VObjectItem::init(const Dictionary* cellData, int number)
{
    go_ = addButton(this, this, {"albumCondition_btnGo", {12, -358}, &VObjectItem::doOnSelect});
    // For card 3 the key is objid3. Without that entry the card keeps only its button, and the
    // stored id and type stay 0.
    if (!cellData->has(formatText("objid%d", number))) return true;
    setObjectInfo(cellData, number);
    addMarks(cellData, number);
    return true;
}

// What the object needs before it can be bought, each with its number. What needs nothing has no mark.
void VObjectItem::addMarks(const Dictionary* cellData, int number)
{
    constexpr float kStep = 52;
    // An id without a known object gives null, and the card then shows no marks.
    const Ref<MapObj> object = MapObj::knownWithID(objectId_);
    if (!object) return;
    struct Mark {
        const char *name, *key;
        int needed;
    };
    // `name` becomes part of the picture's file name, and `key` is completed with the card's
    // number: card 2 reads isHouseLevel2.
    std::vector<Mark> marks = {{"House", "isHouseLevel%d", object->getReq_houseLevel()},
                               {"Level", "isLevel%d", object->getReq_level()},
                               {"Friend", "isFriendNum%d", object->getReq_friendCount()}};
    // Removed before the row is measured, so that the remaining marks are centred without gaps.
    std::erase_if(marks, [](const Mark& mark) { return mark.needed < 1; });
    // Three marks start at 96 − 78 + 2 = 20 and stand at 20, 72 and 124; a single mark stands at
    // 72.
    Point at{kWidth / 2 - kStep * float(marks.size()) / 2 + 2, -296};
    for (auto& [name, key, needed] : marks) {
        // The data already says whether the requirement is met. `needed` supplies only the number
        // on the mark and is not compared here.
        const bool met = cellData->boolean(formatText(key, number));
        Node* mark = place(this, formatText("albumCondition_chk%s_%s@2x.png", name, met ? "on" : "off"), at);
        addOutlinedLabel(mark, std::to_string(needed), fromBottomRight(2, 10),
                         {.size = 20, .edge = met ? Ink::kBrown : Ink::kShort}, Anchor::kRight);
        at.x += kStep;
    }
}

void VObjectItem::setObjectInfo(const Dictionary* cellData, int number)
{
    const auto value = [&](const char* key) { return cellData->text(formatText(key, number)); };
    objectId_ = toInt(value("objid%d"));
    objectType_ = toInt(value("objType%d"));
    place(this, fitted(make<Sprite>(value("iconImage%d")), {82, 74}, 2), {kWidth / 2, -240}, Anchor::kBottom);
    if (toBool(value("mark%d"))) place(this, "albumCondition_labelCheck@2x.png", {128, -32});
    addOutlinedLabel(this, value("itemName%d"), {0, 0},
                     {.size = 26, .width = 178, .align = Align::Centre, .height = 34});
    addOutlinedLabel(this, value("itemCount%d"), {6, -40},
                     {.size = 26, .width = 178, .align = Align::Centre});

    // A gold price wins over a cash price, and with neither the card shows no price. The same test
    // on `gold` then chooses the flag, background, icon and colour, so that they agree.
    const std::string gold = value("gold%d"), price = gold.empty() ? value("cash%d") : gold;
    if (price.empty()) return;
    const bool canPay = toBool(value(gold.empty() ? "isCash%d" : "isGold%d"));
    place(this, gold.empty() ? "albumCondition_checkBg_Cash@2x.png" : "albumCondition_cost_bg@2x.png",
          {12, -252});
    place(this, priceIcon(gold.empty() ? Currency::Cash : Currency::Gold), {0, -254});
    addLabel(this, price, {46, -273},
             {.color = !canPay        ? Ink::kRed
                       : gold.empty() ? Ink::kAmount
                                      : Ink::kBrown},
             Anchor::kLeft);
}

void VObjectItem::setGoEnabled(bool enabled)
{
    // Does nothing if the button is not there, for instance before init.
    if (go_) go_->setEnabled(enabled);
}

void VObjectItem::doOnSelect()
{
    auto* ui = uiManager();
    ui->closeMyHouse(false);
    ui->removeVillagerInfoView();
    // The house has its own tab in the house window, so the shop stays closed.
    if (objectType_ == otMyHouse) return openHouseTab(HouseTab::kHouse);
    chooseTabOf(objectType_);
    // The tab has to be chosen first, because the filter cleared is that of the selected tab. A
    // filter left on could hide the object.
    ShopFilter::clear(ui->getSelectedShopTabType());
    // Set before the shop opens, since windows read these choices when they are built.
    ui->setScrollingShopItemID(objectId_);
    ui->openShop();
}
