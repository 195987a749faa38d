#pragma once

#include "ui/lists/ScrollItem.h"

// An entry of the diary.
class DiaryItem : public ScrollItem {};
