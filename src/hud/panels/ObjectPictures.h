#pragma once

#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

// What the panels over an object show of it. A missing picture is null.

// As it stands in the town, or its shop picture when its animation is of one of these kinds.
Ref<Sprite> townPicture(int resourceId, std::initializer_list<int> shopKinds = {7, 9, 91});

// How many goods it yields, as "x3" on a badge. Null for a single one.
Node* addAmountBadge(Node* parent, const std::string& picture, int amount, Spot at, Point anchor,
                     Point textOffset);

bool makesGoods(OBJECT_TYPE type);  // a shed, a factory or a theme park
