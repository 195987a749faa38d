#pragma once

#include <algorithm>
#include <initializer_list>

#include "data/codes/BulkActions.h"
#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/screens/UIManager.h"

// What the sources of all kinds of placed objects ask again and again.

inline constexpr int kOpaque = 255, kFaint = 90;  // faint: not what the player is editing now
inline constexpr int kBodyZ = 1, kIconZ = 2;
inline constexpr int kHalfTime = 500;  // per mille

inline bool inMode(std::initializer_list<int> modes) { return isOneOf(uiManager()->getMenuMode(), modes); }
inline bool isVisiting() { return inMode({MenuMode::kFriendTown, MenuMode::kNeighbourTown}); }
inline bool isArranging() { return inMode({MenuMode::kEdit, MenuMode::kInstall, MenuMode::kPlace}); }
inline bool inTutorial() { return gameManager()->isTutorial(); }
inline int64_t serverNow() { return dataManager()->getServerTimeByMSec(); }

inline bool takesGuests(const MapObj* record)
{
    return isOneOf(record->getObjType(), {otFactory, otThemePark});
}

inline void advanceTutorialAt(int step)
{
    if (inTutorial() && gameManager()->tutorialStep() == step) gameManager()->tutorialNextStep();
}

// Whether a tap on the house or the restaurant opens its window now.
inline bool mayOpenWindow()
{
    constexpr int kReserved = 9;  // no window sets it
    constexpr int kBlockingActions[] = {UserAction::kExtending, kReserved};
    return !isVisiting() && !isArranging() && !inMode({MenuMode::kInventory}) &&
           std::ranges::count(kBlockingActions, uiManager()->getUserAction()) == 0;
}

// A record's times against the server's clock, in milliseconds. They come from outside and may be absurd.
struct Timing {
    explicit Timing(const MapObj* record)
        : start(record->getStartTime()), end(record->getEndTime()), expiry(record->getExpireTime())
    {}

    int64_t seconds() const { return wideDifference(end, start) / 1000; }
    int64_t secondsLeft() const { return seconds() - wideDifference(now, start) / 1000; }
    bool isBefore(int perMille) const { return now < wideSum(start, seconds() * perMille); }
    bool isRunning() const { return now < end; }
    bool hasExpired() const { return expiry > 0 && expiry < now; }
    // A finished product is good from its end to its expiry. Before its end the clock has been set back.
    bool isFresh() const { return end <= now && now < expiry; }

    int64_t now = serverNow();
    int64_t start, end, expiry;
};
