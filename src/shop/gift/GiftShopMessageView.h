#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// Tells for a moment which present was sent to whom.
class GiftShopMessageView : public Layer {
public:
    void setData(const std::string& /*name*/, const std::string& /*text*/, int /*kind*/) { NOT_BUILT(); }
    void show() { NOT_BUILT(); }
    void doClose() { removeFromParent(); }
};
