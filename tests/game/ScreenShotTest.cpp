/*
 * Captures a town to the album and checks the platform commands sent, the size of the saved
 * picture and that the camera stays where it was. The expected size is worked out with
 * getScaleFactor, which the second test checks on its own with plain numbers.
 */
#include "game/flow/ScreenShot.h"

#include <gtest/gtest.h>

#include "engine/graphics/Image.h"
#include "kit/Game.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

TEST(ScreenShot, ShowsTheWholeTownAndLeavesTheCameraAlone)
{
    testkit::Game game({1280, 720});
    EXPECT_EQ(ScreenShot::captureToAlbum(false), "") << "there is no town yet";
    ASSERT_TRUE(game.launchToTown());
    auto* town = uiManager()->getTownScene();
    auto* camera = town->getBgLayer();
    // The camera leaves its starting place first, so that a capture which resets it would be
    // noticed.
    camera->setMove(camera->getPosition(), {-40, -30});
    const Point position = camera->getPosition();
    const float scale = camera->getScale();
    // Drops the commands of the launch, so that the list compared below holds only those of the
    // capture.
    game.commands();

    const std::string path = ScreenShot::captureToAlbum(false);
    EXPECT_TRUE(path.starts_with(game.folder() + "pictures/tovak/Tillhaven/")) << path;
    EXPECT_TRUE(path.ends_with(".jpg")) << path;
    const std::vector<std::string> expected = {
        "album_show_dialog", "common_get_sdcard_directory",
        formatText("common_mkdir \"%s\"", path.substr(0, path.rfind('/') + 1)),
        formatText("album_save \"%s\"", path), "album_close_dialog"};
    EXPECT_EQ(game.commands(), expected);
    EXPECT_EQ(camera->getPosition(), position);
    EXPECT_EQ(camera->getScale(), scale);

    auto picture = make<Image>(path);
    ASSERT_TRUE(picture);
    const Size map = town->getTileLayer()->unscaledMapSize();
    const Size whole = {map.width + 460, map.height + 780};
    const float factor = ScreenShot::getScaleFactor(whole);
    EXPECT_EQ(picture->width(), int(whole.width * factor));
    EXPECT_EQ(picture->height(), int(whole.height * factor));
}

TEST(ScreenShot, LargeTownsAreDrawnSmaller)
{
    // The longer side decides: 3000 is brought down to 2048, a factor of about 0.68, while 1500
    // fits and keeps the factor 1.
    EXPECT_FLOAT_EQ(ScreenShot::getScaleFactor({1000, 3000}), 2048 / 3000.0f);
    EXPECT_EQ(ScreenShot::getScaleFactor({1500, 1000}), 1);
}
