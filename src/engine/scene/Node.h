#pragma once

#include <string>
#include <vector>

#include "engine/core/Containers.h"
#include "engine/core/Geometry.h"
#include "engine/core/Scheduler.h"
#include "engine/scene/Action.h"

namespace engine {

inline constexpr int kNoTag = -1;

// A thing in the scene: has a place below its parent, children, timers and actions, and may draw.
class Node : public Object {
public:
    Node();
    ~Node() override;
    virtual bool init() { return true; }

    // --- Place. A child's position counts from its parent's lower left content corner.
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
    float getRotation() const { return rotation_; }  // degrees, clockwise
    virtual void setRotation(float degrees);
    Rect getBoundingBox() const;  // scaled and turned, in the parent's space

    // --- Look
    bool isVisible() const { return visible_; }
    virtual void setVisible(bool visible) { visible_ = visible; }
    bool isShown() const;  // in the running scene, and neither it nor an ancestor hidden
    int getOpacity() const { return opacity_; }  // 0 to 255; not passed on to children
    virtual void setOpacity(int opacity);
    Color getColor() const { return color_; }
    virtual void setColor(Color color) { color_ = color; }

    // --- Tree. Children draw and are walked by (z, order of arrival); those below 0 draw under this node's
    // own drawing.
    void addChild(Ref<Node> child);
    void addChild(Ref<Node> child, int z);
    virtual void addChild(Ref<Node> child, int z, int tag);
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int tag, bool cleanup = true);
    void removeAllChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    void reorderChild(Node* child, int z);  // moves it to the end of that z, also when it has it already
    Node* getParent() const { return parent_; }
    Node* getChildByTag(int tag) const;
    template <class T>
    T* getChild(int tag) const
    {
        return dynamic_cast<T*>(getChildByTag(tag));
    }
    std::vector<Ref<Node>> getChildren() const;  // a snapshot in drawing order
    int getChildrenCount() const { return static_cast<int>(children_.size()); }
    int getZOrder() const { return z_; }
    void setZOrder(int z);
    int getTag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    Object* getUserObject() const { return userObject_.get(); }
    void setUserObject(Ref<Object> object) { userObject_ = std::move(object); }

    // --- Life. The node's own code runs first, then its children's, inside the call that adds or removes. An
    // override need not call its base's for the children's sake.
    virtual void onEnter() {}
    virtual void onExit() {}
    bool isRunning() const { return running_; }
    bool isActive() const { return running_ && !paused_; }  // its timers and actions go on
    void cleanup();  // ends the timers and actions of the whole subtree for good

    // --- Each frame. visit is called for every child, also an invisible one; draw only while visible.
    virtual void visit();
    virtual void draw() {}

    // --- Spaces. World: window points with the origin bottom left.
    Transform parentTransform() const;  // from this node's space to its parent's
    Transform worldTransform() const;
    Point convertToNodeSpace(Point world) const;
    Point convertToWorldSpace(Point inNode) const;

    // --- Actions
    Action* runAction(Ref<Action> action);
    void stopAllActions();
    void stopActionByTag(int tag);
    Action* getActionByTag(int tag) const;
    int getRunningActionCount() const;

    // --- Timers: `schedule(&Window::tick, 1.0f)`, or any call `schedule({other, &Other::tick}, 1.0f)`.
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
    // Only this node's. A paused node stays so, in or out of the scene, until it is resumed.
    void pauseSchedulerAndActions() { paused_ = true; }
    void resumeSchedulerAndActions() { paused_ = false; }

    virtual std::string describe() const { return {}; }  // picture or text, for the printed tree

protected:
    // Layers, menus and scenes: the position is that of the lower left corner, the anchor only a pivot.
    void placeByCorner(bool byCorner);
    void sortChildren() const;

private:
    friend class Director;  // sets scenes running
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
    bool acted_ = false;              // has had timers or actions, which end with it
    mutable bool displaced_ = false;  // waits for its place among its siblings
    mutable bool unsorted_ = false;   // has displaced children
    uint64_t arrival_ = 0;
    Node* parent_ = nullptr;
    mutable std::vector<Ref<Node>> children_;
    Ref<Object> userObject_;
};

}  // namespace engine
