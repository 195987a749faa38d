#pragma once

#include <string>

// Which servers this build talks to. The platform side names them at the start; until then it is the build's
// own.
class ServerConfig {
public:
    static void setGameSVR(const std::string& address);
    static std::string getGameSVR();
    static std::string getPolicySVR();
    static void setRscSVR(const std::string& address);
    static std::string getRscSVR();
    static std::string getDefaultVersion() { return {}; }
    static int getSVRType() { return 4; }
};
