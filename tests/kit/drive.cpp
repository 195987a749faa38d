// Plays the game from standard input, one command a line. Every answer ends with "ok" or a line that begins
// "error:".
#include <cstdio>
#include <functional>
#include <iostream>
#include <map>
#include <sstream>

#include "engine/core/Clock.h"
#include "game/flow/TillhavenApplication.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"

namespace {

// Printed unchanged by "help". In a raw string the \n in the line for "type" stays a backslash and
// an n, the same two characters that run() looks for. A new command needs a line here and a branch
// in run(); nothing links the two.
constexpr const char* kHelp = R"(size W H                   the window's size
step SECONDS               lets time pass
tap X Y                    a finger, in pixels from the top left
tap "TEXT or PICTURE"      the middle of what shows it
down|move|up FINGER X Y    one of several fingers
back                       the back key
type TEXT                  into the open text entry; \n ends it
shot FILE.png              a picture of the window
tree                       everything that is shown
commands, requests, sounds what went to the phone, to the server, to the speaker since the last look
clock SECONDS              sets the clock, or with a sign moves it
away, home                 the player turns to another app, and comes back
answer NAME VALUE          what the phone's side will answer (see "answer")
reply ACT TEXT             the server's next reply to an act, as it stands
quit)";

class Drive {
public:
    explicit Drive(const std::string& folder) : game_({1280, 720}, folder) {}

    // An empty text: done. "quit" ends the program.
    std::string run(const std::string& line);

private:
    using Words = std::istringstream;

    // Launches the game at the first command that needs it running: std::exchange sets the flag
    // and returns its old value, so later calls do nothing. "size", "clock", "answer" and "reply"
    // don't come here, so they can prepare the phone and the server before the launch.
    void play()
    {
        if (!std::exchange(launched_, true)) game_.launch();
    }
    std::string answer(Words& words);
    std::string tap(const std::string& what);
    std::string finger(const std::string& what, Words& words);
    static void print(const std::vector<std::string>& lines)
    {
        for (auto& line : lines) std::cout << line << '\n';
    }

    testkit::Game game_;
    bool launched_ = false;
};

// Skips blanks, then takes the remainder of the line with its inner and trailing blanks. If
// nothing is left, the result is empty.
std::string restOf(std::istream& words)
{
    std::string rest;
    std::getline(words >> std::ws, rest);
    return rest;
}

std::string Drive::tap(const std::string& what)
{
    Words words(what);
    float x, y;
    // Two numbers with nothing after them are a point: 12 40. For 12 40 x, or for "12 40" in
    // quotes, this test fails and the text is looked for on the screen instead.
    if (words >> x >> y && restOf(words).empty()) {
        game_.tap(x, y);
        return {};
    }
    // The size is checked first because front() needs a character, and because a lone quotation
    // mark would count as both the opening and the closing one.
    bool quoted = what.size() >= 2 && what.front() == '"' && what.back() == '"';
    std::string name = quoted ? what.substr(1, what.size() - 2) : what;
    return game_.tap(name) ? "" : "nothing on the screen shows \"" + name + "\"";
}

std::string Drive::finger(const std::string& what, Words& words)
{
    int id;
    float x, y;
    if (!(words >> id >> x >> y)) return "which finger, and where? " + what + " FINGER X Y";
    if (what == "down") game_.down(id, x, y);
    if (what == "move") game_.move(id, x, y);
    if (what == "up") game_.up(id, x, y);
    return {};
}

