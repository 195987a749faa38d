/*
 * Holds server addresses told at run time in one shared record. While the game address is empty,
 * the one from the build values answers; the resource address has no such fallback.
 */
#include "data/ServerConfig.h"

#include "BuildValues.h"
#include "engine/Single.h"

namespace {

struct Told {
    std::string game, resources;
};
Told& told() { return *engine::single<Told>(); }

}  // namespace

void ServerConfig::setGameSVR(const std::string& address) { told().game = address; }
std::string ServerConfig::getGameSVR() { return told().game.empty() ? build::kGameServer : told().game; }
// Setting a game address doesn't change this one.
std::string ServerConfig::getPolicySVR() { return build::kGameServer; }
void ServerConfig::setRscSVR(const std::string& address) { told().resources = address; }
std::string ServerConfig::getRscSVR() { return told().resources; }
