/*
 * Runs the game out of a temporary folder, edits the account on the local server, and turns tiles
 * and objects into touches. A launch has to succeed before most helpers are of use, as the static
 * ones reach the layers of the running town through uiManager(). Account edits return the town so
 * that they can be chained, and restart() starts a new Game on the same folder. Gestures on
 * objects share one path: the record gives the object's middle, look() scrolls it towards the
 * middle of the window, and pixelOf() gives the point for the finger.
 */
#include "kit/Town.h"

#include <stdlib.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <stdexcept>

#include "data/codes/TownCodes.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "host/phone/Phone.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace {

// The position at which a tap hits the object. If the object lies near the screen's edge or under the HUD,
// the town is moved first.
Point pixelOfFoot(const TillhavenObject* object)
{
    // Null is what object() and objectAt() return when nothing fits, so a wrong id ends in this
    // message.
    if (!object) throw std::invalid_argument("no such object in the town");
    const MapObj* record = object->getMapObj();
    // The middle between the two corner tiles. For columns 19 to 20 it is 19.5, and pixelOf adds
    // 0.5, which is the border between both tiles.
    float col = float(record->getCol() + record->endCol()) / 2,
          row = float(record->getRow() + record->endRow()) / 2;
    // Scrolling comes first, because it changes the pixel that belongs to the tile.
    Town::look(col, row);
    return Town::pixelOf(col, row);
}

// Goes through the children from last to first, the field before the tile layer, and gives null
// when no object passes the test.
template <class Test>
TillhavenObject* firstObject(Test test)
{
    for (Node* layer : {static_cast<Node*>(&Town::field()),
                        static_cast<Node*>(uiManager()->getTownScene()->getTileLayer())}) {
        auto children = layer->getChildren();
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            if (auto* object = as<TillhavenObject>(*child); object && test(*object)) return object;
        }
    }
    return nullptr;
}

}  // namespace

Town::Town(engine::Size window, Villagers villagers)
    : window_(window), folder_((std::filesystem::temp_directory_path() / "tillhaven-XXXXXX").string())
{
    // mkdtemp writes the real name over the X's in folder_ itself. The member has no slash at its
    // end, so each Game gets one added.
    if (!mkdtemp(folder_.data())) throw std::runtime_error("no folder for the player's files");
    game_ = std::make_unique<Game>(window_, folder_ + "/");
    launch();
    if (villagers == Villagers::Walking) return;
    // The flag is set both in the data of the running game and in the account on the server.
    for (Ref<Array> records :
         {dataManager()->getVillagerData(), Ref<Array>(account().list("villagerInfo"))}) {
        for (auto& record : all<Dictionary>(records)) record->set("flag", "N");
    }
    uiManager()->updateVillagerOnOff();
}

Town::Town(std::unique_ptr<Game> running)
    : window_(Director::shared().getWinSize()), folder_(running->folder()), game_(std::move(running))
{
    // Drops the slash at the end of the game's folder, because restart() adds one again.
    folder_.pop_back();
}

void Town::setFrameRate(int perSecond) { game_->setFrameRate(frameRate_ = perSecond); }

Town::~Town()
{
    // Without this reset the game would be destroyed only after this body, when its folder is
    // already gone.
    game_.reset();
    std::filesystem::remove_all(folder_);
}

void Town::launch(Game::Greetings greetings)
{
    if (!game_->launchToTown(greetings)) throw std::runtime_error("the town didn't load:\n" + game_->tree());
    // With all greetings the windows stay open and the requests stay unread. Otherwise the
    // requests of the launch are read here, so that asked() doesn't report them.
    if (greetings == Game::Greetings::All) return;
    closeWindows();
    game_->requests();
}

void Town::closeWindows()
{
    auto* ui = uiManager();
    game_->step(0.5f);  // the replies open some of these windows
    ui->closeAttendEventView();
    ui->closeGlobalNoticeView();
    ui->removeDailyView();
    ui->closeGetItem();
    if (ui->isOpen(Window::CutScene)) ui->closeCinematicScene(nullptr);
    ui->closeQuestDetailView();
    ui->closeNPC();
    ui->setMenuEnable(true);
    game_->frames(1);
}

void Town::restart(Game::Greetings greetings, int64_t secondsAway)
{
    game_->background();
    account().change();
    // Read before the old game ends, while the clock that the test controls is still in place.
    int64_t now = Clock::now().seconds;
    game_.reset();
    game_ = std::make_unique<Game>(window_, folder_ + "/");
    // The fraction of the second was cut: a game that ended at 100.7 gives 100. The added second
    // makes the new one start at 101, so time doesn't run backwards.
    game_->setClock(now + 1 + secondsAway);
    game_->setFrameRate(frameRate_);
    launch(greetings);
}

void Town::wait(int64_t seconds)
{
    game_->step(1);  // queued requests are sent after a delay
    // The clock jumps in one go and no frames run for the skipped time: wait(3600) plays about
    // three seconds.
    game_->setClock(Clock::now().seconds + seconds);
    game_->step(2.1f);
}

