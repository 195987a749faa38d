#pragma once

#include "ui/kit/TabBar.h"

// The window that searches the whole market for one product. It shows the products to choose from, or the
// search result.
class MarketSearchView : public Node {
public:
    using Node::init;
    bool init(int view);  // `view` is a SearchView
    void initList(int view);
    void releaseschedule();
    void DoClose();

private:
    void initSearchingtype();
    void selectType(int category);
    void showList(Ref<Array> records);
    void updateTimeLimit();

    int view_ = 0;
    Weak<Node> sheet_, timeBox_, list_, subtitle_;
    Weak<OutlinedLabel> title_;
    Weak<TabBar> categories_;
};
