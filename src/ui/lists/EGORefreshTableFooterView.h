#pragma once

#include "ui/lists/ScrollItem.h"

enum class EGOPullRefreshState { Pulling, Armed, Loading, Initial };

// Stands behind the last cell of a list that is pulled past its end: an arrow that turns when the pull is
// long enough, and a wheel while the next page is on its way.
class EGORefreshTableFooterView : public Layer {
public:
    using Layer::init;
    bool init(E_SCROLL_DIR direction, Size list, int cellExtent);
    void setStringState(EGOPullRefreshState state);  // says so in words
    void turnArrow(bool armed);
    void LoadData();  // the wheel takes the arrow's place
    bool isLoading() const { return spinner_ != nullptr; }
    Sprite* getSpinner() const { return spinner_; }
    void onExit() override;

private:
    bool isVertical() const { return direction_ == E_SCROLL_DIR::Vertical; }

    EGOPullRefreshState state_ = EGOPullRefreshState::Initial;
    E_SCROLL_DIR direction_ = E_SCROLL_DIR::Vertical;
    Point middle_;
    Sprite* arrow_ = nullptr;  // children
    Sprite* spinner_ = nullptr;
    Label* text_ = nullptr;
};
