#pragma once

#include <string>

#include "engine/core/Geometry.h"

namespace engine {
class Node;
}

// For tools/gallery: while the tests play, every kind of window, panel and card is photographed when it is
// first seen. Does nothing unless TILLHAVEN_GALLERY names a folder that is called after the pictures' size,
// as "960x640".
namespace testkit::gallery {

engine::Size windowFor(engine::Size usual);  // as high as usual, in the pictures' proportions
void look();

}  // namespace testkit::gallery

namespace testkit {
std::string classOf(const engine::Node& node);
}
