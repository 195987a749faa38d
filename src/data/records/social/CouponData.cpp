/*
 * Turns the server's coupon texts into objects: each text is split into fields, its id is looked
 * up through MapObj, and the object found receives the uid, amount and times.
 */
#include "data/records/social/CouponData.h"

#include "data/records/MapObj.h"
#include "data/util/Items.h"
#include "data/util/Util.h"

Ref<Array> CouponData::parseBook(const Array* entries, std::initializer_list<std::string_view> letters)
{
    // The order must match the server's text. kFields comes last and so equals 6, the least count
    // that is accepted.
    enum { kUid, kId, kAmount, kLetter, kStart, kExpiry, kFields };
    auto coupons = make<Array>();
    for (auto& entry : all<String>(entries)) {
        auto fields = Util::DodelimiterValue(entry->get());
        int amount = toInt(fields->textAt(kAmount));
        auto coupon = MapObj::knownWithID(toInt(fields->textAt(kId)));
        if (fields->count() < kFields || amount < 1 || !coupon) continue;
        coupon->setUid(wholeNumber(fields->textAt(kUid)));
        coupon->setAmount(amount);
        coupon->setStartTime(wholeNumber(fields->textAt(kStart)));
        coupon->setExpireTime(wholeNumber(fields->textAt(kExpiry)));
        if (std::ranges::count(letters, fields->textAt(kLetter))) coupon->setSeed_type(0);
        coupons->add(coupon);
    }
    return coupons;
}
