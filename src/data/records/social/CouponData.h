#pragma once

#include <initializer_list>
#include <string_view>

#include "data/Prelude.h"

// The player's coupon book.
class CouponData : public Object {
public:
    // Records of the server's texts "uid|id|amount|letter|start|expiry", without the incomplete, empty and
    // unknown ones. An entry with one of these letters gets seed type 0.
    static Ref<Array> parseBook(const Array* entries, std::initializer_list<std::string_view> letters);

    void setCouponData(Ref<Array> coupons) { coupons_ = std::move(coupons); }
    Array* getCouponData() const { return coupons_; }

private:
    Ref<Array> coupons_;
};
