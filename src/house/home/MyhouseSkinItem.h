#pragma once

#include "ui/lists/ScrollItem.h"

// A look of the house.
class MyhouseSkinItem : public ScrollItem {};
