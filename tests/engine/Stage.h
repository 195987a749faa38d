#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/scene/Director.h"

// Runs a scene whose frames the test steps. Fails if a test ends with more objects than it began with.
class Stage : public testing::Test {
protected:
    Stage() : living_(engine::Object::living()), scene(engine::make<engine::Scene>())
    {
        engine::Director::renew();
        engine::Director::shared().replaceScene(scene);
    }
    void TearDown() override
    {
        scene = nullptr;
        engine::Director::renew();
        EXPECT_EQ(engine::Object::living(), living_);
    }

    static void frame(float seconds = 1 / 60.0f) { engine::Director::shared().step(seconds); }
    static void frames(int count)
    {
        while (count-- > 0) frame();
    }

private:
    long living_;

protected:
    engine::Ref<engine::Scene> scene;
    std::vector<std::string> told;  // what the test's callbacks recorded, in order
};

using Told = std::vector<std::string>;
