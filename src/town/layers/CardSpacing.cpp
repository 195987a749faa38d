/*
 * Finds the cheapest offset for a card by trying the points of a grid around its home. The price
 * of an offset, in square units, adds up what the card covers, how much of it leaves the screen,
 * and its distance from home and from the present offset.
 */
#include "town/layers/CardSpacing.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {

constexpr float kStep = 16, kAcross = 5 * kStep, kDown = 4 * kStep, kUp = 4 * kStep;
constexpr float kBar = 2 * kStep;  // what the purse takes at the upper edge

// The prices are areas: to move by a unit is worth uncovering so many square units.
constexpr float kWay = 8, kWayDown = 6, kChange = 6;

float overlap(const Rect& a, const Rect& b)
{
    const float across = std::min(a.maxX(), b.maxX()) - std::max(a.minX(), b.minX());
    const float up = std::min(a.maxY(), b.maxY()) - std::max(a.minY(), b.minY());
    return across > 0 && up > 0 ? across * up : 0;
}

float length(Point way) { return std::hypot(way.x, way.y); }

}  // namespace

Point standAside(const Rect& home, Point present, const std::vector<Rect>& taken, Size screen, bool asks)
{
    // True if even the usual drop of 64 leaves the top edge in the bar. On a screen 600 high that
    // means a top above 632; a card that asks may then drop by 128.
    const bool staysUnderBar = home.maxY() - kDown > screen.height - kBar;
    const float across = asks ? 2 * kAcross : kAcross, down = asks && staysUnderBar ? 2 * kDown : kDown;
    // Spans every position the loops below can try, so what lies outside can't affect a price.
    const Rect reach{home.minX() - across, home.minY() - down, home.size.width + 2 * across,
                     home.size.height + down + kUp};
    std::vector<Rect> near;
    std::ranges::copy_if(taken, std::back_inserter(near),
                         [&](const Rect& one) { return overlap(one, reach) > 0; });

    const Rect window{{0, 0}, screen};
    const float area = home.size.width * home.size.height;
    auto price = [&](Point aside) {
        const Rect card{home.origin + aside, home.size};
        // From a present offset of zero, a move of 16 to the right costs 16 * 8 + 16 * 6 = 224, so
        // it must clear more than that. Downwards another 16 * 6 = 96 is added.
        float sum = length(aside) * kWay + length(aside - present) * kChange + area - overlap(card, window);
        if (aside.y < 0) sum -= aside.y * kWayDown;
        for (const Rect& one : near) sum += overlap(card, one);
        return sum;
    };
    Point best;
    float lowest = price(best);
    for (float x = -across; x <= across; x += kStep) {
        for (float y = -down; y <= kUp; y += kStep) {
            // Only a strictly lower price wins, so on a tie with home the card stays there.
            if (const float found = price({x, y}); found < lowest) best = {x, y}, lowest = found;
        }
    }
    return best;
}
