/*
 * Runs the whole game in a test world, with a phone that stands for the platform and holds the
 * local server. Tests first launch the game, which logs in during the frames that follow;
 * setAccount and give then change the server's account directly. The world calls the hooks here
 * before a frame and before a finger lifts: they drive the phone and gather mistakes, which
 * takeMistakes hands over. The waiting loops count frames and give up at a limit, so a stuck game
 * can't hang a test.
 */
#include "kit/Game.h"

#include <algorithm>

#include "data/codes/Languages.h"
#include "data/codes/Modes.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/texts/Start.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "data/util/Items.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "net/transport/RequestManager.h"
#include "quest/events/AttendEventManager.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace testkit {

std::string playersSettings()
{
    const char* chosen = std::getenv("TILLHAVEN_LANGUAGE");
    // Counts down to the language whose prefix fits, so "de" is compared as "de_". An unknown code
    // ends at English; without the variable the loop doesn't run, and the null pointer stays
    // unused.
    int language = chosen ? Language::kIndonesian : Language::kEnglish;
    while (language > Language::kEnglish && std::string(chosen) + "_" != languagePrefix(language)) --language;
    return formatText(R"({"init":"1","languageset":"1","auto_login":"1","language":"%d"})", language);
}

// The phone gets this->folder(), because the parameter of the same name may be empty.
Game::Game(engine::Size window, const std::string& folder)
    : World(window, folder),
      watcher_(engine::make<StrayTouch>()),
      phone_(std::make_unique<Phone>(this->folder()))
{
    watcher_->watch();
}

// Ends the world while the phone and the watcher still exist: World's own destructor runs after
// these members are gone.
Game::~Game() { end(); }

void Game::launch()
{
    engine::Size window = engine::Director::shared().getWinSize();
    phone_->launch(static_cast<int>(window.width), static_cast<int>(window.height));
}

void Game::skipUnpacking()
{
    // The settings file marks a folder that is already set up, so a reused folder keeps its own
    // settings.
    if (engine::Files::shared().exists(folder() + "assets/setting")) return;
    installAssets();
    writeFile("assets/setting", playersSettings());
}

bool Game::launchToTown(Greetings greetings)
{
    // Must be set before the first frame, since beforeFrame reads it during loading.
    greetings_ = greetings;
    phone_->server.account().skipsTutorial = true;
    // In frames: two minutes of game time at 60 frames a second.
    constexpr int kLongest = 120 * 60;
    skipUnpacking();
    launch();
    auto standing = [] { return gameManager()->isDataReady() && !uiManager()->hasLoadingScene(); };
    for (int i = 0; i < kLongest && !standing(); ++i) {
        // Closes the message that the account was damaged.
        if (!Application::shared()) tap("notifSelect_btnOk_D");
        if (gameManager()->getPlayingIntro()) passIntro();
        frames(1);
    }
    return standing();
}

bool Game::setAccount(const std::string& key, int64_t value)
{
    LocalAccount& account = phone_->server.account();
    if (!account.user()) return false;
    // The experience is set first, to what this level requires, so that the two agree.
    if (key == "lv") setAccount("exp", dataManager()->requiredExpToCurrentLevel(int(value)));
    account.user()->set(key, std::to_string(value));
    account.change();
    return true;
}

