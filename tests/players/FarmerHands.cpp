#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "host/phone/Phone.h"
#include "players/Farmer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"
#include "villager/walking/Villager.h"

#include <bit>
#include <set>

using testkit::Town;

namespace {

constexpr float kSettles = 0.7f;  // a reply comes, and a window slides

// What the player owns, one line a thing.
std::set<std::string> possessions()
{
    auto* store = dataManager();
    std::set<std::string> lines = {
        format("gold %d", store->getUserGold()),         format("cash %d", store->getUserCash()),
        format("hearts %d", store->getUserHeart()),      format("experience %lld", store->getUserExp()),
        format("level %d", store->getMyLevel()),         format("house %d", store->getHouseLevel()),
        format("land %d", store->getTownSize()),         format("eco %d", store->getEcoPoint()),
        format("eco used %d", store->getUsedEcoPoint()), format("towns %d", store->getMyTownCount())};
    for (auto [place, stacks] :
         {std::pair{"goods", store->getInvenArray()}, {"stored", store->getStorageArray()}}) {
        for (auto& stack : all<MapObj>(stacks))
            lines.insert(format("%s %d x%d", place, stack->getObjID(), stack->getAmount()));
    }
    for (auto& object : all<MapObj>(store->getMapInfo())) {
        lines.insert(format("object %d at %d,%d step %d", object->getObjID(), object->getCol(),
                            object->getRow(), object->getUserUpgradeStep()));
    }
    return lines;
}

std::string missingFrom(const std::set<std::string>& these, const std::set<std::string>& wanted)
{
    std::string missing;
    for (auto& line : wanted) missing += these.contains(line) ? "" : line + "; ";
    return missing;
}

bool isAnyWindowOpen()
{
    for (int kind = 0; kind < int(Window::Count); ++kind) {
        // The list of friends is kept while it is closed.
        if (Node* window = uiManager()->getWindow(Window(kind)); window && window->getParent()) return true;
    }
    return false;
}

// Bubbles and villagers count too.
Node* frontmostAt(Point pixel)
{
    Node* ofBubble = uiManager()->getTownScene()->getPnLayer()->getTouchedObject(toGL(pixel));
    return ofBubble ? ofBubble : Town::field().getTouchedObject(toGL(pixel));
}

}  // namespace

Farmer::Farmer(Town& town) : town_(town) {}

void Farmer::giveUp(const std::string& why) const
{
    throw std::runtime_error(format("level %d, %s: %s", level(), doing_, why));
}

void Farmer::repeatUntil(const std::string& goal, const std::function<bool()>& reached,
                         const std::function<void()>& attempt, int most)
{
    for (int attempts = 0; !reached(); ++attempts) {
        if (attempts == most) giveUp("can't " + goal);
        attempt();
        for (auto& refusal : town_->phone().server.takeRefusals()) giveUp("the server refused " + refusal);
    }
}

bool Farmer::pressIfShown(const std::string& textOrPicture)
{
    if (!town_->tap(textOrPicture)) return false;
    town_->step(kSettles);
    return true;
}

void Farmer::press(const std::string& textOrPicture)
{
    repeatUntil(
        "find " + textOrPicture, [&] { return pressIfShown(textOrPicture); }, [&] { town_->step(kSettles); });
}

// The town's buttons hide while nobody touches the field; a tap in front of the land brings them back.
void Farmer::pressInTown(const std::string& button)
{
    closeWindows();
    if (uiManager()->isHideTownMenu()) {
        auto edge = float(dataManager()->getTownSize());
        Town::look(edge, edge);
        Point at = Town::pixelOf(edge, edge);
        town_->tap(at.x, at.y);
        town_->step(kSettles);
    }
    if (!button.empty()) press(button);
}

void Farmer::pressTool(const std::string& button)
{
    pressInTown(town_->shows(button) ? "" : "gnv_btnTool_D");
    press(button);
}

void Farmer::tapAt(const Node* node, Point fromItsMiddle)
{
    if (!node) giveUp("nothing to tap");
    Point at = toGL(node->convertToWorldSpace(fromMiddle(fromItsMiddle.x, fromItsMiddle.y).on(node)));
    town_->tap(at.x, at.y);
    town_->step(kSettles);
}

