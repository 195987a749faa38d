#pragma once

#include <string>
#include <vector>

// The options given on the command line.
struct DesktopOptions {
    int width = 1280, height = 720;
    std::string folder;  // the folder of the player's data; "": the usual place
    std::string server;  // the game server's address; "": the built-in one
    bool fresh = false, help = false;
    std::string error;  // names the first invalid option; "" when all are valid

    static DesktopOptions parse(const std::vector<std::string>& words);
    static const char* const kUsage;
};
