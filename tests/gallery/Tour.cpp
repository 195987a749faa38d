/*
 * Drives the game through the tour and checks what it shows. The tests set up a town with begin
 * and pass stops to walk, which takes each step through go and take and then calls look. There the
 * expected thing must show, no label may hold a raw key or placeholder, and skipping hidden parts
 * must not change the drawing. Two environment variables steer it: TILLHAVEN_LANGUAGE makes the
 * tour search for translated texts, and TILLHAVEN_GALLERY names the folder for the pictures.
 */
#include "Tour.h"

#include <filesystem>
#include <fstream>
#include <regex>

#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "host/server/LocalGameServer.h"
#include "kit/Folders.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using testkit::Town;

namespace {

constexpr float kSettles = 0.8f;  // seconds until a reply has arrived and a window has opened

// Names both the test and its picture folder, so Size{960, 640} gives 960x640.
std::string nameOf(Size window) { return formatText("%dx%d", int(window.width), int(window.height)); }

void expectFilledIn(const Node& node)
{
    // A text is raw if all of it is a key, such as 0123, D123 or shop.title, or if %s, %d or %{ is
    // left anywhere in it.
    static const std::regex kRaw(R"(^(0\d{3}|D\d{3}|[a-z]+(\.\w+)+)$|%[sd{])");
    if (!node.isVisible()) return;
    // Other nodes are left out, as a picture name like intro.png would pass for a dotted key.
    if (dynamic_cast<const Label*>(&node) || dynamic_cast<const OutlinedLabel*>(&node)) {
        EXPECT_FALSE(std::regex_search(node.describe(), kRaw)) << node.describe();
    }
    for (auto& child : node.getChildren()) expectFilledIn(*child);
}

// What an opaque picture hides isn't drawn. That must not change a pixel.
void expectNothingMissing()
{
    Renderer& renderer = Renderer::shared();
    const Ref<Image> shown = drawWindow();
    renderer.setDrawsHidden(true);
    const Ref<Image> complete = drawWindow();
    // Switched back before the comparison, so that later drawing is unaffected whatever the
    // result. No time passes between the two drawings, or moving parts would differ.
    renderer.setDrawsHidden(false);
    EXPECT_TRUE(shown->pixels() == complete->pixels()) << "a visible part isn't drawn";
}

std::vector<std::string> linesOf(const std::filesystem::path& file)
{
    std::ifstream text(file);
    std::vector<std::string> lines;
    // A file that can't be opened gives an empty list, because the first getline already fails.
    for (std::string line; std::getline(text, line);) lines.push_back(line);
    return lines;
}

// What the gallery's language shows for an English text. Buttons go by their pictures.
std::string translated(const std::string& english)
{
    const char* language = std::getenv("TILLHAVEN_LANGUAGE");
    if (!language) return english;
    const std::filesystem::path texts = testkit::sourceFolder() + "/assets/texts";
    // Cuts off one leading column per count, so column 1 of "Corn | Mais" is "Mais". When no
    // separator is left, the minimum picks the last three characters, the whole line goes, and the
    // column is empty.
    auto column = [](std::string line, int number) {
        while (number-- > 0) line.erase(0, std::min(line.find(" | "), line.size() - 3) + 3);
        return line.substr(0, line.find(" | "));
    };
    const auto names = linesOf(texts / "names.txt");
    // The second line of names.txt holds the languages, and the place of the wanted one there
    // gives the column for all names. The search stops at column 9.
    int number = 0;
    while (number < 9 && column(names[1], number) != language) ++number;
    for (auto& line : names) {
        if (line.starts_with(english + " | ")) return column(line, number);
    }

    // Other texts have the same key in both languages, or follow the English text.
    std::string start = english + " = ";
    for (auto& file : std::filesystem::directory_iterator(texts / "en")) {
        for (auto& line : linesOf(file)) {
            // For "0123 Open" the text after the first space matches "Open", so the translation is
            // the line that starts with "0123 ". Without a match, start stays "Open = ".
            if (line.substr(line.find(' ') + 1) == english) start = line.substr(0, line.find(' ') + 1);
        }
    }
    for (auto& file : std::filesystem::directory_iterator(texts / language)) {
        for (auto& line : linesOf(file)) {
            if (line.starts_with(start)) return line.substr(start.size());
        }
    }
    // Picture names usually end up here and are searched for unchanged.
    return english;
}

}  // namespace

// Runs each test of the tour at both window sizes, including those written in other files.
INSTANTIATE_TEST_SUITE_P(, Tour, testing::Values(Size{960, 640}, Size{1920, 1080}),
                         [](auto& test) { return nameOf(test.param); });

