#pragma once

#include "ui/lists/ScrollItem.h"

// Someone who asks to be a couple.
class CoupleReqestItem : public ScrollItem {};
