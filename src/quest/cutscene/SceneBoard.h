#pragma once

#include "ui/kit/Kit.h"

// Writes a sentence on the board at the foot of a painted scene.
Label* addBoardText(Node* scene, const std::string& text);
