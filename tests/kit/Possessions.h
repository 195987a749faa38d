#pragma once

#include <set>
#include <string>

namespace testkit {

// What the game shows that the player owns, at the moment when this is made: purse, inventory, storage,
// coupons and the town on the screen.
class Possessions {
public:
    Possessions();
    std::string changes() const;  // since then, as "took …; brought …"; "" when there are none

private:
    std::set<std::string> lines_;
};

}  // namespace testkit
