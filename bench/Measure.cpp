/*
 * Takes the times and heap sizes for the benchmarks and collects their figures. The timing helpers
 * all go through `msOf`, which reads the thread's processor clock around a call. `report` adds to
 * one list shared by all benchmarks, without a lock.
 */
#include "Measure.h"

#include <malloc.h>

#include <algorithm>
#include <ctime>
#include <utility>

namespace {

std::vector<Figure> figures;

double threadMs()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

}  // namespace

double msOf(const Work& work)
{
    const double start = threadMs();
    work();
    return threadMs() - start;
}

double median(std::vector<double> values)
{
    std::ranges::sort(values);
    // With an even count this is the upper of the two middle values: 3 for 1, 2, 3, 4.
    return values.empty() ? 0 : values[values.size() / 2];
}

double medianMs(benchmark::State& state, const Work& work)
{
    std::vector<double> times;
    for (auto _ : state) times.push_back(msOf(work));
    return median(times);
}

Comparison compare(benchmark::State& state, const Work& ours, const Work& bare)
{
    std::vector<double> ourTimes, bareTimes;
    for (auto _ : state) {
        ourTimes.push_back(msOf(ours));
        bareTimes.push_back(msOf(bare));
    }
    return {median(ourTimes), median(bareTimes)};
}

void Longest::time(const Work& step) { current_ = std::max(current_, msOf(step)); }

void Longest::endRound() { rounds_.push_back(std::exchange(current_, 0)); }

double heapBytes()
{
    const auto heap = mallinfo2();
    // Large blocks are mapped on their own and appear only in hblkhd.
    return double(heap.uordblks + heap.hblkhd);
}

void report(const std::string& what, double value, double goal, const char* unit)
{
    figures.push_back({what, value, goal, unit});
}

std::vector<Figure> takeFigures() { return std::exchange(figures, {}); }
