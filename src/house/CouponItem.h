#pragma once

#include "ui/ScrollItem.h"

// A coupon in the coupon book.
class CouponItem : public ScrollItem {};
