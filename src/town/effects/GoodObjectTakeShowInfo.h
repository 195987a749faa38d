#pragma once

#include <vector>

#include "town/effects/Gain.h"

class TillhavenObject;

// Several products that burst out of an object and then fly to the inventory one by one. The products of a
// good crop first come in a box, which opens at a tap or after a few seconds.
class GoodObjectTakeShowInfo : public FlyingEffect {
public:
    void initWithTillhavenObj(TillhavenObject* object, int count, int /*unused*/ = 0);

private:
    void addBox();
    void tossBox();
    void doExpIconMoveStart();
    void OnBoxSelected();
    void doIconLeftRight();
    void doIconMoveStart();
    void doMoveIcon();
    void DoInvenAni();

    int productId_ = 0, exp_ = 0;
    Weak<Node> expPicture_, light_, bonusLabel_;
    Weak<MenuItem> box_;
    bool opened_ = false;
    std::vector<Ref<Node>> waiting_;  // products that haven't left for the inventory yet
    int tossed_ = 0, flown_ = 0, arrived_ = 0;
};
