/*
 * Handles what the player buys, exchanges, gives away or is given for coming back. The acts look
 * up an item or prize in the game's data or the local content, check the request and then credit
 * the account or write a message with a reward attached. Coupons pass through a book in the
 * account: giveCoupon appends a line, and takeCoupon removes it again when it is used or deleted.
 * Daily counters in the account limit attendance, videos, offers and thanks. The functions after
 * the namespace let other parts of the server give coupons and add coupon and event data to their
 * replies.
 */
#include <string_view>

#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "data/util/Util.h"
#include "engine/core/Clock.h"
#include "host/server/LocalContent.h"
#include "host/server/LocalGameServer.h"
#include "host/server/LocalNeighbours.h"
#include "quest/events/DailyBonusManager.h"

// Trades, coupons, gifts to neighbours, and rewards for returning.

namespace {

// writeOffers announces the event under this number, and both calendar acts refuse other numbers,
// so they must share it.
constexpr const char* kAttendanceEvent = "1";
constexpr int kVideosADay = 3;

// --- Trade and exchange

// A trade takes decorations and a price, and gives another decoration.
LocalReply buyTradeItem(LocalAccount& account, const Dictionary& parameters)
{
    // Pairs the price fields of an offer with the letters that the account uses for its
    // currencies. The same letters appear in rewards and messages throughout.
    constexpr std::pair<const char*, const char*> kPrices[] = {
        {"gamecash", "G"}, {"hardcash", "C"}, {"heartcash", "H"}};
    auto* trade = firstObject(parameters);
    Ref<Dictionary> offers = dataManager()->getTradeShopItem();
    auto* offer = trade && offers ? offers->dictionary(trade->text("objSeq")) : nullptr;
    auto* reward = offer ? offer->dictionary("RewardItem") : nullptr;
    // An unknown offer, or one without a reward, ends here before anything is taken from the
    // account.
    if (!reward) return LocalReply::unknown();

    // Each of the two decorations is optional; a key that the offer doesn't have is skipped.
    for (const char* key : {"TradeItem1", "TradeItem2"}) {
        auto* wanted = offer->dictionary(key);
        if (wanted && !account.take("storage", wanted->integer("id"), wanted->integer("amount"))) {
            return LocalReply::cantPay();
        }
    }
    for (auto& [key, currency] : kPrices) {
        auto* price = offer->dictionary("BuyPrice");
        if (price && !account.pay(currency, price->integer(key))) return LocalReply::cantPay();
    }
    account.reward("I", reward->integer("id"), reward->integer("amount"));
    auto given = record({{"objType", "I"},
                         {"item_id", reward->text("id")},
                         {"amount", reward->text("amount")},
                         {"store", "S"},
                         {"view", "Y"}});
    return LocalReply::success(record({{"reward", listOf({given})}}));
}

LocalReply exchangeitems(LocalAccount& account, const Dictionary& parameters)
{
    Ref<MapObj> offer = dataManager()->getObjectInfoByID(parameters.integer("objId"));
    int type = offer ? offer->getObjType() : 0;
    // Type 0 stands for an unknown object, so it is refused together with objects that are neither
    // gold nor heart packs.
    if (type != otGoldPack && type != otHeartPack) return LocalReply::unknown();
    if (!account.payFor(offer, "C")) return LocalReply::cantPay();
    // The sell price in gold serves as the content of the pack, for hearts too. A heart pack with
    // a value of 50 there gives 50 hearts.
    account.give(type == otGoldPack ? "G" : "H", offer->getSell_gamecash());
    return LocalReply::success();
}

// --- Coupons: "uid|id|amount|letter|start|end", with times in seconds. Only picture coupons expire.

enum Coupon { Uid, Item, Amount, Letter, Start, End };

// The common reply of the coupon acts. It carries the whole book and the purchase counts, so the
// game needn't work out what changed.
LocalReply couponsChanged(LocalAccount& account)
{
    auto data = make<Dictionary>();
    writeCoupons(account, *data);
    return LocalReply::success(data);
}

LocalReply buycoupon(LocalAccount& account, const Dictionary& parameters)
{
    Ref<MapObj> coupon = dataManager()->getObjectInfoByID(parameters.integer("objSeq"));
    // Relies on the order of the object types: those below otCashCoupon are not accepted as
    // coupons. A new type placed above it would pass this check.
    if (!coupon || coupon->getObjType() < otCashCoupon) return LocalReply::unknown();
    std::string id = std::to_string(coupon->getObjID());
    auto* bought = findRecord(account.list("buycouponlimit"), "objSeq", id);
    int count = bought ? bought->integer("qty") : 0;
    // A limit of 0 means no limit. With a limit of 3, the third purchase still finds a count of 2
    // and passes, and the fourth finds 3 and is refused.
    if (coupon->getLimitCount() > 0 && count >= coupon->getLimitCount()) return LocalReply::unknown();
    if (!account.payFor(coupon, "CG")) return LocalReply::cantPay();

    // The purchase is counted after the payment succeeded, so a refused payment doesn't use up the
    // limit. The first purchase creates the record.
    if (bought)
        bought->set("qty", std::to_string(count + 1));
    else
        account.list("buycouponlimit")->add(record({{"objSeq", id}, {"qty", 1}}));
    giveCoupon(account, coupon);
    return couponsChanged(account);
}

// Removes the coupon from the book and returns its fields; null when the book has no such coupon.
Ref<Array> takeCoupon(LocalAccount& account, const std::string& uid)
{
    Array* book = account.list("couponbook");
    const int index = indexOfId(book, uid);
    if (index < 0) return nullptr;
    // The fields must be split off before the removal, because afterwards the index belongs to
    // another coupon or to none.
    auto fields = Util::DodelimiterValue(book->textAt(index));
    book->removeAt(index);
    return fields;
}

LocalReply setcoupon(LocalAccount& account, const Dictionary& parameters)
{
    // Taking the coupon out of the book first means that the same uid can't be credited twice.
    auto coupon = takeCoupon(account, parameters.text("objId"));
    if (!coupon) return LocalReply::unknown();
    Ref<MapObj> kind = dataManager()->getObjectInfoByID(toInt(coupon->textAt(Item)));
    // A kind that is no longer known gets type 0, which matches none of the cases below, so
    // nothing is credited.
    int type = kind ? kind->getObjType() : 0, amount = toInt(coupon->textAt(Amount));
    // The check applies to picture coupons alone, since the others carry an end of 0, which would
    // count as long past.
    if (type == otPictureCoupon && toInt64(coupon->textAt(End)) < seconds()) return LocalReply::unknown();
    if (type == otCashCoupon) account.give("U", amount);
    if (type == otCoupon) account.give("E", amount);
    // The amount counts in sevens: a coupon with amount 2 extends the membership by 14.
    if (type == otUnionCoupon) account.extendMembership(7 * amount);
    return couponsChanged(account);
}

// Removes a coupon without crediting it. Here the uid comes inside "require", whereas setcoupon
// reads it from the request itself.
LocalReply delcoupon(LocalAccount& account, const Dictionary& parameters)
{
    auto* unwanted = parameters.dictionary("require");
    if (!unwanted || !takeCoupon(account, unwanted->text("objId"))) return LocalReply::unknown();
    return couponsChanged(account);
}

LocalReply optView(LocalAccount&, const Dictionary&)
{
    return LocalReply::success(
        record({{"options", record({{"coupon", true}})}, {"rejoin", record({{"msg", ""}})}}));
}

// --- Gifts to neighbours

// Whether the neighbour thanks the player with hearts. Very cheap gifts earn none, as they would be a cheap
// way to buy hearts.
bool earnsThanks(const MapObj* gift)
{
    constexpr int kLeastGold = 200;
    // A gift without a gold price passes, as it is paid for in another currency. With a gold
    // price, 200 earns thanks and 199 doesn't.
    return gift->getBuy_gamecash() <= 0 || gift->getBuy_gamecash() >= kLeastGold;
}

LocalReply sendGift(LocalAccount& account, const Dictionary& parameters)
{
    Ref<MapObj> gift = dataManager()->getObjectInfoByID(parameters.integer("objSeq"));
    // The neighbour is checked before the payment, and the later use of photo() relies on this
    // check.
    if (!gift || !hasPrice(gift) || !localNeighbour(parameters.text("fuid"))) return LocalReply::unknown();
    if (!account.payFor(gift, "GCH")) return LocalReply::cantPay();
    // Inserted at the front, so the newest gift comes first in the list that getGiftList returns.
    account.list("giftList")
        ->insert(0, record({{"orderId", account.nextNumber()},
                            {"time", seconds()},
                            {"fuid", parameters.text("fuid")},
                            {"fnick", parameters.text("fnick")},
                            {"fpic", localNeighbour(parameters.text("fuid"))->photo()},
                            {"objSeq", parameters.text("objSeq")},
                            {"objType", parameters.text("objType")}}));
    // The order matters: a cheap gift stops at the first test and leaves the day's thanks unspent.
    // The counter's name contains the neighbour's id, so each neighbour can thank the player once
    // a day, with 2 hearts.
    if (earnsThanks(gift) && account.spendDaily("thanks" + parameters.text("fuid"), 1)) {
        writeMessage(account, "R", formatText(localText("gift.title"), parameters.text("fnick")),
                     localText("gift.text"), {"H", 0, 2});
    }
    return LocalReply::success(record({{"objSeq", parameters.text("objSeq")}}));
}

LocalReply getGiftList(LocalAccount& account, const Dictionary&)
{
    // The whole list goes out in one reply, which is why no further page is announced.
    return LocalReply::success(record({{"giftList", account.list("giftList")->copy()}, {"nextPage", false}}));
}

LocalReply getCashGiftList(LocalAccount& account, const Dictionary&)
{
    return LocalReply::success(record({{"giftInfo", account.list("cashGifts")->copy()}, {"next", false}}));
}

// --- Rewards for returning

LocalReply getDailygift(LocalAccount& account, const Dictionary&)
{
    // The days saved up for the bonus. Zero means there is nothing to collect, which is also the
    // state after collecting.
    int days = account.user()->integer("dailyCnt");
    Ref<Dictionary> bonus =
        days > 0 ? dataManager()->getDailyBonus(std::min(days, DailyBonus::kDays)) : nullptr;
    // A bonus without a known currency is refused before "dailyCnt" is reset, so the days are
    // kept.
    auto currency = bonus ? DailyBonus::currencyOf(*bonus) : std::nullopt;
    if (!currency) return LocalReply::unknown();
    account.give(std::string(Coding::kLetter.encode(*currency)), DailyBonus::amountOf(*bonus));
    // Resetting the count makes a repeated request fail. The reply still gives the number of days
    // from before, without the cap at kDays that the bonus lookup uses.
    account.user()->set("dailyCnt", "0");
    return LocalReply::success(record({{"giftCnt", days}}));
}

// The day that the attendance calendar stamps today, from 1. After the last day the calendar begins again.
int attendanceDay(LocalAccount& account)
{
    // Until today's stamp is given, this is the day after the last stamped one; afterwards it is
    // the stamped day itself. In a calendar of 7 days, 3 leads to 4, while 7 and 0 lead to 1. The
    // count moves by stamps and not by dates, so a missed day loses nothing.
    int stamped = account.root()->integer("attendance");
    if (account.leftToday("attendance", 1) == 0) return stamped;
    return stamped > 0 && stamped < localContent("attendance")->count() ? stamped + 1 : 1;
}

LocalReply getattendcalendar(LocalAccount& account, const Dictionary& parameters)
{
    if (parameters.text("evt_idx") != kAttendanceEvent)
        return LocalReply::refusal(Refusal::kEventOver, Refusal::kEventOver);
    int today = attendanceDay(account);
    std::string steps;
    // One digit for each day: 1 for those before today's, 2 for today's and 0 for those to come.
    // Day 3 of 5 gives "11200".
    for (int day = 1; day <= localContent("attendance")->count(); ++day)
        steps += day < today ? "1" : day == today ? "2" : "0";
    return LocalReply::success(
        record({{"eventInfo", record({{"evt_attend", steps}, {"evt_attend_cnt", today}})}}));
}

LocalReply setattendcalendar(LocalAccount& account, const Dictionary& parameters)
{
    // Must be read before spendDaily. Once the day's stamp is spent, attendanceDay returns the
    // stored day, which would still be the previous one.
    int day = attendanceDay(account);
    auto* prize = localContent("attendance")->at<Dictionary>(day - 1);
    // Comes before spendDaily, so a request for another event or a missing prize doesn't cost the
    // player today's stamp.
    if (!prize || parameters.text("evt_idx") != kAttendanceEvent)
        return LocalReply::refusal(Refusal::kEventOver, Refusal::kEventOver);
    if (!account.spendDaily("attendance", 1))
        return LocalReply::refusal(Refusal::kAttendedToday, Refusal::kAttendedToday);
    account.root()->set("attendance", std::to_string(day));
    account.reward(prize->text("type"), prize->integer("item"), prize->integer("cnt"));
    auto reward = record({{"rwd_obj_seq", prize->integer("item")},
                          {"rwd_tp", prize->text("type")},
                          {"rwd_quantity", prize->text("cnt")}});
    return LocalReply::success(record({{"reward", reward}}));
}

LocalReply checktapjoy(LocalAccount& account, const Dictionary&)
{
    // Only looks at the counter; settapjoyplaytime spends from it. With 1 video left, the reply
    // says that 2 of 3 were watched.
    int left = account.leftToday("videos", kVideosADay);
    return LocalReply::success(
        record({{"available", left > 0}, {"todayCount", kVideosADay - left}, {"maxCount", kVideosADay}}));
}

LocalReply settapjoyplaytime(LocalAccount& account, const Dictionary&)
{
    if (!account.spendDaily("videos", kVideosADay)) return LocalReply::unknown();
    writeMessage(account, "R", localText("film.title"), localText("cash.text"), {"C", 0, 1});
    // The end of the pause is kept in the account, so writeOffers can report it again later.
    account.root()->set("tapjoyStatus", record({{"expireTime", seconds() + kVideoRest}}));
    return LocalReply::success(account.part("tapjoyStatus")->copy());
}

LocalReply setreviewreward(LocalAccount& account, const Dictionary&)
{
    // The message with 5 hearts is written while the flag isn't set yet. Later requests succeed
    // too, but bring no second message.
    if (!account.root()->boolean("reviewed")) {
        writeMessage(account, "R", localText("review.title"), localText("review.text"), {"H", 0, 5});
    }
    account.root()->set("reviewed", "Y");
    return LocalReply::success();
}

}  // namespace

