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

// Constants and checks that the sources of all placed objects use.

inline constexpr int kOpaque = 255, kFaint = 90;  // opacities; kFaint is for objects that aren't being edited
inline constexpr int kBodyZ = 1, kIconZ = 2;
inline constexpr int kHalfTime = 500;  // per mille

inline bool inMode(std::initializer_list<int> modes) { return isOneOf(uiManager()->getMenuMode(), modes); }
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
    return !uiManager()->isVisiting() && !isArranging() && !inMode({MenuMode::kInventory}) &&
           uiManager()->getUserAction() != UserAction::kExtending;
}

// Compares the times of a record with the server's clock, in milliseconds. A damaged record can have any
// number as a time.
struct Timing {
    explicit Timing(const MapObj* record)
        : start(record->getStartTime()), end(record->getEndTime()), expiry(record->getExpireTime())
    {}

    int64_t seconds() const { return wideDifference(end, start) / 1000; }
    int64_t secondsLeft() const { return seconds() - wideDifference(now, start) / 1000; }
    bool isBefore(int perMille) const { return now < wideSum(start, seconds() * perMille); }
    bool isRunning() const { return now < end; }
    bool hasExpired() const { return expiry > 0 && expiry < now; }
    // For a finished product. `now` may be before the end time: a login sets the clock to the server's, which
    // can be a second behind.
    bool isFresh() const { return now < expiry; }

    int64_t now = serverNow();
    int64_t start, end, expiry;
};
