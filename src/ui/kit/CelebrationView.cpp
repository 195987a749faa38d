#include "ui/kit/CelebrationView.h"

#include "engine/scene/Sprite.h"

namespace {

constexpr float kFade = 0.3f;

void appear(Node* part)
{
    part->setOpacity(0);
    part->runAction(sequence({delay(0.2f), fadeIn(kFade)}));
}

}  // namespace

Node* CelebrationView::addRays()
{
    Node* rays = place(this, "C_concentration@2x.png", fromMiddle(0, 0), Anchor::kMiddle, -1);
    if (!rays) return nullptr;
    rays->setScale(getContentSize().width / rays->getContentSize().width);
    rays->runAction(forever(rotateBy(2, 360)));
    appear(rays);
    return rays;
}

void CelebrationView::dropIn(float seconds)
{
    backdrop_ = {getChildren().front().get()};
    appear(backdrop_.front());
    if (Node* rays = addRays()) backdrop_.push_back(rays);
    slideIn(Side::Above, seconds);
}

void CelebrationView::dropOut(Call<> then, float seconds)
{
    for (Node* part : backdrop_) part->runAction(fadeOut(kFade));
    slideOut(Side::Below, std::move(then), seconds);
}
