/*
 * Tests lists that build their cells from records over several frames, that reopen at an old
 * scroll position, or that request another page when pulled past their end. NameList makes cells
 * that keep the names of their records as text and reads these back in the order of their
 * positions, so a test can compare what a list shows with what it was given. RecordList opens such
 * lists in a view of 500 x 450; LoadMore pulls a list with the finger and counts the requests in
 * Pages.
 */
#include "Lists.h"
#include "data/records/MapObj.h"
#include "data/records/social/FriendItem.h"
#include "restaurant/model/ReceiptItem.h"
#include "ui/lists/CardList.h"
#include "ui/lists/LoadMoreList.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/lists/kdsAsyncUpdateScrollView.h"
#include "ui/lists/kdsUpdateScrollView.h"

namespace {

// Shows the name in one dictionary, or the names of two other records.
class NameCell : public TestCell {
public:
    using TestCell::TestCell;
    // The kind of record decides how many share a cell: a dictionary has one to itself, while
    // friends and map objects come in pairs.
    bool setIteminfo(Dictionary* entry) override
    {
        names = entry->text("name");
        return true;
    }
    bool setIteminfo(FriendItem* first, FriendItem* second) override
    {
        // With an odd number of records the last cell gets no second one: player 44 alone gives
        // "44+".
        names = first->getFNick() + "+" + (second ? second->getFNick() : "");
        return true;
    }
    bool setIteminfo(MapObj* first, MapObj* second) override
    {
        names = formatText("%d+%d", first->getObjID(), second ? second->getObjID() : 0);
        return true;
    }
    using TestCell::setIteminfo;

    std::string names;
};

class NameList : public kdsAsyncScrollController {
public:
    explicit NameList(Size size = {142, 142}) : size_(size) {}
    Ref<ScrollItem> CreateItem(int) override
    {
        ++made;
        return make<NameCell>(size_);
    }
    std::string names() const  // names of the cells, sorted by their position
    {
        std::vector<std::pair<float, std::string>> all;
        for (auto& cell : cells()) {
            // x - y grows to the right and downwards, so one key sorts lists of both directions.
            // Cells at y = 300 and 150 get -300 and -150, and the upper one comes first.
            all.emplace_back(cell->getPosition().x - cell->getPosition().y, as<NameCell>(cell)->names);
        }
        std::sort(all.begin(), all.end());
        std::string text;
        for (auto& [at, name] : all) text += (text.empty() ? "" : " ") + name;
        return text;
    }
    int count() const { return int(cells().size()); }

    int made = 0;

private:
    Size size_;
};

class RecordList : public Lists {
protected:
    Ref<NameList> open(Ref<Array> records, E_SCROLL_DIR direction, Point start = kListStart,
                       Size cell = {142, 142})
    {
        // The old view has to go first, or it would stay in the same place and take touches as
        // well.
        if (view) view->removeFromParent();
        view = addView<kdsAsyncScrollView>({500, 450});
        auto list = make<NameList>(cell);
        view->initWithLayers(records, 0, direction, true, -128, start, list);
        return list;
    }
    static Ref<Array> players(int count)
    {
        auto all = make<Array>();
        for (int i = 0; i < count; ++i) {
            auto player = make<FriendItem>();
            player->setFNick(std::to_string(i));
            all->add(player);
        }
        return all;
    }
    static Ref<Array> entries(int count)
    {
        auto all = make<Array>();
        for (int i = 0; i < count; ++i) {
            auto entry = make<Dictionary>();
            entry->set("name", std::to_string(i));
            all->add(entry);
        }
        return all;
    }

