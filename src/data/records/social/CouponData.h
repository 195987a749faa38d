#pragma once

#include <initializer_list>
#include <string_view>

#include "data/Prelude.h"

// The player's coupon book.
class CouponData : public Object {
public:
    // Parses the server's texts "uid|id|amount|letter|start|expiry". Incomplete texts, amounts below 1 and
    // unknown ids are skipped. A coupon whose letter is in `letters` gets seed type 0.
    static Ref<Array> parseBook(const Array* entries, std::initializer_list<std::string_view> letters);

    void setCouponData(Ref<Array> coupons) { coupons_ = std::move(coupons); }
    Array* getCouponData() const { return coupons_; }

private:
    Ref<Array> coupons_;
};
