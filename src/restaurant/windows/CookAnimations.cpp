/*
 * Plays two animations of the recipe window, built from chained actions that call back at their
 * end. The pots, the steam and their background run side by side on timelines of their own, and
 * the background's last action calls `done`. The padlock goes through init(), MoveEnd(), MoveOut()
 * and DoClose(), each started by the last action of the one before.
 */
#include "restaurant/windows/CookAnimations.h"

#include "data/codes/texts/Restaurant.h"
#include "data/util/SoundUtil.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kFade = 0.34f, kPotsStay = 1.54f;

ActionRef nudge(float seconds, Point by, float degrees)
{
    return together({moveBy(seconds, by), rotateBy(seconds, degrees)});
}

// One hop of a pot: after a pause it rises and tilts, then falls back.
struct Hop {
    float pause, rise, fall, height, degrees;
};
// The times of a table and the last pause given to addPot() add up to kPotsStay: 1.14 + 0.4 here
// and 1.24 + 0.3 for kLidHops, both 1.54. A changed hop needs a changed last pause, or the pot
// fades out of step with its background.
constexpr Hop kPotHops[] = {
    {0.08f, 0.1f, 0.04f, 4, 3}, {0.1f, 0.08f, 0.06f, 0, -4}, {0.54f, 0.06f, 0.08f, 6, 0}};
constexpr Hop kLidHops[] = {{0.12f, 0.1f, 0.08f, 20, 10},
                            {0.08f, 0.1f, 0.08f, 12, -8},
                            {0.04f, 0.08f, 0.08f, 10, 0},
                            {0.26f, 0.14f, 0.08f, 18, 2}};

void addPot(Node* back, const char* picture, std::span<const Hop> hops, float lastPause)
{
    constexpr float kRate = 100;
    Sprite* pot = place(back, picture, {Anchor::kTop, {0, -26}}, Anchor::kTop, 1);
    if (!pot) return;
    ActionRef all;
    // Each fall undoes the move and the tilt of its rise, so a hop ends where it began and the
    // hops don't add up.
    for (auto [pause, rise, fall, height, degrees] : hops) {
        all = sequence({all, delay(pause), easeOut(nudge(rise, {0, height}, degrees), kRate),
                        easeIn(nudge(fall, {0, -height}, -degrees), kRate)});
    }
    pot->runAction(sequence({all, delay(lastPause), fadeOut(kFade)}));
}

void addSteam(Node* back)
{
    constexpr int kSteamTag = 2343, kFrames = 5, kChanges = 13;
    // The counter is shared so that it lives on between calls, in whichever copy of the lambda
    // runs. The frames go from 1 to 5 and start over: the sixth call finds 5, and 5 % 5 + 1 is 1.
    auto next = [back, shown = std::make_shared<int>()] {
        back->removeChildByTag(kSteamTag);
        const std::string frame = formatText("rest_list_start_effSteam0%d@2x.png", (*shown)++ % kFrames + 1);
        if (Sprite* steam = place(back, frame, fromTop(0, 4))) steam->setTag(kSteamTag);
    };
    back->runAction(sequence({delay(0.14f), repeat(sequence({call({back, next}), delay(0.12f)}), kChanges)}));
}

}  // namespace

Ref<Node> makeShakingPots(Call<> done)
{
    Ref<Node> back = pictureOrBlank("rest_list_start_bg@2x.png");
    constexpr int kTextTag = 2344;
    addLabel(back, localeText(Text::kCookingStarts), {Anchor::kBottom, {0, 56}},
             {.size = 18, .width = 240, .align = Align::Centre, .color = {200, 225, 248}}, Anchor::kMiddle, 2)
        ->setTag(kTextTag);
    addPot(back, "rest_list_start_pot1@2x.png", kPotHops, 0.4f);
    addPot(back, "rest_list_start_pot2@2x.png", kLidHops, 0.3f);
    addSteam(back);
    // The pots are hidden before `done` runs, so their visibility tells whether it's still to
    // come; CookMenuItem::onExit() relies on this.
    back->runAction(sequence({delay(kPotsStay), fadeOut(kFade), hide(), call(std::move(done))}));
    return back;
}

bool OpenningRecipeAni::init()
{
    constexpr float kRate = 0.3f;
    const Size screen = UINode::getRealWinsize();
    const Point middle{screen.width / 2, screen.height / 2};
    addDimmer(this);
    rays_ = place(this, pictureOrBlank("C_concentration@2x.png"), middle + Point{0, 80}, Anchor::kMiddle);
    light_ = place(this, pictureOrBlank("lvUp_lightBg@2x.png"), middle + Point{10, 0}, Anchor::kMiddle);
    fitInto(rays_, screen);
    fitInto(light_, screen);
    rays_->runAction(forever(rotateBy(1.5f, 360)));
    ShowConcentrateSprite(false);

    padlock_ = place(this, pictureOrBlank("rest_list_unlock_locker1@2x.png"), {middle.x, 0}, Anchor::kMiddle);
    padlock_->setScale(2);
    shackle_ = place(padlock_.get(), pictureOrBlank("rest_list_unlock_locker2@2x.png"),
                     {Anchor::kTop, {0, 2}}, Anchor::kMiddle, -1);
    // Heights count from the middle of the screen: the padlock shoots up from the bottom edge to
    // 80, drops to 40, bounces to 60 and settles at 40.
    auto to = [&](float seconds, float above) { return moveTo(seconds, middle + Point{0, above}); };
    padlock_->runAction(
        sequence({easeOut(to(0.4f, 80), kRate), easeIn(to(0.08f, 40), kRate), easeOut(to(0.06f, 60), kRate),
                  easeOut(to(0.01f, 40), kRate), delay(0.24f), call({this, &OpenningRecipeAni::MoveEnd})}));
    SoundUtil::playSound("effect_Achieve");
    return true;
}

void OpenningRecipeAni::MoveEnd()
{
    auto rattle = [](float there, float back) {
        return sequence({nudge(there, {-1, 3}, 3), nudge(back, {1, -3}, -3)});
    };
    // Each rattle brings the shackle back to its place; the final nudge isn't undone, so it stays
    // open while the rays are shown.
    shackle_->runAction(
        sequence({delay(0.4f), rattle(0.12f, 0.24f), rattle(0.1f, 0.1f), rattle(0.1f, 0.22f),
                  call({this, [this] { ShowConcentrateSprite(true); }}), nudge(0.1f, {-3, 8}, 13),
                  delay(0.8f), call({this, &OpenningRecipeAni::MoveOut})}));
}

void OpenningRecipeAni::ShowConcentrateSprite(bool shown)
{
    rays_->setVisible(shown);
    light_->setVisible(shown);
}

void OpenningRecipeAni::MoveOut()
{
    ShowConcentrateSprite(false);
    padlock_->runAction(
        sequence({easeOut(moveBy(0.1f, {0, 16}), 0.3f), easeIn(moveBy(0.24f, {0, -270}), 0.3f),
                  call({this, &OpenningRecipeAni::DoClose})}));
}

void OpenningRecipeAni::DoClose()
{
    uiManager()->refreshRecipe();
    removeFromParent();
}