    Ref<kdsAsyncScrollView> view;
};

TEST_F(RecordList, ARecordListBuildsOneCellPerFrame)
{
    // Two players share a cell, so 45 players need 23 cells.
    auto list = open(players(45), E_SCROLL_DIR::Vertical);
    step();
    // Six cells are there after the first step, and then one more per frame: 6 + 3 = 9. The 30
    // frames after that are more than enough for the rest.
    EXPECT_EQ(list->count(), 6);
    frames(3);
    EXPECT_EQ(list->count(), 9);
    frames(30);
    EXPECT_EQ(list->count(), 23);
    // A cell of 142 takes up 150 with its gap, which makes 3450 in all. The list hangs from the
    // top of the view, so its origin lies at 450 - 3450 = -3000.
    EXPECT_FLOAT_EQ(list->getContentLength(), 23 * 150);
    EXPECT_FLOAT_EQ(list->getPosition().y, 450 - 23 * 150);
    EXPECT_TRUE(list->names().starts_with("0+1 2+3 ")) << list->names();
    EXPECT_TRUE(list->names().ends_with(" 42+43 44+")) << list->names();
}

// Wherever the list is when it opens, in the end each record is shown once.
TEST_F(RecordList, ARecordListShowsEveryRecordOnceWhereverItOpens)
{
    auto ids = [](int count, auto make) {
        // The parameter hides the function of the same name, hence the namespace.
        auto all = engine::make<Array>();
        // IDs start at 1 because NameCell writes 0 where the second record is absent.
        for (int i = 1; i <= count; ++i) {
            auto item = make();
            item->setObjID(i);
            all->add(item);
        }
        return all;
    };
    const struct {
        const char* name;
        Ref<Array> records;
        std::string first, last;
        int cells;
    } kCases[] = {
        {"one a cell", entries(40), "0 1 2", "38 39", 40},
        {"two a cell", players(61), "0+1 2+3", "58+59 60+", 31},
        {"goods", ids(40, [] { return make<MapObj>(); }), "1+2 3+4", "37+38 39+40", 20},
    };
    for (auto& one : kCases) {
        // The starts run from the beginning of the list, over a cell that is partly scrolled out,
        // to a point far past the end of the longest list.
        for (float x : {0.0f, -40.0f, -700.0f, -2200.0f, -2900.0f, -99999.0f}) {
            SCOPED_TRACE(testing::Message() << one.name << " " << x);
            auto list = open(one.records, E_SCROLL_DIR::Horizontal, {x, 0});
            // The longest list has 40 cells, so 60 frames are enough at one cell per frame.
            frames(60);
            std::string names = list->names();
            EXPECT_EQ(list->count(), one.cells);
            EXPECT_TRUE(names.starts_with(one.first)) << names;
            EXPECT_TRUE(names.ends_with(one.last)) << names;
            // A list can't open beyond its end. For 20 cells that is 500 - 8 - 3000 = -2508, so a
            // start of -2200 is kept and -2900 becomes -2508.
            float end = 500 - 8 - float(one.cells) * 150;
            EXPECT_FLOAT_EQ(list->getPosition().x, std::max(x, end));
            std::vector<float> places;
            for (auto& cell : list->getChildren()) places.push_back(cell->getPosition().x);
            std::sort(places.begin(), places.end());
            // Positions that are successive multiples of 150 leave no gap and put no two cells in
            // one place, although cells may be built from the middle outwards.
            for (size_t i = 0; i < places.size(); ++i) EXPECT_FLOAT_EQ(places[i], float(i) * 150);
        }
    }
}

TEST_F(RecordList, CardListsOpenAtTheirLastScrollPosition)
{
    CardList* cards = nullptr;
    // Opens the cards of one tab and returns where they are scrolled to. The old list is removed
    // first; the slot keeps the position of each tab apart from the others.
    auto open = [&](int tab, int first = -1, int count = 40) {
        if (cards) cards->remove();
        auto records = entries(count);
        cards = addCards(layer, records, {.card = {142, 400}, .memory = 12, .slot = tab, .firstCard = first},
                         [](Object*) {
                             return make<NameCell>(Size{142, 400});
                         });
        // A few cards are built at once and the others in the following frames, so opening a long
        // list doesn't stall.
        EXPECT_LE(cards->getChildrenCount(), 8) << "at once";
        frames(40);
        EXPECT_EQ(cards->getChildrenCount(), count);
        return cards->getPosition().x;
    };
    EXPECT_FLOAT_EQ(open(1), 0);
    cards->setPosition(-1000, 0);
    touch({300, 100});
    drag({320, 100});
    EXPECT_NEAR(cards->getPosition().x, -980, 0.01) << "under the finger";
    // The finger rests before it is lifted, so the list gets no momentum and must still be at -980
    // later.
    drag({320, 100});
    lift({320, 100});
    step(1.2f);
    EXPECT_NEAR(cards->getPosition().x, -980, 0.01);

    // Tab 2 has no position yet and starts at 0; tab 1 must find its own again.
    EXPECT_FLOAT_EQ(open(2), 0);
    EXPECT_NEAR(open(1), -980, 0.01);
    // A given first card overrides the remembered position: 10 * 150 = 1500. Card 40 doesn't exist
    // among cards 0 to 39, so the list stops at its end, -4720. Three cards take 450 of the 1280
    // and can't scroll at all.
    EXPECT_FLOAT_EQ(open(1, 10), -1500);
    EXPECT_FLOAT_EQ(open(1, 40), 1280 - 6000) << "no such card: its end";
    EXPECT_FLOAT_EQ(open(1, 2, 3), 0) << "shorter than the window";
}

TEST_F(RecordList, ARecordListWithoutRecordsOrBackgroundsHasNoCells)
{
    const struct {
        const char* name;
        Ref<Array> records;
        Size cell;
    } kCases[] = {{"no records", make<Array>(), {142, 142}},
                  {"no array", nullptr, {142, 142}},
                  {"cells without a background", entries(5), {}}};
    // The last case uses the empty size, for which TestCell makes no background.
    for (auto& one : kCases) {
        for (auto direction : {E_SCROLL_DIR::Vertical, E_SCROLL_DIR::Horizontal}) {
            SCOPED_TRACE(one.name);
            auto list = open(one.records, direction, {-300, 0}, one.cell);
            frames(3);
            EXPECT_EQ(list->count(), 0);
            // An empty list has no length to scroll within, yet dragging and releasing it must
            // work.
            pull({300, 100}, {300, 300});
            lift({300, 300});
            step(0.5f);
        }
    }
    auto usual = make<kdsAsyncScrollController>();
    // The controller's own cells exist for the kinds 1 to 22; the numbers just outside give null.
    EXPECT_FALSE(usual->CreateItem(0));
    EXPECT_FALSE(usual->CreateItem(23));
    for (int kind = 1; kind <= 22; ++kind) EXPECT_TRUE(usual->CreateItem(kind)) << kind;
}

// ---------------------------------------------------------------- Next page

class Pages : public Object, public IScrollViewDelegate {
public:
    void RequestUpdate() override { ++asked; }
    int asked = 0;
};

class LoadMore : public Lists {
protected:
    void open(E_SCROLL_DIR direction)
    {
        bool isVertical = direction == E_SCROLL_DIR::Vertical;
        if (view) view->removeFromParent();
        view = addView<kdsUpdateScrollView>({500, 450});
        view->initWithLayers(cells(10, {142, 142}), direction, true, -128);
        pages = make<Pages>();
        // The list is given a bare pointer; the fixture holds the object, and a test below lets it
        // go while a request is pending.
        list()->setUpdateDelegate(pages.get());
        // Ten cells take 1500, and 1508 in a horizontal list. That list ends at 500 - 1508 =
        // -1008; a vertical one ends with its origin at 0.
        end = isVertical ? Point{0, 0} : Point{500 - 1508, 0};
        // The direction in which the finger pulls the list past its end: up, or to the left.
        way = isVertical ? Point{0, 1} : Point{-1, 0};
        list()->setPosition(end);
        step();
    }
    // Moves the finger by `length`, which pulls the list past its end by half as much.
    void pullBy(float length)
    {
        // The view covers x from 100 to 600 and y from 50 to 500. Starting near one edge leaves
        // room for the longest pull: 60 + 430 = 490, and 590 - 430 = 160.
        from = {300, 60};
        if (way.x != 0) from = {590, 200};
        pull(from, from + way * length, 20);
    }
    // Takes the length of the last pull, so that the finger is lifted where it rests.
    void letGo(float length) { lift(from + way * length); }
    kdsUpdateScrollController* list() const { return view->getScrollView(); }

