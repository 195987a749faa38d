// Plays the game by commands from standard input, one a line. The reply to each command ends with "ok" or a
// line that begins with "error:".
#include <iostream>

#include "kit/Drive.h"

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
    testkit::Drive drive(std::cout, folder);
    for (std::string line; std::getline(std::cin, line) && line != "quit";) {
        if (line.find_first_not_of(" \t\r") == std::string::npos) continue;
        std::string error = drive.run(line);
        std::cout << (error.empty() ? "ok" : "error: " + error) << std::endl;
    }
}
