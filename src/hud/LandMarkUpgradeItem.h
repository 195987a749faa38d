#pragma once

#include "ui/ScrollItem.h"

// A material in the landmark upgrade.
class LandMarkUpgradeItem : public ScrollItem {};
