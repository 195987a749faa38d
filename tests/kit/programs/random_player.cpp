// Plays at random. After a failure it prints its steps as commands, which `drive` can repeat.
#include <iostream>

#include "kit/RandomPlayer.h"

// Exits with 0 if nothing went wrong, 1 after a failure and 2 if the seed or the steps are
// missing. The report goes to standard error and the commands to standard output, so that the
// commands can be redirected into a file for drive.
int main(int count, char** arguments)
{
    using Player = testkit::RandomPlayer;
    if (count < 3) {
        std::cerr
            << "random_player SEED STEPS [new|rich] [calm|TROUBLE...] [replies|files|tables]\n"
               "  At every quiet moment the game must have what the server has, nothing may be wrong on the\n"
               "  screen, and no touch may have reached what a window covers or dims.\n"
               "  Troubles (all of them, unless some are named; calm: none):\n"
               "    fingers   two fingers press, rest, drag and lift in any order\n"
               "    refusals  the server refuses an act now and then\n"
               "    line      the line is lost and comes back\n"
               "    store     the phone's store answers late, or not at all\n"
               "    clock     the clock is corrected by a minute\n"
               "    away      the player turns to another app at any moment\n"
               "  Damage, with which the game must only go on:\n"
               "    replies   many of the server's replies have faults\n"
               "    files     some of the unpacked files are missing or cut short\n"
               "    tables    values in the tables are gone, or odd\n";
        return 2;
    }
    // With just the two required arguments this range is empty, and each choice below takes its
    // default. The order of the words doesn't matter.
    const std::set<std::string> words(arguments + 3, arguments + count);
    std::set<Player::Trouble> all, named;
    for (auto& [name, trouble] : Player::kTroubles) {
        all.insert(trouble);
        if (words.contains(name)) named.insert(trouble);
    }
    // Where words compete, the first one tested wins: "new" before "rich", "replies" before
    // "files" before "tables". With no trouble named all are on, "calm" alone means none, and
    // "calm fingers" means fingers. The designated initialisers must stay in the order in which
    // the fields are declared.
    Player player({.seed = unsigned(engine::toInt(arguments[1])),
                   .start = words.contains("new")    ? Player::Start::New
                            : words.contains("rich") ? Player::Start::Rich
                                                     : Player::Start::Returning,
                   .troubles = named.empty() && !words.contains("calm") ? all : named,
                   .damage = words.contains("replies")  ? Player::Damage::Replies
                             : words.contains("files")  ? Player::Damage::Files
                             : words.contains("tables") ? Player::Damage::Tables
                                                        : Player::Damage::None});
    // An empty text means that nothing went wrong; the exit code and the printing of the commands
    // depend on it.
    const std::string failure = player.play(engine::toInt(arguments[2]));
    std::cerr << "reached:";
    for (auto& name : player.reached()) std::cerr << ' ' << name;
    std::cerr << "\nnever sent:";
    for (auto& act : player.actsNeverSent()) std::cerr << ' ' << act;
    std::cerr << '\n' << (failure.empty() ? "nothing went wrong" : "FAILED: " + failure) << '\n';
    if (!failure.empty()) std::cout << player.commands();
    return failure.empty() ? 0 : 1;
}
