#pragma once

#include <set>
#include <string>

namespace testkit {

// What the player owns according to the game, at the time of construction: purse, inventory, storage, coupons
// and the town on the screen.
class Possessions {
public:
    Possessions();
    // The differences to the current possessions, as "took …; brought …"; "" when there are none.
    std::string changes() const;

private:
    std::set<std::string> lines_;
};

}  // namespace testkit
