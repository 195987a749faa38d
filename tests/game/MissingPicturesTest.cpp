#include <gtest/gtest.h>

#include "host/phone/Phone.h"
#include "kit/Damage.h"
#include "kit/Game.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

class TownWithout : public testkit::Game {
public:
    explicit TownWithout(const std::string& pictures)
    {
        skipUnpacking();
        testkit::damageFiles(folder() + "assets", pictures, 100, std::mt19937());
        EXPECT_TRUE(launchToTown());
        step(1);
    }
};

}  // namespace

TEST(MissingPictures, TheTownStandsWhereItDoesWithItsScenery)
{
    auto placeWithout = [](const char* picture) {
        TownWithout game(picture);
        return uiManager()->getTownScene()->getFdLayer()->getPosition();
    };
    EXPECT_EQ(placeWithout("1001.png"), placeWithout("nothing"));
}

TEST(MissingPictures, BackClosesAPageOfThePhone)
{
    TownWithout game("btnOk");
    game.phone().platform.showPage("A page");
    ASSERT_TRUE(game.shows("A page"));
    game.back();
    EXPECT_FALSE(game.shows("A page"));
}

TEST(MissingPictures, ARewardWithoutItsButtonGoesByItself)
{
    TownWithout game("btnOk");
    uiManager()->showVisitComplete(1, 0, "Ida", "");
    game.step(2);
    ASSERT_TRUE(uiManager()->getGetItemPanel());
    game.step(3);
    EXPECT_FALSE(uiManager()->getGetItemPanel());
}
