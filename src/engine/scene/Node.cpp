/*
 * Keeps a tree of nodes and derives from it where each one is placed, in what order it is drawn
 * and whether it is running. Parents own their children through references, while a child's
 * pointer to its parent is a plain one that must be cleared when the link ends. Sorting is put off
 * until the order is needed. Callbacks such as onEnter, onExit and draw may change the tree during
 * a walk, so enter, exit and visit use copies and check each child again.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Log.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Director.h"

namespace engine {

Node::Node() = default;

Node::~Node()
{
    if (acted_) {
        Director::shared().scheduler().unscheduleAll(this);
        Director::shared().actions().stopAll(this);
    }
    // Others may hold references to the children and keep them alive longer than this node.
    for (auto& child : children_) child->parent_ = nullptr;
}

// --- Place

void Node::setPosition(Point position) { position_ = position; }

void Node::setAnchorPoint(Point anchor) { anchor_ = anchor; }

void Node::setContentSize(Size size) { contentSize_ = size; }

void Node::setScale(float x, float y)
{
    scaleX_ = x;
    scaleY_ = y;
}

void Node::setRotation(float degrees) { rotation_ = degrees; }

void Node::placeByCorner(bool byCorner) { byCorner_ = byCorner; }

Transform Node::parentTransform() const
{
    Transform t{scaleX_, 0, 0, scaleY_, position_.x, position_.y};
    if (rotation_ != 0) {
        // Negated because rotation_ counts clockwise, whereas a positive angle in this matrix
        // turns from the x axis towards the y axis, which points up.
        float angle = -rotation_ * std::numbers::pi_v<float> / 180;
        float cosine = std::cos(angle), sine = std::sin(angle);
        t.a = cosine * scaleX_;
        t.b = sine * scaleX_;
        t.c = -sine * scaleY_;
        t.d = cosine * scaleY_;
    }
    // The pivot lands on the position, or with byCorner_ at its unscaled distance from it. A node
    // of 100 by 50 with anchor 0.5, 0.5, scale 2 and position (10, 10) has its corner at (-90,
    // -40); with byCorner_ it is at (-40, -15), and at (10, 10) when the scale is 1.
    Point pivot{anchor_.x * contentSize_.width, anchor_.y * contentSize_.height};
    t.tx -= t.a * pivot.x + t.c * pivot.y;
    t.ty -= t.b * pivot.x + t.d * pivot.y;
    if (byCorner_) {
        t.tx += pivot.x;
        t.ty += pivot.y;
    }
    return t;
}

Transform Node::worldTransform() const
{
    Transform t = parentTransform();
    for (Node* node = parent_; node; node = node->parent_) t = node->parentTransform().after(t);
    return t;
}

Point Node::convertToNodeSpace(Point world) const { return worldTransform().inverse().apply(world); }

Point Node::convertToWorldSpace(Point inNode) const { return worldTransform().apply(inNode); }

Rect Node::getBoundingBox() const { return parentTransform().apply(Rect({}, contentSize_)); }

// --- Look

bool Node::isShown() const
{
    if (!running_) return false;
    for (const Node* node = this; node; node = node->parent_) {
        if (!node->visible_) return false;
    }
    return true;
}

void Node::setOpacity(int opacity) { opacity_ = std::clamp(opacity, 0, 255); }

// --- Tree

namespace {
uint64_t arrivals = 0;
}

void Node::addChild(Ref<Node> child)
{
    if (child) addChild(child, child->z_, child->tag_);
}

void Node::addChild(Ref<Node> child, int z)
{
    if (child) addChild(child, z, child->tag_);
}

void Node::addChild(Ref<Node> child, int z, int tag)
{
    if (!child) return;
    // A loop in the parent chain would make this walk, worldTransform and isShown endless.
    for (Node* node = this; node; node = node->parent_) {
        if (node != child.get()) continue;
        logLine("a node can't be put below itself");
        return;
    }
    if (child->parent_) {
        logLine("a node that is added still has a parent");
        child->removeFromParent(false);
        if (child->parent_) return;  // the child's onExit added it to another node
    }
    child->z_ = z;
    child->tag_ = tag;
    child->arrival_ = ++arrivals;
    child->parent_ = this;
    // A child appended behind a higher z is out of place. Once one is, later ones count as
    // displaced too, since the last element no longer shows the highest z: after 0, 5, 3, a 4
    // looks right next to the 3 but belongs before the 5.
    child->displaced_ = unsorted_ || (!children_.empty() && children_.back()->z_ > z);
    unsorted_ = child->displaced_;
    children_.push_back(child);
    if (running_) child->enter();
}

void Node::removeChild(Node* child, bool cleanup)
{
    if (!child || child->parent_ != this) return;
    Ref<Node> alive = child;
    child->exit();
    // The child's onExit may have moved it to another node, or added it here again.
    if (child->parent_ == this && !child->running_) {
        child->parent_ = nullptr;
        // Searched from the end, because windows are added and removed there.
        auto place = std::find(children_.rbegin(), children_.rend(), alive);
        // The base of a reverse iterator lies one element behind it, so the base of the next one
        // is the child itself.
        children_.erase(std::next(place).base());
    }
    if (cleanup && !child->parent_) child->cleanup();
}

void Node::removeChildByTag(int tag, bool cleanup) { removeChild(getChildByTag(tag), cleanup); }

void Node::removeAllChildren(bool cleanup)
{
    auto leaving = getChildren();
    for (auto child = leaving.rbegin(); child != leaving.rend(); ++child) removeChild(child->get(), cleanup);
}

void Node::removeFromParent(bool cleanup)
{
    if (parent_) parent_->removeChild(this, cleanup);
}

void Node::reorderChild(Node* child, int z)
{
    if (!child || child->parent_ != this) return;
    child->z_ = z;
    child->arrival_ = ++arrivals;
    child->displaced_ = unsorted_ = true;
}

void Node::setZOrder(int z)
{
    if (parent_)
        parent_->reorderChild(this, z);
    else
        z_ = z;
}

// Only the displaced children are sorted and then merged with the others, which are in order already.
void Node::sortChildren() const
{
    if (!unsorted_) return;
    unsorted_ = false;
    auto before = [](const Ref<Node>& a, const Ref<Node>& b) {
        return a->z_ != b->z_ ? a->z_ < b->z_ : a->arrival_ < b->arrival_;
    };
    // With z 0, 5, 3 and 4, the last two are displaced: the front stays 0, 5, the back is sorted
    // to 3, 4, and the merge gives 0, 3, 4, 5. The partition must be stable because the merge
    // relies on the front's order.
    auto displaced = std::stable_partition(children_.begin(), children_.end(),
                                           [](const Ref<Node>& child) { return !child->displaced_; });
    std::for_each(displaced, children_.end(), [](const Ref<Node>& child) { child->displaced_ = false; });
    std::sort(displaced, children_.end(), before);
    std::inplace_merge(children_.begin(), displaced, children_.end(), before);
}

Node* Node::getChildByTag(int tag) const
{
    sortChildren();
    for (auto& child : children_) {
        if (child->tag_ == tag) return child.get();
    }
    return nullptr;
}

std::vector<Ref<Node>> Node::getChildren() const
{
    sortChildren();
    return children_;
}

// --- Life

void Node::enter()
{
    if (running_) return;
    Ref<Node> alive = this;
    running_ = true;
    onEnter();
    // Children that onEnter added have entered already in addChild, and enter returns at once for
    // them. A callback may also take this node or a sibling out, hence the check for each child.
    for (auto& child : getChildren()) {
        if (running_ && child->parent_ == this) child->enter();
    }
}

void Node::exit()
{
    if (!running_) return;
    Ref<Node> alive = this;
    // Cleared before onExit, so that a child added there isn't entered and a nested removal
    // doesn't run onExit twice.
    running_ = false;
    onExit();
    for (auto& child : getChildren()) {
        if (!running_ && child->parent_ == this) child->exit();
    }
}

void Node::cleanup()
{
    unscheduleAll();
    stopAllActions();
    for (auto& child : getChildren()) child->cleanup();
}

// --- Each frame

void Node::visit()
{
    if (!visible_) return;
    auto& renderer = Renderer::shared();
    renderer.push(parentTransform());
    if (children_.empty()) {
        draw();
    } else {
        // Drawing may add and remove nodes, including this one, so a copy of the list is visited. All nodes
        // put their copies into one vector, as memory for each would take longer than drawing it.
        static std::vector<Ref<Node>> copies;
        sortChildren();
        // Indices rather than iterators, since a nested visit appends to the same vector and may
        // move its contents. It cuts the vector back to its own start when done, so this node's
        // range stays valid.
        size_t next = copies.size();
        const size_t begin = next, end = next + children_.size();
        copies.insert(copies.end(), children_.begin(), children_.end());
        // Compared with the state at the start instead of with true, so that a node outside the
        // scene can be visited as well.
        const bool inScene = running_;
        auto visitWhile = [&](auto wanted) {
            for (; next < end && wanted(copies[next]->z_); ++next) {
                if (copies[next]->parent_ == this && running_ == inScene) copies[next]->visit();
            }
        };
        visitWhile([](int z) { return z < 0; });
        if (running_ == inScene) draw();
        visitWhile([](int) { return true; });
        copies.resize(begin);
    }
    renderer.pop();
}

// --- Actions and timers

Action* Node::runAction(Ref<Action> action)
{
    if (!action) return nullptr;
    // Stays set from now on, so that the destructor and cleanup know to clear the managers; a node
    // that never acted skips those calls.
    acted_ = true;
    Director::shared().actions().run(this, action);
    return action.get();
}

void Node::stopAllActions()
{
    if (acted_) Director::shared().actions().stopAll(this);
}

void Node::stopActionByTag(int tag) { Director::shared().actions().stopByTag(this, tag); }

Action* Node::getActionByTag(int tag) const { return Director::shared().actions().find(this, tag); }

int Node::getRunningActionCount() const { return Director::shared().actions().count(this); }

void Node::schedule(TimerCall call, float interval, int times, float firstDelay)
{
    acted_ = true;
    Director::shared().scheduler().schedule(this, std::move(call), interval, times, firstDelay);
}

void Node::unschedule(const TimerCall& call) { Director::shared().scheduler().unschedule(this, call); }

void Node::unscheduleAll()
{
    if (acted_) Director::shared().scheduler().unscheduleAll(this);
}

bool Node::isScheduled(const TimerCall& call) const
{
    return Director::shared().scheduler().isScheduled(const_cast<Node*>(this), call);
}

}  // namespace engine
