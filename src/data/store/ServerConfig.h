#pragma once

#include <string>

// The addresses of the servers. The platform side sets them at the start; until then the build's defaults
// apply.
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