// The finger comes to rest before it lifts, so that the list doesn't glide.
void Farmer::slide(Point from, Point way)
{
    town_->down(0, from.x, from.y);
    for (Point at : {from + way * 0.1f, from + way, from + way + Point{1, 1}}) {
        town_->frames(1);
        town_->move(0, at.x, at.y);
    }
    town_->frames(1);
    town_->up(0, from.x + way.x, from.y + way.y);
    town_->step(0.4f);
}

// Looks ever further to the right and to the left of where the list stands.
void Farmer::pressInList(const std::string& textOrPicture, float above)
{
    constexpr float kPage = 900;
    for (int pages = 2; pages <= 64; pages *= 2) {
        float way = std::countr_zero(unsigned(pages)) % 2 ? -kPage : kPage;
        for (int page = 0; page < pages; ++page) {
            Node* found = town_->find(textOrPicture);
            for (Node* node = found; node; node = node->getParent()) {
                if (node == uiManager()->getUILayer()) return tapAt(found, {0, above});
            }
            slide({640 - way / 2, 400}, {way, 0});
        }
    }
    giveUp("no list has " + textOrPicture);
}

// Two fingers, first and last so far from the middle.
void Farmer::pinch(float from, float to)
{
    constexpr Point kMiddle{640, 120};
    town_->down(0, kMiddle.x - from, kMiddle.y);
    town_->down(1, kMiddle.x + from, kMiddle.y);
    for (float part : {0.05f, 0.5f, 1.f}) {
        town_->frames(1);
        town_->move(0, kMiddle.x - std::lerp(from, to, part), kMiddle.y);
        town_->move(1, kMiddle.x + std::lerp(from, to, part), kMiddle.y);
    }
    town_->frames(1);
    town_->up(0, kMiddle.x - to, kMiddle.y);
    town_->up(1, kMiddle.x + to, kMiddle.y);
    town_->step(kSettles);
}

// Taps it, or its bubble, where nothing is in front of it. When it is covered, the next try will go better.
void Farmer::touch(const TillhavenObject* object)
{
    const MapObj* where = object->getMapObj();
    float col = float(where->getCol() + where->endCol()) / 2,
          row = float(where->getRow() + where->endRow()) / 2;
    Town::look(col, row);

    for (float up = 0; up <= 150; up += 10) {
        for (float side : {0.f, -15.f, 15.f, -30.f, 30.f}) {
            Point at = Town::pixelOf(col, row) + Point{side, -up};
            if (frontmostAt(at) == object) return town_->tap(at.x, at.y);
        }
    }

    if (as<Villager>(frontmostAt(Town::pixelOf(col, row)))) town_->step(10);
    pinch(40, 140);  // bubbles keep their size, so they cover less from near
}

void Farmer::closeWindows()
{
    constexpr const char* kWaysOut[] = {
        "notifSale_btnClose_D", "notifNpc_btnClose_D",      "getClothes_btnClose_D",
        "notifNpc_btnOk_D",     "getItem_btnOk_D",          "getitemVisit_btnOk_D",
        "quickResult_btnOk_D",  "questReward_btnConfirm_D", "dailyEvent_summerTime_btnGet_D",
        "notice_btnClose_D",    "edit_btnFinish_D",         "C_btnClose_D"};
    auto isFree = [] {
        int mode = uiManager()->getMenuMode();
        return !isAnyWindowOpen() && uiManager()->isTownTouchable() && !uiManager()->hasLoadingScene() &&
               (mode == MenuMode::kTown || !dataManager()->isMyTown());
    };
    repeatUntil(
        "get back to the town", isFree,
        [&] {
            if (uiManager()->isOpen(Window::CutScene))
                town_->tap(640, 300);
            else if (std::ranges::any_of(kWaysOut, [&](auto* button) { return pressIfShown(button); }))
                return;
            else if (isAnyWindowOpen())
                town_->back();
            town_->step(kSettles);
        },
        30);
}

void Farmer::comeBack(int64_t secondsAway)
{
    town_->step(3);
    closeWindows();
    auto before = possessions();
    town_.restart(testkit::Game::Greetings::All, secondsAway);
    if (auto after = possessions(); after != before)
        giveUp("a restart took " + missingFrom(after, before) + "and brought " + missingFrom(before, after));
    town_->step(1);
    closeWindows();
}
