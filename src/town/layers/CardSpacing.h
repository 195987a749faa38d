#pragma once

#include <vector>

#include "data/Prelude.h"

// Returns how far a card should stand aside so that it covers as little as possible of what is in `taken`.
// `home` is the card's rectangle over its owner, `present` how far it stands aside now: it stays there rather
// than change its side for a little more room. To the left and right it may go as far as `across`, if that is
// further than usual, but at most twice as far as usual.
Point standAside(const Rect& home, Point present, const std::vector<Rect>& taken, Size screen, float across);
