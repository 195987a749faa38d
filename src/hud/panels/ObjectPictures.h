#pragma once

#include "data/codes/AnimationKinds.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

// Pictures for the panels over an object.

// The picture that the object has in the town. For an animated object with a shop picture it is the shop
// picture, unless the animation is of `exceptedKind`. Null when the file is missing.
Ref<Sprite> townPicture(int resourceId, int exceptedKind = AnimationKind::kOwnParts);

inline constexpr int kAmountBadgeZ = 10000;
