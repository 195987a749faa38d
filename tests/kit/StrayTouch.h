#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/input/Touch.h"

namespace engine {
class Node;
}

namespace testkit {

// Whether a window in front of the node's own one shows something over the node's middle.
bool liesBehindWindow(const engine::Node* node);

// Watches for touches that reach what a window covers or dims.
class StrayTouch : public engine::Object, public engine::MultiTouchHandler {
public:
    void watch();  // from now on; the end of the touch dispatcher ends it

    // Before the finger lifts: the pressed button, or the town when it takes touches, and the picture over
    // the whole screen that lay over it when the finger landed. "" when nothing did.
    std::string find(int finger);

    void ccTouchesBegan(const engine::TouchSet& fingers) override;  // nothing swallowed them

private:
    struct Finger {
        bool reachesTown = false;
        std::vector<const engine::Node*> covers;  // only compared: they may have gone
    };
    static void findCovers(engine::Node* node, Finger& finger);
    // `taker`: the menu that claimed the finger; null for none
    static std::string findTouched(engine::Node* node, const Finger& finger, const engine::Node* taker,
                                   engine::Node*& touched);

    std::map<int, Finger> fingers_;
};

}  // namespace testkit
