#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The trading post: a row of offers, each of which takes stored objects and a price for another object.
class TradeShopView : public Layer {
public:
    bool init() override;

private:
    void DoInitTableView(Node* sheet);
};
