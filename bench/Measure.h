#pragma once

#include <benchmark/benchmark.h>

#include <functional>
#include <string>
#include <vector>

// Runs the body of a benchmark's loop exactly so many times, so that it reports its figures once.
#define MEASURE(function, rounds) BENCHMARK(function)->Iterations(rounds)

using Work = std::function<void()>;

// Times are this thread's processor time: other programs and waiting for the disk don't count.
double msOf(const Work& work);
double median(std::vector<double> values);
double medianMs(benchmark::State& state, const Work& work);  // of one call in each round

// Both run in turn in every round, so that the machine's load disturbs them alike.
struct Comparison {
    double oursMs, bareMs;  // medians
    double times() const { return oursMs / bareMs; }
};
Comparison compare(benchmark::State& state, const Work& ours, const Work& bare);

// The longest step of a round. One interrupted step can spoil a round, so the median round counts.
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
// The cost of each of many against each of few. Growth is linear up to here: the many fit worse into caches.
inline constexpr double kLinear = 1.5;

struct Figure {
    std::string what;
    double value;
    double goal;  // the most that it may be
    const char* unit;
};
void report(const std::string& what, double value, double goal, const char* unit = "ms");
std::vector<Figure> takeFigures();  // those reported since the last call
