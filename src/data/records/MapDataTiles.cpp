/*
 * Chooses the picture and rotation of a floor tile from its surroundings. getTileType gathers the
 * neighbours with the same art into a set of bits, drops corners that wouldn't show and looks the
 * rest up in a table built at compile time. It also leaves the neighbours in neighbours_, which
 * existEdgeType reads through hasNeighbour, so getTileType must run first for the same tile.
 */
#include <array>
#include <string_view>

#include "data/records/MapData.h"
#include "data/records/MapObj.h"

// The eight neighbours of a tile are numbered row by row from the smallest column and row:
//     0 1 2
//     3   4
//     5 6 7
namespace {

struct Piece {
    std::string_view neighbours;  // the neighbours of the same art
    int shape, turn;
};

// Lists all 47 sets that withoutLooseCorners can leave. A set missing here would silently give
// picture 0, as the lookup table starts out zeroed.
constexpr Piece kPieces[] = {
    {"", 1, 0},
    // one side, or two that face each other
    {"1", 2, 0},
    {"3", 2, 1},
    {"4", 2, 2},
    {"6", 2, 3},
    {"16", 3, 0},
    {"34", 3, 1},
    // a bend, open or filled
    {"14", 4, 0},
    {"36", 4, 1},
    {"13", 5, 0},
    {"46", 5, 2},
    {"124", 6, 0},
    {"356", 6, 1},
    {"013", 7, 0},
    {"467", 7, 2},
    // three sides
    {"134", 11, 0},
    {"0134", 8, 0},
    {"1234", 9, 0},
    {"01234", 10, 0},
    {"136", 11, 1},
    {"0136", 8, 1},
    {"1356", 9, 1},
    {"01356", 10, 1},
    {"146", 11, 2},
    {"1467", 8, 2},
    {"1246", 9, 2},
    {"12467", 10, 2},
    {"346", 11, 3},
    {"3467", 8, 3},
    {"3456", 9, 3},
    {"34567", 10, 3},
    // all four
    {"1346", 12, 0},
    {"01346", 13, 0},
    {"12346", 14, 0},
    {"13456", 14, 1},
    {"13467", 13, 2},
    {"012346", 15, 0},
    {"013456", 15, 1},
    {"123467", 15, 2},
    {"134567", 15, 3},
    {"013467", 16, 0},
    {"123456", 17, 0},
    {"0123467", 18, 0},
    {"0134567", 18, 1},
    {"0123456", 19, 0},
    {"1234567", 19, 2},
    {"01234567", 20, 0},
};

constexpr unsigned bit(int number) { return 1u << number; }

constexpr auto kPieceBySet = [] {
    std::array<std::pair<int, int>, 256> pieces{};
    for (const Piece& piece : kPieces) {
        unsigned set = 0;
        // Each digit sets one bit: "14" gives 2 + 16 = 18, the index of its picture.
        for (char number : piece.neighbours) set |= bit(number - '0');
        pieces[set] = {piece.shape, piece.turn};
    }
    return pieces;
}();

// A corner shows only between two sides.
constexpr unsigned withoutLooseCorners(unsigned set)
{
    // Each row names a corner and the two sides next to it. Neighbours 0 and 1 without 3 lose the
    // 0 and are drawn like "1" alone. Only corners are cleared, so the order of the rows doesn't
    // matter.
    constexpr int kCorners[][3] = {{0, 1, 3}, {2, 1, 4}, {5, 3, 6}, {7, 4, 6}};
    for (auto [corner, side, other] : kCorners) {
        if (!(set & bit(side)) || !(set & bit(other))) set &= ~bit(corner);
    }
    return set;
}

}  // namespace

std::pair<int, int> MapData::getTileType(const MapObj* tile)
{
    constexpr int kSteps[][2] = {{-1, -1}, {0, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {0, 1}, {1, 1}};
    neighbours_.clear();
    unsigned set = 0;
    int64_t width = tile->getObjWidth();
    for (int number = 0; number < 8; ++number) {
        auto [cols, rows] = kSteps[number];
        // Neighbours lie a whole tile away: a tile of width 2 at column 5 looks at columns 3 and
        // 7.
        const Cell* cell = cellAt(tile->getCol() + cols * width, tile->getRow() + rows * width);
        // A place outside the town, without a tile or with other art counts as no neighbour.
        if (!cell || !cell->tiled || cell->art != tile->getRes_id()) continue;
        // Loose corners stay in this list, although the picture ignores them.
        neighbours_.push_back(number);
        set |= bit(number);
    }
    return kPieceBySet[withoutLooseCorners(set)];
}

bool MapData::hasNeighbour(int number) const
{
    return std::find(neighbours_.begin(), neighbours_.end(), number) != neighbours_.end();
}
