#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/lists/ScrollItem.h"

class UIKitScrollBar;

// A cell of the table below.
class zqScrollItem : public Layer {
public:
    void setCellName(const std::string& picture) { cellName_ = picture; }
    virtual void Doinitial();  // shows that picture
    virtual void setFrame(const Rect& frame);

private:
    std::string cellName_;
};

// A table of items whose cells are all made at once. It follows every finger on the screen, is thrown and
// springs back at its ends. The data store remembers where it stands, so that a table that replaces it opens
// at the same place.
class zqTableViewController : public Layer {
public:
    struct Layout {
        Rect view;       // through which the cells are seen
        Rect firstCell;  // the others follow below it, or to its right
        float gap;
        E_SCROLL_DIR direction = E_SCROLL_DIR::Vertical;
        bool barFades = true;          // while the table rests
        std::string cellPicture = {};  // behind every cell
    };

    zqTableViewController();
    ~zqTableViewController() override;
    // `remembered`: under which kind of list its place is kept.
    void layerWithLayers(Ref<Array> items, const Layout& layout, int remembered);
    void reloadData();  // makes the cells anew
    bool isEmpty() const { return cells_.empty(); }
    bool hasMoreBefore() const { return offset() > 2; }
    bool hasMoreBehind() const { return offset() < lastOffset(); }

    void visit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch*) override { boundCheck(); }

protected:
    // The cell of an item; null leaves it out. By default it only has the common picture.
    virtual Ref<zqScrollItem> getSelectedItem(Object* item, int index);
    // One more cell behind those of the items; null: there is none.
    virtual Ref<zqScrollItem> getLastItem() { return {}; }
    const Array* items() const { return items_.get(); }

private:
    bool isVertical() const { return layout_.direction == E_SCROLL_DIR::Vertical; }
    float along(Point point) const { return isVertical() ? point.y : -point.x; }
    Point place(float offset) const { return isVertical() ? Point{0, offset} : Point{-offset, 0}; }
    float lengthOf(Size size) const { return isVertical() ? size.height : size.width; }
    float pitch() const { return lengthOf(layout_.firstCell.size) + layout_.gap; }
    float offset() const { return along(content_->getPosition()); }  // 0 at the first cell, and growing
    float lastOffset() const { return contentLength_ - lengthOf(layout_.view.size); }
    void addCell(Ref<zqScrollItem> cell);
    void DoInitScrollPosition();
    void showCellsInView();
    bool boundCheck();  // true: it lay beyond an end and springs back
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
