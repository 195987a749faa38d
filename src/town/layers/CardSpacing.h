#pragma once

#include <vector>

#include "data/Prelude.h"

// Returns how far a card should stand aside so that it covers as little as possible of what is in `taken`.
// `home` is the card's rectangle over its owner, `present` how far it stands aside now: it stays there rather
// than change its side for a little more room. One that asks something may go twice as far to the left and
// right, as its answers must stay clear of the buttons there, and near the upper edge also downwards.
Point standAside(const Rect& home, Point present, const std::vector<Rect>& taken, Size screen, bool asks);
