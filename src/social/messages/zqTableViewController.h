#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

class UIKitScrollBar;

// A vertical table whose rows are all made at once. It follows every finger on the screen, is thrown and
// springs back at its ends. The data store remembers where it stands, so that a table that replaces it opens
// at the same place.
class zqTableViewController : public Layer {
public:
    struct Layout {
        Rect view;      // through which the rows are seen
        Rect firstRow;  // the others follow below it
        float gap;
    };

    zqTableViewController();
    ~zqTableViewController() override;
    // `remembered`: under which kind of list its place is kept.
    void layerWithLayers(std::vector<Ref<Node>> rows, int items, const Layout& layout, int remembered);
    bool hasMoreAbove() const { return offset() > 2; }
    bool hasMoreBelow() const { return offset() < lastOffset(); }

    void visit() override;
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;
    void ccTouchCancelled(Touch*) override { boundCheck(); }

private:
    float offset() const { return content_->getPosition().y; }  // 0 at the top, and growing
    float lastOffset() const { return contentLength_ - layout_.view.size.height; }
    void DoInitScrollPosition(int items);
    void showRowsInView();
    bool boundCheck();  // true: it lay beyond an end and springs back
    void TimerCallBack();

    Layout layout_{};
    int remembered_ = 0;
    Ref<Node> content_ = make<Node>();
    std::vector<Ref<Node>> rows_;
    Ref<UIKitScrollBar> bar_;
    float contentLength_ = 0;
    float lastMove_ = 0, throw_ = 0;
    size_t throwStep_ = 0;
    int64_t touchedAt_ = 0;  // seconds
};
