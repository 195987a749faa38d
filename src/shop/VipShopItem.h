#pragma once

#include "ui/ScrollItem.h"

// An article of the members' shop.
class VipShopItem : public ScrollItem {};
