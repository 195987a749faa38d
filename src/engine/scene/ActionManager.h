#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/scene/Action.h"

namespace engine {

// Runs the actions of all nodes, in the order in which the nodes started their first action. Actions of a
// node outside the running scene wait. An action makes no progress in the frame that started it.
class ActionManager {
public:
    ActionManager();
    ~ActionManager();

    void stopByTag(Node* node, int tag);  // stops all actions of the node with this tag
    void stopAll(Node* node);
    Action* find(const Node* node, int tag) const;
    int count(const Node* node) const;

    // Marks the start of a frame. Actions started between this call and the end of the update begin at the
    // end of the frame.
    void beginFrame() { inFrame_ = true; }
    void update(float seconds);

private:
    friend class Node;  // a node stops its actions when it dies
    void run(Node* node, Ref<Action> action);
    void stop(Node* node, Action* action);

    struct Actor;
    Actor* actorOf(const Node* node) const;
    template <class Wanted>
    void stopWhere(Node* node, Wanted wanted);
    void sweep();

    std::vector<std::unique_ptr<Actor>> actors_;
    std::unordered_map<const Node*, Actor*> byNode_;
    size_t gone_ = 0;  // the number of actors without a node, which the next sweep() removes
    unsigned frame_ = 1;
    bool updating_ = false;
    bool inFrame_ = false;
};

}  // namespace engine
