#pragma once

#include "hud/rewards/ObjectGetItemPanel.h"

// What the tutorial gave.
class ObjectTutorialGetItemPanel : public ObjectGetItemPanel {
public:
    void initGetItem(Dictionary* /*reward*/) override { NOT_BUILT(); }
};
