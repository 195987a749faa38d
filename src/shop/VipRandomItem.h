#pragma once

#include "ui/ScrollItem.h"

// A box of the members' shop.
class VipRandomItem : public ScrollItem {};
