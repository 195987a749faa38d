/*
 * Draws the arrow, the text and the spinner that go with a pull past a list's end. init() places
 * the arrow, setStringState() adds the text when first called, and LoadData() puts the spinner in
 * place of the arrow. Text and turning depend on arrow_, so neither changes once the spinner is
 * up.
 */
#include "ui/lists/EGORefreshTableFooterView.h"

#include "data/codes/texts/General.h"
#include "data/util/SoundUtil.h"
#include "engine/scene/Sprite.h"
#include "ui/kit/Kit.h"

namespace {
constexpr float kTurnSeconds = 0.3f;
constexpr int kSpinnerTag = 1221;
}  // namespace

bool EGORefreshTableFooterView::init(E_SCROLL_DIR direction, Size list, int cellExtent)
{
    direction_ = direction;
    auto half = float(cellExtent / 2);
    middle_ = isVertical() ? Point{0, -half} : Point{half, list.height / 2};
    arrow_ = place(this, "social_loadArrow@2x.png", middle_, Anchor::kMiddle);
    if (arrow_ && isVertical()) arrow_->setRotation(90);
    return true;
}

void EGORefreshTableFooterView::setStringState(EGOPullRefreshState state)
{
    if (!arrow_) return;
    // The label is made once, and with it the arrow moves up by its own height; the text sits as
    // far below the middle, clear of the arrow.
    if (!text_) {
        float height = arrow_->getContentSize().height;
        text_ = addLabel(this, "", middle_ + Point{isVertical() ? 0.0f : 10.0f, -height},
                         {.size = 22, .width = 110, .align = Align::Centre}, Anchor::kMiddle);
        arrow_->setPositionY(middle_.y + height);
    }
    state_ = state;
    if (state == EGOPullRefreshState::Loading)
        text_->setString("");
    else
        text_->setString(localeText(state == EGOPullRefreshState::Armed ? Text::kReleaseToLoadMore
                                                                        : Text::kPullToLoadMore));
}

void EGORefreshTableFooterView::turnArrow(bool armed)
{
    if (!arrow_) return;
    // Either way it is a half turn: from 90 to −90, or from 0 to 180.
    float degrees = isVertical() ? (armed ? -90 : 90) : (armed ? 180 : 0);
    arrow_->stopAllActions();
    arrow_->runAction(rotateTo(kTurnSeconds, degrees));
}

void EGORefreshTableFooterView::LoadData()
{
    if (spinner_) return;
    if (arrow_) removeChild(std::exchange(arrow_, nullptr));
    // state_ is still Initial if no text was ever set.
    bool isAside = !isVertical() && state_ == EGOPullRefreshState::Initial;
    spinner_ = place(this, pictureOrBlank("social_loadWait@2x.png"),
                     middle_ + Point{isAside ? 7.0f : 0.0f, 0}, Anchor::kMiddle, 10);
    spinner_->setTag(kSpinnerTag);
    SoundUtil::playSound("effect_Stretch");
}

void EGORefreshTableFooterView::onExit()
{
    if (spinner_) SoundUtil::playSound("effect_Return");
    Layer::onExit();
}