LocalAccount& Town::account() const { return game_->phone().server.account(); }

Town& Town::set(const std::string& key, int64_t value)
{
    game_->setAccount(key, value);
    return *this;
}

Town& Town::put(const char* place, int id, int amount)
{
    account().put(place, id, amount);
    return *this;
}

Town& Town::clear()
{
    // The house's record comes from the running town, so the house must stand there when this is
    // called.
    account().town("1")->set("mapInfo", listOf({object(kHouseId)->getMapObj()->getObjectString()}));
    return *this;
}

Town& Town::add(int id, int col, int row, int state, int64_t end, int64_t expire)
{
    constexpr int64_t kFirstUid = 500'000;
    // Turns seconds from now into a time in milliseconds, but keeps 0, which stands for no time.
    auto fromNow = [](int64_t seconds) { return seconds ? Clock::milliseconds() + seconds * 1000 : 0; };
    Ref<MapObj> object = MapObj::mapObjWithID(id);
    object->setUid(kFirstUid + account().nextNumber());
    object->setCol(col);
    object->setRow(row);
    object->setState(state);
    // The start is counted back from the end by the object's growth time. With an end in 60
    // seconds and a growth time of 300, the object started 240 seconds ago.
    object->setStartTime(end ? fromNow(end) - int64_t{object->getTime_growth()} * 1000 : 0);
    object->setEndTime(fromNow(end));
    object->setExpireTime(fromNow(expire));
    placed::listFor(account().town("1"), object)->add(object->getObjectString());
    return *this;
}

bool Town::asked(const std::string& act) const
{
    // The space keeps an act from matching a longer one that begins with the same letters.
    return std::ranges::any_of(game_->requests(),
                               [&](auto& request) { return request.starts_with(act + " "); });
}

TownFieldLayer& Town::field() { return *uiManager()->getTownScene()->getFdLayer(); }

TillhavenObject* Town::object(int id)
{
    return firstObject([id](auto& object) { return object.getMapObj()->getObjID() == id; });
}

TillhavenObject* Town::objectAt(int col, int row)
{
    return firstObject([=](auto& object) {
        const MapObj* record = object.getMapObj();
        // The record's own tile has the highest column and row, and the end has the lowest. With
        // getCol() 20 and endCol() 19, columns 19 and 20 belong to the object.
        return col >= record->endCol() && col <= record->getCol() && row >= record->endRow() &&
               row <= record->getRow();
    });
}

Point Town::pixelOf(float col, float row)
{
    // Half a tile leads from its corner to its middle. World positions count from the bottom, so y
    // is flipped: 500 in a window of 720 becomes 220.
    Point at = field().convertToWorldSpace(uiManager()->getLocWithFieldLocInfo({col + 0.5f, row + 0.5f}));
    return {at.x, Director::shared().getWinSize().height - at.y};
}

void Town::look(float col, float row)
{
    constexpr float kNear = 60, kStep = 10;
    auto* scene = uiManager()->getTownScene();
    Size window = Director::shared().getWinSize();
    // Up to 60 pixels from the middle count as near; beyond that the town moves 10 pixels per
    // round. At scale 1 a tile at x 900 in a window of 1280 ends at 700, after 20 rounds.
    auto toward = [](float away) { return std::abs(away) <= kNear ? 0 : std::copysign(kStep, away); };
    // The limit ends the search for a tile that can't be brought near the middle. No error is
    // raised then.
    for (int step = 0; step < 200; ++step) {
        Point at = pixelOf(col, row);
        // The y difference is reversed against x, as `at` counts from the top but the layers move
        // upwards for positive y.
        Point way{toward(window.width / 2 - at.x), toward(at.y - window.height / 2)};
        if (way == Point{}) break;
        scene->getBgLayer()->setMove(scene->getBgLayer()->getPosition(), way);
        // The tile layer and the field take their places from the background, so they follow after
        // it has moved.
        scene->getTileLayer()->setPositionByBG();
        field().setPositionByBG();
    }
}

void Town::tap(const TillhavenObject* object, float seconds)
{
    Point at = pixelOfFoot(object);
    game_->tap(at.x, at.y);
    game_->step(seconds);
}

void Town::hold(const TillhavenObject* object)
{
    Point at = pixelOfFoot(object);
    game_->down(0, at.x, at.y);
    game_->step(1.2f);
    game_->up(0, at.x, at.y);
    game_->step(0.5f);
}

void Town::drag(int columns, int rows)
{
    auto isEdited = [](auto& object) { return object.getIsEditMode(); };
    Point from = pixelOfFoot(firstObject(isEdited));
    // Only the difference between two tiles is added, so `columns` and `rows` are a distance and
    // not a target. Both are measured after pixelOfFoot has scrolled, in the same view.
    Point to = from + pixelOf(float(columns), float(rows)) - pixelOf(0, 0);
    game_->drag(from.x, from.y, to.x, to.y, 0.1f);
    pixelOfFoot(firstObject(isEdited));  // moves the object so far that its round menu lies on the screen
}

}  // namespace testkit
