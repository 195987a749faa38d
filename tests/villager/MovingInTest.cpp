#include "Villagers.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "restaurant/model/CookManager.h"
#include "town/objects/TillhavenObject.h"

// Amelia comes to a town with a bench, two rose beds and a road.

namespace {

class MovingIn : public Villagers {
protected:
    void place(int id)
    {
        town.look(3, 17);
        uiManager()->placeShopItem(MapObj::mapObjWithID(id).get());
        town.object(id)->placeOK();
        uiManager()->releaseEditMode();
        town->step(1);
    }
    void store(int id)
    {
        userState()->addItemToStorage(town.object(id));
        userState()->fireAll();
        town->step(1);
    }
    static bool isMet() { return villagerManager()->isVillagerAlbum(kAmelia) == MetState::kOn; }
};

TEST_F(MovingIn, ANewVillagerIsWelcomedHelpsInTheRestaurantAndStays)
{
    town.set("lv", 10).set("gold", 9999).add(kRoses, 10, 20).add(kRoses, 14, 20).restart();
    EXPECT_FALSE(isMet());
    place(kBench);
    EXPECT_TRUE(uiManager()->isOpen(Window::GetItem));
    EXPECT_TRUE(isMet());
    EXPECT_TRUE(cookManager()->hasVillager(kAmelia));

    town.closeWindows();
    store(kBench);
    town.restart();
    EXPECT_TRUE(isMet());
    EXPECT_NE(villager(kAmelia), nullptr);
}

TEST_F(MovingIn, OnlyObjectsInTheTownCount)
{
    town.put("storage", kBench, 1).set("lv", 10).set("gold", 9999);
    town.add(kBench, 10, 20).add(kRoses, 14, 20).restart();
    store(kRoses);
    place(kRoses);
    EXPECT_FALSE(isMet()) << "it is still the only rose bed";
    userState()->sellStorageItem(dataManager()->getStorageData(kBench, 0), 1);
    place(kRoses);
    EXPECT_TRUE(isMet()) << "the sold bench wasn't the one in the town";
}

}  // namespace
