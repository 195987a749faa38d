#pragma once

#include "ui/kit/Kit.h"

// "apperType" of a villager's definition: how it comes to the town.
namespace AppearKind {
inline constexpr int kAlways = 0, kGift = 1, kByObjects = 2, kEvent = 3;
}

// A villager as album and wardrobe show it, hanging from its top left corner. Null when the picture is
// missing.
Sprite* addVillagerPicture(Node* parent, const std::string& pictureId, Spot at, float scale = 1,
                           bool grey = false);
