#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// Points at what the tutorial speaks of.
class TutorialArrow : public Node {
public:
    static Ref<TutorialArrow> node() { return make<TutorialArrow>(); }
    static TutorialArrow* add(Node* parent, int direction, Point at)
    {
        auto arrow = node();
        arrow->initWithDirection(direction);
        arrow->show(at);
        parent->addChild(arrow);
        return arrow;
    }
    void initWithDirection(int /*direction*/) { NOT_BUILT(); }
    void show(Point /*at*/) { NOT_BUILT(); }
    void close() { removeFromParent(); }
};
