// Plays at random. After a failure it prints its steps as commands, which `drive` can repeat.
#include <iostream>

#include "engine/core/Text.h"
#include "kit/RandomPlayer.h"

int main(int count, char** arguments)
{
    using Player = testkit::RandomPlayer;
    if (count < 3) {
        std::cerr
            << "random_player SEED STEPS [new|rich] [calm|replies|files|tables]\n"
               "  calm: no lost connections and no refusals. The server must accept everything, the game\n"
               "        must have what the server has whenever no request is under way, and nothing\n"
               "        behind a window that covers or dims the screen may take a touch\n"
               "  replies: many of the server's replies have faults\n"
               "  files: some of the unpacked files are missing or cut short\n"
               "  tables: values in the tables are gone, or odd\n";
        return 2;
    }
    const std::set<std::string> words(arguments + 3, arguments + count);
    Player player({.seed = unsigned(engine::toInt(arguments[1])),
                   .start = words.contains("new")    ? Player::Start::New
                            : words.contains("rich") ? Player::Start::Rich
                                                     : Player::Start::Returning,
                   .troubles = !words.contains("calm"),
                   .damage = words.contains("replies")  ? Player::Damage::Replies
                             : words.contains("files")  ? Player::Damage::Files
                             : words.contains("tables") ? Player::Damage::Tables
                                                        : Player::Damage::None});
    const std::string failure = player.play(engine::toInt(arguments[2]));
    std::cerr << "reached:";
    for (auto& name : player.reached()) std::cerr << ' ' << name;
    std::cerr << "\nnever sent:";
    for (auto& act : player.actsNeverSent()) std::cerr << ' ' << act;
    std::cerr << '\n' << (failure.empty() ? "nothing went wrong" : "FAILED: " + failure) << '\n';
    if (!failure.empty()) std::cout << player.commands();
    return failure.empty() ? 0 : 1;
}
