#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/lists/ScrollItem.h"
#include "ui/lists/Scrollable.h"

class UIKitScrollBar;

// A cell of zqTableViewController.
class zqScrollItem : public Layer {
public:
    void setCellName(const std::string& picture) { cellName_ = picture; }
    virtual void Doinitial();  // shows the picture `cellName_`
    virtual void setFrame(const Rect& frame);

private:
    std::string cellName_;
};

// A scrolling table that creates all its cells at once. It follows touches anywhere on the screen, can be
// flung, and springs back at its ends. The data store keeps the scroll position, so that a new table opens
// where the old one was.
class zqTableViewController : public Layer, public Scrollable {
public:
    struct Layout {
        Rect view;       // the area in which the cells are visible
        Rect firstCell;  // the other cells follow below it or to its right
        float gap;
        E_SCROLL_DIR direction = E_SCROLL_DIR::Vertical;
        bool barFades = true;          // hides the scroll bar while the table rests
        std::string cellPicture = {};  // background picture of every cell
    };

    zqTableViewController();
    ~zqTableViewController() override;
    // `remembered` is the key under which the data store keeps the scroll position.
    void layerWithLayers(Ref<Array> items, const Layout& layout, int remembered);
    void reloadData();  // recreates the cells
    bool isEmpty() const { return cells_.empty(); }
    bool hasMoreBefore() const { return offset() > 2; }
    bool hasMoreBehind() const { return offset() < lastOffset(); }

    bool covers(Point inWorld) const override { return layout_.view.contains(convertToNodeSpace(inWorld)); }
    void scrollOn(float way) override;
    bool passesBy() const override;
    void visit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch*) override { boundCheck(); }

protected:
    // Creates the cell for an item, or returns null to leave the item out. By default the cell only has the
    // background picture.
    virtual Ref<zqScrollItem> getSelectedItem(Object* item, int index);
    // Creates an extra cell after the last item, or returns null for none.
    virtual Ref<zqScrollItem> getLastItem() { return {}; }
    const Array* items() const { return items_.get(); }

private:
    bool isVertical() const { return layout_.direction == E_SCROLL_DIR::Vertical; }
    float along(Point point) const { return isVertical() ? point.y : -point.x; }
    Point place(float offset) const { return isVertical() ? Point{0, offset} : Point{-offset, 0}; }
    float lengthOf(Size size) const { return isVertical() ? size.height : size.width; }
    float pitch() const { return lengthOf(layout_.firstCell.size) + layout_.gap; }
    // 0 at the first cell, and larger further on
    float offset() const { return along(content_->getPosition()); }
    float lastOffset() const { return contentLength_ - lengthOf(layout_.view.size); }
    void addCell(Ref<zqScrollItem> cell);
    void DoInitScrollPosition();
    void showCellsInView();
    void stopMoving();
    bool boundCheck();  // returns true when the table was beyond an end and springs back
    void TimerCallBack();
    void scrollingEnd();
    void CallBackScrollFadeOut();

    Layout layout_{};
    int remembered_ = 0;
    Ref<Array> items_;
    Ref<Node> content_ = make<Node>();
    std::vector<Ref<Node>> cells_;
    Ref<UIKitScrollBar> bar_;
    float contentLength_ = 0;
    float lastMove_ = 0, throw_ = 0;
    size_t throwStep_ = 0;
    int64_t touchedAt_ = 0;  // seconds
};
