#pragma once

#include <random>
#include <string>
#include <vector>

#include "engine/core/Containers.h"

namespace testkit {

// Replies that a server with a fault, or somebody between it and the game, could send: the honest one with a
// value gone or of another kind, one at a time.
std::vector<std::string> faultyReplies(engine::Ref<engine::Dictionary> honest);

// So many times in a hundred, faults at any depth: a value gone, of another kind, empty, negative or huge, or
// a list cut short.
void damageReply(std::string& text, int percent, std::mt19937& dice);

// So many in a hundred of the folder's files whose names hold `part` go, or are cut short.
void damageFiles(const std::string& folder, const std::string& part, int percent, std::mt19937 dice);

// In half of the folder's tables and property lists, about so many in a hundred values get such a fault.
void damageTables(const std::string& folder, int percent, std::mt19937 dice);

}  // namespace testkit
