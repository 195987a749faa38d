#pragma once

#include "ui/lists/ScrollItem.h"

// A box of the members' shop.
class VipRandomItem : public ScrollItem {};
