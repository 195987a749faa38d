/*
 * Gives tests a running town with helpers that tap, visit neighbours and read what an object
 * shows. The helpers work on the one town of the fixture, so their order within a test matters.
 */
#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "game/flow/GameManager.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

// Base of tests that use the objects of the first town by taps.
class ObjectJourney : public testing::Test {
protected:
    static constexpr int kMinute = 60, kHour = 3600, kDay = 24 * kHour;

    static std::string pictureOf(const TillhavenObject* object)
    {
        if (!object || !object->getBody()) return {};
        std::string file = object->getBody()->describe();
        // Turns "a/b/mill_1.png" into "mill_1". Without a slash, rfind gives npos, and npos + 1 is
        // 0, so nothing is cut off.
        file.erase(0, file.rfind('/') + 1);
        return file.substr(0, file.find('.'));
    }
    static int stateOf(const TillhavenObject* object) { return object->getMapObj()->getState(); }
    static int goods(int id) { return dataManager()->existItemInInven(std::to_string(id)); }
    static bool partsMove(const TillhavenObject* object)
    {
        Node* parts = object->getChild<SpriteBatch>(103);
        // Looks at the first part only, and a missing or empty batch counts as standing still.
        return parts && parts->getChildrenCount() > 0 && parts->getChildren().front()->isActive();
    }

    void press(const std::string& textOrPicture, float seconds = 0.6f)
    {
        testkit::press(town.game(), textOrPicture, seconds);
    }
    bool heard(const std::string& sound)
    {
        return std::ranges::any_of(town->sounds(), [&](auto& played) { return contains(played, sound); });
    }
    void visit(const std::string& neighbour)
    {
        // The mode and the neighbour are set before the town is shown, and three seconds are left
        // for it to appear.
        uiManager()->setMenuMode(MenuMode::kFriendTown);
        dataManager()->setFriendSeq(neighbour);
        gameManager()->showFriendTown(neighbour);
        town->step(3);
    }
    // The highest number of the draw, which loses unless the chance is 100%.
    void noLuck() { town->setRandom({999'999}); }

    testkit::Town town;
};
