/*
 * Reads currencies, experience and level from the data manager and passes them to the HUD.
 * updateUserLevel is the centre: it decides whether a level counts as new, stores it, starts the
 * level-up event and refreshes what depends on it. Levels that come from the server are also
 * reported to analytics and achievements. openCashShop shows an NPC window first, and its button
 * leads through npcBtnSelected to the cash tab.
 */
#include <algorithm>
#include <limits>

#include "data/codes/AuthTypes.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/texts/General.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/Shortcuts.h"
#include "ui/screens/UIManager.h"

// Currencies, experience and level: refreshes everything that shows them.

namespace {

// Reaching one of these levels unlocks its achievement. A player who skips the level gets the achievement
// only for the jumps in kJumps.
constexpr int kMilestones[] = {15, 20, 25, 30, 35, 40};
constexpr struct {
    // Both ranges include their ends: the old level must lie in from to fromEnd, the new one in to
    // to toEnd. A jump from 14 to 17 fits the first row and unlocks 15.
    int from, fromEnd, to, toEnd, milestone;
} kJumps[] = {
    {0, 14, 16, 24, 15},  {0, 19, 21, 24, 20},  {20, 24, 26, 29, 25},
    {25, 29, 31, 34, 30}, {30, 34, 36, 39, 35}, {36, 39, 41, std::numeric_limits<int>::max(), 40},
};

// Reaching one of these levels is reported to the analytics services as an event of its own.
constexpr int kReportedLevels[] = {2, 7, 16, 23, 26};

void unlockAchievements(int oldLevel, int level)
{
    if (dataManager()->getAuthType() != AuthType::kGoogle) return;
    auto unlock = [](int milestone) { gameManager()->unlockAchievement(formatText("level_%d", milestone)); };
    // Landing exactly on a milestone skips the table, so 18 to 25 unlocks 25 alone.
    if (std::ranges::find(kMilestones, level) != std::end(kMilestones)) return unlock(level);
    // Several rows can match: 12 to 22 unlocks both 15 and 20.
    for (auto& jump : kJumps) {
        if (oldLevel >= jump.from && oldLevel <= jump.fromEnd && level >= jump.to && level <= jump.toEnd)
            unlock(jump.milestone);
    }
}

void reportLevel(int oldLevel, int level)
{
    auto* game = gameManager();
    game->afSendEventLV(level);
    game->sendUserLvTapjoy(level);
    unlockAchievements(oldLevel, level);
    // Only the level reached counts here. A jump from 6 to 8 sends no event for 7.
    if (std::ranges::count(kReportedLevels, level)) game->adXAchieve(true, formatText("level%d", level));
}

}  // namespace

// Each of these functions refreshes the HUD and every open window that shows the amount.
void UserStateManager::updateUserGold() { uiManager()->updateSubGoldPanel(); }
void UserStateManager::updateUserCash() { uiManager()->updateSubCashPanel(); }
void UserStateManager::updateUserHeart() { uiManager()->updateSubHeartPanel(); }

void UserStateManager::updateUserExp()
{
    int level = dataManager()->getUserLevel(), span = dataManager()->requiredExpToNextLevel(level);
    // The bar shows progress within the level. If the level starts at 1000, spans 500 and the
    // player has 1200, it is 200 / 500 = 0.4. A span of zero gives an empty bar instead of a
    // division by zero.
    int64_t gained =
        wideDifference(dataManager()->getUserExp(), dataManager()->requiredExpToCurrentLevel(level));
    uiManager()->updateExpInfo(span > 0 ? static_cast<float>(gained) / static_cast<float>(span) : 0);
    uiManager()->setLevelDigit(level);
}

void UserStateManager::updateUserEco()
{
    int points = dataManager()->getEcoPoint(), used = dataManager()->getUsedEcoPoint();
    // The share of points in use, such as 30 of 40 = 0.75, or 0 without points.
    uiManager()->updateEcoInfo(used, points > 0 ? static_cast<float>(used) / static_cast<float>(points) : 0);
}

void UserStateManager::updateTodayCount()
{
    uiManager()->updateTodayCount(dataManager()->getTownUserTodayCount());
}

void UserStateManager::updateUserLevel(int level, bool fromServer)
{
    int oldLevel = dataManager()->getMyLevel();
    // The server may set any positive level that differs, even a lower one. A level found locally
    // must be higher, needs a known old level (not 0) and is ignored during a visit.
    bool changed = fromServer ? level > 0 && level != oldLevel
                              : oldLevel != 0 && oldLevel < level && !uiManager()->isVisiting();
    if (changed) {
        // Stored before the event and the refreshes, as updateUserExp below reads the level back.
        dataManager()->setUserLevel(std::to_string(level));
        uiManager()->levelUpEvent();
        updateUserCash();
        updateTrainQuestState(oldLevel, level);
        if (fromServer) reportLevel(oldLevel, level);
    }
    updateUserExp();
    callIf(uiManager()->getTownScene(), &TownScene::refreshCookbutton);
}

void UserStateManager::updateTrainQuestState(int oldLevel, int newLevel)
{
    constexpr int kTrainOpens = 40;
    // True only when the jump crosses 40: 39 to 41 counts, 40 to 41 doesn't.
    if (oldLevel < kTrainOpens && newLevel >= kTrainOpens) uiManager()->updateTrainQuestState();
}

void UserStateManager::openCashShop()
{
    uiManager()->showNPC(Npc::kGuide, dataManager()->getLocaleString(Text::kGetMoreCash), NpcButton::kOk,
                         this);
}

void UserStateManager::npcBtnSelected()
{
    uiManager()->closeNPC();
    uiManager()->setScrollingShopItemID(kNoItem);
    openShopTab(ShopTab::kCash, ShopTab::kCash);
}

// Any button of the alert acts like the NPC's button and opens the cash shop.
void UserStateManager::callbackTHAlertView(int, THAlertView_ButtonType) { npcBtnSelected(); }
