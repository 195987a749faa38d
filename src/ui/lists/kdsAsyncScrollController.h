#pragma once

#include "ui/lists/ScrollingList.h"

// What shows a record in a list that builds itself.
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

// A list that makes its cells from records, a few at once and then one a frame: it opens as fast with a
// thousand as with ten. A vertical list is built from its top; a horizontal one from where it opens, both
// ways.
class kdsAsyncScrollController : public ScrollingList {
public:
    // Horizontal, with a bar
    virtual kdsAsyncScrollController* layerWithLayers(Ref<Array> records, Node* host, int kind);
    virtual bool initWithScrollLayers(Ref<Array> records, Node* host, int kind, E_SCROLL_DIR direction,
                                      bool bar, int priority, Point start);
    virtual Ref<ScrollItem> CreateItem(int kind);  // null for a kind that there isn't

    void DoInitScrollPosition() override;

protected:
    void countCells() override;
    void updateInView(ScrollItem* cell) override;
    virtual Point opening(Point start) const { return start; }  // asked once the cells are measured

private:
    static bool takesAlone(ScrollItem* cell, Object* record);
    // False: no cell takes such records.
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
