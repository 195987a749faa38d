// Runs the benchmarks and prints a table with each figure and its goal. --benchmark_filter=NAME selects
// benchmarks.
#include <cstdio>

#include "Measure.h"
#include "host/desktop/Heap.h"

namespace {

class Table : public benchmark::BenchmarkReporter {
public:
    // Returning false would keep the benchmarks from running.
    bool ReportContext(const Context&) override
    {
#ifndef NDEBUG
        std::puts("This is no Release build: its figures say little.");
#endif
        std::printf("%-72s %10s %9s\n", "", "figure", "at most");
        return true;
    }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        // Fetched before the runs are checked, so the figures of a failed benchmark are fetched
        // too, but not printed.
        const std::vector<Figure> figures = takeFigures();
        for (const Run& run : runs) {
            if (!run.error_occurred) continue;
            std::printf("%s failed: %s\n", run.run_name.function_name.c_str(), run.error_message.c_str());
            failed_ = true;
            return;
        }
        for (const Figure& figure : figures) print(figure);
        std::fflush(stdout);
    }

    void Finalize() override { std::printf("%d of %d goals are met.\n", met_, goals_); }
    bool hasFailed() const { return failed_; }

private:
    void print(const Figure& figure)
    {
        // A figure equal to its goal counts as met: 100 ms passes a goal of 100.
        const bool isMet = figure.value <= figure.goal;
        std::printf("%-72s %10.3g %9g %s%s\n", figure.what.c_str(), figure.value, figure.goal, figure.unit,
                    isMet ? "" : "  MISSED");
        ++goals_;
        met_ += isMet;
    }

    // A failed benchmark adds to neither number, since ReportRuns returns before it prints
    // figures.
    int goals_ = 0, met_ = 0;
    bool failed_ = false;
};

}  // namespace

int main(int count, char** arguments)
{
    keepFreedMemory();  // the same memory setting as in the game
    // Takes the library's own options out of the arguments, so what is left over afterwards is
    // unknown and ends the program.
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
    benchmark::Shutdown();
    // Only a failed run gives exit code 1; a missed goal is printed but still ends with 0.
    return table.hasFailed() ? 1 : 0;
}
