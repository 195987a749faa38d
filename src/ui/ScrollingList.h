#pragma once

#include "data/Field.h"
#include "ui/ScrollItem.h"

class UIKitScrollBar;

// What a list shows of its cells, as one long strip that follows the finger, is thrown when it is let go and
// springs back at its ends. Where the cells come from is told by the classes below it.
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

    virtual void setScrollPosition(Point position);
    void VerticalInit(float offset);  // 0: shows the top; else opens where a strip of this length ended
    float getContentLength() const { return contentLength_; }
    void setContentLength(float length) { contentLength_ = length; }
    virtual void ItemRangeOut();                               // tells the cells whether they are in sight
    void setScrollPoz(Point origin) { barOrigin_ = origin; }   // of a horizontal bar
    void setStartPoint(Point world) { touchOrigin_ = world; }  // the list's lower left corner on the screen
    UIKitScrollBar* getScrollBar() const { return bar_.get(); }
    void removeScrollBar();

    virtual void DoInitScrollPosition();      // the bar, for the length that the strip has now
    virtual void TimerCallBack();             // one step of a throw
    virtual bool boundCheck(float position);  // springs back from beyond an end; false: lies between them
    virtual void scrollingEnd();
    void CallBackScrollFadeOut();

    void onEnter() override;
    void visit() override;  // only what is in sight
    void draw() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch* touch) override;

protected:
    enum class Pull { None, Short, Full };  // how far it was pulled past its end: up to one cell, or more

    void begin(Node* host, E_SCROLL_DIR direction, bool bar, int priority);
    void addCell(Ref<ScrollItem> cell, float at, int tag);
    void forgetCells() { cells_.clear(); }
    const std::vector<Ref<ScrollItem>>& cells() const { return cells_; }
    virtual void markMiddle(float line);                 // the cell on this line of the strip
    virtual bool followsAtOnce() const { return true; }  // the bar

    bool isVertical() const { return direction_ == E_SCROLL_DIR::Vertical; }
    E_SCROLL_DIR direction() const { return direction_; }
    float along(Point point) const { return isVertical() ? point.y : point.x; }
    Point place(float position) const { return isVertical() ? Point{0, position} : Point{position, 0}; }
    float position() const { return along(getPosition()); }
    float viewLength() const { return viewLength_; }
    bool isHeld() const { return held_; }
    Pull pull() const { return pull_; }
    void setPull(Pull pull) { pull_ = pull; }
    Point middleCell() const { return middleCell_; }

    void follow(Touch* touch, float ahead);  // marks the cell so far before the middle
    bool glide();                            // false: the throw is over
    void springTo(float position);
    virtual float lowerRest() const { return 0; }
    float contentLength_ = 0;
    bool marksMiddle_ = true;

private:
    Pull pullAt(float position) const;
    bool isInScrollTouch(const Touch* touch) const;
    bool isInBox(const Node* cell, float length) const;
    template <class... Args>
    void tellCells(void (ScrollItem::*what)(Args...), std::type_identity_t<Args>... args);

    std::vector<Ref<ScrollItem>> cells_;
    Weak<Node> host_;
    Ref<UIKitScrollBar> bar_;
    E_SCROLL_DIR direction_ = E_SCROLL_DIR::Vertical;
    bool wantsBar_ = true, held_ = false;
    int priority_ = 0;
    float viewLength_ = 0;
    Point barOrigin_{0, 28}, touchOrigin_, lastMove_, middleCell_{-1, -1};
    Pull pull_ = Pull::None;
    float springEnd_ = 0, throw_ = 0;
    int throwStep_ = 0;
    int64_t touchedAt_ = 0;  // seconds
};
