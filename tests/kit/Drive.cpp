/*
 * Runs a game by lines of text, one command at a time, and prints what it shows, sends and gets
 * wrong. A line goes from run() to setUp(), which handles what is possible before the start; other
 * commands launch the game and pass on to play() and then to look(). The methods return an error
 * message, or an empty text on success, while results go to the output stream. A restart replaces
 * the Game object but keeps the folder, the clock, the window's size and the frame rate.
 */
#include "kit/Drive.h"

#include <filesystem>
#include <functional>
#include <map>
#include <sstream>

#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/flow/TillhavenApplication.h"
#include "host/phone/Phone.h"
#include "kit/Damage.h"
#include "kit/Possessions.h"
#include "kit/Town.h"
#include "net/transport/RequestManager.h"
#include "town/objects/TillhavenObject.h"
#include "town/scenes/TownScene.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace {

// The commands are told apart by name in setUp(), play() and look(), so a new one needs a line
// here as well as a branch there.
constexpr const char* kHelp = R"(size W H                   the window's size
step SECONDS               lets time pass
rate FRAMES                so many a second, as on a slow phone
tap X Y                    a finger, in pixels from the top left
tap "TEXT or PICTURE"      the middle of what shows it
down|move|up FINGER X Y    one of several fingers; the first is 0
back                       the back key
type TEXT                  into the open text entry; each \b at the start erases a letter, \n ends it
shot FILE.png              a picture of the window
tree                       everything that is shown
where                      the pixels of every button that can be pressed
where "TEXT or PICTURE"    the pixels of its middle, for a finger
where object ID            the same for an object in the town, which comes into view
check                      what is wrong on the screen, and what the game has otherwise than the server
commands, requests, sounds what went to the phone, to the server, to the speaker since the last look
clock SECONDS              sets the clock, or with a sign moves it
away, home                 the player turns to another app, and comes back
town                       starts in the player's town, past the first steps and the day's greetings; also after "restart"
account KEY VALUE          sets "lv", "gold", "cash", "heart" … at the server; the game sees it after a restart
give ID AMOUNT             at the server: goods, things for the storage, or a building where there is room
restart                    ends the game and starts it again with the same files
answer NAME VALUE          what the phone's side will answer (see "answer")
reply ACT TEXT             the server's next reply to an act, as it stands
damage replies SEED SHARE  so many in a hundred of the server's replies get faults, until a restart
damage tables SEED SHARE   the same for the values in the unpacked tables
damage NAME SEED SHARE     so many in a hundred of the unpacked files with this in their name go or are cut short
quit)";

// Skips the blanks before the rest of the line, and gives an empty text when nothing is left.
std::string restOf(std::istream& words)
{
    std::string rest;
    std::getline(words >> std::ws, rest);
    return rest;
}

// A typed line can't contain a line break or a backspace, so the two characters of "\n" and "\b"
// stand for them.
std::string unescaped(const std::string& typed)
{
    return replaceAll(replaceAll(typed, "\\n", "\n"), "\\b", "\b");
}

// Nodes measure y from the bottom. toGL() turns this into pixels from the top, so a printed
// position can be typed back as a tap.
Point middleInPixels(const Node* node) { return toGL(node->convertToWorldSpace(fromMiddle(0, 0).on(node))); }

// The quotes go only as a pair. The check of the size keeps a single quote from counting as both.
std::string unquoted(const std::string& what)
{
    const bool quoted = what.size() >= 2 && what.front() == '"' && what.back() == '"';
    return quoted ? what.substr(1, what.size() - 2) : what;
}

}  // namespace

// Without a folder the drive makes one of its own, and keepsFolder_ remembers whether it has to be
// removed at the end. The game is built on folder_, so folder_ has to be set before it.
Drive::Drive(std::ostream& out, const std::string& folder)
    : out_(out),
      folder_(folder.empty() ? emptyFolder() : folder),
      keepsFolder_(!folder.empty()),
      game_(std::make_unique<Game>(Size{1280, 720}, folder_))
{
    clockSetBackFrom(0);
}

