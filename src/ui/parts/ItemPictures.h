#pragma once

#include "data/Prelude.h"
#include "data/codes/Currency.h"
#include "ui/kit/Spot.h"

class MapObj;

// Small pictures of things; null when there is none. They combine with place:
//
//     place(card, fitted(objectPicture(item->getRes_id()), {135, 99}, 2), at, Anchor::kBottom);
//     place(card, filling(goodsPicture(item->getProduct_id()), kGoodsBox), at, Anchor::kTop);

Ref<Sprite> assetPicture(const char* name, int id);  // of the game's files, named by a pattern with one %d
std::string objectPictureFile(int resourceId);
Ref<Sprite> objectPicture(int resourceId);       // its own shop picture when its kind of animation has one
Ref<Sprite> shopPicture(int resourceId);         // its own shop picture when there is such a file
Ref<Sprite> fieldIcon(const std::string& name);  // from the folder of the goods
Ref<Sprite> goodsPicture(int id);                // as the inventory shows it
Ref<Sprite> greyGoodsPicture(int id);
Ref<Sprite> productPicture(int objectId);        // the goods that the object yields
Ref<Sprite> yieldPicture(const MapObj* object);  // the same, or the currency that it pays out
// Whatever a record is: goods, scenery, what the cash shop sells or an object of the town.
Ref<Sprite> itemPicture(const MapObj* item);
// A reward in a currency: the heap of the cash shop that an id above 0 names, else one by the amount.
Ref<Sprite> heapPicture(Currency currency, int objectId, int amount);
// The icon of a currency, experience, a coupon or a train's present; that of gold for any other reward.
Ref<Sprite> rewardIcon(REWARD_CODE reward);
Ref<Sprite> couponIcon(int id);
// How many goods a thing yields, as "x3" on a badge. Null for a single one.
Node* addAmountBadge(Node* parent, const std::string& picture, int amount, Spot at, Point anchor,
                     Point textOffset, int z);

// Which of the three names fits the coupon with this id
const char* byCouponKind(int id, const char* membership, const char* experience, const char* other);

inline constexpr Size kGoodsBox{60, 64}, kObjectBox{135, 99};

// Both keep its shape and pass null on.
Ref<Sprite> fitted(Ref<Sprite> picture, Size box, float zoom = 1);  // shrunk until it fits, then zoomed
Ref<Sprite> filling(Ref<Sprite> picture, Size box);                 // its longer side as long as the box's
