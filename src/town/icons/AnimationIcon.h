#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class TillhavenObject;

// A small animation over an object or a villager.
class AnimationIcon : public Node {
public:
    void initWithEnabledAnimate(bool /*animate*/, TillhavenObject* /*object*/) { NOT_BUILT(); }
    virtual void initWithEnabledActionAnimate(bool /*animate*/, TillhavenObject* /*object*/) { NOT_BUILT(); }
};
