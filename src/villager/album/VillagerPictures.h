#pragma once

#include "ui/kit/Kit.h"

// "apperType" in a villager's definition: how the villager comes to the town.
namespace AppearKind {
inline constexpr int kAlways = 0, kGift = 1, kByObjects = 2, kEvent = 3;
}

// Adds a villager's picture for the album and the wardrobe, placed by its top left corner. Returns null when
// the picture is missing.
Sprite* addVillagerPicture(Node* parent, const std::string& pictureId, Spot at, float scale = 1,
                           bool grey = false);
