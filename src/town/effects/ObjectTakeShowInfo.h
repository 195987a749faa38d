#pragma once

#include "town/effects/Gain.h"

class TillhavenObject;

// One harvested product and its experience. They hop out of the object and fly to the inventory button and
// the level panel.
class ObjectTakeShowInfo : public FlyingEffect {
public:
    void initWithTHObj(TillhavenObject* object);
    void initWithMapObj(MapObj* item);  // a villager's present

private:
    void DoInitMove(const MapObj* record, Ref<Sprite> product);
    void DoIconMove();
    void DoInvenAni();
    void DoExpAni();
    void DoRemoveIcon();

    int productId_ = 0, amount_ = 0, exp_ = 0;
    Weak<Node> productPicture_, expPicture_;
    int underWay_ = 0;
};
