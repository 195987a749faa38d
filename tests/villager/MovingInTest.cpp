/*
 * Checks how placing, storing and selling objects decides whether a new villager moves in. The
 * helpers put a shop item on the map, or an object into storage, and let a second pass, after
 * which the tests look at windows, the album and the restaurant. Each test starts with one flower
 * pot in the town, so a second one completes Amelia's wish.
 */
#include "Villagers.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "restaurant/model/CookManager.h"
#include "town/objects/TillhavenObject.h"

// Amelia comes to a town with a bench, two rose beds and two flower pots. A new town has all but the pots.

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
    town.set("lv", 10).set("gold", 9999).add(kFlowerPot, 1, 15).restart();
    EXPECT_FALSE(isMet());
    place(kFlowerPot);
    EXPECT_TRUE(uiManager()->isOpen(Window::GetItem));
    EXPECT_TRUE(isMet());
    EXPECT_TRUE(cookManager()->hasVillager(kAmelia));

    town.closeWindows();
    store(kFlowerPot);
    // The pot is in storage by now, so this restart shows that a villager who was met stays
    // without the wanted objects.
    town.restart();
    EXPECT_TRUE(isMet());
    EXPECT_NE(villager(kAmelia), nullptr);
}

TEST_F(MovingIn, VillagersWhoComeTogetherAreShownOneAfterTheOther)
{
    // Poppy wants three violet beds, two daffodil beds and two flower pots.
    constexpr int kViolets = 613, kDaffodils = 614;
    // Both villagers lack just the second pot, so a single placement completes both wishes at the
    // same moment.
    town.set("lv", 10).set("gold", 9999).add(kFlowerPot, 1, 15);
    for (int column : {2, 3, 4}) town.add(kViolets, column, 15);
    for (int column : {5, 6}) town.add(kDaffodils, column, 15);
    town.restart();
    place(kFlowerPot);
    for (const char* name : {"Amelia", "Poppy"}) {
        EXPECT_TRUE(town->shows(name));
        town->tap("getItem_btnOk_D");
        town->step(1);
    }
    EXPECT_FALSE(town->shows("getItem_btnOk_D"));
}

TEST_F(MovingIn, OnlyObjectsInTheTownCount)
{
    town.set("lv", 10).set("gold", 9999).add(kFlowerPot, 14, 20).restart();
    // Storing lowers the count of pots in the town to zero and placing raises it to one, not to
    // two.
    store(kFlowerPot);
    place(kFlowerPot);
    EXPECT_FALSE(isMet()) << "it is still the only flower pot";
    userState()->sellStorageItem(dataManager()->getStorageData(kFlowerPot, 0), 1);
    place(kFlowerPot);
    EXPECT_TRUE(isMet()) << "the sold flower pot wasn't the one in the town";
}

}  // namespace
