#pragma once

#include "data/util/Field.h"
#include "ui/lists/ScrollItem.h"
#include "ui/lists/Scrollable.h"

class UIKitScrollBar;

// A strip of cells that is partly visible. It follows the finger, keeps moving for a while after a throw, and
// springs back when it is pulled past an end. Subclasses provide the cells.
//
// Lengths are in design units. At position 0 the strip's lower (or left) end is at the lower (or left) end of
// the visible area; scrolling towards the other end makes the position negative.
class ScrollingList : public Layer, public Scrollable {
    FIELD(float, ScrollHeight, 0);    // not used by the list itself
    FIELD(int, TotalScreens, 0);      // number of cells
    FIELD(float, ScrollWidth, 0);     // length of one cell
    FIELD(bool, IsScrolling, false);  // whether it is springing back
    FIELD(float, OldPosX, 0);         // the position from which it last sprang back

public:
    ScrollingList();
    ~ScrollingList() override;
    bool init() override { return true; }

    // What the mouse wheel scrolls under a point of the window; null when there is nothing, or when it is
    // dimmed.
    static Scrollable* at(Point inWorld);
    static constexpr float kMouseNotch = 90;  // how far a notch of the mouse wheel scrolls
    void scrollOn(float way) override;
    bool passesBy() const override;

    virtual void setScrollPosition(Point position);
    // Scrolls to the top if `offset` is 0, else to where the end of a strip of this length would be.
    void VerticalInit(float offset);
    void showCell(size_t index);  // scrolls no further than needed to see the whole cell
    bool covers(Point inWorld) const override;
    float getContentLength() const { return contentLength_; }
    void setContentLength(float length) { contentLength_ = length; }
    void ItemRangeOut();  // tells each cell whether it is visible
    // Whether there are cells above (or to the left of) the visible area.
    bool hasMoreBefore() const { return isVertical() ? position() > spare() : position() < 0; }
    bool hasMoreBehind() const { return isVertical() ? position() < 0 : position() > spare(); }
    void setScrollPoz(Point origin) { barOrigin_ = origin; }  // position of a horizontal list's scroll bar
    UIKitScrollBar* getScrollBar() const { return bar_.get(); }
    void removeScrollBar();
    // Closes the open detail panel of a cell. False if none is open.
    bool ClearDetailBtn(const ScrollItem* except = nullptr);

    virtual void DoInitScrollPosition();  // updates the scroll bar to the strip's present length
    virtual void TimerCallBack();         // one frame of the movement after a throw
    // Springs back if the position is beyond an end; false if it isn't.
    virtual bool boundCheck(float position);
    virtual void scrollingEnd();
    void CallBackScrollFadeOut();

    void visit() override;  // draws only the visible cells
    void draw() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

protected:
    static constexpr float kAfterLast = 8;  // room after the last cell of a horizontal list
    // How far the strip is pulled past its end: not at all, by up to one cell, or further.
    enum class Pull { None, Short, Full };

    // --- Cells
    void begin(Node* host, E_SCROLL_DIR direction, bool bar, int priority);
    void addCell(Ref<ScrollItem> cell, float at, int tag);
    void removeCells();
    const std::vector<Ref<ScrollItem>>& cells() const { return cells_; }
    virtual void countCells() = 0;                // counts the cells and measures the strip after a change
    virtual void updateInView(ScrollItem* cell);  // enables or disables a cell and its buttons

    // --- Places along the strip
    bool isVertical() const { return direction_ == E_SCROLL_DIR::Vertical; }
    E_SCROLL_DIR direction() const { return direction_; }
    Point place(float position) const { return isVertical() ? Point{0, position} : Point{position, 0}; }
    float position() const { return along(getPosition()); }
    float viewLength() const { return viewLength_; }
    // Negative if the strip is longer than the visible area.
    float spare() const { return viewLength_ - contentLength_; }
    virtual float barLength() const { return viewLength_ / contentLength_ * viewLength_; }
    virtual float lowerRest() const { return 0; }  // the position to spring back to when the strip is above 0
    void springTo(float position);
    void stopMoving();

    // --- The middle: the cell that a line of the strip crosses
    float middleLine(float position) const { return viewLength_ / 2 - position; }
    void markMiddle(float line);
    void setMarksMiddle(bool marks) { marksMiddle_ = marks; }
    Point middleCell() const { return middleCell_; }  // position of that cell; (−1, −1) if there is none

    // --- The finger
    // By default each event moves the strip as far as the finger went in the event before it.
    void setFollowsAtOnce(bool atOnce) { followsAtOnce_ = atOnce; }
    void follow(const Touch* touch, float before);  // marks the cell that is `before` units before the middle
    bool isHeld() const { return held_; }
    bool glide();  // false when the throw has ended
    Pull pull() const { return pull_; }
    void setPull(Pull pull) { pull_ = pull; }

private:
    float along(Point point) const { return isVertical() ? point.y : point.x; }
    Pull pullAt(float position) const;
    bool isInSight(ScrollItem* cell) const;
    virtual bool isWhole() const { return true; }  // false while cells are still being added at both ends

    std::vector<Ref<ScrollItem>> cells_;
    Weak<Node> host_;
    Ref<UIKitScrollBar> bar_;
    E_SCROLL_DIR direction_ = E_SCROLL_DIR::Vertical;
    bool wantsBar_ = true, marksMiddle_ = true, held_ = false, followsAtOnce_ = false;
    int priority_ = 0;
    float contentLength_ = 0, viewLength_ = 0;
    Point barOrigin_{0, 28}, middleCell_{-1, -1};
    Point lastMove_;  // the finger's last movement in window points
    Pull pull_ = Pull::None;
    float springEnd_ = 0;
    float throw_ = 0;  // total length of the throw
    size_t throwStep_ = 0;
    int64_t touchedAt_ = 0;  // time of the touch in seconds
};
