// Runs the benchmarks and prints each one's goal behind its figures.
#include <benchmark/benchmark.h>

#include <map>
#include <string>

namespace {

const std::map<std::string, std::string> kGoals = {
    {"encrypt", "times <= 1.5"},
    {"decrypt", "times <= 1.5"},
    {"parseReply", "times <= 3"},
    {"loadTables", "MB < 20"},
    {"bareLoop", "the measure for scene"},
    {"scene", "1.2 times bareLoop"},
    {"outlinedLabel", "0.5 ms"},
    {"measuredText", "less than outlinedLabel"},
    {"frameWithoutDrawing", "1 ms, linear"},
    {"touchAmongHandlers", "20 us"},
    {"reorderingChildren", "a part of a frame"},
    {"nodesMadeAndDropped", "nothing kept"},
    {"scrollList", "overDrawing < 2"},
    {"fieldActions", "times < 2"},
    {"changeGoldAndExperience", "0.2 ms"},
    {"secondStart", "3 s"},
    {"panTown", "2 ms"},
    {"walkVillagers", "15 add 0.5 ms"},
    {"pulse", "1 ms"},
    {"findTouchedObject", "0.2 ms"},
    {"moveObject", "4 ms"},
    {"loadTown", "longest 16 ms, nothing left"},
    {"firstOpenings", "slowest 100 ms, 500 MB"},
};
constexpr const char* kOneFrame = "16 ms a frame, nothing left";  // of all others

class GoalReporter : public benchmark::ConsoleReporter {
public:
    GoalReporter() : ConsoleReporter(OO_None) {}

    void ReportRuns(const std::vector<Run>& runs) override
    {
        std::vector<Run> labelled = runs;
        for (Run& run : labelled) {
            const std::string& name = run.run_name.function_name;
            const auto goal = kGoals.find(name.substr(0, name.find('/')));
            run.report_label += " [goal: " + (goal == kGoals.end() ? kOneFrame : goal->second) + "]";
        }
        ConsoleReporter::ReportRuns(labelled);
    }
};

}  // namespace

int main(int count, char** arguments)
{
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
    GoalReporter reporter;
    benchmark::RunSpecifiedBenchmarks(&reporter);
    benchmark::Shutdown();
}
