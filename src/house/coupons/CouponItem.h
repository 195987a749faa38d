#pragma once

#include "ui/lists/ScrollItem.h"

// A coupon in the coupon book.
class CouponItem : public ScrollItem {};