// Writes the fields in the order of the enum Coupon, by which setcoupon reads them back, so both
// must change together. The coupon must not be null. An amount below 1 is stored as 1. A picture
// coupon with a term of 600, given at 1000, ends at 1600; an end of 0 stands for no expiry.
void giveCoupon(LocalAccount& account, const MapObj* coupon)
{
    const int term = coupon->getObjType() == otPictureCoupon ? coupon->getValidityTerm() : 0;
    account.list("couponbook")
        ->add(formatText("%lld|%d|%d|A|%lld|%lld", account.nextNumber(), coupon->getObjID(),
                         std::max(1, coupon->getAmount()), seconds(), term > 0 ? seconds() + term : 0));
}

// Adds separate coupons, each with its own number, so they can be used one by one. An unknown id
// or an amount of 0 or less adds nothing. Quest rewards of type "U" arrive here.
void giveCoupons(LocalAccount& account, int id, int amount)
{
    Ref<MapObj> coupon = dataManager()->getObjectInfoByID(id);
    for (int i = 0; coupon && i < amount; ++i) giveCoupon(account, coupon);
}

void rewardOffer(LocalAccount& account)
{
    // The user is checked first, so the day's single offer isn't spent on an account that has
    // none.
    if (!account.user() || !account.spendDaily("offers", 1)) return;
    writeMessage(account, "R", localText("offer.title"), localText("cash.text"), {"C", 0, 2});
    // Unlike the acts above, this function marks the account as changed and saves it itself.
    account.change();
    account.save();
}

