#pragma once

#include "ui/ScrollItem.h"

enum class EGOPullRefreshState { Pulling, Armed, Loading, Initial };

// Stands behind the last cell of a list that is pulled past its end: an arrow that turns when the pull is
// long enough, and a wheel while the next page is on its way.
class EGORefreshTableFooterView : public Layer {
public:
    ~EGORefreshTableFooterView() override;
    bool init(E_SCROLL_DIR direction, Size list, int cellExtent);
    void setStringState(EGOPullRefreshState state);  // says so in words
    void turnArrow(bool armed);
    void LoadData();  // the wheel takes the arrow's place
    bool isLoading() const { return spinner_ != nullptr; }
    Sprite* getSpinner() const { return spinner_.get(); }

private:
    EGOPullRefreshState state_ = EGOPullRefreshState::Initial;
    E_SCROLL_DIR direction_ = E_SCROLL_DIR::Vertical;
    int extent_ = 0;
    Size list_;
    Ref<Sprite> arrow_, spinner_;
    Ref<Label> text_;
};
