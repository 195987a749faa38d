#pragma once

#include <benchmark/benchmark.h>

#include <functional>
#include <string>
#include <vector>

// Runs a benchmark's loop exactly `rounds` times, so that the benchmark reports its figures once.
#define MEASURE(function, rounds) BENCHMARK(function)->Iterations(rounds)

using Work = std::function<void()>;

// Times are this thread's processor time. Other programs and waiting for the disk don't count.
double msOf(const Work& work);
double median(std::vector<double> values);
double medianMs(benchmark::State& state, const Work& work);  // the median time of a single call

// Runs both functions in turn in every round, so that other load on the machine affects them equally.
struct Comparison {
    double oursMs, bareMs;  // median times
    double times() const { return oursMs / bareMs; }
};
Comparison compare(benchmark::State& state, const Work& ours, const Work& bare);

// Measures the longest step of each round and reports the median round, since a single interrupted step can
// spoil a round.
class Longest {
public:
    void time(const Work& step);
    void endRound();
    double ms() const { return median(rounds_); }

private:
    double current_ = 0;
    std::vector<double> rounds_;
};

double heapBytes();

// --- The table

inline constexpr double kFrameMs = 16, kMegabyte = 1 << 20;
// Compares the cost per item of a long list with that of a short one. Up to this ratio the growth counts as
// linear, because long lists use the processor's caches less well.
inline constexpr double kLinear = 1.5;

struct Figure {
    std::string what;
    double value;
    double goal;  // the largest acceptable value
    const char* unit;
};
void report(const std::string& what, double value, double goal, const char* unit = "ms");
std::vector<Figure> takeFigures();  // the figures reported since the last call
