#pragma once

#include "ui/ScrollItem.h"

// A recipe on the menu.
class CookMenuItem : public ScrollItem {};
