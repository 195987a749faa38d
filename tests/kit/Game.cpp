#include "kit/Game.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "game/GameManager.h"
#include "host/Phone.h"

namespace testkit {

Game::Game(engine::Size window, const std::string& folder)
    : World(window, folder), phone_(std::make_unique<Phone>(this->folder()))
{}

Game::~Game() { end(); }

void Game::launch()
{
    engine::Size window = engine::Director::shared().getWinSize();
    phone_->launch(static_cast<int>(window.width), static_cast<int>(window.height));
}

// A player who chose a language and logged in before is asked nothing on the way.
bool Game::launchToTown()
{
    constexpr int kLongest = 120 * 60;
    if (!engine::Files::shared().exists(folder() + "assets/setting")) {
        writeFile("assets/setting", R"({"languageset":"1","auto_login":"1"})");
    }
    launch();
    for (int i = 0; i < kLongest && !GameManager::sharedManager()->isDataReady(); ++i) frames(1);
    return GameManager::sharedManager()->isDataReady();
}

void Game::background() { phone_->background(); }

void Game::foreground() { phone_->foreground(); }

std::vector<std::string> Game::commands() { return phone_->platform.takeCommands(); }

std::vector<std::string> Game::requests() { return phone_->server.takeRequests(); }

void Game::beforeFrame() { phone_->platform.update(); }

}  // namespace testkit
