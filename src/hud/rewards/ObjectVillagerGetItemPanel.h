#pragma once

#include "hud/rewards/ObjectGetItemPanel.h"

// A villager who moved in.
class ObjectVillagerGetItemPanel : public ObjectGetItemPanel {
public:
    void initGetItem(Dictionary* /*reward*/) override { NOT_BUILT(); }
};