void writeCoupons(LocalAccount& account, Dictionary& data)
{
    data.set("couponbook", account.list("couponbook")->copy());
    data.set("buycouponlimit", account.list("buycouponlimit")->copy());
}

// Adds the running events to a reply. `data` must already contain "userInfo", because the sale is
// written into it.
void writeOffers(LocalAccount& account, Dictionary& data)
{
    // True as long as today's stamp can still be collected.
    bool today = account.leftToday("attendance", 1) > 0;
    auto event = record({{"evt_idx", kAttendanceEvent}, {"evt_type", "1"}, {"evt_today", today}});
    data.set("eventInfo", listOf({event}));
    if (auto* rest = account.root()->dictionary("tapjoyStatus")) data.set("tapjoyStatus", rest->copy());
    auto* userInfo = data.dictionary("userInfo");
    // The key is written in both cases; an empty text means that no sale is running.
    if (auto* sale = account.runningSale())
        userInfo->set("popup", sale->copy());
    else
        userInfo->set("popup", "");
}

// Enters the acts by the names that requests use. The coupon and offer functions above are called
// directly and so have no entry.
void addShopActs(LocalActs& acts)
{
    acts["buyTradeItem"] = buyTradeItem;
    acts["exchangeitems"] = exchangeitems;
    acts["buycoupon"] = buycoupon;
    acts["setcoupon"] = setcoupon;
    acts["delcoupon"] = delcoupon;
    acts["optView"] = optView;
    acts["sendGift"] = sendGift;
    acts["getGiftList"] = getGiftList;
    acts["getCashGiftList"] = getCashGiftList;
    acts["getDailygift"] = getDailygift;
    acts["getattendcalendar"] = getattendcalendar;
    acts["setattendcalendar"] = setattendcalendar;
    acts["checktapjoy"] = checktapjoy;
    acts["settapjoyplaytime"] = settapjoyplaytime;
    acts["setreviewreward"] = setreviewreward;
}
