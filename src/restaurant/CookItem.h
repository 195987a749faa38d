#pragma once

#include "ui/ScrollItem.h"

// A recipe that can be cooked.
class CookItem : public ScrollItem {};
