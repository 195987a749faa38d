#pragma once

#include "ui/ScrollItem.h"

// A look of the house.
class MyhouseSkinItem : public ScrollItem {};
