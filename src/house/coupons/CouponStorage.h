#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The page of the player's coupons, with a tab for each kind.
class CouponStorage : public Node {
public:
    bool init() override;
    void setData();  // reloads the coupons from the data store

private:
    void selectSubTab(int tab);

    Weak<Node> page_;
};
