#include "kit/RandomPlayer.h"

#include <gtest/gtest.h>

namespace {

using Start = testkit::RandomPlayer::Start;

// Longer runs: build/bin/random_player.
class AtRandom : public testing::TestWithParam<testkit::RandomPlayer::Options> {};

}  // namespace

TEST_P(AtRandom, NeverACrashOrADeadScreen)
{
    testkit::RandomPlayer player(GetParam());
    EXPECT_EQ(player.play(360), "") << player.commands();
}

INSTANTIATE_TEST_SUITE_P(Seeds, AtRandom,
                         testing::Values(testkit::RandomPlayer::Options{1, Start::New},
                                         testkit::RandomPlayer::Options{2, Start::Returning},
                                         testkit::RandomPlayer::Options{3, Start::Rich},
                                         testkit::RandomPlayer::Options{4, Start::Rich, false}));
