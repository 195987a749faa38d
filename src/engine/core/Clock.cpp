#include "engine/core/Clock.h"

#include <chrono>
#include <ctime>
#include <random>

namespace engine {

namespace {

constexpr int64_t kSecondsADay = 86'400;

std::function<Clock::Time()>& clockSource()
{
    static std::function<Clock::Time()> source;
    return source;
}

std::function<uint32_t()>& randomSource()
{
    static std::function<uint32_t()> source;
    return source;
}

std::tm localTime(int64_t seconds)
{
    std::time_t moment = static_cast<std::time_t>(seconds);
    std::tm local{};
    tzset();  // otherwise a game that stays open while the player travels keeps the old time zone
    localtime_r(&moment, &local);
    return local;
}

}  // namespace

Clock::Time Clock::now()
{
    if (auto& source = clockSource()) return source();
    auto since = std::chrono::duration_cast<std::chrono::microseconds>(
        std::chrono::system_clock::now().time_since_epoch());
    return {since.count() / 1'000'000, static_cast<int32_t>(since.count() % 1'000'000)};
}

int64_t Clock::milliseconds()
{
    Time time = now();
    return time.seconds * 1000 + time.microseconds / 1000;
}

void Clock::replace(std::function<Time()> source) { clockSource() = std::move(source); }

std::string Clock::local(int64_t seconds, const char* pattern)
{
    // The program never calls setlocale, so names of days and AM/PM are English.
    std::tm local = localTime(seconds);
    char written[128];
    return {written, std::strftime(written, sizeof written, pattern, &local)};
}

Clock::Calendar Clock::calendar(int64_t seconds)
{
    std::tm local = localTime(seconds);
    return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour,
            local.tm_min,         local.tm_sec,     local.tm_wday};
}

int64_t Clock::day(int64_t seconds) { return (seconds + localTime(seconds).tm_gmtoff) / kSecondsADay; }

int64_t Clock::startOfDay(int64_t day)
{
    const int64_t inGreenwich = day * kSecondsADay;
    return inGreenwich - localTime(inGreenwich).tm_gmtoff;
}

uint32_t Random::next()
{
    if (auto& source = randomSource()) return source();
    static std::random_device device;
    return device();
}

uint32_t Random::below(uint32_t limit)
{
    if (limit == 0) return 0;
    if (randomSource()) return next() % limit;
    // Draws again if the number lies in the last, incomplete round of `limit` values; otherwise small
    // remainders would come up more often.
    uint32_t beyond = UINT32_MAX - UINT32_MAX % limit;
    uint32_t drawn;
    do drawn = next();
    while (drawn >= beyond);
    return drawn % limit;
}

float Random::unit() { return static_cast<float>(next() >> 8) / static_cast<float>(1 << 24); }

void Random::replace(std::function<uint32_t()> source) { randomSource() = std::move(source); }

}  // namespace engine
