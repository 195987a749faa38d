/*
 * Harvests crops, trees, factories and the vault, first by a tap and then with the bulk action,
 * and compares the goods gained with the expected amount and the game's data with the server's.
 */
#include "ObjectJourneys.h"
#include "data/codes/BulkActions.h"
#include "kit/Possessions.h"

namespace {

class Harvest : public ObjectJourney {};

// Without a restart, as that loads the server's data and hides what the player was shown.
TEST_F(Harvest, YieldsAtOnceWhatTheServerBooks)
{
    constexpr int kCorn = 1, kCobs = 2103, kAppleTree = 201, kApples = 2201, kBakery = 402, kBread = 2402,
                  kVault = 501;
    // A good crop is drawn from a million: 0 wins with any ratio above zero, and 999,999 loses
    // with any below 100%.
    constexpr uint32_t kLuck = 0, kNoLuck = 999'999;
    const struct {
        const char* name;
        int id, product, amount;
        uint32_t drawn;
    } cases[] = {
        {"corn", kCorn, kCobs, 2, kNoLuck},
        {"a good crop", kCorn, kCobs, dataManager()->getGoodCrop(), kLuck},
        {"apples", kAppleTree, kApples, 2, kNoLuck},
        {"bread", kBakery, kBread, 1, kNoLuck},
        {"gold", kVault, 0, 0, kNoLuck},
    };
    for (bool all : {false, true}) {
        for (auto& one : cases) {
            SCOPED_TRACE(formatText("%s%s", one.name, all ? " with the bulk action" : ""));
            // Starts from a cleared town each time, so that no case inherits goods or objects from
            // the one before.
            town.clear().set("lv", 14).set("heart", 20);
            town.add(one.id, 16, 20, osComplete, -10, kDay).restart();
            const int before = goods(one.product);
            town->setRandom({one.drawn});
            if (all) {
                uiManager()->openAtOnceDoing(BulkAction::kHarvest);
                town->step(4);
                press("quickResult_btnOk");
            } else {
                town.tap(town.objectAt(16, 20), 8);
            }
            town->step(2);
            // The vault yields gold and no goods, so its amount is 0 and the comparison with the
            // server below is what checks it.
            EXPECT_EQ(goods(one.product) - before, one.amount);
            EXPECT_EQ(testkit::differencesFromServer(town.game()), "");
        }
    }
}

}  // namespace
