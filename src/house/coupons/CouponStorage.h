#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The player's coupons, one tab for each kind.
class CouponStorage : public Node {
public:
    bool init() override;
    void setData();  // shows the coupons as they are now

private:
    void selectSubTab(int tab);

    Weak<Node> page_;
};
