#pragma once

#include "ui/lists/ScrollItem.h"

// A recipe that can be cooked.
class CookItem : public ScrollItem {};