bool Game::give(int id, int amount)
{
    LocalGameServer& server = phone_->server;
    LocalAccount& account = server.account();
    const Ref<MapObj> thing = account.user() ? MapObj::mapObjWithID(id) : nullptr;
    if (!thing || !thing->parseOK()) return false;
    const int type = thing->getObjType();
    // As from the shop: a landmark at its first step, a vault with its whole term.
    if (type == otLandMark)
        thing->setUserUpgradeStep(dataManager()->getObjectInfoByID(id)->getUserUpgradeStep());
    if (type == otVault)
        thing->setExpireTime(Clock::milliseconds() + int64_t{thing->getValidityTerm()} * 1000);
    account.change();
    if (type == otRecipe) {
        LocalAccount::list(account.part("userCookInfo"), "recipe")->add(formatText("%d|1|0", id));
        return true;
    }
    // Buildings and trees go to the storage too, and stay there if no tile has room.
    account.put(thing->isProduct() ? "inven" : "storage", id, amount, thing->getUserUpgradeStep());
    if (!thing->isWorkshop() && type != otTree && type != otLandMark && type != otCookRoom) return true;

    Dictionary* town = account.town("1");
    thing->setUid(account.nextNumber());
    // Tries the tile on a copy, so the town stays as it is. The thing keeps the position tried
    // last, which on success is the one to build on.
    const auto hasRoomAt = [&](int column, int row) {
        thing->setCol(column);
        thing->setRow(row);
        auto trial = town->deepCopy();
        placed::put(trial->array("mapInfo"), thing);
        return placed::haveRoom(trial, {thing->getUid()});
    };
    const int size = town->integer("mapSize");
    // Goes through the square map column by column: with a size of 40, tile 85 is column 2, row 5.
    for (int tile = 0; tile < size * size; ++tile) {
        if (!hasRoomAt(tile / size, tile % size)) continue;
        auto entry = record({{"objData", thing->getObjectString()}});
        auto parameters = record({{"gameid", 1}, {"obj", listOf({entry})}});
        server.acts().at("putItems")(account, *parameters);
        break;
    }
    return true;
}

void Game::passProfile()
{
    constexpr int kLongest = 3000;
    for (int i = 0; i < kLongest && !shows("startProfile_bg"); ++i) frames(1);
    // The tap on the hint has to open the text entry before anything can be typed; the line break
    // closes it.
    tap(dataManager()->getDefineString(StartText::kNicknameHint));
    type("Farmer\n");
    step(1);  // the game asks the server whether the name is free
    tap("startProfile_btnStart");
    for (int i = 0; i < kLongest && uiManager()->isOpen(Window::NewProfile); ++i) frames(1);
}

void Game::passIntro()
{
    constexpr int kLongest = 600;
    for (int i = 0; i < kLongest && !gameManager()->getPlayingIntro(); ++i) {
        if (shows("startProfile_bg")) passProfile();
        frames(1);
    }
    for (int i = 0; i < kLongest && gameManager()->getPlayingIntro(); ++i) tap(1, 1);
}

// Runs while the finger is still down, so the watcher can look up what holds that touch.
void Game::beforeLifting(int finger)
{
    lateWindow_.playerActs();
    if (std::string stray = watcher_->find(finger); !stray.empty()) mistakes_.add(stray);
}

void Game::backKey() { phone_->backKey(); }

void Game::background() { phone_->background(); }

void Game::foreground() { phone_->foreground(); }

bool Game::isQuiet() const
{
    // In these modes the player's actions are still being collected, so the screen may be ahead of
    // the server.
    constexpr int kGathering[] = {MenuMode::kEdit, MenuMode::kSow, MenuMode::kInstall, MenuMode::kPlace};
    const TownScene* town = uiManager()->getTownScene();
    return gameManager()->isDataReady() && dataManager()->hasTownData() && town && town->isRunning() &&
           !uiManager()->hasLoadingScene() && !userState()->hasAction() &&
           !uiManager()->isOpen(Window::Npc) && gameManager()->getRequestManager()->isIdle() &&
           !std::ranges::count(kGathering, uiManager()->getMenuMode());
}

std::vector<std::string> Game::commands() { return phone_->platform.takeCommands(); }

std::vector<std::string> Game::requests() { return phone_->server.takeRequests(); }

void Game::beforeFrame()
{
    // The phone goes first, so that the check for late windows sees its newest state.
    phone_->update();
    if (std::string late = lateWindow_.look(phone_->platform.takeLastReplyAsked()); !late.empty())
        mistakes_.add(late);
    // Repeats in each frame of a loading screen, because the login may bring the data in any of
    // them, and a later login brings it again.
    if (greetings_ == Greetings::All || !uiManager()->hasLoadingScene()) return;
    // The greetings begin when the loading screen closes, and use the data that the login has brought by
    // then.
    AttendEventManager::releaseManager();
    dataManager()->setKDGlobalNotice(make<Array>().get());
    dataManager()->setDailyCount("0");
    uiManager()->setIsShowMsgCenter(false);
}

}  // namespace testkit
