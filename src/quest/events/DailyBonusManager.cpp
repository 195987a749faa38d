/*
 * Opens the daily bonus board when it is due and turns a claimed day into a reward pop-up. Both
 * methods share the count of days in dataManager(): chkDailyEvent() needs it above 0, and
 * dailyEventReceiver() sets it back to 0, which keeps the board closed until the count rises
 * again.
 */
#include "quest/events/DailyBonusManager.h"

#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

namespace {
constexpr int kFirstLevel = 4;
constexpr int64_t kRestSeconds = 4 * kHour;  // minimum time between two openings of the board
}  // namespace

std::optional<Currency> DailyBonus::currencyOf(const Dictionary& day)
{
    return Coding::kPackageTab.decode(day.integer("type"));
}

// The table may write 10,000 with the Korean character for ten thousand.
int DailyBonus::amountOf(const Dictionary& day)
{
    constexpr std::string_view kTenThousand = "만";
    std::string value = day.text("value");
    // For example, "3만" becomes "30000", as four zeros replace the character.
    if (size_t at = value.find(kTenThousand); at != std::string::npos)
        value.replace(at, kTenThousand.size(), 4, '0');
    return toInt(value);
}

void DailyBonusManager::chkDailyEvent()
{
    if (uiManager()->getMenuMode() != MenuMode::kTown || dataManager()->getUserLevel() < kFirstLevel) return;

    int days = dataManager()->getDailyCount();
    int64_t now = serverSeconds();
    // The wait must be exceeded: exactly four hours after the last opening, the board isn't due
    // yet. The last day and a forced bonus skip the wait.
    bool due = now - dataManager()->getDailyDate() > kRestSeconds || days >= DailyBonus::kDays ||
               dataManager()->getForceDailyBonus();
    if (days > 0 && due) {
        uiManager()->initDailyView();
        dataManager()->setDailyDate(static_cast<int>(now));
    } else if (uiManager()->getIsShowMsgCenter() && !uiManager()->isDailyView()) {
        userState()->requestGetMsgCenterData(0);
    }
}

void DailyBonusManager::dailyEventReceiver(const std::string& days)
{
    // A count above 7 gets the last day's bonus. Without an entry no reward is shown, but the
    // count is still reset and the board removed.
    if (Ref<Dictionary> day = dataManager()->getDailyBonus(std::min(toInt(days), DailyBonus::kDays))) {
        auto reward = make<Dictionary>();
        if (auto currency = DailyBonus::currencyOf(*day))
            reward->set("rewType", std::string(Coding::kLetter.encode(*currency)));
        reward->set("rewCnt", std::to_string(DailyBonus::amountOf(*day)));
        reward->set("dailyBonus", "1");
        uiManager()->showGetItem(reward);
    }
    dataManager()->setDailyCount("0");
    uiManager()->removeDailyView();
}
