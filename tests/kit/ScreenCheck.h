#pragma once

#include <set>
#include <string>
#include <vector>

namespace engine {
class Node;
}

namespace testkit {

// The picture of a node that covers the whole screen; "" for any other node.
std::string pictureOverScreen(const engine::Node& node);

// Looks for what is wrong on the screen, whatever the player did: texts that are missing or unfinished, a
// question that can't be answered.
class ScreenCheck {
public:
    // At a moment when no request is under way.
    std::vector<std::string> faults();

private:
    void look(engine::Node* node, const std::string& place);

    std::set<std::string> written_;  // places in the town's HUD that have had a text
    std::vector<std::string> faults_;
    std::string question_;  // the last question in drawing order that nothing covers so far
};

}  // namespace testkit
