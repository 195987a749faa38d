#pragma once

#include "ui/kit/TouchPriority.h"
#include "ui/lists/ScrollingList.h"

// The box through which a list is seen. Screens size and place it, then fill it with initWithLayers.
class ListView : public Layer {
public:
    bool init() override { return true; }
    void visit() override;
    // Pictures on the window that are seen only while the list has more before or behind what it shows.
    void setShades(Node* before, Node* behind);

protected:
    void show(Ref<ScrollingList> list);  // in place of the one before
    ScrollingList* list() const { return list_.get(); }

private:
    Ref<ScrollingList> list_;
    Weak<Node> shadeBefore_, shadeBehind_;
};

// A list in its box on a window, filled with what its initWithLayers takes.
//
//     list_ = addList<kdsAsyncScrollView>(panel(), {21, 22, 840, 470}, 0, blocked, kBlockedCell,
//                                         E_SCROLL_DIR::Vertical, true, TouchPriority::kWindow);
template <class View, class... Filling>
View* addList(Node* parent, const Rect& box, int z, Filling&&... filling)
{
    auto view = make<View>();
    view->setContentSize(box.size);
    view->setPosition(box.origin);
    parent->addChild(view, z);
    view->initWithLayers(std::forward<Filling>(filling)...);
    return view;
}
