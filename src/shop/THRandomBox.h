#pragma once

#include "data/Prelude.h"

// A box that the shop sells.
class THRandomBox : public Object {};
