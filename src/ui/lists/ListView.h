#pragma once

#include "ui/kit/TouchPriority.h"
#include "ui/lists/ScrollingList.h"

// The visible area of a list. A screen sets its size and position, then fills it with initWithLayers.
class ListView : public Layer {
public:
    bool init() override { return true; }
    void visit() override;
    // Sets two pictures of the window. `before` is shown only while the list can be scrolled back, `behind`
    // only while it can be scrolled on.
    void setShades(Node* before, Node* behind);

protected:
    void show(Ref<ScrollingList> list);  // replaces the list that was shown before
    ScrollingList* list() const { return list_.get(); }

private:
    Ref<ScrollingList> list_;
    Weak<Node> shadeBefore_, shadeBehind_;
};

// Adds a list to a window. The arguments after the area and the z are those of the view's initWithLayers.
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
