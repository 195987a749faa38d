#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "host/server/LocalQuests.h"
#include "players/Farmer.h"
#include "quest/model/THQuest.h"

namespace {

using Acts = std::set<std::string>;

struct Feature {
    int level;  // the level at which the player uses the feature
    const char* name;
    void (Farmer::*taps)();
};

// The features are shared between two players, so that their tests can run in parallel. Each player earns
// everything that it spends.
constexpr Feature kEarlyFeatures[] = {
    {3, "passing a task", &Farmer::passTaskForCash},
    {5, "the vault", &Farmer::useVault},
    {5, "all fields at once", &Farmer::workAllFieldsAtOnce},
    {5, "villagers", &Farmer::meetVillagers},
    {5, "offers", &Farmer::takeOffers},
    {6, "a better bakery", &Farmer::improveAndHurryBakery},
    {6, "stays as a guest", &Farmer::stayWithFriends},
    {6, "stays as a host", &Farmer::hostGuests},
    {7, "the guest book", &Farmer::keepGuestBook},
    {7, "photos", &Farmer::keepPhotos},
    {7, "gifts", &Farmer::sendGifts},
    {8, "the storage", &Farmer::useStorage},
    {8, "friends", &Farmer::sortFriends},
    {8, "invitations", &Farmer::inviteContacts},
    {9, "proposing", &Farmer::proposeAndPart},
    {9, "being proposed to", &Farmer::acceptProposal},
    {10, "boxes", &Farmer::openBoxes},
    {10, "the trade shop", &Farmer::trade},
    {12, "coupons", &Farmer::useCoupons},
    {12, "the wardrobe", &Farmer::dressVillager},
    {14, "scenery", &Farmer::changeScenery},
    {14, "the club", &Farmer::joinClub},
    {15, "the stall", &Farmer::keepStall},
    {15, "another language", &Farmer::changeLanguage},
};

constexpr Feature kLateFeatures[] = {
    {8, "more fields", &Farmer::addFields},
    {16, "yet more fields", &Farmer::addFields},
    {20, "the second town", &Farmer::settleSecondTown},
    {22, "the landmark", &Farmer::growLandmark},
    {25, "the theme park", &Farmer::runThemePark},
    {30, "house skins", &Farmer::changeHouseSkin},
    {36, "cooking in a hurry", &Farmer::cookInAHurry},
    {40, "the train", &Farmer::sendTrain},
};

// The first player's game sends every act of the server, except for those in these two lists.
const Acts kLateActs = {
    "openMultiTown",      "setcraftingitem",    "buyHomeTheme",         "changeHomeTheme",
    "buyRecipe",          "buyStuff",           "requestCook",          "instantCook",
    "completecook",       "openTrainQuestSlot", "setTrainQuestArticle", "setTrainQuestComplete",
    "setTrainQuestReward"};
const Acts kNoPartOfPlay = {
    // Acts of a new player, and changes of the account
    "checkNick", "checkuserseq", "setNewProfile", "setTutorialComplete", "getpolicy", "chkauthchange",
    "setLogOut", "setwithdrawal",
    // Acts after a failed purchase, or after a town was repaired
    "andBuyCancel", "andBackEndBuy", "getAndTid", "recovery",
    // Acts that need data that the game doesn't ship: more than a page of friends, a coupon with a picture
    "getFriends", "getFollower", "delcoupon",
    // Acts that no button sends
    "SeeCoupleNoti", "andGiftCash", "buyrandombox", "extendItems", "getguestkey", "setreviewreward"};

class Regular : public testing::Test {
protected:
    Regular() { town.setFrameRate(10); }

    void use(std::span<const Feature> features)
    {
        for (auto& [level, name, taps] : features) {
            farmer.playUntil(level);
            farmer.use(name, taps);
        }
    }

    testkit::Town town{{1280, 720}, testkit::Town::Villagers::Walking};
    Farmer farmer{town};
};

TEST_F(Regular, EveryFeatureOfTheFirstLevelsWorksByTaps)
{
    use(kEarlyFeatures);
    for (auto& act : farmer.actsNeverAsked())
        EXPECT_TRUE(kLateActs.contains(act) || kNoPartOfPlay.contains(act)) << "no feature asks for " << act;
}

TEST_F(Regular, EveryQuestCanBeFinishedAndTheLaterFeaturesWork)
{
    use(kLateFeatures);
    for (auto& act : farmer.actsNeverAsked())
        EXPECT_FALSE(kLateActs.contains(act)) << "no feature asks for " << act;
    for (auto& quest : local_quests::all()) {
        auto* progress = town.account().part("quests")->dictionary(quest->text("quest"));
        EXPECT_TRUE(local_quests::isWeekly(quest) || progress->integer("status") == THQuest::Rewarded)
            << quest->text("quest");
    }
}

class RegularsWeek : public Regular, public testing::WithParamInterface<int> {};

TEST_P(RegularsWeek, WeeklyMissionsCanBeFinishedAtTheLevelAtWhichTheyOpen)
{
    farmer.playUntil(5);
    farmer.comeBack(local_quests::endOfWeek() - Clock::now().seconds + GetParam() * 7 * 86400);
    farmer.doWeeklyMissions();
    farmer.comeBack();
}

INSTANTIATE_TEST_SUITE_P(Regular, RegularsWeek, testing::Values(0, 1, 2));

}  // namespace
