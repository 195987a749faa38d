#include "host/desktop/DemoScene.h"

#include <gtest/gtest.h>

#include "engine/scene/Director.h"
#include "kit/Game.h"

// It takes its pictures out of the app package, so it also tells when that lacks something.
TEST(DemoScene, ShowsTheLandAndCountsTaps)
{
    testkit::World world;
    engine::Director::shared().replaceScene(makeDemoScene());
    world.step(0.5f);
    EXPECT_TRUE(world.shows("1101_60"));
    EXPECT_TRUE(world.shows("100_1"));
    EXPECT_TRUE(world.tap("notifSelect_btnOk_D"));
    EXPECT_TRUE(world.tap("notifSelect_btnOk_D"));
    EXPECT_TRUE(world.shows("2"));
}
