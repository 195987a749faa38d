#pragma once

#include "data/Prelude.h"
#include "data/codes/Currency.h"
#include "ui/kit/Spot.h"

class MapObj;

// Pictures of items; null if the file is missing. They are used together with place():
//
//     place(card, fitted(objectPicture(item->getRes_id()), {135, 99}, 2), at, Anchor::kBottom);
//     place(card, filling(goodsPicture(item->getProduct_id()), kGoodsBox), at, Anchor::kTop);

// From the downloaded files; `name` contains one %d for the id.
Ref<Sprite> assetPicture(const char* name, int id);
std::string objectPictureFile(int resourceId);
Ref<Sprite> objectPicture(int resourceId);       // the object's shop picture if its type of animation has one
Ref<Sprite> shopPicture(int resourceId);         // the object's shop picture if there is a file for it
Ref<Sprite> fieldIcon(const std::string& name);  // from the folder with the pictures of goods
Ref<Sprite> goodsPicture(int id);                // the picture that the inventory shows
Ref<Sprite> greyGoodsPicture(int id);
Ref<Sprite> productPicture(int objectId);  // the picture of the goods that the object produces
// Like productPicture, or the icon of the currency that the object pays out.
Ref<Sprite> yieldPicture(const MapObj* object);
// The picture for any record: goods, scenery, cash shop items or town objects.
Ref<Sprite> itemPicture(const MapObj* item);
// The picture of a reward in a currency: the cash shop's picture for `objectId` if it is above 0, else a
// small or a large heap, depending on the amount.
Ref<Sprite> heapPicture(Currency currency, int objectId, int amount);
// The icon of a currency, of experience, of a coupon or of a train's present. Any other reward gets the icon
// of gold.
Ref<Sprite> rewardIcon(REWARD_CODE reward);
Ref<Sprite> couponIcon(int id);
// Adds a badge such as "x3" with the number of goods. Null for a single one.
Node* addAmountBadge(Node* parent, const std::string& picture, int amount, Spot at, Point anchor,
                     Point textOffset, int z);

// Returns one of the three names, depending on the kind of the coupon with this id.
const char* byCouponKind(int id, const char* membership, const char* experience, const char* other);

inline constexpr Size kGoodsBox{60, 64}, kObjectBox{135, 99};

// Both functions keep the picture's proportions and return null for null.
// Shrinks the picture to fit into the box, then multiplies its size by `zoom`.
Ref<Sprite> fitted(Ref<Sprite> picture, Size box, float zoom = 1);
// Scales the picture until its longer side is as long as the box's.
Ref<Sprite> filling(Ref<Sprite> picture, Size box);
