#include "Tour.h"

#include <filesystem>
#include <regex>

#include "engine/scene/Director.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

using testkit::Town;

namespace {

constexpr float kSettles = 0.8f;  // seconds until a reply has arrived and a window has opened

std::string nameOf(Size window) { return format("%dx%d", int(window.width), int(window.height)); }

void expectFilledIn(const Node& node)
{
    static const std::regex kRaw(R"(^(0\d{3}|D\d{3}|[a-z]+(\.\w+)+)$|%[sd{])");
    if (!node.isVisible()) return;
    if (dynamic_cast<const Label*>(&node) || dynamic_cast<const OutlinedLabel*>(&node)) {
        EXPECT_FALSE(std::regex_search(node.describe(), kRaw)) << node.describe();
    }
    for (auto& child : node.getChildren()) expectFilledIn(*child);
}

}  // namespace

INSTANTIATE_TEST_SUITE_P(, Tour, testing::Values(Size{960, 640}, Size{1920, 1080}),
                         [](auto& test) { return nameOf(test.param); });

Town& Tour::begin(Town::Villagers villagers)
{
    town_ = std::make_unique<Town>(GetParam(), villagers);
    town_->setFrameRate(20);
    town_->set("lv", 40).set("gold", 284'500).set("cash", 360).set("heart", 145);
    for (int goods : {10002, 2102, 2103, 2104, 2105, 2106, 2107, 2110, 2201, 2202, 2301, 2302, 2401, 2402})
        town_->put("inven", goods, 12 + goods % 37);
    for (int thing : {402, 201, 318, 610, 611, 621, 631, 1004}) town_->put("storage", thing, 3 + thing % 4);
    town_->account().user()->set("sex", "F");
    town_->account().user()->set("birth", "19960514");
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
        game().tap(width * 0.3f, height * 0.18f);
        game().step(kSettles);
    }
    if (step == kBack)
        game().back();
    else if (step == kOnward)
        game().drag(width * 0.9f, height * 0.62f, width * 0.15f, height * 0.62f, 1.5f);
    else if (step == kWait)
        game().step(3);
    else
        EXPECT_TRUE(game().tap(step)) << "nothing shows " << step;
    game().step(kSettles);
}

void Tour::visit(const std::string& friendsName)
{
    go({"gnv_btnFriend2_D"});
    tapBeside(friendsName, {0, 70});
    EXPECT_TRUE(game().waitFor([] { return !uiManager()->hasLoadingScene(); }));
    game().step(kSettles);
}

void Tour::tapBeside(const std::string& what, Point way)
{
    const Node* node = game().find(what);
    ASSERT_TRUE(node) << "nothing shows " << what;
    const Point at = toGL(node->convertToWorldSpace(fromMiddle(way.x, way.y).on(node)));
    game().tap(at.x, at.y);
    game().step(kSettles);
}

void Tour::typePin(const std::string& digits)
{
    for (char digit : digits) go({format("inputPassword_btn%02d_D", digit - '0')});
}

void Tour::await(const std::string& name, const std::string& shows)
{
    game().waitFor([&] { return game().shows(shows); });
    game().step(kSettles);
    look(name, shows);
}

void Tour::look(const std::string& name, const std::string& shows)
{
    SCOPED_TRACE(name);
    EXPECT_TRUE(game().shows(shows)) << name << " lacks " << shows;
    expectFilledIn(*Director::shared().getRunningScene());
    const char* gallery = std::getenv("TILLHAVEN_GALLERY");
    if (!gallery) return;
    const auto folder = std::filesystem::path(gallery) / nameOf(GetParam());
    std::filesystem::create_directories(folder);
    EXPECT_TRUE(game().shot(folder / (name + ".png")));
}
