#include "kit/Newcomer.h"

#include <filesystem>
#include <map>
#include <stdexcept>

#include "data/codes/TutorialSteps.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "host/phone/Phone.h"
#include "kit/Town.h"
#include "quest/tutorial/TutorialArrow.h"
#include "town/layers/TownFieldLayer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace testkit {

using namespace TutorialStep;

namespace {

// Steps at which the message alone names the button.
const std::map<int, const char*> kWithoutArrow = {{kPlaceObject, "edit_circleBtnOk_D"},
                                                  {kConfirmHouseSize, "edit_circleBtnOk_D"},
                                                  {kTakeReward, "getItem_btnOk_D"}};

void findArrows(Node* node, std::vector<TutorialArrow*>& found)
{
    if (auto* arrow = as<TutorialArrow>(node); arrow && arrow->isShown()) found.push_back(arrow);
    for (auto& child : node->getChildren()) findArrows(child, found);
}

}  // namespace

Newcomer::Newcomer(Size window, Start start) : window_(window), folder_(emptyFolder())
{
    game = std::make_unique<Game>(window_, folder_);
    if (start == Start::OnAnEmptyFolder) {
        launchForTheFirstTime();
        return;
    }
    game->installAssets();
    game->writeFile("assets/setting", R"({"languageset":"1","auto_login":"1","init":"1"})");
    launch();
}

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
            throw std::runtime_error(format("no %s", button));
        game->step(1);
        game->tap(button);
    }
    game->passProfile();
    game->passIntro();
    waitForTown();
}

void Newcomer::restart(int64_t pause)
{
    int64_t now = Clock::now().seconds;
    game.reset();
    game = std::make_unique<Game>(window_, folder_);
    game->setClock(now + pause);
    launch();
}

bool Newcomer::playUntil(int goal)
{
    while (misses_ < 9 && step() < goal) takeTurn();
    return step() >= goal;
}

void Newcomer::takeTurn()
{
    int before = step();
    for (const char* wayBack : {"notifNpc_btnOk_D", "StartHold_btnStart_D"}) {  // after a failed request
        if (game->tap(wayBack)) return ++misses_, waitForTown();
    }
    if (before == kPlaceObject || before == kConfirmHouseSize) findFreeGround();
    if (game->shows("notifSelect_item_bg") && before != kConfirmUpgrade) game->back(), game->step(1);
    if (auto unmarked = kWithoutArrow.find(before); unmarked != kWithoutArrow.end())
        game->tap(unmarked->second);
    else if (!followArrow())
        game->tap(window_.width / 2, 130);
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
    for (int i = 0; i < 600 && (!gameManager()->isDataReady() || uiManager()->hasLoadingScene()); ++i)
        game->step(0.1f);
    game->step(1);
}

void Newcomer::findFreeGround()
{
    auto children = Town::field().getChildren();
    for (auto& child : std::vector(children.begin(), children.end())) {
        auto* object = as<TillhavenObject>(child);
        if (!object || !object->getIsEditMode()) continue;
        auto foot = [record = object->getMapObj()] {
            float col = float(record->getCol() + record->endCol()) / 2;
            float row = float(record->getRow() + record->endRow()) / 2;
            Town::look(col, row);
            return Town::pixelOf(col, row);
        };
        for (int row = 20; row > 0 && !object->isPlace(); row -= 2) {
            Point from = foot(), to = Town::pixelOf(10, float(row));
            game->drag(from.x, from.y, to.x, to.y, 0.1f);
        }
        if (misses_ > 0) foot();
    }
}

bool Newcomer::followArrow()
{
    float reach = misses_ % 2 == 0 ? 70 : 110;  // from the arrow's middle; a badge may lie in between
    constexpr Point kWays[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    std::vector<TutorialArrow*> arrows;
    findArrows(Director::shared().getRunningScene(), arrows);
    if (arrows.empty()) return false;
    Point at = toGL(arrows.back()->convertToWorldSpace(kWays[arrows.back()->getDirection()] * reach));
    if (wandered && misses_ > 1) {  // pulls the town back into view
        Point way = (Point{window_.width / 2, window_.height / 2} - at) * 0.3f;
        game->drag(window_.width / 2, 200, window_.width / 2 + way.x, 200 + way.y, 0.2f);
        at = toGL(arrows.back()->convertToWorldSpace(kWays[arrows.back()->getDirection()] * reach));
    }
    if (!wandered && !Rect({}, window_).contains(at))
        throw std::runtime_error(format("the arrow of step %d is off the screen", step()));
    game->tap(at.x, at.y);
    return true;
}

}  // namespace testkit
