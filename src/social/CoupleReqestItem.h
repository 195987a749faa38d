#pragma once

#include "ui/ScrollItem.h"

// Someone who asks to be a couple.
class CoupleReqestItem : public ScrollItem {};
