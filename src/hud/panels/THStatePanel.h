#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// Base of the small panels that float over a placed object or a villager and move with it.
class THStatePanel : public ColorLayer {
public:
    virtual Rect getObjectRect() const { return {}; }
    virtual void startAnimation() {}
    virtual bool isHit(Point) const { return false; }
    virtual void talkBoxMove() {}
    virtual void resultAnimation() {}
};
