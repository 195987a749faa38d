#pragma once

#include "ui/lists/IScrollViewDelegate.h"
#include "ui/lists/kdsAsyncScrollController.h"
#include "ui/lists/kdsScrollController.h"

class EGORefreshTableFooterView;

// Adds paging to a list: pulling it past its end by more than a cell and letting go requests the next page.
template <class List>
class LoadMoreList : public List {
public:
    LoadMoreList();
    ~LoadMoreList() override;
    virtual void setUpdateDelegate(IScrollViewDelegate* delegate) { delegate_ = delegate; }
    virtual void setDoNotNeedUpdate(bool complete) { complete_ = complete; }  // true if there is no next page
    // Whether the footer explains in words what pulling does.
    void setIsUpdateText(bool shown) { showsText_ = shown; }
    // Call it when the next page has arrived.
    virtual void UpdateFriendsData();
    virtual void requestMoreData();

    void ccTouchMoved(Touch* touch) override;
    void ccTouchEnded(Touch* touch) override;

protected:
    float lowerRest() const override;

private:
    using Pull = typename List::Pull;
    void showFooter();
    void removeFooter();
    void arm(bool armed);
    void load();

    Weak<IScrollViewDelegate> delegate_;
    Ref<EGORefreshTableFooterView> footer_;
    bool armed_ = false, complete_ = false, showsText_ = false;
};
extern template class LoadMoreList<kdsScrollController>;
extern template class LoadMoreList<kdsAsyncScrollController>;

class kdsUpdateScrollController : public LoadMoreList<kdsScrollController> {};
class kdsAsyncUpdateScrollController : public LoadMoreList<kdsAsyncScrollController> {};
