/*
 * Turns ids and records into sprites, mostly by building a file name and loading it. Town objects
 * and goods come from the asset folders through dataManager(), while shop packs, scenery and
 * reward icons go through picture(). Functions that take a record pick the name from its type and
 * then rely on the simpler ones that take an id. A sprite can be null, so the scaling helpers at
 * the end are meant to wrap these calls before place().
 */
#include "ui/parts/ItemPictures.h"

#include "data/codes/AnimationKinds.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/io/Files.h"
#include "engine/scene/Sprite.h"
#include "ui/kit/Kit.h"

Ref<Sprite> assetPicture(const char* name, int id)
{
    return make<Sprite>(dataManager()->getAssetFilePath(formatText(name, id)));
}

// Decides by the kind of the animation and does not look at the disk, unlike shopPicture().
// Without an animation record it falls back to the plain name, so id 1200 gives "1200.png", or
// "1200_Shop.png" if its kind has a shop picture.
std::string objectPictureFile(int resourceId)
{
    auto* animation = dataManager()->getAnimationInfo(resourceId);
    bool own = animation && AnimationKind::hasShopPicture(animation->kind);
    return dataManager()->getAssetFilePath(formatText(own ? "%d_Shop.png" : "%d.png", resourceId));
}

Ref<Sprite> objectPicture(int resourceId) { return make<Sprite>(objectPictureFile(resourceId)); }

Ref<Sprite> shopPicture(int resourceId)
{
    std::string file = dataManager()->getAssetFilePath(formatText("%d_Shop.png", resourceId));
    // The file is tested first, so an object without a shop picture falls back to its plain one.
    Ref<Sprite> own = Files::shared().exists(file) ? make<Sprite>(file) : nullptr;
    return own ? own : assetPicture("%d.png", resourceId);
}

Ref<Sprite> fieldIcon(const std::string& name)
{
    return make<Sprite>(dataManager()->getAssetChildPath("icon_field", name));
}

Ref<Sprite> goodsPicture(int id) { return fieldIcon(formatText("%d@2x.png", id)); }

Ref<Sprite> greyGoodsPicture(int id)
{
    std::string file = dataManager()->getAssetChildPath("icon_field", formatText("%d@2x.png", id));
    // The last argument differs from the path of the coloured file, which keeps the grey version
    // apart from goodsPicture() for the same id.
    return Util::DoConvertToGrayscale(file, 1, file + " grey");
}

Ref<Sprite> productPicture(int objectId)
{
    Ref<MapObj> object = MapObj::mapObjWithID(objectId);
    // A record that did not parse gives null, as its product id can't be relied on.
    return object && object->parseOK() ? goodsPicture(object->getProduct_id()) : nullptr;
}

Ref<Sprite> yieldPicture(const MapObj* object)
{
    // The icons are given by position, so their order must match the currencies in CurrencyCoding.
    constexpr CurrencyCoding<const char*> kIcons{"gold@2x.png", "seed@2x.png", "heart@2x.png"};
    auto currency = Coding::kProduct.decode(object->getProductType());
    // A product type that stands for no currency decodes to an empty value, and then the product
    // id names real goods. `object` must not be null.
    return currency ? fieldIcon(kIcons.encode(*currency)) : goodsPicture(object->getProduct_id());
}

Ref<Sprite> itemPicture(const MapObj* item)
{
    int resourceId = item->getRes_id();
    switch (item->getObjType()) {
        case otProduct:
            // Goods are named by their object id, whereas the other numbered cases use the
            // resource id.
            return goodsPicture(item->getObjID());
        case otTile:
        case otBackground:
        case otFieldScenery:
            return picture(formatText("Bg_%d@2x.png", resourceId));
        case otCashPack:
            return picture(formatText("Cash_%d@2x.png", resourceId));
        case otHeartPack:
            return picture(formatText("Heart_%d@2x.png", resourceId));
        case otGoldPack:
        case otCashCoupon:
        case otCoupon:
        case otUnionCoupon:
            return picture(formatText("%d@2x.png", resourceId));
        case otFreeOffer:
            return picture("shop_cash_thumbFfree@2x.png");
        default:
            return objectPicture(resourceId);
    }
}

