#pragma once

#include "data/Prelude.h"

class LocalAccount;
class MapObj;

// The tutorial plays by rules of its own, which hold for the acts that carry a "tutorialStep".
namespace local_tutorial {

bool covers(const LocalAccount& account, const Dictionary& parameters);
bool feed(LocalAccount& account, const MapObj* workshop);  // one of each food; false: it isn't there
// After an act was accepted.
void noteAct(LocalAccount& account, const std::string& act, const Dictionary& parameters);
void complete(LocalAccount& account);  // pays its reward, once

}  // namespace local_tutorial
