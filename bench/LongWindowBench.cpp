// Opens windows with lists that are far longer than those of the shipped data.
#include "Measure.h"
#include "Screen.h"
#include "data/codes/CookCodes.h"
#include "data/codes/HouseCodes.h"
#include "data/codes/SocialCodes.h"
#include "engine/scene/Director.h"
#include "host/phone/Phone.h"
#include "kit/Player.h"
#include "restaurant/model/CookManager.h"
#include "restaurant/model/ReceiptItem.h"
#include "shop/main/ShopView.h"
#include "ui/screens/UIManager.h"

namespace {

// A drag starts at `from` and heads along `way`, which is a distance and not an end point.
struct Drag {
    Point from, way;
};
constexpr Drag kLeft{{1200, 520}, {-1100, 0}}, kUp{{700, 650}, {0, -600}};

struct Visit {
    const char* name;
    Work open, close;
    int frames;  // frames until the list is filled and has been dragged to its end
    Drag drag = kLeft;
};

// Repeats whole drags of 20 frames, so the number of frames is rounded up: 1,000 frames are 50
// drags, and 1,001 would be 51.
void dragFor(testkit::World& world, int frames, Drag drag, Longest& longest)
{
    constexpr int kSteps = 20;
    for (int done = 0; done < frames; done += kSteps) {
        for (int step = 0; step < kSteps; ++step) {
            // The last step is 19/20 of the way, so kLeft lifts the finger at 1200 - 1045 = 155.
            // It moves 55 points in each frame and doesn't slow down before it is lifted.
            const Point at = drag.from + drag.way * (float(step) / kSteps);
            if (step == 0)
                world.down(0, at.x, at.y);
            else if (step + 1 < kSteps)
                world.move(0, at.x, at.y);
            else
                world.up(0, at.x, at.y);
            // Times only the frame. The touch call before it isn't included.
            longest.time([&] { world.frames(1); });
        }
    }
}

// `beforeRound` isn't included in the measured time.
void measure(
    benchmark::State& state, testkit::World& world, const Visit& visit, const Work& beforeRound = [] {})
{
    auto glance = [&] {
        visit.open();
        world.step(0.3f);
        visit.close();
        world.frames(2);
    };
    glance();  // the first opening is measured separately, with its own goal

    Longest opening, later;
    for (auto _ : state) {
        beforeRound();
        opening.time([&] {
            visit.open();
            world.frames(1);
        });
        // Lets the window fill by itself for 30 frames before a finger touches it.
        for (int frame = 0; frame < 30; ++frame) later.time([&] { world.frames(1); });
        dragFor(world, visit.frames, visit.drag, later);
        // Both are closed once per round, so each reports the median of its rounds' longest times.
        opening.endRound();
        later.endRound();
        visit.close();
        world.frames(2);
    }
    report(formatText("%s: opening", visit.name), opening.ms(), kFrameMs);
    report("  longest frame while it fills and is flung", later.ms(), kFrameMs);

    // One more opening before counting. What the window keeps from its latest opening is then
    // there at the start and at the end, and only objects that add up are reported.
    glance();
    const long living = Object::living();
    for (int i = 0; i < 50; ++i) glance();
    // A number that fell in the meantime counts as 0 and not as a negative figure.
    report("  left behind by 50 openings", double(std::max(0L, Object::living() - living)), 0, "objects");
}

void goBack() { uiManager()->closeViewBackKey(); }

// --- House, shop and restaurant

void fill(Array* place, int id, int stacks)
{
    // Every stack is an object of its own with another amount, from 1 up to the number of stacks.
    for (int i = 0; i < stacks; ++i) {
        Ref<MapObj> stack = MapObj::mapObjWithID(id);
        stack->setAmount(i + 1);
        place->add(stack);
    }
}

void storage(benchmark::State& state)
{
    constexpr int kBakery = 402, kStacks = 1000;
    DrawnTown town;
    fill(dataManager()->getStorageArray(), kBakery, kStacks);
    uiManager()->setSelectedMyHouseTabType(HouseTab::kStorage);
    measure(state, town.game(),
            {"storage of 1,000 stacks", [] { uiManager()->openMyHouse(); }, goBack, kStacks});
}
MEASURE(storage, 3);

void inventory(benchmark::State& state)
{
    constexpr int kCorn = 2103, kStacks = 500;
    DrawnTown town;
    fill(dataManager()->getInvenArray(), kCorn, kStacks);
    auto open = [] { uiManager()->openMarketView(InventoryTab::kGoods); };
    measure(state, town.game(), {"inventory of 500 goods", open, goBack, kStacks});
}
MEASURE(inventory, 3);

// Writes two tables that must agree: the objects themselves and the shop's offers, which name them
// by id. Object 20, for example, gets art 601 + 20 % 19 = 602, gold 200 and reqLevel 20.
void offerObjects(testkit::Player& player, int count)
{
    std::vector<std::string> rows;
    std::string offers;
    for (int id = 1; id <= count; ++id) {
        rows.push_back(formatText("id=%d art=%d type=6 width=2 height=2 gold=%d eco=%d reqLevel=%d", id,
                                  601 + id % 19, id * 10, id, id % 40));
        offers += formatText(R"(%s"%d": {"id": %d})", id > 1 ? "," : "", id, id);
    }
    player.writeTable("4velk.thd", "{" + offers + "}");
    player.writeObjects(rows);
}

void shopTab(benchmark::State& state)
{
    constexpr int kObjects = 500;
    testkit::Player player;
    Screen screen(Director::shared().getWinSize(), Screen::Fill::Skipped);
    player.installAssets();
    // The tables have to be written before the login so that the player starts with them.
    offerObjects(player, kObjects);
    player.login();
    auto scene = make<Scene>();
    Director::shared().replaceScene(scene);
    // Builds the shop view directly in a scene of its own, without the manager's way of opening
    // it. That is why closing here empties the scene and doesn't call goBack.
    auto open = [&] {
        uiManager()->setSelectedShopTabType(ShopTab::kObjects);
        uiManager()->setSelectedObjectShopTabType(ShopTab::kObjects);
        auto shop = make<ShopView>();
        scene->addChild(shop);
        shop->DoInitial();
        shop->DoInitTableView(ShopTab::kObjects);
    };
    measure(state, player,
            {"shop tab of 500 objects",
             open,
             [&] { scene->removeAllChildren(); },
             kObjects,
             {{900, 400}, {-800, 0}}});
}
MEASURE(shopTab, 3);

void recipes(benchmark::State& state)
{
    constexpr int kRecipes = 100;
    DrawnTown town;
    const auto menu = cookManager()->getReceiptList();
    // Fills the menu up to 100 by repeating the recipes it has, so it needs at least one. The
    // second argument alternates between -1 for even i and 0 for odd i.
    for (int i = menu->count(); i < kRecipes; ++i)
        cookManager()->setReceipt(
            make<ReceiptItem>(menu->at<ReceiptItem>(i % menu->count()), i % 2 - 1, 0, 0, nullptr, nullptr));
    dataManager()->setCookMenuTab(CookTab::kRecipes);
    measure(state, town.game(),
            {"100 recipes", [] { uiManager()->openCookingView(); }, goBack, 4 * kRecipes});
}
MEASURE(recipes, 3);

// --- Friends

// Many other players. Each has a photo that the server holds and the game hasn't downloaded yet.
class Strangers {
public:
    explicit Strangers(testkit::Town& town) : town_(town) {}

