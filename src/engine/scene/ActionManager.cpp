/*
 * Advances the running actions of nodes, with one list of entries per node. run() enters an action
 * and starts it, update() advances the lists in the order in which they were made, and the stop
 * functions take actions out. Both may be called from inside an action's own step, so a stopped
 * action leaves a null entry for the time being, and a list without a node keeps its place until
 * sweep().
 */
#include "engine/scene/ActionManager.h"

#include <algorithm>

#include "engine/scene/Node.h"

namespace engine {

struct ActionManager::Actor {
    struct Running {
        Ref<Action> action;  // null once the action is stopped
        unsigned begunIn;    // the frame in which the action was started and mustn't advance; 0 for none
    };
    Node* node;  // null if the node died or has no more actions
    std::vector<Running> running;
};

ActionManager::ActionManager() = default;
ActionManager::~ActionManager() = default;

ActionManager::Actor* ActionManager::actorOf(const Node* node) const
{
    auto found = byNode_.find(node);
    return found == byNode_.end() ? nullptr : found->second;
}

// Running an action that the node already runs starts it over: the old entry becomes null and a
// new one goes to the end. The entry exists before start(), so a start that stops the node's
// actions reaches this one too.
void ActionManager::run(Node* node, Ref<Action> action)
{
    stop(node, action.get());
    Actor* actor = actorOf(node);
    if (!actor) {
        actors_.push_back(std::make_unique<Actor>());
        actor = byNode_[node] = actors_.back().get();
        actor->node = node;
    }
    // An action started within frame 7 holds 7, is passed over by that frame's update and advances
    // in frame 8. One started between frames holds 0 and advances in the next update.
    actor->running.push_back({action, inFrame_ ? frame_ : 0});
    action->start(node);
}

template <class Wanted>
void ActionManager::stopWhere(Node* node, Wanted wanted)
{
    Actor* actor = actorOf(node);
    if (!actor) return;
    // Destroyed last, as the objects that the actions captured may call the manager.
    std::vector<Ref<Action>> stopped;
    for (auto& running : actor->running) {
        if (running.action && wanted(running.action.get())) stopped.push_back(std::move(running.action));
    }
    for (auto& action : stopped) action->stop();
}

void ActionManager::stop(Node* node, Action* action)
{
    stopWhere(node, [action](Action* running) { return running == action; });
}

void ActionManager::stopByTag(Node* node, int tag)
{
    stopWhere(node, [tag](Action* running) { return running->getTag() == tag; });
}

void ActionManager::stopAll(Node* node)
{
    Actor* actor = actorOf(node);
    if (!actor) return;
    byNode_.erase(node);
    actor->node = nullptr;
    ++gone_;
    auto stopped = std::move(actor->running);
    actor->running.clear();
    // Never during an update, whose loop counts positions in actors_. 65 gone of 120 are swept at
    // once, as 130 is more than 120; 65 of 200 wait for the next update.
    if (!updating_ && gone_ > 64 && gone_ * 2 > actors_.size()) sweep();
    for (auto& running : stopped) {
        if (running.action) running.action->stop();
    }
}

Action* ActionManager::find(const Node* node, int tag) const
{
    if (Actor* actor = actorOf(node)) {
        for (auto& running : actor->running) {
            if (running.action && running.action->getTag() == tag) return running.action.get();
        }
    }
    return nullptr;
}

int ActionManager::count(const Node* node) const
{
    Actor* actor = actorOf(node);
    if (!actor) return 0;
    return static_cast<int>(
        std::ranges::count_if(actor->running, [](auto& one) { return bool(one.action); }));
}

void ActionManager::update(float seconds)
{
    inFrame_ = updating_ = true;
    for (size_t i = 0; i < actors_.size(); ++i) {
        Actor& actor = *actors_[i];
        if (!actor.node || !actor.node->isActive()) continue;
        Ref<Node> node = actor.node;
        // An action may stop and start other actions of its node, so positions in the list don't change until
        // all have advanced.
        for (size_t k = 0; k < actor.running.size(); ++k) {
            // A copy, as the step may stop the action or make the list grow, which would leave a
            // reference dangling.
            auto [action, begunIn] = actor.running[k];
            if (!action || begunIn == frame_ || !node->isActive()) continue;
            if (action->advance(node, seconds) < 0) continue;
            // The step may have emptied the list, or run the action anew in a later entry, which
            // must stay.
            if (k < actor.running.size() && actor.running[k].action == action)
                actor.running[k].action.reset();
        }
        std::erase_if(actor.running, [](auto& running) { return !running.action; });
        if (actor.node && actor.running.empty()) stopAll(actor.node);
    }
    inFrame_ = updating_ = false;
    ++frame_;
    if (gone_) sweep();
}

void ActionManager::sweep()
{
    gone_ = 0;
    std::erase_if(actors_, [](auto& actor) { return !actor->node; });
}

}  // namespace engine
