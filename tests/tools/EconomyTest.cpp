// Checks that the table tool refuses rows that break the game's economy.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "kit/Folders.h"
#include "kit/Game.h"

namespace fs = std::filesystem;

TEST(Economy, ARowThatBreaksTheEconomyIsRefusedWithItsLineNumber)
{
    testkit::World world;
    // The tool reads a copy, so the broken rows never touch the real tables.
    const std::string assets = testkit::sourceFolder() + "/assets", copy = world.folder() + "sources";
    fs::copy(assets, copy, fs::copy_options::recursive);

    const std::string objects = "tables/objects/test.txt";
    // Most rows lie just past a limit, such as 101 for what costs 100, so that a check that is off
    // by one is noticed. Each reason is a piece of the message that the tool has to give.
    const struct {
        std::string file, row, why;
    } kCases[] = {
        {objects, "columns id type gold sellGold name\n699 6 100 101 Sundial", "fetches more than it costs"},
        {objects, "columns id type cash name\n499 4 5 Kiln", "upgraded and sold"},
        {objects, "columns id type gold growth product productAmount name\n299 2 900 1h 2408 1 Perfume tree",
         "finished at once"},
        {objects, "columns id type reqLevel gold foods name\n599 26 40 900 2303x1 Fair", "no package holds"},
        {"server/packages.json", R"({"gid": 99, "type": "G", "price": 10, "holds": ["G|0|11"]})",
         "fetch more"},
        {"server/packages.json", R"({"gid": 99, "type": "G", "price": 90, "holds": ["I|610|2"]})",
         "cost less one by one"},
        {"server/boxes.json", R"({"gid": 99, "type": "G", "price": 10, "holds": ["G|0|5", "C|0|1"]})",
         "on average"},
        {"server/quests.json",
         R"({"quest": 99, "articles": [{"passCash": 1}], "rewards": [{"type": "C", "cnt": 2}]})",
         "more than passing it costs"},
        {"tables/32-trade-offers.json", R"("99": {"RewardItem": {"id": 610, "amount": 1},
            "TradeItem1": {"id": 610, "amount": 2}, "BuyPrice": {"gamecash": 1}})",
         "costs less in the shop"},
        {"tables/32-trade-offers.json", R"("99": {"RewardItem": {"id": 562, "amount": 1},
            "TradeItem1": {"id": 610, "amount": 2}, "BuyPrice": {"gamecash": 12000}})",
         "whole ten thousands"},
        {"tables/19-clothes.json", R"("99": {"villid": "99"})", "no card in the album"},
        {"tables/19-clothes.json",
         R"("99": {"villid": "700002", "buytype": 1, "buycash": 100, "sellcash": 101})", "fetches more"},
    };
    for (auto& [file, row, why] : kCases) {
        const std::string path = copy + "/" + file;
        const bool isNew = file == objects;
        std::string source = isNew ? row : engine::Files::shared().read(assets + "/" + file).value_or("");
        if (!isNew) source.insert(1, "\n" + row + ",");  // inserts the row as the first one
        std::ofstream(path) << source;
        // The refusal is written to the error output, which is sent to the log to be read below.
        const std::string log = world.folder() + "log",
                          command = testkit::quoted(testkit::programFolder() + "/write_tables") + " '" +
                                    copy + "' '" + world.folder() + "made' 2> '" + log + "'";
        EXPECT_NE(std::system(command.c_str()), 0) << row;
        const std::string refusal = engine::Files::shared().read(log).value_or("");
        // The path and ":2: " show that the tool blames the right line, and the reason that it
        // refused the row for the expected cause.
        EXPECT_TRUE(engine::contains(refusal, path + ":2: ") && engine::contains(refusal, why)) << row << "\n"
                                                                                                << refusal;
        // Undoes the change, because several cases use the same file and each may meet only its
        // own broken row. The casts give both branches the same type.
        isNew ? void(fs::remove(path))
              : void(fs::copy_file(assets + "/" + file, path, fs::copy_options::overwrite_existing));
    }
}
