#pragma once

#include <string>
#include <vector>

#include "engine/input/Touch.h"

namespace engine {
class Node;
}

namespace testkit {

// Watches for touches that reach what a window covers or dims.
class StrayTouch : public engine::Object, public engine::MultiTouchHandler {
public:
    void watch();  // from now on; the end of the touch dispatcher ends it

    // Before the finger lifts: the pressed button, or the town when it takes touches, and the picture over
    // the whole screen that lay over it when the finger landed. "" when nothing did.
    std::string find();

    void ccTouchesBegan(const engine::TouchSet&) override { townHears_ = true; }  // nothing swallowed it

private:
    void findCovers(engine::Node* node);
    std::string findTouched(engine::Node* node, engine::Node*& touched) const;

    bool townHears_ = false;
    std::vector<const engine::Node*> covers_;  // only compared: they may have gone
};

}  // namespace testkit
