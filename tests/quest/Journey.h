#pragma once

#include <gtest/gtest.h>

#include "data/store/DataManager.h"
#include "host/phone/Phone.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "quest/model/QuestManager.h"
#include "ui/screens/UIManager.h"

// A returning player at home, with the shipped quests, events and trains.
class Journey : public ::testing::Test {
protected:
    void TearDown() override { EXPECT_EQ(town->phone().server.takeRefusals(), std::vector<std::string>()); }

    // Taps the text or picture and waits until the animations have ended.
    void press(const std::string& textOrPicture, float seconds = 0.6f)
    {
        testkit::press(town.game(), textOrPicture, seconds);
    }
    // How often the request was sent since the last call.
    long sent(const std::string& act) { return std::ssize(testkit::sent(town.game(), act)); }
    static THQuest* quest(int id) { return QuestManager::shareInstance()->findQuest(id); }

    testkit::Town town{{960, 640}};
};
