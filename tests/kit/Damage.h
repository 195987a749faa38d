#pragma once

#include <random>
#include <string>
#include <vector>

#include "engine/core/Containers.h"

namespace testkit {

// Faulty variants of a valid reply, as a broken server or an attacker could send them. Each variant has one
// value that is missing or of another kind.
std::vector<std::string> faultyReplies(engine::Ref<engine::Dictionary> honest);

// Damages the reply with a probability of `percent`. Faults lie at any depth: a value is missing, of another
// kind, empty, negative or huge, or a list is cut short.
void damageReply(std::string& text, int percent, std::mt19937& dice);

// Removes or cuts short `percent` of those files in the folder whose names contain `part`.
void damageFiles(const std::string& folder, const std::string& part, int percent, std::mt19937 dice);

// Puts such faults into half of the folder's tables and property lists, in about `percent` of their values.
void damageTables(const std::string& folder, int percent, std::mt19937 dice);

}  // namespace testkit
