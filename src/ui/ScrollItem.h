#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

// Base of every list cell.
class ScrollItem : public Layer {};
