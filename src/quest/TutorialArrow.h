#pragma once

#include "data/Prelude.h"
#include "engine/Node.h"

// Points at what the tutorial speaks of.
class TutorialArrow : public Node {
public:
    static Ref<TutorialArrow> node() { return make<TutorialArrow>(); }
    void initWithDirection(int /*direction*/) { NOT_BUILT(); }
    void show(Point /*at*/) { NOT_BUILT(); }
    void close() { removeFromParent(); }
};