    Ref<kdsUpdateScrollView> view;
    Ref<Pages> pages;
    Point end, way, from;
};

TEST_F(LoadMore, PullingAListByMoreThanACellRequestsTheNextPageOnce)
{
    for (auto direction : {E_SCROLL_DIR::Vertical, E_SCROLL_DIR::Horizontal}) {
        SCOPED_TRACE(int(direction));
        open(direction);
        // Moves the list by 100, less than a cell of 142. The arrow appears, but letting go
        // requests nothing.
        pullBy(200);
        EXPECT_TRUE(shows("social_loadArrow@2x.png"));
        letGo(200);
        EXPECT_FALSE(shows("social_loadArrow@2x.png"));
        step(2);
        EXPECT_EQ(pages->asked, 0);

        // Moves the list by 215, more than a cell. The waiting sign comes first and the request
        // follows between 0.6 s and 1.6 s after the release.
        pullBy(430);
        letGo(430);
        step(0.6f);
        EXPECT_TRUE(shows("social_loadWait@2x.png"));
        EXPECT_EQ(pages->asked, 0);
        step(1);
        EXPECT_EQ(pages->asked, 1);
        EXPECT_FALSE(shows("social_loadWait@2x.png"));
        step(3);
        EXPECT_EQ(pages->asked, 1);
        EXPECT_NEAR(list()->getPosition().x, end.x, 0.01);
        EXPECT_NEAR(list()->getPosition().y, end.y, 0.01);
    }
}

TEST_F(LoadMore, AShortPullOrACompleteListRequestsNoPage)
{
    open(E_SCROLL_DIR::Vertical);
    pullBy(430);
    // The distance at the release decides, not the longest one: at 50 the list is just 25 past its
    // end. The repeated last point lets the finger rest.
    for (float back : {300.0f, 200.0f, 100.0f, 50.0f, 50.0f}) drag(from + way * back);
    letGo(50);
    step(2);
    EXPECT_EQ(pages->asked, 0) << "pulled far and back again";

    // A list marked as complete still follows the finger and springs back, but shows no arrow.
    list()->setDoNotNeedUpdate(true);
    pullBy(430);
    EXPECT_FALSE(shows("social_loadArrow@2x.png"));
    letGo(430);
    step(2);
    EXPECT_EQ(pages->asked, 0) << "no next page";
    EXPECT_NEAR(list()->getPosition().y, 0, 0.01);
}

TEST_F(LoadMore, TheWindowMayCloseBeforeTheNextPageIsRequested)
{
    open(E_SCROLL_DIR::Vertical);
    pullBy(430);
    letGo(430);
    step(0.5f);
    // The receiver is gone before the request is due; the waiting sign must disappear all the
    // same.
    pages.reset();
    step(1);
    EXPECT_FALSE(shows("social_loadWait@2x.png"));

    open(E_SCROLL_DIR::Vertical);
    pullBy(430);
    letGo(430);
    step(0.5f);
    view->removeFromParent();
    // With the view removed and this reference dropped, the pending request must not be sent any
    // more.
    view.reset();
    step(1);
    EXPECT_EQ(pages->asked, 0);
}

}  // namespace
