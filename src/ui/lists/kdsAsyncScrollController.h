#pragma once

#include "ui/lists/ScrollingList.h"

// The kinds of cells that a kdsAsyncScrollController can make.
enum ScrollItemKind {
    kInviteCell = 1,
    kYearCell,
    kDayCell,
    kDiaryCell,
    kFriendCell,
    kProfileCell,
    kAddFriendCell,
    kTodayCell,
    kFavoriteCell,
    kCouponCell,
    kMarketAlarmCell,
    kBlockedCell,
    kLandmarkCell,
    kCoupleRequestCell,
    kCookCell,
    kRecipeCell,
    kHouseSkinCell,
    kMarketSearchingCell,
    kMarketSearchCell,
    kTradeCell,
    kVipShopCell,
    kVipRandomCell,
};

// A list that makes its own cells from records: a few at once, then one per frame, so a long list opens as
// fast as a short one. A vertical list is built from its top, a horizontal one in both directions from the
// place where it opens.
class kdsAsyncScrollController : public ScrollingList {
public:
    // Makes a horizontal list with a scroll bar.
    virtual kdsAsyncScrollController* layerWithLayers(Ref<Array> records, Node* host, int kind);
    virtual bool initWithScrollLayers(Ref<Array> records, Node* host, int kind, E_SCROLL_DIR direction,
                                      bool bar, int priority, Point start);
    virtual Ref<ScrollItem> CreateItem(int kind);  // null for an unknown kind

    void DoInitScrollPosition() override;

protected:
    void countCells() override;
    void updateInView(ScrollItem* cell) override;
    // Lets subclasses change the start position; called once the cells are measured.
    virtual Point opening(Point start) const { return start; }

private:
    static bool takesAlone(ScrollItem* cell, Object* record);
    // Gives a cell two records. False if the cell doesn't take them.
    static bool takesTwo(ScrollItem* cell, Object* first, Object* second);
    bool isWhole() const override { return isVertical() || (upDone_ && downDone_); }
    bool MakeInitItem(Point start);
    void openAt(float x, int recordsInCell);
    void MakeItem();
    void ItemArrage();
    void ItemArrageUp();
    void ItemArrageDown();
    int bind(ScrollItem* cell, int index) const;
    int bindBackward(ScrollItem* cell, int index) const;
    float put(Ref<ScrollItem> cell, float at, int index);
    Object* record(int index) const;
    int count() const { return int(records_.size()); }

    std::vector<Ref<Object>> records_;
    int kind_ = 0;
    int nextIndex_ = 0, upIndex_ = 0, downIndex_ = -1;
    float nextPosition_ = 0, upPosition_ = 0, downPosition_ = 0;
    bool upDone_ = false, downDone_ = false;
};
