#pragma once

#include <gtest/gtest.h>

#include "data/store/DataManager.h"
#include "kit/Town.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

// A town with its first three villagers. One wants to talk, one wants a pat and one wants wheat.
class Villagers : public ::testing::Test {
protected:
    static constexpr const char *kLena = "700002", *kOskar = "700003", *kToby = "700004", *kAmelia = "700005";
    static constexpr int kWheat = 10002, kFlowerPot = 610, kBench = 611, kRoses = 318, kRoadRow = 8;

    static Villager* villager(const std::string& id)
    {
        for (auto& one : villagerManager()->getVillagers()) {
            if (one->getVillagerId() == id) return one;
        }
        return nullptr;
    }
    static Point tileOf(const std::string& id)
    {
        return uiManager()->getLocationByTileInfo(villager(id)->getPosition());
    }
    static int walking() { return int(villagerManager()->getVillagers().size()); }

    // Places a villager alone on a tile in the middle of the screen. Returns the villager's pixel.
    Point single(const std::string& id, Point tile = {12, kRoadRow})
    {
        for (auto& one : villagerManager()->getVillagers()) {
            one->setLocOnTile(one->getVillagerId() == id ? tile : Point{-20, -20});
            uiManager()->villagerZOrder(one.get());
            one->waiting();
        }
        town.look(tile.x, tile.y);
        town->step(0.6f);
        Point at = villager(id)->convertToWorldSpace({0, 10});
        return {at.x, 720 - at.y};
    }
    void tap(const std::string& id)
    {
        Point at = single(id, {1, 21});  // no other bubble covers this tile
        town->tap(at.x, at.y);
        town->step(0.5f);
    }
    // Restarts the game without the day's visitor, whose card would hide a wish.
    void restartUnvisited()
    {
        town.account().spendDaily("touch", 1);
        town.restart();
    }
    int64_t atServer(const char* currency) { return town.account().has(currency); }

    testkit::Town town{{1280, 720}, testkit::Town::Villagers::Walking};
};
