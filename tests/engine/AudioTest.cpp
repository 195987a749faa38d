/*
 * Plays click, bell and click in two successive frames; the second click is dropped both times,
 * but a new frame allows it again.
 */
#include "engine/io/Audio.h"

#include <gtest/gtest.h>

#include "kit/Game.h"

using namespace engine;

TEST(Audio, ARepeatWithinOneFrameIsIgnored)
{
    testkit::World world;
    using Heard = std::vector<std::string>;
    for (int frame = 0; frame < 2; ++frame) {
        for (const char* file : {"click.ogg", "bell.ogg", "click.ogg"}) Audio::shared().playEffect(file);
        EXPECT_EQ(world.sounds(), (Heard{"effect click.ogg", "effect bell.ogg"}));
        world.frames(1);
    }
}
