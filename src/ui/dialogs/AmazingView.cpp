/*
 * Plays a short full-screen celebration and then cleans up after itself. show blocks the menus,
 * stacks a dark background, confetti, light effects and three popping pictures, and schedules
 * doClose, which the back key can also call earlier. The kind of milestone picks the pictures and
 * text, whether a social post panel opens at once, and what doClose shows next. All animations are
 * timed to end before the scheduled close.
 */
#include "ui/dialogs/AmazingView.h"

#include "data/codes/LoadingCodes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Pictures.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "hud/panels/SocialPostPanel.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

using namespace Celebration;

struct Prize {
    const char *picture, *ribbon, *text;
};
Prize prizeOf(AMAZING_TYPE kind)
{
    switch (kind) {
        case kExpansion:
            return {"congratu_img_Expand@2x.png", "congratu_txt_Expand@2x.png", Text::kTownHasGrown};
        case kBackground:
            return {"congratu_img_Newbg@2x.png", "congratu_txt_New@2x.png", Text::kTownHasNewView};
        case kLandmark:
            return {"congratu_img_LandmarkUp@2x.png", "congratu_txt_LandmarkUp@2x.png",
                    Text::kLandmarkHasGrown};
        case kCouple:
            return {"congratu_img_couple@2x.png", "congratu_txt_couple@2x.png", Text::kCoupleNow};
        case kHouseSkin:
            return {"congratu_img_hsCol@2x.png", "congratu_txt_hsCol@2x.png", Text::kAllHouseLooks};
        case kNewTown:
            return {"congratu_img_Multi@2x.png", "congratu_txt_Multi@2x.png", Text::kWelcomeToNewTown};
        // Catches kHouse and every kind without a case, so an unknown kind is celebrated as a
        // house upgrade.
        default:
            return {"congratu_img_Upgrade@2x.png", "congratu_txt_Upgrade@2x.png", Text::kHouseHasGrown};
    }
}

// Positions near the edges of a 480 x 320 screen, from its upper left corner.
constexpr Point kConfetti[] = {
    {-20.5f, 12.6f},  {62, -27},  {482, 163}, {483, 29},  {-33, 111},      {-35, 155}, {416, -25}, {201, 326},
    {481, 217},       {276, -36}, {375, 325}, {92, 323},  {-26, 235},      {316, 324}, {171, -24}, {-19, -22},
    {469.5f, 322.6f}, {-26, 282}, {484, 11},  {-28, 173}, {-20.6f, 12.6f}, {62, -27},  {482, 163}, {483, 72},
    {-33, 111},       {-35, 19},  {416, -25}, {201, 326}, {481, 217},      {276, -36}};

}  // namespace

void AmazingView::show(AMAZING_TYPE kind)
{
    constexpr float kTurn = 1.5f, kLife = 2.5f;
    kind_ = kind;
    auto* ui = uiManager();
    // Stays off until doClose turns it on again, so every way out of this view has to go through
    // doClose.
    ui->setMenuEnable(false);
    Size screen = UINode::getRealWinsize();
    setContentSize(screen);
    setTouchEnabled(true);
    ui->addUIChild(this);

    auto spread = [&](const char* name, Spot at, Point anchor) {
        Sprite* sprite = place(this, name, at, anchor);
        // One factor for both axes, so the picture spans the width and keeps its proportions: 320
        // units wide on a 960 screen gives a scale of 3.
        if (sprite) sprite->setScale(screen.width / sprite->getContentSize().width);
        return sprite;
    };
    // The background alone gets its own vertical scale, because it must cover the full height even
    // if it is distorted.
    if (auto* dark = spread("Screen_Hide_Bg.png", {0, 0}, Anchor::kBottomLeft))
        dark->setScaleY(screen.height / dark->getContentSize().height);
    addConfetti();
    SoundUtil::playSound(kind == kHouse ? "effect_UpgradeHouse" : "effect_LevelUp");
    if (auto* glow = spread("C_concentration@2x.png", fromMiddle(0, 80), Anchor::kMiddle))
        glow->runAction(forever(rotateBy(kTurn, 360)));
    spread("lvUp_lightBg@2x.png", fromMiddle(10, 0), Anchor::kMiddle);

    Point middle = UINode::getCenterPoint();
    Prize prize = prizeOf(kind);
    popUp(prize.picture, middle + Point{0, 80}, Anchor::kMiddle, 0, 0.15f);
    popUp("congratu_txt@2x.png", middle - Point{0, 100}, Anchor::kMiddle, 0.1f, 0.15f);
    Node* ribbon = popUp(prize.ribbon, middle - Point{0, 165}, Anchor::kTop, 0.4f, 0.1f);
    addCaption(ribbon, localeText(prize.text), {.size = 40, .height = 44});
    scheduleOnce(&AmazingView::doClose, kLife);

    if (kind == kHouse) ui->showSocialPostPanel(PostType::kHouse);
    if (kind == kBackground) ui->showSocialPostPanel(PostType::kBackground);
    if (kind == kHouseSkin) ui->showSocialPostPanel(PostType::kAllHouses);
}

// Adds three showers of confetti that end one after another.
void AmazingView::addConfetti()
{
    constexpr float kFirstEnd = 1.6f, kNext = 0.2f, kSmall = 0.8f;
    Size screen = UINode::getRealWinsize();
    for (size_t i = 0; i < std::size(kConfetti); ++i) {
        // Stretches the 480 x 320 grid to the real screen. On 960 x 640, {62, -27} becomes {124,
        // -54}, which lies above the top edge, so just part of that piece can show.
        Point at{kConfetti[i].x * screen.width / 480, kConfetti[i].y * screen.height / 320};
        auto* piece = place(this, formatText("lvUp_effect_%d@2x.png", i % 10), fromTop(at.x, at.y));
        if (!piece) continue;
        if (i < 10) piece->setScale(kSmall);
        // The integer division groups the pieces by ten: 0 to 9 vanish after 1.6 s, 10 to 19 after
        // 1.8 s and 20 to 29 after 2 s, all before the view closes at 2.5 s.
        piece->runAction(sequence({delay(kFirstEnd + kNext * static_cast<float>(i / 10)), hide()}));
    }
}

// The picture is visible at half size while it waits, then swells to 1.5, settles at 1 and gives
// one small beat. The ribbon finishes last, after 0.4 + 0.4 + 0.1 + 0.1 + 0.1 = 1.1 s. Returns
// null if the picture can't be placed.
Node* AmazingView::popUp(const std::string& picture, Point at, Point anchor, float wait, float settle)
{
    auto* sprite = place(this, picture, at, anchor);
    if (!sprite) return nullptr;
    sprite->setScale(0.5f);
    sprite->runAction(sequence(
        {delay(wait), scaleTo(0.4f, 1.5f), scaleTo(settle, 1), scaleTo(0.1f, 1.1f), scaleTo(0.1f, 1)}));
    return sprite;
}

void AmazingView::doClose()
{
    // Leaving the parent may drop the last reference, so this one keeps the view alive until the
    // method returns.
    Ref<AmazingView> alive = this;
    auto* ui = uiManager();
    ui->setMenuEnable(true);
    if (kind_ == kLandmark)
        callIf(ui->findTHObject(dataManager()->getNowMixLandMarkObjUid()),
               &TillhavenObject::showObjectInfoPanel);
    // Passes on the id from setMultitownObjID, which has to be set before the view closes;
    // otherwise it is 0.
    if (kind_ == kNewTown) gameManager()->getMyMultiTown(AfterTown::kNothing, newTown_);
    removeAllChildren();
    removeFromParent();
}
