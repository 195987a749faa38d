/*
 * Fills the cards of seeds and of the empty field below the parts that every shop card shares.
 * Positions, frame and lock come from the virtual layout(), so the tutorial card differs only in
 * its table of values. A seed shows its growth time, sale value, stock and experience, while the
 * field shows how many fields are allowed and owned.
 */
#include "shop/cells/ShopCropItem.h"

#include "data/codes/TownCodes.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "engine/core/CallIf.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

namespace {
constexpr int kTextZ = 5, kTextTag = 10000;
}

const ShopCropItem::Layout& ShopCropItem::layout() const
{
    // Static, because callers receive a reference to it.
    static constexpr Layout kLayout{
        Slot::kOnPicture, Slot::kLine2, "crops_item_dotline_n@2x.png", 120, 16, 124, 60, 70, false};
    return kLayout;
}

const ShopCropItem::Layout& ShopTutorialCropItem::layout() const
{
    static constexpr Layout kLayout{Slot::kLine4, Slot::kLine1, "crops_item_dotline@2x.png", 160, 24, 154, 80,
                                    60,           true};
    return kLayout;
}

void ShopCropItem::DoInitial()
{
    ShopItem::DoInitial();
    addMissingHouseLevel(layout().houseSlot);
    addFirstPrice({Currency::Gold, Currency::Cash}, layout().priceSlot);
    if (item_->getObjType() == otEmptyField)
        addFieldCount();
    else
        addYield();
    // The tutorial layout always passes true here, the normal one only if the town requirement is
    // met.
    if (!enabled_) addLock(layout().plainLock || has(Need::kTown));
}

void ShopCropItem::addYield()
{
    constexpr int kMostShown = 999;
    int productId = item_->getProduct_id();
    // Adding 1 and 2 to the price slot relies on the Slot constants counting up line by line.
    addBullet(UIIcon::kProductTime, dataManager()->convertSecToHMS(item_->getTime_growth()),
              layout().priceSlot + 1);
    Ref<MapObj> product = MapObj::mapObjWithID(productId);
    // A product without a record shows a value of 0.
    addBullet(UIIcon::kGoldGain, product ? product->getSell_gamecash() : 0, layout().priceSlot + 2);

    int stock = callIf(dataManager()->getInvenData(productId), &MapObj::getAmount);
    Sprite* frame = place(this, layout().frame, aboveBottom(30, layout().frameTop));
    addLabel(frame, localeText(Text::kCropOwned, countUpTo(stock, kMostShown)), {58, layout().stockTop},
             {.size = 18, .width = 160, .align = Align::Centre, .color = {0, 71, 121}}, Anchor::kTop);
    place(this, filling(goodsPicture(productId), kGoodsBox), aboveBottom(90, layout().productTop),
          Anchor::kTop);

    // Writes to the record that item_ refers to, not just to the card's text, so it must come
    // before the label below reads the value.
    if (isOutgrown(item_->getObjID(), dataManager()->getUserLevel())) item_->setExp_harvesting(0);
    addLabel(this, localeText(Text::kCropExperience, item_->getExp_harvesting()),
             aboveBottom(90, layout().experienceTop), {.width = 108, .align = Align::Centre, .height = 36},
             Anchor::kTop, kTextZ)
        ->setTag(kTextTag);
}

void ShopCropItem::addFieldCount()
{
    auto* data = dataManager();
    addEcoUse(data->getCropEcoEffective(), Slot::kLine2);

    int allowed = data->getShopEmptyFieldInfo(), owned = data->getCropFieldCount(),
        nextLevel = data->getNextEmptyFieldInfo();
    addLabel(this, localeText(Text::kFieldsAllowed, allowed, owned), aboveBottom(-134, 70),
             {.width = 260, .height = 72}, Anchor::kTopLeft, kTextZ)
        ->setTag(kTextTag);
    // The level that brings the next field appears only when all allowed fields are in use and
    // that level can still be reached. With 12 allowed, 12 owned and the next at level 20, the
    // card shows "Lv.20"; with 11 owned it shows nothing.
    if (data->getUserLevel() < data->getMaxLevel() && nextLevel <= data->getMaxLevel() && owned >= allowed)
        addRequirement(formatText("Lv.%d", nextLevel), false, 0, layout().nextLevelWidth);
}
