#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <thread>

#include "engine/core/Text.h"
#include "engine/graphics/Renderer.h"
#include "engine/io/Files.h"
#include "kit/Folders.h"
#include "kit/Game.h"

using namespace engine;

namespace {

constexpr int kWidth = 960, kHeight = 640;

class Process {
public:
    explicit Process(const std::string& command) : id_(fork())
    {
        if (id_ != 0) return;
        execl("/bin/sh", "sh", "-c", ("exec " + command).c_str(), nullptr);
        _exit(127);
    }
    ~Process() { close(); }

    // Ends the program and returns its exit status.
    int close(int signal = SIGTERM) { return id_ > 0 && kill(id_, signal) == 0 ? wait() : -1; }

    int wait()
    {
        int status = -1;
        waitpid(std::exchange(id_, 0), &status, 0);
        return status;
    }

private:
    pid_t id_;
};

// Returns false after ten minutes.
bool eventually(const std::function<bool()>& it)
{
    const auto latest = std::chrono::steady_clock::now() + std::chrono::minutes(10);
    while (!it()) {
        if (std::chrono::steady_clock::now() > latest) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(40));
    }
    return true;
}

// The display writes its pixels to this file. They stand at its end, as blue, green, red and an unused byte.
bool screenShows(const std::string& screenFile, const Image& picture)
{
    constexpr size_t kBytes = kWidth * kHeight * 4;
    const std::string file = Files::shared().read(screenFile).value_or("");
    if (file.size() < kBytes) return false;
    const auto* screen = reinterpret_cast<const uint8_t*>(file.data() + file.size() - kBytes);
    int different = 0;
    for (size_t i = 0; i < kBytes; i += 4 * 7)
        different += std::abs(screen[i + 1] - picture.pixels()[i + 1]) > 60;
    return different < kWidth * kHeight / 7 / 200;
}

}  // namespace

// The test first plays the same start without a display, to know the pictures and the places of the buttons.
TEST(RealWindow, ShowsTheLogoTakesClicksAndCloses)
{
    testkit::Game game({kWidth, kHeight});
    game.launch();
    game.step(0.9f);
    const Ref<Image> logo = drawWindow();
    std::vector<std::pair<Point, Ref<Image>>> clicks;
    for (const char* button : {"language_btnEng_D", "StartHold_btnStart_D"}) {
        for (int i = 0; i < 1200 && !game.shows(button); ++i) game.frames(1);
        game.step(2);
        Node* node = game.find(button);
        ASSERT_TRUE(node) << button;
        const Size size = node->getContentSize();
        clicks.emplace_back(node->worldTransform().apply(Point{size.width / 2, size.height / 2}),
                            drawWindow());
        game.tap(button);
    }

    const std::string folder = game.folder(), screen = folder + "Xvfb_screen0";
    Process display(formatText("Xvfb -displayfd 1 -nocursor -screen 0 %dx%dx24 -fbdir %s >%sdisplay", kWidth,
                               kHeight, folder, folder));
    ASSERT_TRUE(eventually([&] { return !Files::shared().readLine(folder + "display").empty(); }));
    const std::string onDisplay = "env ASAN_OPTIONS=detect_leaks=0 SDL_RENDER_DRIVER=software DISPLAY=:" +
                                  Files::shared().readLine(folder + "display");
    // An installed copy must also run after it was moved to another folder.
    ASSERT_EQ(
        std::system(formatText("cmake --install %s --prefix %sinstalled >/dev/null && mv %sinstalled %smoved",
                               testkit::quoted(testkit::programFolder() + "/.."), folder, folder, folder)
                        .c_str()),
        0);
    const std::string play = formatText("%s %smoved/bin/tillhaven --size %dx%d --data %sreal", onDisplay,
                                        folder, kWidth, kHeight, folder);
    Process program(play);

    ASSERT_TRUE(eventually([&] { return screenShows(screen, *logo); }));
    for (auto& [at, picture] : clicks) {
        ASSERT_TRUE(eventually([&, &picture = picture] { return screenShows(screen, *picture); }));
        ASSERT_EQ(std::system(formatText("%s xdotool sleep 1 mousemove %d %d click 1", onDisplay, int(at.x),
                                         kHeight - int(at.y))
                                  .c_str()),
                  0);
    }
    EXPECT_TRUE(eventually([&] {
        return contains(Files::shared().read(folder + "real/server/account.json").value_or(""), "mapInfo");
    }));
    EXPECT_EQ(program.close(SIGHUP), 0);  // as when the terminal is closed

    // At the end of a session, the display may go first.
    Process again(play);
    ASSERT_TRUE(eventually([&] { return screenShows(screen, *logo); }));
    display.close();
    EXPECT_EQ(again.wait(), 0);
}