Drive::~Drive()
{
    // The game ends before its folder is removed, so that it doesn't lose its files while it is
    // still running. A folder that the caller named stays.
    game_.reset();
    std::error_code ignored;
    if (!keepsFolder_) std::filesystem::remove_all(folder_, ignored);
}

void Drive::launch()
{
    // The flag makes this safe to call before each command: the game starts at the first one, and
    // again after restart() has cleared the flag.
    if (!std::exchange(launched_, true)) game_->launch();
}

void Drive::restart()
{
    // The game goes to the background first, as an app does before it is ended.
    game_->background();
    // The time and the window's size belong to the running game, so they are read before it is
    // destroyed.
    const int64_t now = Clock::now().seconds;
    const Size window = Director::shared().getWinSize();
    // The old game must be gone before the new one is built. A plain assignment would build the
    // new one first, and for a while both would use the same folder and shared objects.
    game_.reset();
    game_ = std::make_unique<Game>(window, folder_);
    // One second is added, so the new game doesn't start in the same second as the old one ended.
    game_->setClock(now + 1);
    game_->setFrameRate(frameRate_);
    // The new game isn't launched yet. Commands such as "answer" or "damage" can still prepare it,
    // and the next one that needs it running launches it.
    launched_ = false;
}

std::string Drive::tap(const std::string& what)
{
    Words words(what);
    float x, y;
    // Just two numbers with nothing after them are a position. "12 34 gold" is looked up as a
    // text, and so is "12 34" in quotes, because the quote can't be read as a number.
    if (words >> x >> y && restOf(words).empty()) {
        game_->tap(x, y);
        return sayTaker();
    }
    const std::string name = unquoted(what);
    if (game_->tap(name)) return sayTaker();
    // Tells a name that is shown but covered from one that isn't there, since both leave the tap
    // undone.
    return (game_->shows(name) ? "a window covers \"" : "nothing on the screen shows \"") + name + "\"";
}

// A touch that nothing took is reported in the output and not as an error, because the tap itself
// was carried out.
std::string Drive::sayTaker()
{
    const std::string& taker = game_->tapTaker();
    out_ << (taker.empty() ? "nothing took the touch" : "taken by " + taker) << '\n';
    return {};
}

std::string Drive::finger(const std::string& what, Words& words)
{
    int id;
    float x, y;
    // The three numbers are read before the command is looked at, so an incomplete line moves no
    // finger.
    if (!(words >> id >> x >> y)) return "which finger, and where? " + what + " FINGER X Y";
    if (what == "down") game_->down(id, x, y);
    if (what == "move") game_->move(id, x, y);
    if (what == "up") game_->up(id, x, y);
    return {};
}

std::string Drive::answer(Words& words)
{
    auto& script = game_->phone().platform.script;
    using Set = std::function<void(const std::string&)>;
    // These helpers turn a field into a function that reads a text into it. The functions hold
    // references to the fields of the present game, which is why the table is built at each call
    // and not kept over a restart.
    auto text = [](std::string& value) -> Set { return [&value](auto& to) { value = to; }; };
    auto number = [](int& value) -> Set { return [&value](auto& to) { value = engine::toInt(to); }; };
    auto yes = [](bool& value) -> Set { return [&value](auto& to) { value = engine::toBool(to); }; };
    // Most entries write straight to a field. "server" is turned round: "answer server 0" sets
    // unreachable to true.
    const std::map<std::string, Set> settings = {
        {"connection", number(script.connection)},
        {"login", yes(script.loginWorks)},
        {"downloads", yes(script.downloadsWork)},
        {"sending", yes(script.sendingWorks)},
        {"server", [this](auto& to) { game_->phone().server.unreachable = !engine::toBool(to); }},
        {"delay",  // seconds until the server's reply arrives
         [&](auto& to) { script.replyDelay = static_cast<float>(engine::toDouble(to)); }},
        {"lost",  // of so many next requests the server's reply gets lost
         number(script.repliesToLose)},
        {"store",  // seconds until the phone's store answers
         [&](auto& to) { script.storeDelay = static_cast<float>(engine::toDouble(to)); }},
        {"refusals",  // the number of next requests that the server refuses
         number(game_->phone().server.refusalsToCome)},
        {"purchase",  // 0 bought, 1 cancelled, 2 interrupted
         [&](auto& to) { script.purchase = static_cast<PlatformScript::Purchase>(engine::toInt(to)); }},
        {"terms",  // 0 accepted, 1 refused, 2 asked again
         [&](auto& to) { script.terms = static_cast<PlatformScript::Terms>(engine::toInt(to)); }},
        {"client", text(script.clientVersion)},
        {"resource", text(script.resourceVersion)},
        {"resources", text(script.resourceServer)},
        {"update", number(script.updateStatus)},
        {"essential", yes(script.essentialUpdate)},
        {"maintenance", text(script.maintenance)},
        {"maintenanceStart", text(script.maintenanceStart)},
        {"maintenanceEnd", text(script.maintenanceEnd)},
    };
    std::string name;
    words >> name;
    if (auto found = settings.find(name); found != settings.end()) {
        found->second(restOf(words));
        return {};
    }
    // A name that isn't in the table is answered with the list of those that are, in alphabetical
    // order, as the map sorts them.
    std::string names;
    for (auto& [each, _] : settings) names += " " + each;
    return "one of" + names;
}

