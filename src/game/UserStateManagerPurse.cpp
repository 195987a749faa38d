/*
 * Carries changes of currency, experience and level from DataManager to the UI, and reports new
 * levels to the achievement and marketing services. updateUserLevel() is the centre: it decides
 * whether the level really changed, stores it, starts the level-up event and refreshes the
 * displays. Only levels from the server go on to reportLevel(). The last methods lead the player
 * to the cash shop through an NPC window.
 */
#include <algorithm>
#include <limits>

#include "data/DataManager.h"
#include "game/GameManager.h"
#include "game/UserStateManager.h"
#include "town/TownScene.h"
#include "ui/Tell.h"
#include "ui/UIManager.h"

// Currencies, experience and level: what the records hold goes to everything that shows it.

namespace {

// A level that is reached opens its achievement. A jump over it does so only near by.
constexpr int kMilestones[] = {15, 20, 25, 30, 35, 40};
// Each row covers a start range, an end range and the milestone skipped between them. Going from
// 12 to 17 matches the first row and opens 15; from 12 to 22 matches the first two and opens 15
// and 20; from 12 to 27 matches none.
constexpr struct {
    int from, fromEnd, to, toEnd, milestone;
} kJumps[] = {
    {0, 14, 16, 24, 15},  {0, 19, 21, 24, 20},  {20, 24, 26, 29, 25},
    {25, 29, 31, 34, 30}, {30, 34, 36, 39, 35}, {36, 39, 41, std::numeric_limits<int>::max(), 40},
};

// The groups that the marketing counts players in. The first level of each is an event of its own.
constexpr std::pair<int, int> kCohorts[] = {{2, 6}, {7, 15}, {16, 22}, {23, 25}, {26, 40}};

DataManager& store() { return *DataManager::shareInstance(); }
UIManager& ui() { return *UIManager::shareInstance(); }

void unlockAchievements(int oldLevel, int level)
{
    constexpr int kWithGameService = 2;
    if (store().getAuthType() != kWithGameService) return;
    auto unlock = [](int milestone) {
        GameManager::sharedManager()->unlockAchievement(format("level_%d", milestone));
    };
    // Landing exactly on a milestone opens that one and returns, so the jump table is not read: 14
    // to 20 opens 20 but not 15.
    if (std::ranges::find(kMilestones, level) != std::end(kMilestones)) return unlock(level);
    for (auto& jump : kJumps) {
        if (oldLevel >= jump.from && oldLevel <= jump.fromEnd && level >= jump.to && level <= jump.toEnd)
            unlock(jump.milestone);
    }
}

void reportLevel(int oldLevel, int level)
{
    auto* game = GameManager::sharedManager();
    game->afSendEventLV(level);
    game->sendUserLvTapjoy(level);
    unlockAchievements(oldLevel, level);
    for (auto& [first, last] : kCohorts) {
        // The groups do not overlap, so at most one gets past this test. Level 7 sends the
        // "level7" events and then the cohort "7~15", level 9 only the cohort, and level 1 or 41
        // neither.
        if (level < first || level > last) continue;
        if (level == first) {
            std::string name = format("level%d", level);
            game->adbrixFirstTimeExperience(name);
            game->adXAchieve(true, name);
        }
        game->adbrixCustomCohort("1", format("%d~%d", first, last));
    }
}

bool inOthersTown()
{
    int mode = ui().getMenuMode();
    return mode == MenuMode::kFriendTown || mode == MenuMode::kNeighbourTown;
}

}  // namespace

// The bar, and every window with the same panel.
void UserStateManager::updateUserGold() { ui().updateSubGoldPanel(); }
void UserStateManager::updateUserCash() { ui().updateSubCashPanel(); }
void UserStateManager::updateUserHeart() { ui().updateSubHeartPanel(); }

void UserStateManager::updateUserExp()
{
    // The bar shows the share of the current level: 50 gained of a span of 200 gives 0.25. A span
    // of zero gives an empty bar instead of a division by zero.
    int level = store().getUserLevel(), span = store().requiredExpToNextLevel(level);
    int64_t gained = store().getUserExp() - store().requiredExpToCurrentLevel(level);
    ui().updateExpInfo(span > 0 ? static_cast<float>(gained) / static_cast<float>(span) : 0);
    ui().setLevelDigit(level);
}

void UserStateManager::updateUserEco()
{
    int points = store().getEcoPoint(), used = store().getUsedEcoPoint();
    // The same guard as for experience: 30 used of 120 points gives 0.25, and no points give 0.
    ui().updateEcoInfo(used, points > 0 ? static_cast<float>(used) / static_cast<float>(points) : 0);
}

void UserStateManager::updateTodayCount() { ui().updateTodayCount(store().getTownUserTodayCount()); }

void UserStateManager::updateUserLevel(int level, bool fromServer)
{
    int oldLevel = store().getMyLevel();
    // The server may set any positive level that differs, even a lower one. A level worked out on
    // the client counts only if it is a rise from a known, nonzero level and the player is not in
    // someone else's town. With 10 stored, a 9 is taken from the server but ignored from the
    // client.
    bool changed =
        fromServer ? level > 0 && level != oldLevel : oldLevel != 0 && oldLevel < level && !inOthersTown();
    if (changed) {
        store().setUserLevel(std::to_string(level));
        ui().levelUpEvent();
        updateUserCash();
        updateTrainQuestState(oldLevel, level);
        if (fromServer) reportLevel(oldLevel, level);
    }
    // Runs even when the level stayed the same, since experience can grow within a level.
    updateUserExp();
    tell(ui().getTownScene(), &TownScene::refreshCookbutton);
}

void UserStateManager::updateTrainQuestState(int oldLevel, int newLevel)
{
    constexpr int kTrainOpens = 40;
    // Fires only on crossing 40: 39 to 41 does, 40 to 41 does not.
    if (oldLevel < kTrainOpens && newLevel >= kTrainOpens) ui().updateTrainQuestState();
}

void UserStateManager::openCashShop()
{
    constexpr NPC_TYPE kGuide = 1;
    constexpr NPC_BTN_TYPE kToTheShop = 2;
    // Only the NPC window opens here; the shop itself is opened by npcBtnSelected().
    ui().showNPC(kGuide, store().getLocaleString("4074"), kToTheShop, this);
}

void UserStateManager::npcBtnSelected()
{
    constexpr SHOP_TAB_TYPE kCashTab = 7;
    ui().closeNPC();
    // The tabs and the scroll target are set before openShop(), so the shop finds them when it
    // opens.
    ui().setSelectedShopTabType(kCashTab);
    ui().setSelectedCashShopTabType(kCashTab);
    ui().setScrollingShopItemID(-1);
    ui().openShop();
}

// Ignores which button was pressed, so every answer to the alert leads to the shop.
void UserStateManager::callbackTHAlertView(int, THAlertView_ButtonType) { npcBtnSelected(); }
