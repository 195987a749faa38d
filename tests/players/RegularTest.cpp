#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/Clock.h"
#include "host/server/LocalQuests.h"
#include "kit/Folders.h"
#include "players/Farmer.h"
#include "quest/model/THQuest.h"

namespace {

using Acts = std::set<std::string>;

struct Feature {
    int level;  // the level at which the player uses the feature
    const char* name;
    void (Farmer::*taps)();
};

// The features and quests are shared between four players, so that their tests can run in parallel. Each
// player earns everything that it spends.
constexpr Feature kFirstFeatures[] = {
    {3, "passing a task", &Farmer::passTaskForCash},
    {5, "the vault", &Farmer::useVault},
    {5, "all fields at once", &Farmer::workAllFieldsAtOnce},
    {5, "villagers", &Farmer::meetVillagers},
    {6, "a better bakery", &Farmer::improveAndHurryBakery},
    {6, "stays as a guest", &Farmer::stayWithFriends},
    {6, "stays as a host", &Farmer::hostGuests},
    {7, "the guest book", &Farmer::keepGuestBook},
    {7, "photos", &Farmer::keepPhotos},
    {7, "gifts", &Farmer::sendGifts},
    {8, "the storage", &Farmer::useStorage},
    {8, "friends", &Farmer::sortFriends},
    {8, "offers", &Farmer::takeOffers},
};

constexpr Feature kNextFeatures[] = {
    {9, "invitations", &Farmer::inviteContacts},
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

constexpr Feature kGrowth[] = {
    {8, "more fields", &Farmer::addFields},
    {16, "yet more fields", &Farmer::addFields},
    {20, "the second town", &Farmer::settleNextTown},
};

constexpr int kSavedLevel = 20;  // the saved player has completed the quests up to this level, and no others
constexpr int kLastLevel = 1000;
constexpr Feature kLateFeatures[] = {
    {20, "the fields as they were left", &Farmer::workAllFieldsAtOnce},
    {20, "the third town", &Farmer::settleNextTown},
    {22, "the landmark", &Farmer::growLandmark},
    {25, "the theme park", &Farmer::runThemePark},
    {30, "house skins", &Farmer::changeHouseSkin},
    {36, "cooking in a hurry", &Farmer::cookInAHurry},
    {40, "the train", &Farmer::sendTrain},
};

// The first player's game sends every act of the server, except for those in these lists.
const Acts kNextActs = {
    // The messenger's friends, and partners
    "addKakaoFriend2", "inviteKakaoFriend", "getfarmstayinvitedlist", "setfarmstayinvitedlist",
    "getCoupleInfo", "requestCouple", "Acceptcouple", "CancelCouple",
    // Shops and the market
    "getpkgboxlist", "buypkgbox", "buyrandombox2", "buyTradeItem", "buycoupon", "setcoupon", "buymarketslot",
    "buymarketsearchticket", "getmarketsearch", "getmarketseller", "invitemarket", "cancelmarket",
    // Looks
    "buyCloth", "changeCloth", "sellCloth", "changeBG", "changeTile", "setLanguage", "villagerOnOff"};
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
    explicit Regular(std::unique_ptr<testkit::Game> saved = nullptr)
        : town(saved ? testkit::Town(std::move(saved))
                     : testkit::Town({1280, 720}, testkit::Town::Villagers::Walking))
    {
        town.setFrameRate(10);
    }

    void use(std::span<const Feature> features)
    {
        for (auto& [level, name, taps] : features) {
            farmer.playUntil(level);
            farmer.use(name, taps);
        }
    }

    void expectAsked(const Acts& acts) const
    {
        for (auto& act : farmer.actsNeverAsked())
            EXPECT_FALSE(acts.contains(act)) << "no feature asks for " << act;
    }

    // The quests that the player has or hasn't completed, without the weekly missions.
    std::string quests(bool completed, int firstLevel, int lastLevel) const
    {
        std::string found;
        for (auto& quest : local_quests::all()) {
            const int level = quest->integer("level");
            if (local_quests::isWeekly(quest) || level < firstLevel || level > lastLevel) continue;
            auto* progress = town.account().part("quests")->dictionary(quest->text("quest"));
            const bool isCompleted = progress && progress->integer("status") == THQuest::Rewarded;
            if (isCompleted == completed) found += quest->text("quest") + " ";
        }
        return found;
    }

    testkit::Town town;
    Farmer farmer{town};
};

// Starts from the folder of a player who has completed the quests of the first levels.
class SavedRegular : public Regular {
protected:
    SavedRegular() : Regular(savedGame()) {}

private:
    static std::unique_ptr<testkit::Game> savedGame()
    {
        constexpr int64_t kAnHourLater = 1715600969;  // before the crops wither
        const std::string folder = testkit::emptyFolder();
        std::filesystem::copy(testkit::sourceFolder() + "/tests/players/returning/server", folder + "server");
        auto game = std::make_unique<testkit::Game>(Size{1280, 720}, folder);
        game->setClock(kAnHourLater);
        if (!game->launchToTown()) throw std::runtime_error("the saved town didn't load");
        return game;
    }
};

TEST_F(Regular, EveryFeatureUpToLevelEightWorksByTaps)
{
    use(kFirstFeatures);
    for (auto& act : farmer.actsNeverAsked()) {
        EXPECT_TRUE(kNextActs.contains(act) || kLateActs.contains(act) || kNoPartOfPlay.contains(act))
            << "no feature asks for " << act;
    }
}

TEST_F(Regular, EveryFeatureFromLevelNineToFifteenWorksByTaps)
{
    use(kNextFeatures);
    expectAsked(kNextActs);
}

TEST_F(Regular, EveryQuestOfTheFirstTwentyLevelsCanBeFinished)
{
    use(kGrowth);
    EXPECT_EQ(quests(false, 1, kSavedLevel), "");
}

TEST_F(SavedRegular, EveryLaterQuestCanBeFinishedAndTheLaterFeaturesWork)
{
    EXPECT_EQ(quests(true, kSavedLevel + 1, kLastLevel), "") << "no test would complete them";
    farmer.comeBack();
    use(kLateFeatures);
    EXPECT_EQ(quests(false, 1, kLastLevel), "");
    expectAsked(kLateActs);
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
