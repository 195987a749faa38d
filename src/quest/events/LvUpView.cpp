/*
 * Builds the level-up window, slides it in, keeps it open for a while and slides it out. show()
 * creates the content and starts moveUp(), whose end reveals the lights and starts the closing
 * timer. The close button and the timer both lead to moveDown(), which ends in moveDownFinish().
 * The panel and the title travel the same distance in opposite directions, so the offsets in
 * moveUp() and moveDown() have to stay mirrored.
 */
#include "quest/events/LvUpView.h"

#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "data/tables/UIPositions.h"
#include "data/util/SoundUtil.h"
#include "hud/panels/SocialPostPanel.h"
#include "quest/events/LvUpTableViewController.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kStripZ = 5, kPostPanelZ = 99;
constexpr float kSlideSeconds = 0.3f, kSlideRate = 0.1f, kSlideWay = 367, kOpenSeconds = 10;
// The layout's x coordinates are stretched from this width to the screen's width
constexpr float kLayoutWidth = 960;

constexpr size_t kSparklePictures = 10;  // each picture is used twice, first small and then large

}  // namespace

void LvUpView::show(Point at)
{
    Size screen = UINode::getRealWinsize();
    setAnchorPoint({0, 0});
    setPosition(at);
    // addSparkles() and addLight() read this size to place and scale their pictures, so it has to
    // be set before they are called.
    setContentSize(screen);
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    setTouchEnabled(true);

    auto container = make<Node>();
    Sprite* panel = place(container.get(), "lvUp_window_bg@2x.png", {0, 0});
    if (panel) panel->setScaleX(screen.width / panel->getContentSize().width);
    addSparkles(panel ? panel->getContentSize().height : kSlideWay);
    addLight("C_concentration@2x.png", {0, 115});
    // Only the first light turns, once in 1.5 seconds, so this has to come before the second one
    // is added. The list is empty if the picture couldn't be placed.
    if (!lights_.empty()) lights_.back()->runAction(forever(rotateBy(1.5f, 360)));
    addLight("lvUp_lightBg@2x.png", {10, 30});

    container_ = place(this, container, {0, 0}, Anchor::kBottomLeft);
    addCloseButton(container, this, {screen.width / kLayoutWidth * 864, 0}, &LvUpView::closeLvUpView);
    addOutlinedLabel(container, localeText(Text::kNewInShop), {94, -30},
                     {.width = 756, .color = Ink::kCream});
    place(container.get(), "lvUp_IconShop@2x.png", {18, -6});
    addTitle();

    SoundUtil::playSound("effect_LevelUp");
    container->addChild(make<LvUpTableViewController>(this), kStripZ);
    moveUp();
    uiManager()->showSocialPostPanelAtTownScene(PostType::kLevelUp);
}

void LvUpView::addSparkles(float above)
{
    constexpr float kFlight = 1.1f;
    // The tables hold half of the layout's coordinates. On a screen 1920 wide, x = 100 becomes 2 *
    // 100 * 1920 / 960 = 400, while y is only doubled and raised by `above`.
    auto onScreen = [&](Point half) {
        return Point{2 * half.x * getContentSize().width / kLayoutWidth, 2 * half.y + above};
    };
    for (size_t i = 0; i < LEVELUP_EFFECT_START_LIST.size(); ++i) {
        Point from = LEVELUP_EFFECT_START_LIST[i], to = LEVELUP_EFFECT_END_LIST[i];
        // Entry 3 shows picture 3 at a scale of 0.7, and entry 13 shows the same picture at full
        // size.
        bool small = i < kSparklePictures;
        Sprite* sparkle =
            place(this, formatText("lvUp_effect_%d@2x.png", i % kSparklePictures), onScreen(from));
        if (!sparkle) continue;
        sparkle->setScale(small ? 0.7f : 1);
        sparkle->setVisible(false);
        sparkle->runAction(sequence({delay(kSlideSeconds), engine::show(),
                                     easeOut(moveTo(kFlight, onScreen(to)), small ? 1 : 0.5f), hide()}));
    }
}

void LvUpView::addLight(const char* name, Point fromCentre)
{
    Sprite* light = place(this, name, Spot(Anchor::kMiddle, fromCentre), Anchor::kMiddle);
    if (!light) return;
    light->setScale(getContentSize().width / light->getContentSize().width);
    light->setVisible(false);
    lights_.push_back(light);
}

void LvUpView::addTitle()
{
    constexpr float kDigitPitch = 96;
    title_ = place(this, "lvUp_title@2x.png", Spot(Anchor::kTop, {0, 335}), Anchor::kTop);
    std::string digits = std::to_string(dataManager()->getMyLevel());
    // A level of 25 puts its digits at x = 58 and 154, a level of 7 puts its one digit at 118. z
    // falls from left to right, so a digit lies above the next one where they overlap.
    float x = digits.size() == 2 ? 58 : 118;
    for (int z = static_cast<int>(digits.size()); char digit : digits) {
        place(title_, formatText("lvUp_lvNum_%d@2x.png", digit - '0'), fromTop(x, 82), Anchor::kTopLeft, z--);
        x += kDigitPitch;
    }
}

void LvUpView::moveUp()
{
    if (title_) title_->runAction(easeIn(moveBy(kSlideSeconds, {0, -kSlideWay}), kSlideRate));
    container_->runAction(sequence(
        {easeIn(moveBy(kSlideSeconds, {0, kSlideWay}), kSlideRate), call({this, &LvUpView::moveUpFinish})}));
}

void LvUpView::moveUpFinish()
{
    // The close button may be pressed during the slide. Then the lights stay hidden and the timer
    // isn't started.
    if (closing_) return;
    for (auto& light : lights_) light->setVisible(true);
    uiManager()->setMenuEnable(true);
    scheduleOnce(&LvUpView::moveDown, kOpenSeconds);
}

void LvUpView::closeLvUpView()
{
    uiManager()->setMenuMode(MenuMode::kTown);
    for (auto& light : lights_) light->setVisible(false);
    moveDown();
}

void LvUpView::moveDown()
{
    // The button and the timer can both arrive here. The flag lets only the first one start the
    // slide, as a second would move the window twice as far.
    if (!container_ || std::exchange(closing_, true)) return;
    if (title_) title_->runAction(easeOut(moveBy(kSlideSeconds, {0, kSlideWay}), kSlideRate));
    container_->runAction(sequence({easeOut(moveBy(kSlideSeconds, {0, -kSlideWay}), kSlideRate),
                                    call({this, &LvUpView::moveDownFinish})}));
}

void LvUpView::moveDownFinish()
{
    // The panel that offers to post the new level stays open when this window closes.
    if (Ref<Node> post = getParent()->getChildByTag(UITag::kPost)) {
        // `post` keeps the panel alive while it has no parent.
        post->removeFromParent(false);
        post->setScale(1);
        uiManager()->addUIChild(post, kPostPanelZ, UITag::kPost);
    }
    uiManager()->closeLvUp(false);
    uiManager()->setMenuEnable(true);
}