// The changes go to the account, so callers restart the town before they walk.
Town& Tour::begin(Town::Villagers villagers)
{
    town_ = std::make_unique<Town>(GetParam(), villagers);
    town_->setFrameRate(20);
    town_->set("lv", 40).set("gold", 284'500).set("cash", 360).set("heart", 145);
    const int reached = dataManager()->requiredExpToCurrentLevel(40);
    // Places the experience two thirds of the way to level 41. With 9000 reached and 3000 to go,
    // it is 9000 + 3000 * 2 / 3 = 11,000; multiplying first keeps the whole-number division from
    // dropping the fraction.
    town_->set("exp", reached + dataManager()->requiredExpToNextLevel(40) * 2 / 3);
    for (int goods :
         {10002, 2102, 2103, 2104, 2105, 2106, 2107, 2110, 2118, 2201, 2202, 2301, 2302, 2401, 2402})
        town_->put("inven", goods, 12 + goods % 37);
    // At least three things of every kind
    for (int thing : {402, 201, 318, 610, 611, 618, 621, 627, 631, 641, 654, 701, 951, 1004, 615, 617,
                      622, 624, 625, 628, 632, 638, 642, 643, 651, 652, 702, 703, 952, 953,  302, 403})
        town_->put("storage", thing, 3 + thing % 4);
    town_->account().user()->set("sex", "F");
    town_->account().user()->set("birth", "19960514");
    town_->account().user()->set("word", "The kettle is on. Come and say hello!");
    constexpr int kHolidays = 2000;  // the owner of the neighbours' holiday photos
    for (int slot = 1; slot <= 4; ++slot)
        town_->account().part("photos")->set(std::to_string(slot),
                                             LocalGameServer::photoAddress(kHolidays, slot));
    return *town_;
}

void Tour::walk(const std::vector<Stop>& stops)
{
    for (auto& [name, way, shows] : stops) {
        SCOPED_TRACE(name);
        go(way);
        look(name, shows);
    }
}

void Tour::go(const Way& way)
{
    for (auto& step : way) take(step);
}

void Tour::take(const std::string& step)
{
    const auto [width, height] = GetParam();
    // The town's buttons are hidden until the next touch.
    if (step.starts_with("gnv") && uiManager()->isHideTownMenu()) {
        // Touches the town at 30% of the width and 18% of the height, which brings the buttons
        // back before the step looks for one.
        game().tap(width * 0.3f, height * 0.18f);
        game().step(kSettles);
    }
    // The three gestures are compared first, and whatever is left is a text or picture to tap. A
    // missing one fails the test but doesn't stop it, so the later stops still run.
    if (step == kBack)
        game().back();
    else if (step == kOnward)
        game().drag(width * 0.9f, height * 0.62f, width * 0.15f, height * 0.62f, 1.5f);
    else if (step == kWait)
        game().step(3);
    else
        EXPECT_TRUE(game().tap(translated(step))) << "nothing shows " << step;
    game().step(kSettles);
}

void Tour::visit(const std::string& friendsName)
{
    go({"gnv_btnFriend2_D"});
    tapBeside(friendsName, {0, 70});
    // The friend's town loads behind a loading scene, and a step taken before it is gone would
    // miss.
    EXPECT_TRUE(game().waitFor([] { return !uiManager()->hasLoadingScene(); }));
    game().step(kSettles);
}

void Tour::tapBeside(const std::string& what, Point way)
{
    const Node* node = game().find(translated(what));
    // This ends just this function; the caller goes on.
    ASSERT_TRUE(node) << "nothing shows " << what;
    const Point at = toGL(node->convertToWorldSpace(fromMiddle(way.x, way.y).on(node)));
    game().tap(at.x, at.y);
    game().step(kSettles);
}

void Tour::typePin(const std::string& digits)
{
    // Takes digits only: '4' - '0' is 4, which gives inputPassword_btn04_D.
    for (char digit : digits) go({formatText("inputPassword_btn%02d_D", digit - '0')});
}

void Tour::await(const std::string& name, const std::string& shows)
{
    // The result isn't checked here, because look fails if the thing still doesn't show.
    game().waitFor([&] { return game().shows(translated(shows)); });
    game().step(kSettles);
    look(name, shows);
}

void Tour::look(const std::string& name, const std::string& shows)
{
    SCOPED_TRACE(name);
    EXPECT_TRUE(game().shows(translated(shows))) << name << " lacks " << shows;
    expectFilledIn(*Director::shared().getRunningScene());
    expectNothingMissing();
    const char* gallery = std::getenv("TILLHAVEN_GALLERY");
    // Without a gallery folder the checks above have still run, and just the picture is left out.
    if (!gallery) return;
    const auto folder = std::filesystem::path(gallery) / nameOf(GetParam());
    std::filesystem::create_directories(folder);
    EXPECT_TRUE(game().shot(folder / (name + ".png")));
}
