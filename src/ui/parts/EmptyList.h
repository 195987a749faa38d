#pragma once

#include <string>

#include "data/codes/texts/General.h"
#include "ui/kit/Spot.h"

namespace engine {
class Node;
}

// Shown in place of an empty list: a picture of villagers, and below it a sentence that says how the list
// fills. `middle` is the middle of both. Returns the picture, which owns the sentence.
Node* addEmptyNote(Node* parent, const char* picture, const std::string& text, Spot middle);

// The note for a page of cards that has no picture of its own.
void showEmptyList(Node* page, const char* text = Text::kEmptyList);
