#pragma once

#include "ui/lists/ScrollItem.h"

// A material in the landmark upgrade.
class LandMarkUpgradeItem : public ScrollItem {};
