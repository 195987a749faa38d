/*
 * Shows the five slides of the intro, with scene_ as the counter that selects sprite, picture and
 * text. A tap reaches nextScene only when getBReady() allows it. showSlide fades the slide in and
 * then calls the given method: setAnimationReady for the first four, endAni for the last. endAni
 * fades everything out, and removeView then starts the loading of resources.
 */
#include "quest/cutscene/IntroAnimationView.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Pictures.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/io/Files.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "quest/cutscene/SceneBoard.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

namespace {
constexpr int kBellSlide = 4, kLastSlide = 5;
constexpr float kSlideFade = 0.3f;
constexpr const char* kBell = "effect_Bell";
}  // namespace

bool IntroAnimationView::init()
{
    if (!Layer::init()) return false;
    Size screen = UINode::getRealWinsize(), window = UINode::getWinsize();
    // The layer sits in the middle of the window, so its children count from there: on a screen of
    // 1136 x 640, the background's corner is at -568, -320.
    Point corner{-screen.width / 2, -screen.height / 2};
    setContentSize(screen);
    setPosition(window.width / 2, window.height / 2);
    background_ = place(this, make<ColorLayer>(kBlack, 255, screen), corner);

    auto* button = addButton(this, this,
                             {.name = "Screen_Hide_Bg.png",
                              .at = {0, 0},
                              .call = &IntroAnimationView::pressed,
                              .anchor = Anchor::kMiddle,
                              .sound = kSilent},
                             100);
    stretchTo(button, screen);
    // Invisible but stretched over the whole screen, so a tap anywhere moves on.
    if (button) button->setOpacity(0);
    sides_ = place(this, make<Sprite>(), {0, 0}, Anchor::kMiddle, 5);
    slide_ = place(this, make<Sprite>(), {0, 0}, Anchor::kMiddle, 12);
    overlay_ = place(this, make<Sprite>(), {0, 0}, Anchor::kMiddle, 12);
    first_ = place(this, make<Sprite>(), {0, 0}, Anchor::kMiddle, 10);
    SoundUtil::preLoad(kBell);
    setKeypadEnabled(true);
    return true;
}

void IntroAnimationView::pressed()
{
    if (getBReady()) nextScene();
}

void IntroAnimationView::nextScene()
{
    switch (++scene_) {
        case 1:
            return showSlide(first_, &IntroAnimationView::setAnimationReady);
        case 2:
            // Slides 2, 3 and 5 share slide_, so first_ isn't needed after this.
            first_->removeFromParent();
            [[fallthrough]];
        case 3:
            return showSlide(slide_, &IntroAnimationView::setAnimationReady);
        case kBellSlide:
            SoundUtil::playEffect(kBell);
            // Uses a sprite of its own, so slide 3 stays visible beneath while this one fades in.
            return showSlide(overlay_, &IntroAnimationView::setAnimationReady);
        case kLastSlide:
            overlay_->removeFromParent();
            return showSlide(slide_, &IntroAnimationView::endAni);
    }
}

void IntroAnimationView::showSlide(Sprite* sprite, void (IntroAnimationView::*then)())
{
    std::string name = formatText("intro_S%d@2x.png", scene_);
    // Japanese players get the common picture where no JP_ file exists.
    if (dataManager()->getLanguage() == Language::kJapanese && Files::shared().exists("JP_" + name))
        name = "JP_" + name;
    sprite->setTexture(TextureCache::shared().add(name));
    // A reused sprite still carries the text of its previous slide, and perhaps a running action.
    sprite->stopAllActions();
    sprite->removeAllChildren();
    sprite->setOpacity(255);
    // The bell slide has no text and leaves the sides as they are. The text index skips it: slides
    // 1, 2 and 3 take 0, 1 and 2, slide 5 takes 3.
    if (scene_ != kBellSlide) {
        fillSides(sprite->getTexture());
        addBoardText(sprite, dataManager()->getDefineString(
                                 StartText::kStory[scene_ - (scene_ < kBellSlide ? 1 : 2)]));
    }
    fadeInAll(sprite, kSlideFade);
    sprite->runAction(sequence({delay(kSlideFade), call({this, then})}));
}

// On a wide screen, the slide's own picture continues beside it, enlarged and dark.
void IntroAnimationView::fillSides(Texture* picture)
{
    constexpr Color kDark{90, 90, 90};
    sides_->setTexture(picture);
    if (!picture) return;
    const Size screen = getContentSize(), size = sides_->getContentSize();
    // The larger factor leaves no gap: a 960 x 640 picture on 1136 x 640 needs 1.18 across and 1
    // upwards, so 1.18 is taken.
    sides_->setScale(std::max(screen.width / size.width, screen.height / size.height));
    sides_->setColor(kDark);
    sides_->runAction(fadeIn(kSlideFade));
}

void IntroAnimationView::endAni()
{
    auto changeBGColor = call({this, [this] { background_->setColor(kWhite); }});
    auto leave = call({this, [this] {
                           fadeOutAll(slide_, kSlideFade);
                           fadeOutAll(sides_, kSlideFade);
                       }});
    // After a second's rest, the slide grows while it fades, and the background behind it turns
    // white at once. Growing and fading both take kSlideFade, so the view is removed when they are
    // done.
    slide_->runAction(sequence({delay(1), leave, together({scaleBy(kSlideFade, 1.2f), changeBGColor}),
                                call({this, &IntroAnimationView::removeView})}));
}

void IntroAnimationView::removeView()
{
    // This may end the view's life, so the lines below use none of its fields.
    removeFromParent();
    gameManager()->startResLoading();
    gameManager()->setPlayingIntro(false);
}

void IntroAnimationView::keyBackClicked() { tovakCallbackJNIString("open_backkey_popup"); }
