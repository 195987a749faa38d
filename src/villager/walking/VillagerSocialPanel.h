#pragma once

#include "hud/panels/THStatePanel.h"

// The heart or gift over a villager that waits for a tap.
class VillagerSocialPanel : public THStatePanel {
public:
    VillagerSocialPanel() { NOT_BUILT(); }
};
