#include "kit/Game.h"

namespace testkit {

using engine::Node;

World::World(engine::Size) { NOT_BUILT(); }
World::~World() { NOT_BUILT(); }

}  // namespace testkit