std::string Drive::damage(Words& words)
{
    std::string what;
    unsigned seed;
    int share;
    if (!(words >> what >> seed >> share)) return "what, and how much? damage replies|tables|NAME SEED SHARE";
    // The same seed and share give the same damage to the same files. For replies the function
    // keeps its own copy of the generator and is mutable, so the numbers run on from one reply to
    // the next instead of starting over.
    std::mt19937 dice(seed);
    if (!launched_) game_->skipUnpacking();
    if (what == "replies")
        game_->phone().server.tamper = [=](std::string& reply) mutable { damageReply(reply, share, dice); };
    else if (what == "tables")
        damageTables(folder_ + "/assets", share, dice);
    else
        damageFiles(folder_ + "/assets", what, share, dice);
    return {};
}

std::vector<std::string> Drive::faults()
{
    // Mistakes that the game has noted are reported in any state. The comparisons below need a
    // game at rest, because a change under way may have reached just one of the two sides.
    auto faults = game_->takeMistakes();
    if (!game_->isQuiet()) return faults;
    // While a purchase is about to be reported again, the server may have credited it already.
    const bool awaitsCredit =
        dataManager()->getCheckInventory() || !dataManager()->getConsumeUnfinished().empty();
    // The next reply brings what a purchase has changed, and without a connection there is none.
    const bool awaitsPurse = game_->phone().platform.script.connection == 0 &&
                             gameManager()->getRequestManager()->getRcvManager()->countersMissed();
    // A villager from a box moves in when the box has opened.
    const bool opensBox = uiManager()->getRandomBoxOpeningView();
    // In these three cases the game and the server may differ for good reason, so the comparison
    // is left out and not reported as a difference.
    if (std::string differences =
            awaitsCredit || awaitsPurse || opensBox ? "" : differencesFromServer(*game_);
        !differences.empty())
        faults.push_back(differences);
    for (auto& fault : screen_.faults()) faults.push_back(fault);
    // For a moment these are in order: while a large window is built, and while the store's answer is passed
    // on.
    std::vector<std::string> passing;
    // While the store is busy the list stays empty, which also clears the earlier sightings
    // further down.
    if (!game_->phone().platform.isStoreBusy()) {
        if (uiManager()->getIndicatorView()) passing.push_back("the waiting indicator stays for nothing");
        for (auto& order : uncreditedOrders(*game_)) passing.push_back(order + " was paid, but not credited");
    }
    // A sighting is stored at each look, and the count is taken before the present one is added. A
    // waiting indicator is therefore reported at the ninth look in a row, and an unpaid credit at
    // the sixty-first.
    constexpr int kLooks = 8, kLooksAtOrders = 60;  // a report that failed is repeated after a while
    for (auto& fault : passing) {
        // The kind is recognised by the beginning of its text, so the texts for orders must go on
        // starting with "order".
        const int looks = fault.starts_with("order") ? kLooksAtOrders : kLooks;
        if (std::ranges::count(passing_, fault) >= looks) faults.push_back(fault);
    }
    // What isn't seen this time loses its earlier sightings, so interrupted ones don't add up to a
    // fault.
    std::erase_if(passing_, [&](auto& fault) { return !std::ranges::count(passing, fault); });
    passing_.insert(passing_.end(), passing.begin(), passing.end());
    return faults;
}

