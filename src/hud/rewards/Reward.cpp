/*
 * Turns a dictionary of reward fields into a Reward, which can pay itself out and supply the
 * picture and words for its card. The kind's letter steers nearly everything: the methods try it
 * against the two currency codings and the letters in RewardKind, and look up a record by objectId
 * where one is needed. Payment is split between creditOnOpening() and creditOnClosing(), and both
 * leave a paid reward alone. announceReward() goes the other way and packs its arguments into such
 * a dictionary for the UI manager.
 */
#include "hud/rewards/Reward.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/texts/General.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

using namespace RewardKind;

namespace {

// Values of `place` that change what subtitle() says about an object.
constexpr std::string_view kFromTradeShop = "T", kFromMessages = "M";

}  // namespace

Reward::Reward(const Dictionary* fields)
{
    if (!fields) return;
    kind = fields->text("rewType");
    place = fields->text("getPlace");
    pictureUrl = fields->text("url");
    nickname = fields->text("nickName");
    objectId = fields->integer("objID");
    count = fields->integer("rewCnt");
    friends = fields->integer("friendCnt");
    villagers = fields->integer("vilCnt");
    invited = fields->integer("inviteFriendCnt");
    dailyBonus = fields->boolean("dailyBonus");
    isPaid = fields->boolean("paid");
}

bool Reward::isKnownKind() const
{
    constexpr std::string_view kOthers[] = {kProduct, kObject, kCoupon, "T",
                                            "M"};  // the last two kinds have no picture
    return Coding::kLetter.decode(kind) || Coding::kGiftLetter.decode(kind) ||
           std::ranges::count(kOthers, kind) > 0;
}

Ref<MapObj> Reward::record() const
{
    // A record that failed to parse is treated like a missing one, so callers need a single null
    // test.
    auto object = MapObj::mapObjWithID(objectId);
    return object && object->parseOK() ? object : nullptr;
}

// ---------------------------------------------------------------- Paying

void Reward::creditOnOpening()
{
    if (isPaid) return;
    // Currencies are settled before the lookup, because they need no record.
    if (auto currency = Coding::kLetter.decode(kind)) return credit({*currency, count});
    auto object = record();
    if (!object) return;
    if (kind == kProduct) {
        // For a product, objectId names the object that yields it. The inventory receives what
        // getProduct_id() points to, not the object itself.
        auto product = MapObj::mapObjWithID(object->getProduct_id());
        if (product && product->parseOK()) dataManager()->addItemToInven(product, count);
    } else if (kind == kObject) {
        // An object reward stands for at least one piece. The raised count is kept in the field,
        // so that countText() later agrees with what went into the storage.
        count = std::max(count, 1);
        object->setAmount(count);
        dataManager()->addItemToStorage(object, count);
    }
}

void Reward::creditOnClosing() const
{
    if (auto currency = Coding::kGiftLetter.decode(kind); currency && !isPaid) credit({*currency, count});
}

void Reward::uncover() const
{
    if (kind == kObject) uiManager()->setSelectedMyHouseSubTabType(StorageFilter::kAll);
    if (kind == kProduct) dataManager()->setInventorySelectedType(GoodsFilter::kAll);
    // A coupon's tab depends on the type in its record. Without a record or a fitting tab, the tab
    // the player chose stays.
    auto coupon = kind == kCoupon ? record() : nullptr;
    const auto tab = coupon ? couponTabOf(coupon->getObjType()) : CouponTab::kNone;
    if (tab != CouponTab::kNone) uiManager()->setSelectedCouponSubTabType(tab);
}

// ---------------------------------------------------------------- Picture and words

Ref<Sprite> Reward::makePicture() const
{
    if (auto currency = Coding::kLetter.decode(kind))
        return filling(rewardIcon(Coding::kReward.encode(*currency)), {120, 120});
    if (auto currency = Coding::kGiftLetter.decode(kind)) return heapPicture(*currency, objectId, count);
    if (kind == kCoupon) return couponIcon(objectId);
    if (kind == kProduct) {
        // The goods picture is preferred, and the product picture is used when there is none.
        auto goods = goodsPicture(objectId);
        return fitted(goods ? goods : productPicture(objectId), {64, 67}, 2);
    }
    auto object = kind == kObject ? record() : nullptr;
    return object ? fitted(objectPicture(object->getRes_id()), kObjectBox, 2) : nullptr;
}

std::string Reward::title() const
{
    if (auto currency = Coding::kLetter.decode(kind)) return amountText({*currency, count});
    if (auto currency = Coding::kGiftLetter.decode(kind)) return currencyName(*currency);
    return dataManager()->getLocaleItemName(objectId);
}

std::string Reward::subtitle() const
{
    // The order decides which text wins: an object with friends = 3 gets the friends' text, not
    // the one about the storage. The counts of villagers and invitations matter only for kinds
    // that no earlier line has handled.
    if (dailyBonus) return localeText(Text::kDailyGift, 1);
    if (friends >= 1) return localeText(Text::kFriendCountReward, friends);
    if (kind == Coding::kGiftLetter.gold || Coding::kLetter.decode(kind))
        return localeText(Text::kAddedToBalance);
    if (kind == kProduct) return localeText(Text::kNowInGoods);
    if (kind == kCoupon) return localeText(Text::kNowInCoupons);
    if (kind == kObject)
        return localeText(place == kFromTradeShop  ? Text::kTradedIntoStorage
                          : place == kFromMessages ? Text::kGiftInStorage
                                                   : Text::kNowInStorage);
    if (villagers >= 1) return localeText(Text::kVillagerCountReward, villagers);
    return invited >= 1 ? localeText(Text::kInvitationReward, invited) : localeText(Text::kAddedToBalance);
}

std::string Reward::countText() const
{
    auto currency = Coding::kGiftLetter.decode(kind);
    // A count needs a valid record, or a gift currency without an object id. A gift with objectId
    // 0 and count 50 shows its amount, but the same gift with an id that has no record shows none.
    // Currencies from kLetter get no count here, as title() already states their amount.
    if (count < 1 || (!record() && !(currency && objectId < 1))) return {};
    std::string amount = getCurrencyFormat(count);
    if (currency == Currency::Gold) return localeText(Text::kGoldInBox, amount);
    if (currency) return amountText({*currency, count});
    return kind == kProduct || kind == kCoupon || kind == kObject ? localeText(Text::kTimes, amount) : "";
}

void announceReward(std::string_view kind, const std::string& objectId, const std::string& count, bool isPaid)
{
    auto reward = make<Dictionary>();
    // The keys must match those that the constructor of Reward reads. Without "paid", the card
    // does the crediting.
    reward->set("rewType", std::string(kind));
    reward->set("objID", objectId);
    reward->set("rewCnt", count);
    if (isPaid) reward->set("paid", "Y");
    uiManager()->showGetItem(reward);
}
