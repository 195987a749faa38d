/*
 * Takes one town through three windows with scrolling content and checks how far the wheel moves
 * it. Each case opens its window, follows one node in it, scrolls back from the start, on by one
 * notch and far past the end, then covers the window and closes it. Closing matters for the next
 * case too, which opens its window from the bare town.
 */
#include <functional>

#include "host/server/LocalGameServer.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "quest/model/THQuest.h"
#include "ui/kit/Kit.h"
#include "ui/lists/ScrollingList.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

void openLongStory()
{
    std::string story = "It begins here.";
    // The doubled backslash leaves an escape in the JSON text, which the parser turns into a line
    // break. A raw line break isn't allowed inside a JSON string.
    for (int i = 0; i < 20; ++i) story += "\\nAnd it goes on.";
    auto quest =
        JsonUtil::parse(formatText(R"({"quest":"77","npc":"700002","status":"3","desc":"%s"})", story));
    uiManager()->openQuestDetailView(make<THQuest>(quest.get()).get());
}

}  // namespace

TEST(MouseWheel, ScrollsMailTheThingsOfANewLevelAndLongStoriesUpToTheirEnds)
{
    testkit::Town town;
    const struct {
        const char *name, *first;  // `first` is shown at the start of what scrolls
        std::function<void()> open;
        Point way;  // the direction in which it scrolls
    } kCases[] = {{"mail", "News 9", [&] { town->tap("gnv_btnMessage_D"); }, {0, 1}},
                  {"the things of a new level", "lvUp_item", [] { uiManager()->levelUpEvent(); }, {-1, 0}},
                  {"a quest's story", "It begins here.", openLongStory, {0, 1}}};
    for (int i = 1; i <= 9; ++i) writeMessage(town.account(), "N", formatText("News %d", i), "Rain at last.");
    // The restart comes after the mails and the level are written, so that the game starts with
    // them.
    town.set("lv", 5).restart();
    for (auto& [name, first, open, way] : kCases) {
        SCOPED_TRACE(name);
        open();
        town->step(1);
        const Ref<Node> node = town->find(first);
        ASSERT_TRUE(node);
        auto place = [&] { return node->convertToWorldSpace({}); };
        const Point start = place();
        const Point inside = node->convertToWorldSpace({5, node->getContentSize().height - 5});
        Scrollable* list = ScrollingList::at(inside);
        ASSERT_TRUE(list);

        list->scrollOn(-90);
        EXPECT_EQ(place(), start);
        list->scrollOn(90);
        // The world is 720 high and the list counts as if it were 640, so 90 moves the node by
        // 101.25.
        const float notch = 90 * 720 / 640.f;
        EXPECT_NEAR((place() - start).x, notch * way.x, 0.1f);
        EXPECT_NEAR((place() - start).y, notch * way.y, 0.1f);
        list->scrollOn(99999);
        const Point end = place();
        // World y grows upwards and the y of a tap downwards, hence 720 - y.
        town->tap(inside.x, 720 - inside.y);
        town->step(1);
        EXPECT_EQ(place(), end) << "it springs back from beyond its end";

        // A dimmed layer on top must hide the list from the wheel, although the list is still
        // there.
        auto cover = make<UiLayer>();
        addDimmer(cover);
        Director::shared().getRunningScene()->addChild(cover, 99999);
        EXPECT_FALSE(ScrollingList::at(inside));
        cover->removeFromParent();
        town->back();
        town->step(1);
        EXPECT_FALSE(ScrollingList::at(inside));
    }
}
