/*
 * Turns a pull past the end of a list into a request for the next page. While the finger moves,
 * pull() decides whether the footer appears and is armed. Lifting the finger while armed starts
 * the spinner, whose action ends in requestMoreData() and the delegate's RequestUpdate();
 * UpdateFriendsData() then measures the strip again. Between release and request the strip counts
 * as one cell longer, which requestMoreData() takes back.
 */
#include "ui/lists/LoadMoreList.h"

#include "engine/scene/Sprite.h"
#include "ui/lists/EGORefreshTableFooterView.h"

namespace {
constexpr int kFooterZ = 10;
template <class List>
constexpr int kFooterTag = std::is_same_v<List, kdsScrollController> ? 100 : 9999;
constexpr float kFooterRoom = 150;  // room for the footer below a vertical list while a page is loading
}  // namespace

template <class List>
LoadMoreList<List>::LoadMoreList() = default;
template <class List>
LoadMoreList<List>::~LoadMoreList() = default;

template <class List>
float LoadMoreList<List>::lowerRest() const
{
    return footer_ && this->pull() == Pull::Full ? kFooterRoom : 0;
}

template <class List>
void LoadMoreList<List>::ccTouchMoved(Touch* touch)
{
    List::ccTouchMoved(touch);
    if (complete_) return this->setPull(Pull::None);
    if (footer_ && footer_->isLoading()) return;
    if (!footer_ && this->pull() != Pull::None) showFooter();
    arm(this->pull() == Pull::Full);
}

template <class List>
void LoadMoreList<List>::ccTouchEnded(Touch* touch)
{
    if (touch->getID() != 0) return List::ccTouchEnded(touch);
    bool loads = armed_ && !complete_;
    armed_ = false;
    // Makes the strip longer, so that the list springs back to a position where the footer is visible.
    if (loads) this->setContentLength(this->getContentLength() + this->getScrollWidth());
    // Comes after the strip was lengthened, as springing back uses spare(). For a horizontal strip
    // of 1000 with cells of 100 in a view of 800, spare() is now −300 instead of −200.
    List::ccTouchEnded(touch);
    if (loads)
        load();
    else if (footer_ && !footer_->isLoading())
        removeFooter();
}

template <class List>
void LoadMoreList<List>::showFooter()
{
    Size size = this->getContentSize();
    footer_ = make<EGORefreshTableFooterView>(this->direction(), size, int(this->getScrollWidth()));
    if (this->isVertical())
        footer_->setPosition(size.width / 2, showsText_ ? 20 : 0);
    else
        footer_->setPosition(this->getContentLength() - 21, 13);
    if (showsText_) footer_->setStringState(EGOPullRefreshState::Pulling);
    this->addChild(footer_, kFooterZ, kFooterTag<List>);
}

template <class List>
void LoadMoreList<List>::removeFooter()
{
    if (footer_) this->removeChild(footer_.get());
    footer_.reset();
}

template <class List>
void LoadMoreList<List>::arm(bool armed)
{
    // Without this check each move would restart the arrow's turn.
    if (armed_ == armed || !footer_) return;
    armed_ = armed;
    if (showsText_)
        footer_->setStringState(armed ? EGOPullRefreshState::Armed : EGOPullRefreshState::Pulling);
    footer_->turnArrow(armed);
}

template <class List>
void LoadMoreList<List>::load()
{
    // Must come before LoadData(), which removes the arrow: without an arrow setStringState()
    // returns at once and the old text would stay.
    if (showsText_) footer_->setStringState(EGOPullRefreshState::Loading);
    footer_->LoadData();
    // The action runs on the spinner, so a new touch, which stops the list's own actions, doesn't
    // cancel the request.
    footer_->getSpinner()->runAction(
        sequence({rotateTo(1, 640), call({this, &LoadMoreList::requestMoreData})}));
}

template <class List>
void LoadMoreList<List>::requestMoreData()
{
    removeFooter();
    this->setContentLength(this->getContentLength() - this->getScrollWidth());
    this->setPull(Pull::None);
    if (!this->isHeld()) this->boundCheck(this->position());
    if (auto delegate = delegate_.hold()) delegate->RequestUpdate();
}

template <class List>
void LoadMoreList<List>::UpdateFriendsData()
{
    removeFooter();
    armed_ = false;
    this->setPull(Pull::None);
    // Measures the strip first, because the bar's length depends on it.
    this->countCells();
    this->DoInitScrollPosition();
}

template class LoadMoreList<kdsScrollController>;
template class LoadMoreList<kdsAsyncScrollController>;
