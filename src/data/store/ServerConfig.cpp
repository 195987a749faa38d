#include "data/store/ServerConfig.h"

#include "BuildValues.h"
#include "engine/core/Single.h"

namespace {

struct Overrides {
    std::string game, resources;
};
Overrides& overrides() { return *engine::single<Overrides>(); }

}  // namespace

void ServerConfig::setGameSVR(const std::string& address) { overrides().game = address; }
std::string ServerConfig::getGameSVR()
{
    return overrides().game.empty() ? build::kGameServer : overrides().game;
}
std::string ServerConfig::getPolicySVR() { return build::kGameServer; }
void ServerConfig::setRscSVR(const std::string& address) { overrides().resources = address; }
std::string ServerConfig::getRscSVR() { return overrides().resources; }