std::string Drive::answer(Words& words)
{
    auto& script = game_.phone().platform.script;
    using Set = std::function<void(const std::string&)>;
    // Each setter keeps a reference to a field of the script and converts the text when it is
    // called. The table is built anew for each command and dropped at its end, so the references
    // can't outlive the game.
    auto text = [](std::string& value) -> Set { return [&value](auto& to) { value = to; }; };
    auto number = [](int& value) -> Set { return [&value](auto& to) { value = engine::toInt(to); }; };
    auto yes = [](bool& value) -> Set { return [&value](auto& to) { value = engine::toBool(to); }; };
    // "server" is stored the other way round: a yes clears unreachable.
    const std::map<std::string, Set> settings = {
        {"connection", number(script.connection)},
        {"login", yes(script.loginWorks)},
        {"downloads", yes(script.downloadsWork)},
        {"sending", yes(script.sendingWorks)},
        {"server", [this](auto& to) { game_.phone().server.unreachable = !engine::toBool(to); }},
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
    // An unknown or missing name is answered with the names that exist, in the map's sorted order:
    // "one of client connection downloads" and so on.
    std::string names;
    for (auto& [each, _] : settings) names += " " + each;
    return "one of" + names;
}

// Returns the text of an error, or an empty one for success. What a command shows is printed here,
// before main() adds the "ok".
std::string Drive::run(const std::string& line)
{
    Words words(line);
    std::string command;
    words >> command;

    if (command == "help") {
        std::cout << kHelp << '\n';
    } else if (command == "size") {
        int width, height;
        // If the width can't be read, the || stops before height, which may have no value then.
        if (!(words >> width >> height) || width < 1 || height < 1) return "how large? size W H";
        TillhavenApplication::rendererResize(width, height);
    } else if (command == "clock") {
        std::string to = restOf(words);
        if (to.empty()) return "to when? clock SECONDS";
        // A sign makes the time relative: at 1000, -90 sets 910, and so does a plain 910. A
        // negative time therefore can't be set directly.
        bool relative = to.front() == '+' || to.front() == '-';
        game_.setClock(engine::toInt64(to) + (relative ? engine::Clock::now().seconds : 0));
    } else if (command == "answer") {
        return answer(words);
    } else if (command == "reply") {
        std::string act;
        words >> act;
        game_.phone().server.replyOnce(act, restOf(words));
    } else if (command == "step") {
        float seconds;
        // Checked before play(), so that a faulty line doesn't launch the game. "step 0" is
        // accepted and launches it if need be.
        if (!(words >> seconds) || seconds < 0) return "how long? step SECONDS";
        play();
        game_.step(seconds);
    } else {
        // From here on the game is launched before the name is looked at, even if the name turns
        // out to be unknown.
        play();
        if (command == "tap") return tap(restOf(words));
        if (command == "down" || command == "move" || command == "up") return finger(command, words);
        if (command == "type") {
            // A line of input can't hold a line break, so a backslash and an n stand for one.
            std::string text = engine::replaceAll(restOf(words), "\\n", "\n");
            return game_.type(text) ? "" : "no text entry is open";
        }
        if (command == "shot") {
            std::string file = restOf(words);
            return game_.shot(file) ? "" : "can't write " + file;
        }
        if (command == "back")
            game_.back();
        else if (command == "tree")
            std::cout << game_.tree();
        else if (command == "commands")
            print(game_.commands());
        else if (command == "requests")
            print(game_.requests());
        else if (command == "sounds")
            print(game_.sounds());
        else if (command == "away")
            game_.background();
        else if (command == "home")
            game_.foreground();
        else
            return "no such command: " + command + " (see \"help\")";
    }
    return {};
}

}  // namespace

int main(int count, char** words)
{
    std::string folder;
    if (count == 3 && std::string(words[1]) == "--data") {
        folder = words[2];
    } else if (count != 1) {
        std::cerr
            << "drive [--data FOLDER]: plays the game from standard input; \"help\" lists the commands\n";
        return 2;
    }
    Drive drive(folder);
    for (std::string line; std::getline(std::cin, line) && line != "quit";) {
        // A blank line gets no answer at all, so a program that counts the answers mustn't count
        // it.
        if (line.find_first_not_of(" \t\r") == std::string::npos) continue;
        std::string error = drive.run(line);
        // std::endl flushes, so a program at the other end of a pipe sees the answer before it
        // sends the next command.
        std::cout << (error.empty() ? "ok" : "error: " + error) << std::endl;
    }
}
