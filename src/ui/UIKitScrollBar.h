#pragma once

#include "data/Prelude.h"
#include "engine/Node.h"

// Shows where a list stands.
class UIKitScrollBar : public Node {};