std::string Drive::run(const std::string& line)
{
    Words words(line);
    std::string command;
    words >> command;
    return setUp(command, words);
}

// Runs the commands that are only possible before the game has started. Any other command starts the game.
std::string Drive::setUp(const std::string& command, Words& words)
{
    if (command == "help") {
        out_ << kHelp << '\n';
    } else if (command == "size") {
        // Words that are no numbers, and sizes below 1, are refused before the window is touched.
        int width, height;
        if (!(words >> width >> height) || width < 1 || height < 1) return "how large? size W H";
        TillhavenApplication::rendererResize(width, height);
    } else if (command == "clock") {
        std::string to = restOf(words);
        if (to.empty()) return "to when? clock SECONDS";
        // A sign makes the time relative: at 1000, "clock -60" leads to 940 and "clock 940" does
        // the same.
        bool relative = to.front() == '+' || to.front() == '-';
        constexpr int64_t kCorrection = 120;
        const int64_t now = Clock::now().seconds, then = toInt64(to) + (relative ? now : 0);
        // Going back by up to 120 seconds is noted as a correction of the clock. At 1000 this
        // holds for targets from 880 to 999, and 1001 is passed on as the first second that the
        // clock hadn't reached.
        if (then < now && then >= now - kCorrection)
            clockSetBackFrom(now + 1);  // the clock was within this second
        game_->setClock(then);
    } else if (command == "rate") {
        // The rate is kept in a member, because restart() has to give it to the next game.
        if (!(words >> frameRate_) || frameRate_ < 1) return "how many? rate FRAMES";
        game_->setFrameRate(frameRate_);
    } else if (command == "answer") {
        return answer(words);
    } else if (command == "damage") {
        return damage(words);
    } else if (command == "reply") {
        std::string act;
        words >> act;
        game_->phone().server.replyOnce(act, restOf(words));
    } else if (command == "town") {
        // This command does its own launch, so it marks the game as launched and refuses to run in
        // one that has started. After a load that fails, the mark stays until a restart.
        if (std::exchange(launched_, true)) return "the game has started already";
        const auto isTouchable = [] { return !uiManager()->getIndicatorView(); };
        // Touches are of no use while the waiting indicator is up, so the town counts as loaded
        // when it has gone.
        if (!game_->launchToTown() || !game_->waitFor(isTouchable)) return "the town didn't load";
        // The HUD may still be sliding in. play() waits for it when a position is first needed.
        slidesIn_ = true;
    } else if (command == "restart") {
        restart();
    } else {
        // Whatever isn't handled above needs a running game. This includes unknown names, which
        // look() reports in the end.
        launch();
        return play(command, words);
    }
    return {};
}

std::string Drive::play(const std::string& command, Words& words)
{
    if (command == "step") slidesIn_ = false;
    // Half a second passes before the first tap or "where" after the town has loaded, so that
    // positions are final. The flag is cleared just for these two commands, as && doesn't reach
    // the exchange for others, and "step" clears it because it lets time pass itself.
    if ((command == "tap" || command == "where") && std::exchange(slidesIn_, false)) game_->step(0.5f);
    if (command == "tap") return tap(restOf(words));
    if (command == "down" || command == "move" || command == "up") return finger(command, words);
    if (command == "type") return game_->type(unescaped(restOf(words))) ? "" : "no text entry is open";
    if (command == "step") {
        float seconds;
        if (!(words >> seconds) || seconds < 0) return "how long? step SECONDS";
        game_->step(seconds);
    } else if (command == "back") {
        game_->back();
    } else if (command == "away") {
        game_->background();
    } else if (command == "home") {
        game_->foreground();
    } else if (command == "account") {
        std::string key;
        int64_t value;
        if (!(words >> key >> value)) return "which value? account KEY VALUE";
        // Accounts exist at the server after a login, so before that there is nothing to change.
        if (!game_->setAccount(key, value)) return "nobody has logged in yet";
    } else if (command == "give") {
        int id, amount;
        if (!(words >> id >> amount) || amount < 1) return "what, and how many? give ID AMOUNT";
        if (!game_->give(id, amount)) return "no such thing, or nobody has logged in yet";
    } else {
        return look(command, words);
    }
    return {};
}

