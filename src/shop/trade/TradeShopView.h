#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The window of the trade shop, with a row of offers. An offer exchanges stored objects and a price for
// another object.
class TradeShopView : public Layer {
public:
    bool init() override;

private:
    void DoInitTableView(Node* sheet);
};
