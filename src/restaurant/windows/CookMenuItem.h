#pragma once

#include "ui/lists/ScrollItem.h"

// A recipe on the menu.
class CookMenuItem : public ScrollItem {};
