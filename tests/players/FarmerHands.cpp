/*
 * Plays the game as a finger would: it finds nodes on the screen, taps, drags and types, and lets
 * game time pass so that replies and windows can arrive. Goals are reached through repeatUntil,
 * which checks a condition, makes an attempt and asks the server for refusals, up to a limit. A
 * failure ends in giveUp, which throws with the level and the activity noted in doing_. comeBack
 * restarts the game and compares the possessions before and after.
 */
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "host/phone/Phone.h"
#include "kit/Possessions.h"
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

using testkit::Town;

namespace {

constexpr float kSettles = 0.7f;  // seconds until a reply has arrived and a window has opened

bool isAnyWindowOpen()
{
    for (int kind = 0; kind < int(Window::Count); ++kind) {
        // The window with the list of friends still exists after it was closed, but has no parent.
        if (Node* window = uiManager()->getWindow(Window(kind)); window && window->getParent()) return true;
    }
    return false;
}

// Searches depth first and returns the first match, or null. Hidden children are skipped with
// everything below them, but the node passed in isn't checked for visibility itself.
Node* partOf(Node* node, const std::string& picture)
{
    if (contains(node->describe(), picture)) return node;
    for (auto& child : node->getChildren()) {
        if (Node* found = child->isVisible() ? partOf(child, picture) : nullptr) return found;
    }
    return nullptr;
}

// The frontmost object of the town at this pixel, including bubbles and villagers.
Node* frontmostAt(Point pixel)
{
    Node* ofBubble = uiManager()->getTownScene()->getPnLayer()->getTouchedObject(toGL(pixel));
    return ofBubble ? ofBubble : Town::field().getTouchedObject(toGL(pixel));
}

}  // namespace

Farmer::Farmer(Town& town) : town_(town) {}

void Farmer::giveUp(const std::string& why) const
{
    throw std::runtime_error(formatText("level %d, %s: %s", level(), doing_, why));
}

void Farmer::expect(bool isSo, const std::string& what) const
{
    if (!isSo) giveUp("expected " + what);
}

// The goal is checked before each attempt and once more after the last one, so nothing happens if
// it is already reached. With `most` = 2 there are two attempts and three checks.
void Farmer::repeatUntil(const std::string& goal, const std::function<bool()>& reached,
                         const std::function<void()>& attempt, int most)
{
    for (int attempts = 0; !reached(); ++attempts) {
        if (attempts == most) giveUp("can't " + goal);
        attempt();
        askServer();
    }
}

void Farmer::askServer()
{
    for (auto& request : town_->requests()) asked_.insert(request.substr(0, request.find(' ')));
    // A refusal throws even if the screen looks right, so a step can't succeed against the
    // server's word.
    for (auto& refusal : town_->phone().server.takeRefusals()) giveUp("the server refused " + refusal);
}

std::set<std::string> Farmer::actsNeverAsked() const
{
    std::set<std::string> acts;
    for (auto& [name, act] : town_->phone().server.acts()) {
        if (!asked_.contains(name)) acts.insert(name);
    }
    return acts;
}

void Farmer::use(const std::string& feature, void (Farmer::*taps)())
{
    doing_ = feature;
    (this->*taps)();
    // The taps may have replaced doing_, as playUntil does with its quests, so it is set again for
    // a failure in comeBack.
    doing_ = feature;
    comeBack();
}

bool Farmer::pressIfShown(const std::string& textOrPicture)
{
    if (!town_->tap(textOrPicture)) return false;
    town_->step(kSettles);
    return true;
}

// The tap is itself the condition, and the attempt between two tries just waits. A button that
// appears late is thus still pressed, and exactly once.
void Farmer::press(const std::string& textOrPicture)
{
    repeatUntil(
        "find " + textOrPicture, [&] { return pressIfShown(textOrPicture); }, [&] { town_->step(kSettles); });
}

void Farmer::press(std::initializer_list<std::string> inTurn)
{
    for (auto& textOrPicture : inTurn) press(textOrPicture);
}

void Farmer::write(const std::string& button, const std::string& text)
{
    press(button);
    expect(town_->type(text + "\n"), "a keyboard");
    town_->step(kSettles);
}

// Digits are pressed one by one, so leading zeros and repeated digits count: "0042" presses 0, 0,
// 4, 2 and then confirms.
void Farmer::typePin(const std::string& digits)
{
    for (char digit : digits) press(formatText("inputPassword_btn0%c_D", digit));
    press("inputPassword_btnConfirm_D");
}

// The town's buttons are hidden while nobody touches the town. A tap below the land shows them again.
void Farmer::pressInTown(const std::string& button)
{
    closeWindows();
    if (uiManager()->isHideTownMenu()) {
        auto edge = float(dataManager()->getTownSize());
        Town::look(edge, edge);
        Point at = Town::pixelOf(edge, edge);
        town_->tap(at.x, std::min(at.y, 710.f));
        town_->step(kSettles);
    }
    // An empty name just clears the town and brings its menu back, which tapObject relies on.
    if (!button.empty()) press(button);
}

void Farmer::pressTool(const std::string& button)
{
    pressInTown(town_->shows(button) ? "" : "gnv_btnTool_D");
    press(button);
}

// The offset is in the node's coordinates, with y upwards. A missing node gives up here, so
// callers may pass the result of find unchecked.
Point Farmer::pixelOf(const Node* node, Point fromItsMiddle) const
{
    expect(node, "something to tap");
    return toGL(node->convertToWorldSpace(fromMiddle(fromItsMiddle.x, fromItsMiddle.y).on(node)));
}

