#pragma once

#include "ui/lists/ScrollItem.h"

// An article of the members' shop.
class VipShopItem : public ScrollItem {};
