/*
 * Plays the tutorial through the screen, on a game that lives in a folder of its own. playUntil()
 * repeats takeTurn(), which makes the gesture shown and counts turns without progress in misses_;
 * that count goes into the choice of the next gesture and finally stops the play. Launches,
 * restarts and the way back after a failed request end in waitForTown().
 */
#include "kit/Newcomer.h"

#include <filesystem>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "kit/TutorialGesture.h"
#include "ui/screens/UIManager.h"

namespace testkit {

Newcomer::Newcomer(Size window, Start start) : window_(window), folder_(emptyFolder())
{
    game = std::make_unique<Game>(window_, folder_);
    if (start == Start::OnAnEmptyFolder) {
        launchForTheFirstTime();
        return;
    }
    game->installAssets();
    game->writeFile("assets/setting", playersSettings());
    launch();
}

// A game that was moved out takes the duty for the folder with it. Otherwise the game ends first,
// then its folder goes.
Newcomer::~Newcomer()
{
    if (!game) return;
    game.reset();
    std::filesystem::remove_all(folder_);
}

int Newcomer::step() { return gameManager()->tutorialStep(); }

void Newcomer::launchForTheFirstTime()
{
    game->launch();
    for (const char* button : {"language_btnEng_D", "StartHold_btnStart_D"}) {
        if (!game->waitFor([&] { return game->shows(button); }))
            throw std::runtime_error(formatText("no %s", button));
        game->step(1);
        game->tap(button);
    }
    game->passProfile();
    game->passIntro();
    waitForTown();
}

void Newcomer::restart(int64_t pause)
{
    // Read while the old game still runs; the new one continues on the same folder, `pause`
    // seconds later.
    int64_t now = Clock::now().seconds;
    game.reset();
    game = std::make_unique<Game>(window_, folder_);
    game->setClock(now + pause);
    launch();
}

// Nine misses in a row end the play. misses_ stays at nine, so a further call takes no turn
// either.
bool Newcomer::playUntil(int goal)
{
    while (misses_ < 9 && step() < goal) takeTurn();
    return step() >= goal;
}

void Newcomer::takeTurn()
{
    constexpr int kMostDrags = 20;
    int before = step();
    // One of these windows is open after a failed request.
    for (const char* wayBack : {"notifNpc_btnOk_D", "StartHold_btnStart_D"}) {
        if (game->tap(wayBack)) return ++misses_, waitForTown();
    }
    for (int drags = 0; drags < kMostDrags; ++drags) {
        auto [from, to] = tutorialGesture(*game, misses_ + drags);
        if (from == to) {
            game->tap(from.x, from.y);
            break;
        }
        // On a turn without misses, a gesture with two different ends is accepted just while
        // something is being placed or after the town may have been moved.
        if (!wandered && misses_ == 0 && !isPlacing(before))
            throw std::runtime_error(formatText("the arrow of step %d is off the screen", before));
        game->drag(from.x, from.y, to.x, to.y, 0.2f);
        game->step(1);
    }
    for (int i = 0; i < 40 && step() == before; ++i) game->step(0.1f);
    misses_ = step() == before ? misses_ + 1 : 0;
    game->step(0.8f);
}

void Newcomer::launch()
{
    const bool isNew = !game->phone().server.account().user();
    game->launch();
    if (isNew) game->passProfile();
    waitForTown();
}

void Newcomer::waitForTown()
{
    game->step(0.5f);
    for (int i = 0; i < 600 && (!gameManager()->isDataReady() || uiManager()->hasLoadingScene()); ++i) {
        // From 3, the third pass with the data ready turns away, once. From 0 the count drops to
        // -1 and so misses zero.
        if (gameManager()->isDataReady() && --turnsAwayAfter == 0) {
            game->background();
            game->foreground();
        }
        game->step(0.1f);
    }
    game->step(looksAround);
}

}  // namespace testkit
