/*
 * Damages chosen pictures before the launch and checks that the town and its windows remain
 * usable. TownWithout does the damage and the launch in its constructor, so a test begins in a
 * running town and goes straight to the window whose picture is affected.
 */
#include <gtest/gtest.h>

#include "engine/io/Files.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "host/phone/Phone.h"
#include "kit/Damage.h"
#include "kit/Game.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

class TownWithout : public testkit::Game {
public:
    // The order matters: the files must be damaged before the launch reads them, and unpacking is
    // skipped beforehand. The generator has its default seed, so every run does the same damage.
    explicit TownWithout(const std::string& pictures)
    {
        skipUnpacking();
        testkit::damageFiles(folder() + "assets", pictures, 100, std::mt19937());
        EXPECT_TRUE(launchToTown());
        step(1);
    }
};

}  // namespace

TEST(MissingPictures, WithoutSceneryAndGroundTheTownKeepsItsPosition)
{
    // The game ends with the lambda, so the three towns compared below never run at the same time.
    auto placeWithout = [](const char* picture) {
        TownWithout game(picture);
        return uiManager()->getTownScene()->getFdLayer()->getPosition();
    };
    const Point usual = placeWithout("nothing");
    EXPECT_EQ(placeWithout("1001.png"), usual);
    EXPECT_EQ(placeWithout("_tiles.png"), usual);  // the tile map's picture
}

TEST(MissingPictures, TheBackKeyClosesAWebPageOfThePhone)
{
    TownWithout game("btnOk");
    game.phone().platform.showPage("A page");
    ASSERT_TRUE(game.shows("A page"));
    game.back();
    EXPECT_FALSE(game.shows("A page"));
}

// Nothing is tapped: the window is open after two seconds and has to be gone three seconds later.
TEST(MissingPictures, ARewardWindowWithoutItsButtonClosesByItself)
{
    TownWithout game("btnOk");
    uiManager()->showVisitComplete(1, 0, "Ida", "");
    game.step(2);
    ASSERT_TRUE(uiManager()->getGetItemPanel());
    game.step(3);
    EXPECT_FALSE(uiManager()->getGetItemPanel());
}

TEST(MissingPictures, ACutFileDoesNotHideTheAppsOwnStartButton)
{
    TownWithout game("nothing");
    // Both states of the button are cut down to the first four bytes of a PNG file, so the files
    // exist but hold no picture.
    for (const char* file : {"assets/StartHold_btnStart_D@2x.png", "assets/StartHold_btnStart_P@2x.png"}) {
        Files::shared().remove(game.folder() + file);
        game.writeFile(file, "\x89PNG");
    }
    platformManager()->platformAuthWithType(LoginReason::kAfterLoginError, false);
    game.step(1);
    EXPECT_TRUE(game.tap("StartHold_btnStart_D"));
    EXPECT_TRUE(game.waitFor([] { return !platformManager()->getPlatFormView(); }));
}

TEST(MissingPictures, AButtonWithOnlyItsPressedPictureStillWorks)
{
    TownWithout game("option_btnLang_D");
    uiManager()->showOptionView(true, "", "");
    game.step(1);
    // Only the normal picture is damaged, so the button is found by the name of its pressed one.
    EXPECT_TRUE(game.tap("option_btnLang_P"));
    game.step(1);
    EXPECT_TRUE(game.shows("language_btnKor_D"));
}
