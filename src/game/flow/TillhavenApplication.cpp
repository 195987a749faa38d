#include "game/flow/TillhavenApplication.h"

#include <memory>

#include "engine/core/Notifications.h"
#include "engine/io/Audio.h"
#include "engine/io/Download.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"

namespace {
std::unique_ptr<TillhavenApplication> application;
}

void TillhavenApplication::rendererInit(int width, int height)
{
    if (application) return Notifications::post("event_come_to_foreground");
    rendererResize(width, height);
    application = std::make_unique<TillhavenApplication>();
    application->applicationDidFinishLaunching();
}

void TillhavenApplication::rendererResize(int width, int height)
{
    Director::shared().setWinSize({static_cast<float>(width), static_cast<float>(height)});
}

void TillhavenApplication::end() { application.reset(); }

TillhavenApplication::TillhavenApplication() { Download::startLibrary(); }

TillhavenApplication::~TillhavenApplication() { Download::endLibrary(); }

bool TillhavenApplication::applicationDidFinishLaunching()
{
    Director::shared().setAnimationInterval(1 / 60.0);
    gameManager()->initGame();
    return true;
}

void TillhavenApplication::applicationDidEnterBackground()
{
    reinitPending_ = false;
    GameManager* game = gameManager();
    game->getPlatformManager()->closeAuthView();
    Audio::shared().pauseMusic();
    game->enterBackground();
    Director::shared().stopAnimation();
    Director::shared().pause();
}

void TillhavenApplication::applicationWillEnterForeground()
{
    reinitPending_ = true;
    Director::shared().resume();
    Director::shared().startAnimation();
    initGameOnceShown();
}

void TillhavenApplication::applicationFocusChanged(bool focus)
{
    hasFocus_ = focus;
    gameManager()->focusChanged(focus);
    initGameOnceShown();
}

// After the return to the foreground, the game logs in again as soon as its window has the focus.
void TillhavenApplication::initGameOnceShown()
{
    if (!hasFocus_ || !reinitPending_) return;
    reinitPending_ = false;
    gameManager()->initGame();
}
