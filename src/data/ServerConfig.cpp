#include "data/ServerConfig.h"

#include "BuildValues.h"

namespace {
std::string gameServer, resourceServer;
}

void ServerConfig::setGameSVR(const std::string& address) { gameServer = address; }
std::string ServerConfig::getGameSVR() { return gameServer.empty() ? build::kGameServer : gameServer; }
std::string ServerConfig::getPolicySVR() { return build::kGameServer; }
void ServerConfig::setRscSVR(const std::string& address) { resourceServer = address; }
std::string ServerConfig::getRscSVR() { return resourceServer; }
