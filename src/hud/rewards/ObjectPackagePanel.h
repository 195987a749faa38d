#pragma once

#include "hud/rewards/ObjectGetItemPanel.h"

// The contents of a bought package.
class ObjectPackagePanel : public ObjectGetItemPanel {
public:
    void initGetItem(Dictionary* /*reward*/) override { NOT_BUILT(); }
};
