#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "host/server/LocalQuests.h"
#include "players/Farmer.h"
#include "quest/model/THQuest.h"

namespace {

class Regular : public testing::Test {
protected:
    Regular()
    {
        town.setFrameRate(10);
        farmer.skipsRepetition = true;
    }

    testkit::Town town{{1280, 720}, testkit::Town::Villagers::Walking};
    Farmer farmer{town};
};

TEST_F(Regular, FinishesEveryQuestAndUsesEveryFeature)
{
    farmer.playUntil(5);
    farmer.useVault();
    farmer.workAllFieldsAtOnce();
    farmer.playUntil(10);
    farmer.growLandmark();
    farmer.playUntil(20);
    farmer.settleSecondTown();
    farmer.playUntil(25);
    farmer.runThemePark();
    farmer.playUntil(40);
    farmer.sendTrain();
    farmer.comeBack();

    for (auto& quest : local_quests::all()) {
        auto* progress = town.account().part("quests")->dictionary(quest->text("quest"));
        EXPECT_TRUE(local_quests::isWeekly(quest) || progress->integer("status") == THQuest::Rewarded)
            << quest->text("quest");
    }
}

class RegularsWeek : public Regular, public testing::WithParamInterface<int> {};

TEST_P(RegularsWeek, HasMissionsThatCanBeDoneAtTheLevelAtWhichTheyOpen)
{
    farmer.playUntil(5);
    farmer.comeBack(local_quests::endOfWeek() - Clock::now().seconds + GetParam() * 7 * 86400);
    farmer.doWeeklyMissions();
    farmer.comeBack();
}

INSTANTIATE_TEST_SUITE_P(Regular, RegularsWeek, testing::Values(0, 1, 2));

}  // namespace
