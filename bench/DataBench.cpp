/*
 * Measures what the game's data costs: processor time to encrypt, decrypt, parse and build a town,
 * heap for the loaded tables, and bytes on the disk. The timed functions make their input before
 * the loop and hand `compare` two jobs that alternate. Where a plain library does similar work,
 * the figure is a ratio, which depends less on the machine's speed than milliseconds do. Results
 * go to `report` together with their goal.
 */
#include <cjson/cJSON.h>
#include <mbedtls/aes.h>

#include <filesystem>

#include "Measure.h"
#include "Records.h"
#include "data/files/AESUtil.h"
#include "data/records/TownData.h"
#include "data/text/Encoding.h"
#include "engine/io/Files.h"
#include "kit/Player.h"

namespace {

constexpr size_t kTextSize = 1 << 20;

std::string tableText()
{
    std::string text;
    for (int i = 0; text.size() < kTextSize; ++i)
        text += formatText("<key>%d</key><string>%d</string>\n", i, i * 7919);
    // Cuts the last row where it passes the limit. The length of exactly 1 << 20 bytes is a
    // multiple of 16, so the loops over AES blocks end on a whole block.
    text.resize(kTextSize);
    return text;
}

void encrypt(benchmark::State& state)
{
    std::string text = tableText(), blocks = text;
    mbedtls_aes_context aes;
    mbedtls_aes_init(&aes);
    // Only the time matters here, so the first 32 bytes of the text serve as the 256-bit key.
    mbedtls_aes_setkey_enc(&aes, reinterpret_cast<const unsigned char*>(text.data()), 256);
    const Comparison took = compare(
        state, [&] { benchmark::DoNotOptimize(AESUtil().getEncryptWithRandomKey(text)); },
        [&] {
            // Works in place, so each round encrypts the output of the round before. The amount of
            // work stays the same, because AES takes the same rounds for any content.
            auto* block = reinterpret_cast<unsigned char*>(blocks.data());
            for (size_t i = 0; i < kTextSize; i += 16)
                mbedtls_aes_crypt_ecb(&aes, MBEDTLS_AES_ENCRYPT, block + i, block + i);
            benchmark::DoNotOptimize(encodeBase64(blocks));
        });
    report("encrypting 1 MB, against bare AES and Base64", took.times(), 1.5, "times");
}
MEASURE(encrypt, 40);

void decrypt(benchmark::State& state)
{
    std::string encrypted = AESUtil().getEncryptWithRandomKey(tableText());
    mbedtls_aes_context aes;
    mbedtls_aes_init(&aes);
    mbedtls_aes_setkey_dec(&aes, reinterpret_cast<const unsigned char*>(encrypted.data()), 256);
    const Comparison took = compare(
        state, [&] { benchmark::DoNotOptimize(AESUtil().getDecryptWithRandomKey(encrypted)); },
        [&] {
            // Decoding is part of the job and gives each round a new buffer, which must hold at
            // least kTextSize bytes for the loop below. The result needn't be readable, as nothing
            // looks at it.
            std::string blocks = decodeBase64(encrypted);
            auto* block = reinterpret_cast<unsigned char*>(blocks.data());
            for (size_t i = 0; i < kTextSize; i += 16)
                mbedtls_aes_crypt_ecb(&aes, MBEDTLS_AES_DECRYPT, block + i, block + i);
            benchmark::DoNotOptimize(blocks);
        });
    report("decrypting 1 MB, against bare AES and Base64", took.times(), 1.5, "times");
}
MEASURE(decrypt, 40);

void parseReply(benchmark::State& state)
{
    std::string reply = R"({"retv": "true", "data": {"serverTime": 1400000000, "userInfo": {"mapInfo": [)";
    // Objects fill the first half of the reply and friends the second. Each loop stops after
    // passing its limit, so the reply ends slightly above 1 MB. The empty string at i = 0 keeps a
    // comma from opening the array.
    for (int i = 0; reply.size() < kTextSize / 2; ++i)
        reply += formatText("%s\"%d|6|318|true|4|1400000000000|0|0|%d|3|false|0\"", i ? "," : "", 100000 + i,
                            i % 60);
    reply += R"(]}, "friendsInfo": [)";
    for (int i = 0; reply.size() < kTextSize; ++i) {
        reply += formatText(
            R"(%s{"fuid": "%d", "fnick": "Mia", "flv": %d, "fexp": %d, "heart": 3, "visit": true})",
            i ? "," : "", i, i % 40, i * 100);
    }
    reply += "]}}";
    const Comparison took = compare(
        state, [&] { benchmark::DoNotOptimize(JsonUtil::parse(reply)); },
        [&] { cJSON_Delete(cJSON_Parse(reply.c_str())); });
    report("parsing a reply of 1 MB, against cJSON", took.times(), 3, "times");
}
MEASURE(parseReply, 40);

void loadTables(benchmark::State& state)
{
    testkit::Player player;
    std::vector<std::string> rows;
    std::string shop = "{";
    for (int id = 1; id <= 3000; ++id) {
        rows.push_back(formatText("id=%d type=%d gold=%d sort=%d theme=%d food=5*2 food=6*1", id, id % 18,
                                  id * 10, id, id % 5));
        shop += formatText(R"(%s"%d": {"id": %d, "town": 0, "flag": 0})", id > 1 ? ", " : "", id, id);
    }
    player.writeTable("4velk.thd", shop + "}");
    player.writeObjects(rows);
    auto tables = std::make_unique<GameDataLoader>();
    // The loader is made before this reading and outlives the next one, so the difference is what
    // loading adds and keeps.
    const double before = heapBytes();
    for (auto _ : state) tables->initAESGameData();
    report("all tables with 3,000 objects", (heapBytes() - before) / kMegabyte, 20, "MB");
}
MEASURE(loadTables, 1);

void useDisk(benchmark::State& state)
{
    auto bytesIn = [](const std::filesystem::path& folder) {
        double bytes = 0;
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
            bytes += entry.is_regular_file() ? double(entry.file_size()) : 0;
        return bytes;
    };
    for (auto _ : state) {
        testkit::World world;
        world.installAssets();
        const auto app = std::filesystem::path(Files::shared().packagePath()).parent_path();
        report("on the disk: the app and a player's folder",
               (bytesIn(app) + bytesIn(world.folder())) / kMegabyte, 313, "MB");
    }
}
MEASURE(useDisk, 1);

void buildTown(benchmark::State& state)
{
    testkit::Player player;
    std::vector<std::string> rows;
    for (int i = 0; i < 3000; ++i)
        rows.push_back(formatText("id=%d type=%d width=2 height=2 food=5*2", i + 1, kTypes[i % 5]));
    player.writeObjects(rows);
    player.writeTable("7velk.thd", R"({"MaxLevel": 1, "1": 5000})");
    player.login();

    auto large = townOf(2000), small = townOf(500);
    auto town = make<TownData>("t", true);
    auto build = [&](Array* texts) {
        // The same town takes both lists in turn. The count matches only if the call replaces the
        // earlier objects and keeps every new one. Otherwise the time would belong to a town of
        // another size.
        town->setTownData(0, 100, 1, 1, texts, nullptr);
        if (town->getMapInfo()->count() != texts->count()) state.SkipWithError("objects were put away");
    };
    const Comparison took = compare(
        state, [&] { build(large); }, [&] { build(small); });
    report("records of a town of 2,000 objects, from its texts", took.oursMs, kFrameMs);
    // The large town has four times the objects. If it takes 20 ms and the small one 4 ms, the
    // ratio is 5 and the figure 1.25, within the goal.
    report("  for each object, against a town of 500", took.times() / 4, kLinear, "times");
}
MEASURE(buildTown, 40);

}  // namespace
