#pragma once

#include "data/util/Field.h"
#include "ui/lists/ScrollItem.h"

class UIKitScrollBar;

// What a list shows of its cells, as one long strip that follows the finger, is thrown when it is let go and
// springs back at its ends. Subclasses provide the cells.
//
// It counts in design units. At position 0 the strip's lower (or left) end lies at that end of the list; a
// longer strip moves into the negative.
class ScrollingList : public Layer {
    FIELD(float, ScrollHeight, 0);    // kept for whoever sets it
    FIELD(int, TotalScreens, 0);      // how many cells it has
    FIELD(float, ScrollWidth, 0);     // what one cell takes up
    FIELD(bool, IsScrolling, false);  // springs back now
    FIELD(float, OldPosX, 0);         // from where it last sprang back

public:
    ScrollingList();
    ~ScrollingList() override;
    bool init() override { return true; }

    virtual void setScrollPosition(Point position);
    void VerticalInit(float offset);  // 0: shows the top; else opens where a strip of this length ended
    float getContentLength() const { return contentLength_; }
    void setContentLength(float length) { contentLength_ = length; }
    void ItemRangeOut();  // notifies the cells of whether they are in sight
    // Before: above what it shows, or left of it.
    bool hasMoreBefore() const { return isVertical() ? position() > spare() : position() < 0; }
    bool hasMoreBehind() const { return isVertical() ? position() < 0 : position() > spare(); }
    void setScrollPoz(Point origin) { barOrigin_ = origin; }  // of a horizontal list's bar
    UIKitScrollBar* getScrollBar() const { return bar_.get(); }
    void removeScrollBar();
    // Closes a cell's detail panel. False: none is open.
    bool ClearDetailBtn(const ScrollItem* except = nullptr);

    virtual void DoInitScrollPosition();      // the bar, for the length that the strip has now
    virtual void TimerCallBack();             // one step of a throw
    virtual bool boundCheck(float position);  // springs back from beyond an end; false: lies between them
    virtual void scrollingEnd();
    void CallBackScrollFadeOut();

    void visit() override;  // only the cells that are in sight
    void draw() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

protected:
    static constexpr float kAfterLast = 8;  // behind a horizontal list's last cell
    enum class Pull { None, Short, Full };  // how far it is pulled past its end: up to one cell, or more

    // --- Cells
    void begin(Node* host, E_SCROLL_DIR direction, bool bar, int priority);
    void addCell(Ref<ScrollItem> cell, float at, int tag);
    void removeCells();
    const std::vector<Ref<ScrollItem>>& cells() const { return cells_; }
    virtual void countCells() = 0;                // and measures the strip, after cells have come or gone
    virtual void updateInView(ScrollItem* cell);  // switches it and its buttons on or off

    // --- Places along the strip
    bool isVertical() const { return direction_ == E_SCROLL_DIR::Vertical; }
    E_SCROLL_DIR direction() const { return direction_; }
    Point place(float position) const { return isVertical() ? Point{0, position} : Point{position, 0}; }
    float position() const { return along(getPosition()); }
    float viewLength() const { return viewLength_; }
    float spare() const { return viewLength_ - contentLength_; }  // negative: it can be scrolled
    virtual float barLength() const { return viewLength_ / contentLength_ * viewLength_; }
    virtual float lowerRest() const { return 0; }  // where it springs back to from above 0
    void springTo(float position);
    void stopMoving();

    // --- The middle: the cell that a line of the strip crosses
    float middleLine(float position) const { return viewLength_ / 2 - position; }
    void markMiddle(float line);
    void setMarksMiddle(bool marks) { marksMiddle_ = marks; }
    Point middleCell() const { return middleCell_; }  // (−1, −1): none

    // --- The finger
    // By default each event moves the strip as far as the finger went in the event before it.
    void setFollowsAtOnce(bool atOnce) { followsAtOnce_ = atOnce; }
    void follow(const Touch* touch, float before);  // marks what lies so far before the middle
    bool isHeld() const { return held_; }
    bool glide();  // false: the throw is over
    Pull pull() const { return pull_; }
    void setPull(Pull pull) { pull_ = pull; }

private:
    float along(Point point) const { return isVertical() ? point.y : point.x; }
    Pull pullAt(float position) const;
    bool isInScrollTouch(const Touch* touch) const;
    bool isInSight(ScrollItem* cell) const;
    virtual bool isWhole() const { return true; }  // false: cells are still being added at both ends

    std::vector<Ref<ScrollItem>> cells_;
    Weak<Node> host_;
    Ref<UIKitScrollBar> bar_;
    E_SCROLL_DIR direction_ = E_SCROLL_DIR::Vertical;
    bool wantsBar_ = true, marksMiddle_ = true, held_ = false, followsAtOnce_ = false;
    int priority_ = 0;
    float contentLength_ = 0, viewLength_ = 0;
    Point barOrigin_{0, 28}, middleCell_{-1, -1};
    Point lastMove_;  // of the finger, in window points
    Pull pull_ = Pull::None;
    float springEnd_ = 0;
    float throw_ = 0;  // how far it is thrown in all
    size_t throwStep_ = 0;
    int64_t touchedAt_ = 0;  // seconds
};
