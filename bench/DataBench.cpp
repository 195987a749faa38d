#include <benchmark/benchmark.h>
#include <cjson/cJSON.h>
#include <malloc.h>
#include <mbedtls/aes.h>

#include <chrono>

#include "data/files/AESUtil.h"
#include "data/text/Encoding.h"
#include "engine/core/Text.h"
#include "kit/Player.h"

namespace {

constexpr size_t kMegabyte = 1 << 20;

// How many times as long as something that can't be avoided. Both are timed in turn, and the best of each
// counts: other programs disturb both alike.
template <class Ours, class Bare>
void compare(benchmark::State& state, Ours ours, Bare bare)
{
    auto timed = [](auto& work) {
        auto start = std::chrono::steady_clock::now();
        work();
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    double best = 1e9, bestBare = 1e9;
    for (auto _ : state) {
        bestBare = std::min(bestBare, timed(bare));
        double seconds = timed(ours);
        best = std::min(best, seconds);
        state.SetIterationTime(seconds);
    }
    state.counters["times"] = best / bestBare;
}

std::string tableText()
{
    std::string text;
    for (int i = 0; text.size() < kMegabyte; ++i)
        text += format("<key>%d</key><string>%d</string>\n", i, i * 7919);
    text.resize(kMegabyte);
    return text;
}

// At most 1.5 times the blocks alone and their Base64.
void encrypt(benchmark::State& state)
{
    std::string text = tableText(), blocks = text;
    mbedtls_aes_context aes;
    mbedtls_aes_init(&aes);
    mbedtls_aes_setkey_enc(&aes, reinterpret_cast<const unsigned char*>(text.data()), 256);
    compare(
        state, [&] { benchmark::DoNotOptimize(AESUtil().getEncryptWithRandomKey(text)); },
        [&] {
            auto* block = reinterpret_cast<unsigned char*>(blocks.data());
            for (size_t i = 0; i < kMegabyte; i += 16)
                mbedtls_aes_crypt_ecb(&aes, MBEDTLS_AES_ENCRYPT, block + i, block + i);
            benchmark::DoNotOptimize(encodeBase64(blocks));
        });
}
BENCHMARK(encrypt)->UseManualTime()->Unit(benchmark::kMillisecond);

void decrypt(benchmark::State& state)
{
    std::string encrypted = AESUtil().getEncryptWithRandomKey(tableText());
    mbedtls_aes_context aes;
    mbedtls_aes_init(&aes);
    mbedtls_aes_setkey_dec(&aes, reinterpret_cast<const unsigned char*>(encrypted.data()), 256);
    compare(
        state, [&] { benchmark::DoNotOptimize(AESUtil().getDecryptWithRandomKey(encrypted)); },
        [&] {
            std::string blocks = decodeBase64(encrypted);
            auto* block = reinterpret_cast<unsigned char*>(blocks.data());
            for (size_t i = 0; i < kMegabyte; i += 16)
                mbedtls_aes_crypt_ecb(&aes, MBEDTLS_AES_DECRYPT, block + i, block + i);
            benchmark::DoNotOptimize(blocks);
        });
}
BENCHMARK(decrypt)->UseManualTime()->Unit(benchmark::kMillisecond);

// A login reply of one megabyte: at most 3 times what cJSON needs to parse it.
void parseReply(benchmark::State& state)
{
    std::string reply = R"({"retv": "true", "data": {"serverTime": 1400000000, "userInfo": {"mapInfo": [)";
    for (int i = 0; reply.size() < kMegabyte / 2; ++i)
        reply +=
            format("%s\"%d|6|318|true|4|1400000000000|0|0|%d|3|false|0\"", i ? "," : "", 100000 + i, i % 60);
    reply += R"(]}, "friendsInfo": [)";
    for (int i = 0; reply.size() < kMegabyte; ++i) {
        reply +=
            format(R"(%s{"fuid": "%d", "fnick": "Mia", "flv": %d, "fexp": %d, "heart": 3, "visit": true})",
                   i ? "," : "", i, i % 40, i * 100);
    }
    reply += "]}}";
    compare(
        state, [&] { benchmark::DoNotOptimize(JsonUtil::parse(reply)); },
        [&] { cJSON_Delete(cJSON_Parse(reply.c_str())); });
}
BENCHMARK(parseReply)->UseManualTime()->Unit(benchmark::kMillisecond);

// All tables with 3,000 objects: under 20 MB, and how long they take to load.
void loadTables(benchmark::State& state)
{
    testkit::Player player;
    std::vector<std::string> rows;
    std::string shop = "{";
    for (int id = 1; id <= 3000; ++id) {
        rows.push_back(format("id=%d type=%d gold=%d sort=%d theme=%d food=5*2 food=6*1", id, id % 18,
                              id * 10, id, id % 5));
        shop += format(R"(%s"%d": {"id": %d, "town": 0, "flag": 0})", id > 1 ? ", " : "", id, id);
    }
    player.writeTable("4velk.thd", shop + "}");
    player.writeObjects(rows);
    auto tables = std::make_unique<GameDataLoader>();
    size_t before = mallinfo2().uordblks;
    tables->initAESGameData();
    state.counters["MB"] = double(mallinfo2().uordblks - before) / double(kMegabyte);
    for (auto _ : state) tables->initAESGameData();
}
BENCHMARK(loadTables)->Unit(benchmark::kMillisecond);

}  // namespace
