#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/scene/Action.h"

namespace engine {

// The running actions of all nodes, in the order in which the nodes began to act. Those of a node outside the
// running scene wait. An action doesn't go on in the frame that started it.
class ActionManager {
public:
    ActionManager();
    ~ActionManager();

    void stopByTag(Node* node, int tag);  // all with this tag
    void stopAll(Node* node);
    Action* find(const Node* node, int tag) const;
    int count(const Node* node) const;

    // Until the end of the update: what starts now begins where the frame ends.
    void beginFrame() { inFrame_ = true; }
    void update(float seconds);

private:
    friend class Node;  // which ends its actions when it dies
    void run(Node* node, Ref<Action> action);
    void stop(Node* node, Action* action);

    struct Actor;
    Actor* actorOf(const Node* node) const;
    template <class Wanted>
    void stopWhere(Node* node, Wanted wanted);
    void sweep();

    std::vector<std::unique_ptr<Actor>> actors_;
    std::unordered_map<const Node*, Actor*> byNode_;
    size_t gone_ = 0;  // actors without a node, still to be swept away
    unsigned frame_ = 1;
    bool updating_ = false;
    bool inFrame_ = false;
};

}  // namespace engine
