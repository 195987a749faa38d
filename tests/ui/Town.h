#pragma once

#include <gtest/gtest.h>

#include "game/bridge/PlatformSide.h"
#include "kit/Player.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

// A phone that only records the commands that it gets.
class QuietPhone : public PlatformSide {
public:
    QuietPhone() { use(this); }
    ~QuietPhone() override { use(nullptr); }
    void code(int, int, const std::string&, const std::string&) override {}
    bool command(const PlatformCommand& command) override
    {
        commands.push_back(command);
        return true;
    }
    std::string askText(const PlatformCommand&) override { return {}; }
    int askNumber(const PlatformCommand&) override { return 0; }
    bool request(const std::string&, const std::string&, const std::string&) override { return true; }
    int count(const std::string& name) const
    {
        return static_cast<int>(
            std::count_if(commands.begin(), commands.end(), [&](auto& c) { return c.name == name; }));
    }

    std::vector<PlatformCommand> commands;
};

// Starts the game with the player's own town and no open window.
class Town : public testing::Test, public testkit::Player {
protected:
    Town()
    {
        login();
        enter();
    }
    // Steps until the town has been built and its loading scene has closed.
    void enter()
    {
        ui().loadTownScene(false, 0);
        step();
        ui().loadTownData();
        for (int frame = 0; ui().hasLoadingScene() && frame < 100; ++frame) step();
        ASSERT_FALSE(ui().hasLoadingScene());
    }
    static UIManager& ui() { return *uiManager(); }

    QuietPhone phone;
};
