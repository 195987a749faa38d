/*
 * Slides a button strip in, lets it wait, slides it out again, and starts the post when the button
 * is tapped. init() places the strip above the screen and starts the timer, and onEnter() brings
 * it in. The timer or the back key leads to outAnimation(), which ends by removing the panel. A
 * tap switches the menu mode to kPost, and onExit() puts the earlier mode back.
 */
#include "hud/panels/SocialPostPanel.h"

#include "BuildValues.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr float kAboveScreen = 100, kPlates = 60, kSlide = 0.2f, kStay = 10;
}

bool SocialPostPanel::init()
{
    if (!Layer::init()) return false;
    Point top{UINode::getCenterPoint().x, UINode::getRealWinsize().height};
    strip_ = addButtons(this, this,
                        {{"share_btnKakao", top, &SocialPostPanel::facebookPostButtonPressed, Anchor::kTop}});
    if (!strip_) return false;
    strip_->setPositionY(kAboveScreen);
    scheduleOnce(&SocialPostPanel::outAnimation, kStay);
    return true;
}

void SocialPostPanel::onEnter()
{
    Layer::onEnter();
    // The type is read here, so it must be set before the panel enters the scene. From its start
    // at 100 the strip moves by -160 for a picture, to -60, and by -100 for the rest, to 0.
    const float end = getPostType() == PostType::kPicture ? -kPlates : 0;  // the town's plates stay readable
    strip_->runAction(moveBy(kSlide, {0, end - strip_->getPosition().y}));
}

void SocialPostPanel::outAnimation()
{
    if (std::exchange(leaving_, true)) return;
    // Moving up by 160 clears the screen from either place: -60 ends at 100, and 0 ends at 160.
    strip_->runAction(
        sequence({moveBy(kSlide, {0, kAboveScreen + kPlates}), call({this, &SocialPostPanel::closePanel})}));
}

void SocialPostPanel::onExit()
{
    Layer::onExit();
    // A mode that something else has set in the meantime is left alone.
    if (uiManager()->getMenuMode() == MenuMode::kPost) uiManager()->setMenuMode(modeBefore_);
}

void SocialPostPanel::facebookPostButtonPressed(Node* button)
{
    // While one of these windows is open the tap does nothing, and the button stays enabled for a
    // later try.
    for (Window window : {Window::Shop, Window::RandomBox, Window::MyHouse, Window::MyProfile}) {
        if (uiManager()->isOpen(window)) return;
    }
    as<MenuItem>(button)->setEnabled(false);
    modeBefore_ = uiManager()->getMenuMode();
    uiManager()->setMenuMode(MenuMode::kPost);
    if (getPostType() == PostType::kPicture) return postPicture();
    if (getPostType() == PostType::kLevelUp) uiManager()->closeLvUp(true);
    gameManager()->postWithoutImage(localeText(Text::kPostTitle), postText(), build::kWebPage,
                                    localeText(Text::kPostText));
}

void SocialPostPanel::postPicture()
{
    if (getImagePath().empty()) setImagePath(uiManager()->atScreenShotWithInstantMsg(false));
    gameManager()->postWithImage(getImagePath(), "");
}

std::string SocialPostPanel::postText() const
{
    switch (getPostType()) {
        case PostType::kLevelUp:
            return localeText(Text::kPostLevel, dataManager()->getMyLevel());
        case PostType::kHouse:
            return localeText(Text::kPostHouse);
        case PostType::kBackground:
            return localeText(Text::kPostView);
        case PostType::kAllHouses:
            return localeText(Text::kPostAllHouses);
        default:
            return {};
    }
}
