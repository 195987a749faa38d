/*
 * Draws the neighbours' gardens as text and converts the drawings into lists of objects with
 * positions. A style number selects one of three plans, tilesOf() splits it into single characters
 * with their column and row, and neighbourGarden() translates each character into an object id.
 * The tile marked as the favourite is the exception: its id comes from the caller, so neighbours
 * with the same plan can still have different gardens. The plans and the id table are constant,
 * and each call builds a new list.
 */
#include "host/server/LocalTownPlans.h"

#include <map>

namespace {

// "_" is reserved for the house, the fields and the buildings; "+" is covered by a larger object.
constexpr std::string_view kFlowerGarden[] = {
    ".C.L..C..P..L..C..L..C.P",  //
    "L..........############.",  //
    "..++..rvd...__________..",  //
    "C.+R........__________.L",  //
    ".....___.++.________.hh.",  //
    ".rr..___.+W.________.w..",  //
    "Lvv..___...:............",  //
    ".dd...:..*.:.*..i.*...1.",  //
    "========================",  //
    ".FFF.i:.*:.rr.p.:.i..FF.",  //
    "......:.v:.____.:..__..C",  //
    "C++..___v:.____r:..__...",  //
    ".+U..___v:.____r:..__..r",  //
    ".....___b:.____r:..__..v",  //
    ".u..:::::::.____:::::..d",  //
    "L....___.:1.____.:.....L",  //
    ".++..___.:..____.:___...",  //
    ".+l..___.:2.____.:___.++",  //
    "......::::::::::::___.+N",  //
    "C.____..d___r.:.........",  //
    "..____..d___r.:.++..__.r",  //
    ".g......d___r.:.+O..__.v",  //
    "L..rvd......3.:........d",  //
    ".C.FFFF..FFFF.:.FFFF.rv.",  //
};
constexpr std::string_view kVillageStreet[] = {
    ".P.L.P..L..P..L..P..L.P.",  //
    "P..........SSSSSSSSSSSS.",  //
    ".+++....++..__________..",  //
    "L+++....+j..__________.P",  //
    ".++I.___....________.t..",  //
    ".....___++..________.hh.",  //
    "P.++.___+n.=............",  //
    "..+a..=.i*.=y*..i.*.m.c.",  //
    "========================",  //
    ".i*.b.=.i=.p.p..=.i*.HH.",  //
    ".++...=..=.____.=..__..L",  //
    "L+e..___.=.____1=..__...",  //
    ".....___d=.____p=..__..o",  //
    ".++..___d=.____1=..__...",  //
    ".+q.=======.____=====..P",  //
    "P....___.=i.____.=......",  //
    ".++..___.=..____.=___.++",  //
    ".+l..___.=b.____.=___.+W",  //
    "......============___...",  //
    "L.____..p___p.=i........",  //
    "..____...___..=.++..__.A",  //
    "P.......p___p.=.+O..__..",  //
    "..o..A......y.=........d",  //
    ".L.SSSS..SSSS.=.SSSS.dd.",  //
};
constexpr std::string_view kPark[] = {
    ".P.P.A..P..L..P..A..P.L.",  //
    "P..........ffffffffffff.",  //
    "..++....++..__________..",  //
    "A.+X....+U..__________.P",  //
    ".....___..u.________.s..",  //
    ".++..___o...________.hw.",  //
    "P+U..___...-............",  //
    "...o..-..*.-.*..k.*...o.",  //
    "========================",  //
    ".++..i-.*-.d.d..-.i..dd.",  //
    ".+G...-..-.____.-..__..P",  //
    "P....___r-.____v-..__...",  //
    ".++..___r-.____v-..__..o",  //
    ".+D..___b-.____v-..__...",  //
    "....-------.____-----..A",  //
    "A....___.-o.____.-......",  //
    ".++..___.-..____.-___.++",  //
    ".+N..___.-u.____.-___.+U",  //
    "...x..------------___...",  //
    "P.____..d___o.-.......u.",  //
    "..____..o___..-.++..__..",  //
    "L.......d___r.-.+U..__.o",  //
    "..o.g.......b.-...o....r",  //
    ".P.ffff..ffff.-.ffff.vv.",  //
};
// The order gives the style numbers: 0 is the flower garden, 1 the village street and 2 the park.
// A new plan at the end changes the divisor, and with it the garden that styles above 2 receive.
constexpr TownPlan kGardens[] = {kFlowerGarden, kVillageStreet, kPark};

// Stands four or five times in each plan. It has no entry in kObjectIds, because its id differs
// from neighbour to neighbour.
constexpr char kFavourite = '*';
// A character without an entry here places nothing. In these plans that is so for ".", "_" and
// "+", while a new sign must be added here before it becomes visible. Upper and lower case are
// different keys: 'P' is 625 and 'p' is 610.
const std::map<char, int> kObjectIds = {
    {'=', 701},  {':', 702},  {'-', 703}, {'f', 618}, {'#', 619}, {'F', 615}, {'H', 616}, {'S', 617},
    {'P', 625},  {'L', 626},  {'C', 627}, {'A', 628}, {'o', 629}, {'r', 318}, {'v', 613}, {'d', 614},
    {'p', 610},  {'b', 611},  {'i', 601}, {'m', 602}, {'s', 603}, {'h', 604}, {'w', 605}, {'g', 606},
    {'u', 2406}, {'k', 2407}, {'x', 609}, {'1', 621}, {'2', 622}, {'3', 623}, {'y', 654}, {'t', 651},
    {'c', 652},  {'N', 637},  {'G', 633}, {'D', 634}, {'R', 635}, {'X', 636}, {'U', 638}, {'W', 632},
    {'O', 631},  {'a', 639},  {'e', 640}, {'j', 641}, {'l', 642}, {'n', 643}, {'q', 644}, {'I', 645}};

}  // namespace

std::vector<PlanTile> tilesOf(TownPlan plan)
{
    std::vector<PlanTile> tiles;
    // Both counters start at 0 in the upper left corner of the drawing. Blank tiles are returned
    // too, so a caller sees the reserved places as well as the objects.
    for (int row = 0; std::string_view line : plan) {
        for (int column = 0; char sign : line) tiles.push_back({sign, column++, row});
        ++row;
    }
    return tiles;
}

std::vector<GardenObject> neighbourGarden(int style, int favourite)
{
    std::vector<GardenObject> objects;
    // For example, the "R" in the fourth line of kFlowerGarden is the tile {'R', 3, 3} and becomes
    // the object {635, 3, 3}. Style 4 gives 4 % 3 = 1, the village street; a negative style turns
    // into a large unsigned number and so also selects an existing plan. The names in brackets are
    // bound by position and must follow the order of the members of PlanTile.
    for (auto [sign, column, row] : tilesOf(kGardens[size_t(style) % std::size(kGardens)])) {
        if (sign == kFavourite)
            objects.push_back({favourite, column, row});
        else if (auto id = kObjectIds.find(sign); id != kObjectIds.end())
            objects.push_back({id->second, column, row});
    }
    return objects;
}
