#pragma once

#include <iosfwd>
#include <memory>
#include <string>

#include "kit/Game.h"
#include "kit/ScreenCheck.h"

namespace testkit {

// Plays the game by text commands. The program `drive` reads them from its input, and the random player
// writes them.
class Drive {
public:
    // A given folder isn't removed at the end.
    explicit Drive(std::ostream& out, const std::string& folder = {});
    ~Drive();

    std::string run(const std::string& line);  // returns the error; "" on success
    // The game's mistakes since the last call and, at a quiet moment, what is wrong on the screen, what the
    // game has otherwise than the server, and purchases that were paid but not credited.
    std::vector<std::string> faults();
    Game& game() const { return *game_; }

private:
    using Words = std::istringstream;

    void launch();
    std::string setUp(const std::string& command, Words& words);
    std::string play(const std::string& command, Words& words);
    std::string look(const std::string& command, Words& words);
    std::string answer(Words& words);
    std::string damage(Words& words);
    std::string tap(const std::string& what);
    std::string sayTaker();
    void printButtons(const Node* node);
    std::string where(const std::string& what);
    std::string finger(const std::string& what, Words& words);
    void restart();

    std::ostream& out_;
    std::string folder_;
    bool keepsFolder_, launched_ = false;
    bool slidesIn_ = false;  // the town has just come, and its buttons aren't in their places yet
    int frameRate_ = 60;
    std::unique_ptr<Game> game_;
    ScreenCheck screen_;
    std::vector<std::string> passing_;  // what is only a fault if it stays, once for each look that saw it
};

}  // namespace testkit
