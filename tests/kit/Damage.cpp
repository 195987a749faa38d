#include "kit/Damage.h"

#include <filesystem>
#include <fstream>
#include <set>

#include "data/files/JsonUtil.h"
#include "engine/io/Files.h"

namespace testkit {

using namespace engine;

namespace {

Ref<Object> ofOtherKind(Object* value)
{
    if (as<Array>(value)) return make<Dictionary>();
    if (as<Dictionary>(value)) return make<String>("-1|x");
    return make<Array>();
}

class Faults {
public:
    explicit Faults(Ref<Dictionary> honest) : honest_(std::move(honest)) { walk(honest_.get(), 0); }
    const std::vector<std::string>& all() const { return texts_; }

private:
    static constexpr int kDeepest = 2;

    void note() { texts_.push_back(JsonUtil::makeString(honest_)); }

    void walk(Dictionary* level, int depth)
    {
        std::vector<std::string> keys;
        for (auto& [key, _] : *level) keys.push_back(key);
        for (auto& key : keys) {
            Ref<Object> value = level->get<Object>(key);
            for (Ref<Object> wrong : {Ref<Object>(), ofOtherKind(value)}) {
                if (!wrong && depth == kDeepest) continue;  // there are many; the wrong kind finds more
                if (wrong)
                    level->set(key, wrong);
                else
                    level->remove(key);
                note();
            }
            level->set(key, value);
            if (depth < kDeepest) descend(value, depth + 1);
        }
    }
    void descend(Object* value, int depth)
    {
        if (auto* inner = as<Dictionary>(value)) return walk(inner, depth);
        auto* list = as<Array>(value);
        if (!list || list->empty()) return;
        Ref<Object> first = list->at(0);
        for (Ref<Object> wrong : {ofOtherKind(first), Ref<Object>(make<String>("|||"))}) {
            list->removeAt(0);
            list->insert(0, wrong);
            note();
        }
        list->removeAt(0);
        list->insert(0, first);
        if (auto* inner = as<Dictionary>(first)) walk(inner, depth);
    }

    Ref<Dictionary> honest_;
    std::vector<std::string> texts_;
};

int below(int limit, std::mt19937& dice) { return int(dice() % unsigned(limit)); }

// Null: gone.
Ref<Object> wrongValue(Object* value, std::mt19937& dice)
{
    constexpr const char* kTexts[] = {"",    "0",          "1",           "-1",   "-2147483648", "77",
                                      "999", "2147483647", "99999999999", "1e39", "%s%n",        "|||"};
    const int roll = below(8, dice);
    if (roll == 0) return {};
    if (roll == 1) return ofOtherKind(value);
    if (as<Dictionary>(value)) return make<Dictionary>();
    if (auto* list = as<Array>(value)) {
        for (int kept = below(list->count() + 1, dice) / 2; list->count() > kept;) list->removeLast();
        return list;
    }
    const std::string wrong = kTexts[below(std::size(kTexts), dice)];
    std::string whole = textOf(value);
    // Some texts are records, with bars between their fields.
    const size_t bar = whole.find('|', size_t(below(int(whole.size()) + 1, dice)));
    if (bar == std::string::npos) return text(wrong);
    return text(whole.replace(bar + 1, whole.find('|', bar + 1) - bar - 1, wrong));
}

// False: it holds nothing that could be damaged.
bool damageInside(Object* value, std::mt19937& dice)
{
    auto goesDeeper = [&](Object* inner) { return below(6, dice) > 0 && damageInside(inner, dice); };
    if (auto* level = as<Dictionary>(value); level && !level->empty()) {
        const auto [key, inner] = level->entries()[size_t(below(level->count(), dice))];
        if (!goesDeeper(inner)) level->set(key, wrongValue(inner, dice));
        return true;
    }
    auto* list = as<Array>(value);
    if (!list || list->empty()) return false;
    const int index = below(list->count(), dice);
    if (goesDeeper(list->at(index))) return true;
    if (auto wrong = wrongValue(list->at(index), dice))
        list->replace(index, wrong);
    else
        list->add(list->at(index));  // twice
    return true;
}

}  // namespace

std::vector<std::string> faultyReplies(Ref<Dictionary> honest) { return Faults(std::move(honest)).all(); }

void damageReply(Dictionary& reply, std::mt19937& dice)
{
    if (!damageInside(reply.get("data"), dice)) damageInside(&reply, dice);
}

void damageFiles(const std::string& folder, const std::string& part, int percent, std::mt19937 dice)
{
    std::error_code ignored;
    std::set<std::string> paths;  // in order, so that a seed always hits the same
    for (auto& file : std::filesystem::directory_iterator(folder, ignored)) {
        if (contains(file.path().filename().string(), part)) paths.insert(file.path());
    }
    for (auto& path : paths) {
        if (below(100, dice) >= percent) continue;
        const std::string bytes = Files::shared().read(path).value_or("");
        Files::shared().remove(path);  // it is a link to what other tests read
        if (bytes.empty() || below(2, dice)) continue;
        std::ofstream(path, std::ios::binary) << bytes.substr(0, size_t(below(int(bytes.size()), dice)));
    }
}

}  // namespace testkit
