/*
 * Lets a random player tap through the game and expects that it neither crashes nor gets stuck.
 * Each set of options is a test of its own.
 */
#include "kit/RandomPlayer.h"

#include <gtest/gtest.h>

namespace {

using Damage = testkit::RandomPlayer::Damage;
using Options = testkit::RandomPlayer::Options;
using Start = testkit::RandomPlayer::Start;
using Trouble = testkit::RandomPlayer::Trouble;

// Longer runs: build/bin/random_player.
class AtRandom : public testing::TestWithParam<Options> {};

}  // namespace

TEST_P(AtRandom, RandomTapsNeverCrashOrBlockTheGame)
{
    testkit::RandomPlayer player(GetParam());
    // An empty text means that the run went well; otherwise the player's commands are printed with
    // it.
    EXPECT_EQ(player.play(360), "") << player.commands();
}

// Each kind of trouble and damage has a run of its own, so a failure points to its cause.
INSTANTIATE_TEST_SUITE_P(
    Seeds, AtRandom,
    testing::Values(Options{4, Start::Rich}, Options{11, Start::New}, Options{12, Start::Returning},
                    Options{21, Start::Rich, {Trouble::Fingers}},
                    Options{28, Start::New, {Trouble::Refusals}}, Options{23, Start::New, {Trouble::Line}},
                    Options{24, Start::Rich, {Trouble::Store}},
                    Options{25, Start::Returning, {Trouble::Clock}},
                    Options{26, Start::Returning, {Trouble::Away}},
                    Options{5, Start::Rich, {}, Damage::Replies}, Options{6, Start::Rich, {}, Damage::Files},
                    Options{7, Start::Rich, {}, Damage::Tables}));