Ref<Sprite> heapPicture(Currency currency, int objectId, int amount)
{
    struct Heaps {
        const char* name;
        int small, large, mostOfSmall;
    };
    static constexpr Heaps kGold{"Gold_%d@2x.png", 400000, 400001, 999999},
        kCash{"Cash_%d@2x.png", 30001, 30003, 99}, kHearts{"%d@2x.png", 402000, 402001, 999};
    // Currencies other than gold and cash end up with the hearts.
    const Heaps& heaps = currency == Currency::Gold ? kGold : currency == Currency::Cash ? kCash : kHearts;
    if (objectId < 1)
        return picture(formatText(heaps.name, amount > heaps.mostOfSmall ? heaps.large : heaps.small));
    Ref<MapObj> record = dataManager()->getObjectInfoByID(objectId);
    return record ? picture(formatText(heaps.name, record->getRes_id())) : nullptr;
}

Ref<Sprite> rewardIcon(REWARD_CODE reward)
{
    switch (reward) {
        case rcCash:
            return picture("quest_rewardType_Cash@2x.png");
        case rcHearts:
            return picture("quest_rewardType_Heart@2x.png");
        case rcExperience:
            return picture("quest_rewardType_Exp@2x.png");
        case rcCoupon:
            return picture("quest_rewardType_Coupon@2x.png");
        case rcTrainPresent:
            return picture("quest_rewardType_Pre@2x.png");
        default:
            return picture("quest_rewardType_Gold@2x.png");
    }
}

Ref<Sprite> couponIcon(int id)
{
    return picture(byCouponKind(id, "vip@2x.png", "quest_rewardType_CouponExp@2x.png",
                                "quest_rewardType_Coupon@2x.png"));
}

Node* addAmountBadge(Node* parent, const std::string& picture, int amount, Spot at, Point anchor,
                     Point textOffset, int z)
{
    constexpr int kMostShown = 999;
    // Callers get null for 0 and 1 as well, so they must check the result before they use the
    // badge.
    if (amount < 2) return nullptr;
    Sprite* badge = place(parent, pictureOrBlank(picture), at, anchor, z);
    // The number is capped to fit the label: 1500 goods are shown as "x999".
    addOutlinedLabel(badge, formatText("x%d", std::min(amount, kMostShown)), {Anchor::kMiddle, textOffset},
                     {.size = 22, .width = 100, .align = Align::Centre, .edge = {160, 69, 41}},
                     Anchor::kMiddle);
    return badge;
}

const char* byCouponKind(int id, const char* membership, const char* experience, const char* other)
{
    constexpr int kFirstMembership = 42100, kFirstExpCoupon = 410100;
    // Both ranges include their first id and exclude their end: 42199 is still a membership and
    // 42200 is not; 410299 still gives experience and 410300 does not.
    if (id >= kFirstMembership && id < kFirstMembership + 100) return membership;
    return id >= kFirstExpCoupon && id < kFirstExpCoupon + 200 ? experience : other;
}

// The zoom is applied after the picture was fitted, so with a zoom above 1 the result may be
// larger than the box.
Ref<Sprite> fitted(Ref<Sprite> picture, Size box, float zoom)
{
    constexpr float kSmall = 60, kMagnified = 1.5f;
    if (!picture) return nullptr;
    shrinkInto(picture, box);
    float scale = picture->getScale() * zoom;
    // Tiny pictures get an extra factor of 1.5, but stay within the size that fills the box times
    // the zoom. A 50 x 50 picture at scale 1 in a 60 x 64 box with zoom 2 would get 2 * 1.5 = 3;
    // the limit is min(1.2, 1.28) * 2 = 2.4, so it gets 2.4.
    if (const Size size = picture->getContentSize(); zoom > 1 && std::max(size.width, size.height) < kSmall) {
        const float largest = std::min(box.width / size.width, box.height / size.height) * zoom;
        scale = std::min(scale * kMagnified, largest);
    }
    picture->setScale(scale);
    return picture;
}

Ref<Sprite> filling(Ref<Sprite> picture, Size box)
{
    fitInto(picture, box);
    return picture;
}
