#pragma once

#include "data/Prelude.h"

class LocalAccount;
class MapObj;

// The rules of the tutorial. They apply to acts that carry a "tutorialStep".
namespace local_tutorial {

bool covers(const LocalAccount& account, const Dictionary& parameters);
// Takes one of each ingredient; false when one is missing.
bool feed(LocalAccount& account, const MapObj* workshop);
// Call this after an act was accepted.
void noteAct(LocalAccount& account, const std::string& act, const Dictionary& parameters);
void complete(LocalAccount& account);  // pays the tutorial's reward, once

}  // namespace local_tutorial