    Ref<Array> friends(int count)
    {
        auto list = make<Array>();
        // A new list has new ids each time, so its photo addresses were in no earlier list.
        for (int id : newIds(count)) {
            list->add(record({{"fuid", id},
                              {"fnick", formatText("Friend %d", id)},
                              {"flv", id % 40},
                              {"lang", "EN"},
                              {"fpic", LocalGameServer::photoAddress(id, 1)}}));
        }
        return list;
    }

    Ref<Array> guestBookEntries(int count)
    {
        auto list = make<Array>();
        for (int id : newIds(count)) {
            list->add(
                record({{"postId", id},
                        {"from", id},
                        {"name", formatText("Friend %d", id)},
                        {"text", formatText("Entry %d. I came by this morning, watered your corn, and had a "
                                            "long chat with your villagers about the weather.",
                                            id)},
                        {"fpic", LocalGameServer::photoAddress(id, 1)}}));
        }
        return list;
    }

private:
    // Puts a photo on the server for each new id before any record refers to it. All are copies of
    // the photo of player 2001, which must exist there. Ids start at 5001 and go on counting
    // across calls.
    std::vector<int> newIds(int count)
    {
        const std::string photo = *town_->phone().server.file(LocalGameServer::photoAddress(2001, 1));
        std::vector<int> ids;
        for (; count > 0; --count) {
            ids.push_back(++lastId_);
            town_->writeFile(formatText("server/thum_%d_1.jpg", lastId_), photo);
        }
        return ids;
    }

    // Only a reference, so the town must outlive this object. The benchmarks declare it first.
    testkit::Town& town_;
    int lastId_ = 5000;
};

void friends(benchmark::State& state)
{
    constexpr int kFriends = 300;
    DrawnTown town;
    Strangers strangers(town);
    measure(state, town.game(),
            {"300 friends whose photos arrive", [] { uiManager()->openSocialView(); }, goBack, 2 * kFriends},
            [&] { dataManager()->setFriendList(strangers.friends(kFriends).get(), kFriends, true); });
}
MEASURE(friends, 3);

void guestBook(benchmark::State& state)
{
    constexpr int kEntries = 200;
    DrawnTown town;
    Strangers strangers(town);
    auto open = [] {
        uiManager()->setselectedProfileTabType(ProfileTab::kGuestBook);
        uiManager()->openMyProfileView(nullptr);
    };
    // 5 * 200 = 1,000 frames make 50 drags upwards, each from y = 650 to 80.
    measure(
        state, town.game(), {"guest book of 200 whose photos arrive", open, goBack, 5 * kEntries, kUp},
        [&] { dataManager()->setGuestBookList(strangers.guestBookEntries(kEntries).get(), false, true); });
}
MEASURE(guestBook, 3);

}  // namespace
