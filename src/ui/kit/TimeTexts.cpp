#include "ui/kit/TimeTexts.h"

#include "data/codes/Languages.h"
#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "ui/kit/Kit.h"

std::string minutesText(int64_t seconds)
{
    int64_t m = seconds % kHour / kMinute, s = seconds % kMinute;
    if (m < 1) return localeText("4021", s);
    return s ? localeText("4024", m, s) : localeText("4022", m);
}

std::string convertSecToGenerateHMS(int64_t seconds)
{
    if (seconds < 0) return {};
    if (seconds < kHour) return minutesText(seconds);
    int64_t hours = seconds / kHour, rest = seconds % kHour;
    return rest ? localeText("4025", hours, rest / kMinute) : localeText("4023", hours);
}

std::string largestUnitText(int64_t seconds)
{
    if (seconds < 0) return localeText("0430");
    return seconds < kMinute ? localeText("0313") : Util::remainTimeString(0, seconds);
}

std::string coupleTimeText()
{
    using namespace CoupleTime;
    constexpr const char* kKeys[] = {"0310", "0311", "0312", "0430", "0313"};
    auto [amount, unit] = dataManager()->getRemainCoupleTime();
    if (unit < kDays || unit > kUnderAMinute) return {};
    std::string time = localeText(kKeys[unit - kDays], amount), left = localeText("0422");
    if (unit == kOver) return time;
    return dataManager()->getLanguage() == Language::kChinese ? format("%s\n %s", left, time)
                                                              : format("%s\n %s", time, left);
}

TermText termText(int64_t end)
{
    int64_t now = serverSeconds();
    std::string left = Util::remainTimeString(now, end);
    return {left.empty() ? localeText("0343") : localeText("0342", left),
            Util::remainTime(now, end) <= TimeLeft::kMinutes};
}

int64_t serverSeconds() { return dataManager()->getServerTimeByMSec() / 1000; }