void Farmer::tapAt(const Node* node, Point fromItsMiddle)
{
    Point at = pixelOf(node, fromItsMiddle);
    town_->tap(at.x, at.y);
    town_->step(kSettles);
}

// The finger stops before it is lifted, so that the list doesn't continue to scroll.
void Farmer::slide(Point from, Point way)
{
    town_->down(0, from.x, from.y);
    // For a way of 900 the finger moves to 90, 900 and 901 and is lifted at 900, so it has almost
    // no speed at the end.
    for (Point at : {from + way * 0.1f, from + way, from + way + Point{1, 1}}) {
        town_->frames(1);
        town_->move(0, at.x, at.y);
    }
    town_->frames(1);
    town_->up(0, from.x + way.x, from.y + way.y);
    town_->step(0.4f);
}

// Drags a list far beyond its end, which loads the next page.
void Farmer::pullForMore(Point from, Point to)
{
    for (int pulls = 0; pulls < 6; ++pulls) town_->drag(from.x, from.y, to.x, to.y, 0.5f);
    town_->step(3);
}

// Scrolls the list to the right and to the left, each time further, until the text or picture is visible.
Node* Farmer::findInList(const std::string& textOrPicture)
{
    constexpr float kPage = 900;
    for (int pages = 2; pages <= 64; pages *= 2) {
        // The pages double and the direction changes with them: the finger goes left for 2 pages,
        // right for 4, left for 8, up to 64. This also finds entries on both sides of a start in
        // the middle.
        float way = std::countr_zero(unsigned(pages)) % 2 ? -kPage : kPage;
        for (int page = 0; page < pages; ++page) {
            Node* found = town_->find(textOrPicture);
            for (Node* node = found; node; node = node->getParent()) {
                // The same text may also stand in the town, so a node counts only if it lies in
                // the layer of the windows.
                if (node == uiManager()->getUILayer()) return found;
            }
            slide({640 - way / 2, 400}, {way, 0});
        }
    }
    giveUp("no list has " + textOrPicture);
}

void Farmer::pressInList(const std::string& textOrPicture, float above)
{
    tapAt(findInList(textOrPicture), {0, above});
}

void Farmer::pressOnCard(const std::string& name, const std::string& button)
{
    constexpr float kMiddle = 640, kWhollySeen = 400;
    Node* label = findInList(name);
    // A label at x = 1140 is 500 off the middle, so the finger goes 250 to the left. The label is
    // looked up again because the list has moved.
    if (float off = pixelOf(label).x - kMiddle; std::abs(off) > kWhollySeen) {
        slide({kMiddle, 400}, {-off / 2, 0});
        label = findInList(name);
    }
    Node* found = nullptr;
    // Climbs from the label until a parent contains the button. The nearest such parent is taken,
    // so that the same button on a neighbouring card isn't pressed.
    for (Node* card = label; card && !found; card = card->getParent()) found = partOf(card, button);
    tapAt(found);
}

// Moves two fingers apart or together. `from` and `to` are their distances from the point between them.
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

// Taps the object or its bubble at a point that nothing covers. Returns false when there is none. The view is
// changed then, so that the next try may succeed.
bool Farmer::touch(const TillhavenObject* object)
{
    const MapObj* where = object->getMapObj();
    float col = float(where->getCol() + where->endCol()) / 2,
          row = float(where->getRow() + where->endRow()) / 2;
    Town::look(col, row);

    // Tries up to 80 points, from the middle upwards in steps of 10 and up to 30 to each side,
    // because something in front may cover the middle.
    for (float up = 0; up <= 150; up += 10) {
        for (float side : {0.f, -15.f, 15.f, -30.f, 30.f}) {
            Point at = Town::pixelOf(col, row) + Point{side, -up};
            if (frontmostAt(at) == object) return town_->tap(at.x, at.y), true;
        }
    }

    if (as<Villager>(frontmostAt(Town::pixelOf(col, row)))) town_->step(10);
    pinch(40, 140);  // zooms in: bubbles keep their size on the screen, so they cover less of the town
    return false;
}

void Farmer::tapObject(int id)
{
    pressInTown("");
    // The object is looked up for each try, and at() throws if there is none. The attempt is empty
    // because touch has already changed the view.
    repeatUntil(
        formatText("reach object %d", id), [&] { return touch(objects(id).at(0)); }, [] {});
    town_->step(1.5f);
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
    // The order matters: a cut-scene is tapped through first, and a question with an OK is left by
    // going back, so that nothing is confirmed by accident. If nothing matches, the attempt just
    // lets time pass.
    repeatUntil(
        "get back to the town", isFree,
        [&] {
            if (uiManager()->isOpen(Window::CutScene))
                town_->tap(640, 300);
            else if (town_->shows(kOk))
                town_->back();
            else if (!town_->shows("notifNpc_btnOk_D") && pressIfShown("dailyGift_btnGet_D"))
                pressIfShown(kOk);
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
    askServer();
    // The snapshot comes after closeWindows, because accepting a gift there can still change what
    // the player owns.
    const testkit::Possessions before = testkit::inTheRecords();
    town_.restart(testkit::Game::Greetings::All, secondsAway);
    if (std::string changes = testkit::changes(before, testkit::inTheRecords()); !changes.empty())
        giveUp("a restart changed " + changes);
    town_->step(1);
    closeWindows();
}
