/*
 * Gives a test surroundings that are the same on each run: a folder, a clock that advances only
 * with the frames, and random numbers from a fixed seed. The constructor puts these into
 * process-wide places before begin() sets up the stage, and the destructor takes the clock and the
 * numbers out again, so two worlds can't be used side by side.
 */
#include <stdlib.h>
#include <time.h>

#include <cmath>
#include <filesystem>
#include <random>

#include "engine/core/Clock.h"
#include "engine/core/Journal.h"
#include "engine/core/Single.h"
#include "engine/io/Files.h"
#include "kit/Folders.h"
#include "kit/Game.h"

namespace testkit {

using namespace engine;

namespace {

constexpr int64_t kStart = 1714996800;  // noon on a Monday in May

}  // namespace

std::string emptyFolder()
{
    std::string name = (std::filesystem::temp_directory_path() / "tillhaven-XXXXXX").string();
    if (!mkdtemp(name.data())) std::abort();
    return name + "/";
}

World::World(Size window, const std::string& folder)
    : folder_(folder.empty() ? emptyFolder() : folder),
      keepsFolder_(!folder.empty()),
      livingBefore_(Object::living())
{
    Journal::recording = true;
    setenv("TZ", "UTC0", 1);
    tzset();
    Files::shared().setAppFolder(appFolder());
    Files::shared().setWritableFolder(folder_);
    folder_ = Files::shared().writablePath();
    setClock(kStart);
    Clock::replace([this] {
        // Rounding to microseconds removes the error of added frame lengths: 60 frames of 1/60 s
        // give exactly one second.
        int64_t passed = std::llround(passed_ * 1e6);
        return Clock::Time{start_ + passed / 1'000'000, static_cast<int32_t>(passed % 1'000'000)};
    });
    Random::replace([numbers = std::mt19937(1)]() mutable { return static_cast<uint32_t>(numbers()); });
    begin(window);
}

World::~World()
{
    // The stage and the singles go first, so that the count of living objects below includes only
    // what something else still holds.
    end();
    forgetSingles();
    Clock::replace(nullptr);
    Random::replace(nullptr);
    std::error_code ignored;
    if (!keepsFolder_) std::filesystem::remove_all(folder_, ignored);
    // A test that keeps objects of the game over a restart causes this line, too.
    if (long left = Object::living() - livingBefore_; left > 0)
        logLine("%d objects outlive their test", left);
}

void World::setClock(int64_t seconds)
{
    start_ = seconds;
    passed_ = 0;
}

void World::setRandom(std::vector<uint32_t> numbers)
{
    // The numbers repeat in a circle: 4 and 7 give 4, 7, 4, 7. An empty list gives 0.
    Random::replace([numbers = std::move(numbers), next = size_t(0)]() mutable {
        return numbers.empty() ? 0 : numbers[next++ % numbers.size()];
    });
}

std::string World::writeFile(const std::string& name, const std::string& bytes) const
{
    std::string path = folder_ + name;
    if (!Files::shared().write(path, bytes)) logLine("can't write %s", path);
    return path;
}

}  // namespace testkit