void Drive::printButtons(const Node* node)
{
    // A hidden node hides its children too, so the whole branch is left out.
    if (!node->isVisible()) return;
    const auto* item = as<const MenuItem>(node);
    if (item && item->isEnabled()) {
        const Point at = middleInPixels(node);
        // A button is listed only if a finger could reach its middle: inside the window and not
        // behind an open one.
        if (Rect({}, Director::shared().getWinSize()).contains(at) && !liesBehindWindow(node)) {
            std::string shown = node->describe();
            // A button without a text or picture of its own takes the description of the first
            // child that has one.
            for (auto& child : node->getChildren()) {
                if (shown.empty()) shown = child->describe();
            }
            // The folders of a picture are cut off. Without a slash, rfind() gives npos, and
            // adding 1 makes it 0, so the whole name is printed.
            out_ << int(at.x) << ' ' << int(at.y) << ' ' << shown.substr(shown.rfind('/') + 1) << '\n';
        }
        // The children of an enabled button are its pictures and labels and are not searched.
        // Those of a disabled one are.
        return;
    }
    for (auto& child : node->getChildren()) printButtons(child.get());
}

std::string Drive::where(const std::string& what)
{
    constexpr std::string_view kObject = "object ";
    Point at;
    if (what.empty()) {
        printButtons(Director::shared().getRunningScene());
        return {};
    }
    if (what.starts_with(kObject)) {
        const auto* town = uiManager()->getTownScene();
        // Objects are asked for only when the town's scene is running and no loading scene is
        // there, since before that their places aren't settled.
        const bool stands = town && town->isRunning() && !uiManager()->hasLoadingScene();
        const auto* object = stands ? Town::object(engine::toInt(what.substr(kObject.size()))) : nullptr;
        if (!object) return "no such object in the town";
        const MapObj* record = object->getMapObj();
        // The middle of the ground that the object covers: columns 4 to 5 give 4.5.
        const float column = float(record->getCol() + record->endCol()) / 2,
                    row = float(record->getRow() + record->endRow()) / 2;
        // The view moves first, because the pixel of a place depends on where the view is.
        Town::look(column, row);
        at = Town::pixelOf(column, row);
    } else {
        const Node* node = game_->find(unquoted(what));
        if (!node) return "nothing on the screen shows " + what;
        at = middleInPixels(node);
    }
    out_ << int(at.x) << ' ' << int(at.y) << '\n';
    return {};
}

// The last stop for a command, so a name that isn't known here is an error. The lists of commands,
// requests and sounds start anew after they have been printed.
std::string Drive::look(const std::string& command, Words& words)
{
    auto print = [this](const std::vector<std::string>& lines) {
        for (auto& line : lines) out_ << line << '\n';
    };
    if (command == "shot") {
        std::string file = restOf(words);
        return game_->shot(file) ? "" : "can't write " + file;
    }
    if (command == "where") return where(restOf(words));
    if (command == "tree")
        out_ << game_->tree();
    else if (command == "check")
        print(game_->isQuiet() ? faults() : std::vector<std::string>{"the game is busy: nothing compared"});
    else if (command == "commands")
        print(game_->commands());
    else if (command == "requests")
        print(game_->requests());
    else if (command == "sounds")
        print(game_->sounds());
    else
        return "no such command: " + command + " (see \"help\")";
    return {};
}

}  // namespace testkit
