#pragma once

#include "ui/lists/ScrollItem.h"

enum class EGOPullRefreshState { Pulling, Armed, Loading, Initial };

// The footer of a list that loads more when pulled past its end. It shows an arrow, which turns when the list
// is pulled far enough, and a spinner while the next page is loading.
class EGORefreshTableFooterView : public Layer {
public:
    using Layer::init;
    bool init(E_SCROLL_DIR direction, Size list, int cellExtent);
    void setStringState(EGOPullRefreshState state);  // shows the state as text
    void turnArrow(bool armed);
    void LoadData();  // replaces the arrow by the spinner
    bool isLoading() const { return spinner_ != nullptr; }
    Sprite* getSpinner() const { return spinner_; }
    void onExit() override;

private:
    bool isVertical() const { return direction_ == E_SCROLL_DIR::Vertical; }

    EGOPullRefreshState state_ = EGOPullRefreshState::Initial;
    E_SCROLL_DIR direction_ = E_SCROLL_DIR::Vertical;
    Point middle_;
    Sprite* arrow_ = nullptr;  // children of this node
    Sprite* spinner_ = nullptr;
    Label* text_ = nullptr;
};
