#pragma once

#include "ui/ScrollItem.h"

// An entry of the diary.
class DiaryItem : public ScrollItem {};
