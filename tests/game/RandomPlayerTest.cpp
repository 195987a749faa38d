#include "kit/RandomPlayer.h"

#include <gtest/gtest.h>

namespace {

using Damage = testkit::RandomPlayer::Damage;
using Options = testkit::RandomPlayer::Options;
using Start = testkit::RandomPlayer::Start;

// Longer runs: build/bin/random_player.
class AtRandom : public testing::TestWithParam<Options> {};

}  // namespace

TEST_P(AtRandom, RandomTapsNeverCrashOrBlockTheGame)
{
    testkit::RandomPlayer player(GetParam());
    EXPECT_EQ(player.play(360), "") << player.commands();
}

INSTANTIATE_TEST_SUITE_P(Seeds, AtRandom,
                         testing::Values(Options{1, Start::New}, Options{2, Start::Returning},
                                         Options{3, Start::Rich}, Options{4, Start::Rich, false},
                                         Options{11, Start::New, false}, Options{12, Start::Returning, false},
                                         Options{5, Start::Rich, true, Damage::Replies},
                                         Options{6, Start::Rich, true, Damage::Files},
                                         Options{7, Start::Rich, true, Damage::Tables}));
