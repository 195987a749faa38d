/*
 * Lays out one row of the sent gifts, for a cash pack or for an object. Both public setters call
 * addReceiver first, because it creates the background plate on which the product, the status and
 * the button are placed. A cash gift can be undelivered and then gets a button that starts the
 * delivery again, while an object is shown as delivered in every case.
 */
#include "house/gifts/GiftOrderItem.h"

#include "data/codes/texts/Players.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "game/platform/InAppPurchaseManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/ItemPictures.h"

namespace {

constexpr float kHeight = 86, kTextsFromRight = 148;
constexpr int kFirstPack = 41101, kPacks = 6, kFirstPackName = 9301;

}  // namespace

void GiftOrderItem::addReceiver(const Dictionary& gift)
{
    constexpr Color kTimeInk{184, 149, 113};
    auto plate = slicedPicture("giftList_item_bg@2x.png", {width_ - 24, kHeight}, Rect(95, 0, 280, kHeight));
    background_ = place(this, plate, {0, kLift}, Anchor::kBottomLeft);
    initBG();
    addAvatar(background_, gift.text("fpic"), {kHeight, kHeight}, {0, kHeight});
    addLabel(background_, gift.text("fnick"), {93, 43},
             {.size = 26, .width = 340, .color = kBlack, .height = 26}, Anchor::kBottomLeft);
    addLabel(background_, Clock::local(toInt64Prefixed(gift.view("time")), "%m.%d %p%I:%M:%S"),
             fromTop(95, 47), {.size = 20, .color = kTimeInk});
}

void GiftOrderItem::addProduct(Ref<Sprite> picture, const std::string& name)
{
    place(background_, std::move(picture), {width_ - 441, 0}, Anchor::kBottom);
    addOutlinedLabel(background_, name, {width_ - kTextsFromRight, 43},
                     {.width = 210, .align = Align::Right, .color = Ink::kCream, .height = 28},
                     Anchor::kBottomRight);
}

void GiftOrderItem::showStatus(const std::string& key, bool delivered)
{
    constexpr OutlineStyle kDelivered{.color = Ink::kPaleGreen, .edge = {26, 91, 29}};
    // requestDelivery calls this a second time on the same row, so the earlier label has to go
    // before the new one takes its place.
    discard(status_);
    status_ = addOutlinedLabel(background_, localeText(key), {width_ - kTextsFromRight, 43},
                               delivered ? kDelivered : OutlineStyle(), Anchor::kTopRight);
}

void GiftOrderItem::setCashItemInfo(const Dictionary& gift)
{
    int id = gift.integer("productId");
    // Product 41103 becomes pack 2, with picture 03 and text 9303. An id outside 41101 to 41106
    // falls back to pack 0, with picture 01 and text 9301.
    int pack = id >= kFirstPack && id < kFirstPack + kPacks ? id - kFirstPack : 0;
    addReceiver(gift);
    addProduct(picture(formatText("giftList_thumb_%02d@2x.png", pack + 1)),
               localeText(std::to_string(kFirstPackName + pack)));
    // An entry without "give" counts as delivered. Only a value that is present and differs from
    // "Y" leads to the button.
    bool delivered = !gift.has("give") || gift.text("give") == "Y";
    showStatus(delivered ? Text::kGiftDelivered : Text::kGiftNotDelivered, delivered);
    if (delivered) return;
    addButton(background_, this,
              {"giftList_btnAgain", fromBottomRight(0, 43), &GiftOrderItem::requestDelivery, Anchor::kRight});
}

void GiftOrderItem::setObjectItemInfo(const Dictionary& gift)
{
    constexpr int kLongestName = 8;
    int id = gift.integer("objSeq");
    Ref<MapObj> object = MapObj::mapObjWithID(id);
    addReceiver(gift);
    // When the object is missing or failed to parse, the picture is null, but the row still gets
    // its name and status.
    addProduct(
        object && object->parseOK() ? fitted(objectPicture(object->getRes_id()), {55, 42}, 2) : nullptr,
        shortName(dataManager()->getLocaleItemName(id), kLongestName));
    showStatus(Text::kGiftDelivered, true);
}

// The store keeps an undelivered purchase. Reporting the purchase to the server again delivers the gift.
void GiftOrderItem::requestDelivery(Node* button)
{
    purchaseManager()->remainInventory();
    // Takes away the button's parent, not just the button. This relies on addButton giving the
    // button a holder of its own; if the parent were the plate, the whole row would vanish.
    button->getParent()->removeFromParent();
    showStatus(Text::kGiftOnItsWay, false);
}
