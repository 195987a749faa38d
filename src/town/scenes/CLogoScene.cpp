/*
 * Plays the opening as a chain of three steps, where each of the first two ends with a delayed
 * call to the next. The delays run on the scene and not on the pictures, so a picture that can't
 * be shown doesn't hold up the chain. Each later step removes the pictures before it by their
 * tags. The last one puts up the title, unloads the jingle and reports to the UI manager.
 */
#include "town/scenes/CLogoScene.h"

#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/scene/Sprite.h"
#include "game/bridge/NativeBridge.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TitleBackdrop.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

const char* const kJingle = "effect_logo_tovak";
enum Tag { PublisherPaper = 120, PublisherSign = 130, MakerLogo = 300 };

// The scale at which a picture that is turned by 90 degrees covers the screen.
Point coverTurned(Size picture, Size screen)
{
    // The picture's height lies along the screen's width. A picture of 640 x 960 has shape 1.5,
    // below the 1.78 of a 1280 x 720 screen, so the scale is 1280 / 960 = 1.33 and the other side
    // measures 853, enough for 720.
    float shape = picture.height / picture.width, wanted = screen.width / screen.height;
    if (shape > wanted) return {screen.height / picture.width, screen.height / picture.width};
    if (shape < wanted) return {screen.width / picture.height, screen.width / picture.height};
    return {screen.width / picture.height, screen.height / picture.width};
}

}  // namespace

bool CLogoScene::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    doPoNaLogo();
    setKeypadEnabled(true);
    return true;
}

void CLogoScene::keyBackClicked() { tovakCallbackJNIString("open_backkey_popup"); }

Sprite* CLogoScene::show(const std::string& name, int z, int tag)
{
    Size screen = UINode::getWinsize();
    Sprite* shown = place(this, name, {screen.width / 2, screen.height / 2}, Anchor::kMiddle, z);
    if (shown) shown->setTag(tag);
    return shown;
}

void CLogoScene::doPoNaLogo()
{
    // Loaded one step ahead, so that it is ready when doSocialTimeOut plays it.
    SoundUtil::preLoad(kJingle);
    Size screen = UINode::getWinsize();
    Sprite* paper = show("ciPN_bg@2x.png", 1, PublisherPaper);
    Sprite* sign = show("ciPN_symbol@2x.png", 2, PublisherSign);
    if (paper) {
        Point scale = coverTurned(paper->getContentSize(), screen);
        paper->setRotation(-90);
        paper->setScale(scale.x, scale.y);
        if (sign) sign->setScale(screen.height / paper->getContentSize().height);
    }
    for (Sprite* part : {paper, sign}) {
        if (!part) continue;
        part->setVisible(false);
        part->runAction(sequence({delay(0.2f), fadeOut(0.1f)}));
    }
    runAction(sequence({delay(0.2f), call({this, &CLogoScene::doSocialTimeOut})}));
}

void CLogoScene::doSocialTimeOut()
{
    removeChildByTag(PublisherPaper);
    removeChildByTag(PublisherSign);
    if (dataManager()->getBGMMode()) SoundUtil::playEffect(kJingle);
    if (Sprite* maker = show("maker_ci-hd.png", 3, MakerLogo)) {
        stretchTo(maker, UINode::getWinsize());
        maker->runAction(sequence({fadeIn(0.5f), delay(1.5f), fadeOut(0.5f)}));
    }
    // The 2 seconds cover the fade-in and the wait, 0.5 + 1.5, so the title replaces the logo just
    // as its fade-out begins.
    runAction(sequence({delay(2), call({this, &CLogoScene::doLogoTimeOut})}));
}

void CLogoScene::doLogoTimeOut()
{
    removeChildByTag(MakerLogo);
    auto title = TitleBackdrop::add(this, UINode::getWinsize(), "loadingTitle_imgTitle_aos.png",
                                    dataManager()->getBILoadingImage(), 3);
    if (title.picture) title.picture->setTag(MakerLogo);
    SoundUtil::unloadEffect(kJingle);
    uiManager()->endLogoScene();
}
