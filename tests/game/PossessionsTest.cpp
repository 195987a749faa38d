#include "kit/Possessions.h"

#include <gtest/gtest.h>

#include "kit/Town.h"

using testkit::differencesFromServer;
using testkit::Town;

// The random player relies on it: a comparison that overlooks something would find every play clean.
TEST(Possessions, TellWhatTheServerHasOtherwise)
{
    Town town;
    ASSERT_TRUE(town->isQuiet());
    EXPECT_EQ(differencesFromServer(town.game()), "");

    constexpr int kCorn = 1, kBench = 665;
    town.set("gold", 77).put("inven", kCorn, 3).put("storage", kBench, 1).add(kBench, 2, 2);
    const std::string differences = differencesFromServer(town.game());
    for (const char* thing : {"in the records ", "gold: 77, now ", "goods 1: 3, now none", "stored 665",
                              "object 5", "on the screen gold: 77"})
        EXPECT_TRUE(engine::contains(differences, thing)) << thing << " isn't in " << differences;
}
