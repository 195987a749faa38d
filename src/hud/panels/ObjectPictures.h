#pragma once

#include "data/codes/AnimationKinds.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

// What the panels over an object show of it. A missing picture is null.

// As it stands in the town, or its shop picture unless its animation is of the excepted kind.
Ref<Sprite> townPicture(int resourceId, int exceptedKind = AnimationKind::kOwnParts);

inline constexpr int kAmountBadgeZ = 10000;
