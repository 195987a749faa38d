/*
 * Brings a window in from above and out below while its backdrop and turning rays fade. dropIn()
 * has to run first, as it stores the parts that dropOut() fades.
 */
#include "ui/kit/CelebrationView.h"

#include "engine/scene/Sprite.h"

namespace {

constexpr float kPartFade = 0.3f;

void appear(Node* part)
{
    part->setOpacity(0);
    part->runAction(sequence({delay(0.2f), fadeIn(kPartFade)}));
}

}  // namespace

Sprite* addTurningRays(Node* window, Spot middle, float secondsATurn, int z)
{
    Sprite* rays = place(window, "C_concentration@2x.png", middle, Anchor::kMiddle, z);
    if (!rays) return nullptr;
    // Scales the rays to the window's width: 480 wide in a window of 960 gives 2.
    rays->setScale(window->getContentSize().width / rays->getContentSize().width);
    rays->runAction(forever(rotateBy(secondsATurn, 360)));
    return rays;
}

Node* CelebrationView::addRays()
{
    Node* rays = addTurningRays(this, fromMiddle(0, 0), 2, -1);
    if (rays) appear(rays);
    return rays;
}

void CelebrationView::dropIn(float seconds)
{
    // Needs a first child, which is taken as the backdrop before addRays() adds a node with z -1.
    backdrop_ = {getChildren().front().get()};
    appear(backdrop_.front());
    if (Node* rays = addRays()) backdrop_.push_back(rays);
    slideIn(Side::Above, seconds);
}

void CelebrationView::dropOut(Call<> then, float seconds)
{
    for (Node* part : backdrop_) part->runAction(fadeOut(kPartFade));
    slideOut(Side::Below, std::move(then), seconds);
}
