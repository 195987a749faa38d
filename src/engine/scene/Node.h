#pragma once

#include <string>
#include <vector>

#include "engine/core/Containers.h"
#include "engine/core/Geometry.h"
#include "engine/core/Scheduler.h"
#include "engine/scene/Action.h"

namespace engine {

inline constexpr int kNoTag = -1;

// An element of the scene. It has a position relative to its parent, children, timers and actions, and may
// draw.
class Node : public Object {
public:
    Node();
    ~Node() override;
    virtual bool init() { return true; }

    // --- Place. Positions are relative to the lower left corner of the parent's content box.
    Point getPosition() const { return position_; }
    virtual void setPosition(Point position);
    void setPosition(float x, float y) { setPosition(Point{x, y}); }
    void setPositionX(float x) { setPosition(Point{x, getPosition().y}); }
    void setPositionY(float y) { setPosition(Point{getPosition().x, y}); }
    Point getAnchorPoint() const { return anchor_; }
    void setAnchorPoint(Point anchor);
    Size getContentSize() const { return contentSize_; }
    virtual void setContentSize(Size size);
    float getScale() const { return scaleX_; }
    float getScaleX() const { return scaleX_; }
    float getScaleY() const { return scaleY_; }
    virtual void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    void setScaleX(float x) { setScale(x, scaleY_); }
    void setScaleY(float y) { setScale(scaleX_, y); }
    float getRotation() const { return rotation_; }  // in degrees, clockwise
    virtual void setRotation(float degrees);
    Rect getBoundingBox() const;  // of the scaled and rotated node, in the parent's space

    // --- Look
    bool isVisible() const { return visible_; }
    virtual void setVisible(bool visible) { visible_ = visible; }
    bool isShown() const;  // whether it is in the running scene, and neither it nor an ancestor is hidden
    int getOpacity() const { return opacity_; }  // 0 to 255; doesn't affect children
    virtual void setOpacity(int opacity);
    Color getColor() const { return color_; }
    virtual void setColor(Color color) { color_ = color; }

    // --- Tree. Children are drawn in the order of their z, and at equal z in the order in which they were
    // added. Children with z below 0 are drawn before (under) this node's own picture.
    void addChild(Ref<Node> child);
    void addChild(Ref<Node> child, int z);
    virtual void addChild(Ref<Node> child, int z, int tag);
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int tag, bool cleanup = true);
    void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    // Makes the child the last one with this z, even if it has this z already.
    void reorderChild(Node* child, int z);
    Node* getParent() const { return parent_; }
    Node* getChildByTag(int tag) const;
    template <class T>
    T* getChild(int tag) const
    {
        return dynamic_cast<T*>(getChildByTag(tag));
    }
    std::vector<Ref<Node>> getChildren() const;  // a copy of the list, in drawing order
    int getChildrenCount() const { return static_cast<int>(children_.size()); }
    int getZOrder() const { return z_; }
    void setZOrder(int z);
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    Object* getUserObject() const { return userObject_.get(); }
    void setUserObject(Ref<Object> object) { userObject_ = std::move(object); }

    // --- Life. On entering and leaving the scene, the node's own function runs first, then those of its
    // children, all within the call that adds or removes the node. An override needn't call the base class
    // for the children to be informed.
    virtual void onEnter() {}
    virtual void onExit() {}
    bool isRunning() const { return running_; }
    bool isActive() const { return running_ && !paused_; }  // whether its timers and actions run now
    void cleanup();  // stops all timers and actions of the node and its descendants for good

    // --- Each frame. visit is called for every child, even an invisible one; draw only for visible nodes.
    virtual void visit();
    virtual void draw() {}

    // --- Spaces. World space is window points with the origin at the bottom left.
    Transform parentTransform() const;  // converts from this node's space to its parent's
    Transform worldTransform() const;
    Point convertToNodeSpace(Point world) const;
    Point convertToWorldSpace(Point inNode) const;

    // --- Actions
    Action* runAction(Ref<Action> action);
    void stopAllActions();
    void stopActionByTag(int tag);
    Action* getActionByTag(int tag) const;
    int getRunningActionCount() const;

    // --- Timers: `schedule(&Window::tick, 1.0f)`, or for another object `schedule({other, &Other::tick},
    // 1.0f)`.
    void schedule(TimerCall call, float interval = 0, int times = kForever, float firstDelay = -1);
    void scheduleOnce(TimerCall call, float delay) { schedule(std::move(call), delay, 1); }
    void unschedule(const TimerCall& call);
    void unscheduleAll();
    bool isScheduled(const TimerCall& call) const;
    template <class M>
    requires std::is_member_function_pointer_v<M>
    void schedule(M member, float interval = 0, int times = kForever, float firstDelay = -1)
    {
        schedule(own(member), interval, times, firstDelay);
    }
    template <class M>
    requires std::is_member_function_pointer_v<M>
    void scheduleOnce(M member, float delay) { schedule(own(member), delay, 1); }
    template <class M>
    requires std::is_member_function_pointer_v<M>
    void unschedule(M member) { unschedule(own(member)); }
    template <class M>
    requires std::is_member_function_pointer_v<M>
    bool isScheduled(M member) const { return isScheduled(const_cast<Node*>(this)->own(member)); }
    // Pauses only this node, not its children. It stays paused until it is resumed, even if it leaves the
    // scene and returns.
    void pauseSchedulerAndActions() { paused_ = true; }
    void resumeSchedulerAndActions() { paused_ = false; }

    virtual std::string describe() const { return {}; }  // picture or text, for the printed tree

protected:
    // For layers, menus and scenes: the position is that of the lower left corner, and the anchor only the
    // pivot for scaling and turning.
    void placeByCorner(bool byCorner);
    void sortChildren() const;

private:
    friend class Director;  // the Director starts and stops scenes
    void enter();
    void exit();
    template <class T>
    TimerCall own(void (T::*member)(float))
    {
        return {static_cast<T*>(this), member};
    }
    template <class T>
    TimerCall own(void (T::*member)())
    {
        return {static_cast<T*>(this), member};
    }

    Point position_;
    Point anchor_;
    Size contentSize_;
    float scaleX_ = 1, scaleY_ = 1, rotation_ = 0;
    int z_ = 0, tag_ = kNoTag, opacity_ = 255;
    Color color_;
    bool visible_ = true, running_ = false, paused_ = false, byCorner_ = false;
    // Has ever had timers or actions; they must be removed when the node dies.
    bool acted_ = false;
    mutable bool displaced_ = false;  // not yet sorted in among its siblings
    mutable bool unsorted_ = false;   // has children with displaced_ set
    uint64_t arrival_ = 0;
    Node* parent_ = nullptr;
    mutable std::vector<Ref<Node>> children_;
    Ref<Object> userObject_;
};

}  // namespace engine
