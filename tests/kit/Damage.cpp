/*
 * Makes faulty data out of valid data in two ways. Faults goes through a reply step by step and
 * writes one text for each single change, while the damage functions choose places and wrong
 * values with a random generator whose seed makes a run repeatable. For the random way,
 * damageInside() walks down to a value and wrongValue() finds its replacement, for replies in
 * memory as well as for tables on the disk. Files are replaced and not edited, because tests share
 * them through links.
 */
#include "kit/Damage.h"

#include <filesystem>
#include <fstream>
#include <set>

#include "data/files/AESUtil.h"
#include "data/files/JsonUtil.h"
#include "data/records/ObjectInfo.h"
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

// Changes the reply in place, writes it out and puts the old value back before the next change. A
// text therefore contains one fault, and after the constructor the reply has its values again.
class Faults {
public:
    explicit Faults(Ref<Dictionary> honest) : honest_(std::move(honest)) { walk(honest_.get(), 0); }
    const std::vector<std::string>& all() const { return texts_; }

private:
    // Dictionaries at depths 0, 1 and 2 are walked. In {"data": {"user": {"gold": 5}}}, gold is at
    // depth 2, so it gets a value of another kind but is not removed.
    static constexpr int kDeepest = 2;

    void note() { texts_.push_back(JsonUtil::makeString(honest_)); }

    void walk(Dictionary* level, int depth)
    {
        // The keys are copied because the loop below removes and sets entries, which would disturb
        // an iteration over the dictionary itself.
        std::vector<std::string> keys;
        for (auto& [key, _] : *level) keys.push_back(key);
        for (auto& key : keys) {
            Ref<Object> value = level->get<Object>(key);
            for (Ref<Object> wrong : {Ref<Object>(), ofOtherKind(value)}) {
                // This deep, missing values are left out: there are many, and values of another kind find
                // more faults.
                if (!wrong && depth == kDeepest) continue;
                if (wrong)
                    level->set(key, wrong);
                else
                    level->remove(key);
                note();
            }
            // The value must be back before the descent, or the texts from deeper levels would
            // contain this fault too.
            level->set(key, value);
            if (depth < kDeepest) descend(value, depth + 1);
        }
    }
    void descend(Object* value, int depth)
    {
        if (auto* inner = as<Dictionary>(value)) return walk(inner, depth);
        auto* list = as<Array>(value);
        if (!list || list->empty()) return;
        // Just the first element stands for the whole list. The counted reference keeps it alive
        // while it is out of the list.
        Ref<Object> first = list->at(0);
        for (Ref<Object> wrong : {ofOtherKind(first), Ref<Object>(make<String>("|||"))}) {
            list->removeAt(0);
            list->insert(0, wrong);
            note();
        }
        list->removeAt(0);
        list->insert(0, first);
        // The depth stays the same, as a list is not counted as a level.
        if (auto* inner = as<Dictionary>(first)) walk(inner, depth);
    }

    Ref<Dictionary> honest_;
    std::vector<std::string> texts_;
};

// Gives 0 to limit - 1, so limit must be at least 1. The plain remainder yields the same numbers
// for a seed with any standard library, which the standard's distributions don't promise.
int below(int limit, std::mt19937& dice) { return int(dice() % unsigned(limit)); }

Ref<Object> wrongRow(const Data& bytes, double number, std::mt19937& dice)
{
    constexpr const char* kFields[] = {
        "art",         "type",     "seedType", "width",         "height",       "construct",
        "growth",      "expire",   "product",  "productAmount", "productRatio", "productType",
        "eco",         "function", "gold",     "cash",          "sellGold",     "rewardType",
        "rewardValue", "step",     "theme",    "limit",         "grade",        "subType"};
    // Bytes that are no valid row give null, which wrongValue() passes on as a removal.
    auto row = ObjectInfo::read(bytes.bytes());
    if (!row) return {};
    row->set(kFields[below(std::size(kFields), dice)], number);
    return make<Data>(row->bytes());
}

// Returns a wrong value for this one; null when the value should be removed.
Ref<Object> wrongValue(Object* value, std::mt19937& dice)
{
    constexpr const char* kTexts[] = {"",    "0",          "1",           "-1",   "-2147483648", "77",
                                      "999", "2147483647", "99999999999", "1e39", "%s%n",        "|||"};
    // One roll in eight removes the value and one changes its kind. The other six keep the kind
    // and spoil the content.
    const int roll = below(8, dice);
    if (roll == 0) return {};
    if (roll == 1) return ofOtherKind(value);
    if (as<Dictionary>(value)) return make<Dictionary>();
    if (auto* list = as<Array>(value)) {
        // Keeps at most half of the list: with 5 elements, below(6) / 2 gives 0 to 2. The list is
        // shortened in place.
        for (int kept = below(list->count() + 1, dice) / 2; list->count() > kept;) list->removeLast();
        return list;
    }
    const std::string wrong = kTexts[below(std::size(kTexts), dice)];
    if (auto* data = as<Data>(value)) return wrongRow(*data, toDouble(wrong), dice);
    std::string whole = textOf(value);
    // Some texts are records with "|" between their fields. In these only one field is changed.
    const size_t bar = whole.find('|', size_t(below(int(whole.size()) + 1, dice)));
    if (bar == std::string::npos) return text(wrong);
    // In "5|20|300" with the bar at 1, the 20 is replaced. After the last bar the second find()
    // gives npos, and replace() then stops at the end of the text. The first field is not changed
    // alone.
    return text(whole.replace(bar + 1, whole.find('|', bar + 1) - bar - 1, wrong));
}

// Returns false when the object contains no values.
bool damageInside(Object* value, std::mt19937& dice)
{
    // Goes on downwards in 11 of 12 cases. It is false for a value with nothing inside, and then
    // the caller damages that value itself.
    auto goesDeeper = [&](Object* inner) { return below(12, dice) > 0 && damageInside(inner, dice); };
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
        list->add(list->at(index));  // the value appears twice
    return true;
}

int valuesIn(Object* value)
{
    // Counts the values at the ends of the tree: {"a": 1, "b": [2, 3]} has 3, and an empty list or
    // dictionary has 0.
    Ref<Array> inner = as<Dictionary>(value) ? as<Dictionary>(value)->values() : Ref<Array>(as<Array>(value));
    if (!inner) return 1;
    int count = 0;
    for (auto& each : *inner) count += valuesIn(each);
    return count;
}

// The files whose names contain `part`, sorted, so that a seed always damages the same ones.
std::set<std::string> filesIn(const std::string& folder, const std::string& part)
{
    // With the error code, a folder that can't be opened gives an empty set instead of an
    // exception.
    std::error_code ignored;
    std::set<std::string> paths;
    for (auto& file : std::filesystem::directory_iterator(folder, ignored)) {
        if (contains(file.path().filename().string(), part)) paths.insert(file.path());
    }
    return paths;
}

// Removes the old file before it writes the new one. The old file is a link to a file that all tests share,
// so it must not be changed in place.
void replaceFile(const std::string& path, const std::string& bytes)
{
    Files::shared().remove(path);
    // Empty bytes mean that the file stays removed.
    if (!bytes.empty()) std::ofstream(path, std::ios::binary) << bytes;
}

}  // namespace

std::vector<std::string> faultyReplies(Ref<Dictionary> honest) { return Faults(std::move(honest)).all(); }

void damageReply(std::string& text, int percent, std::mt19937& dice)
{
    if (below(100, dice) >= percent) return;
    constexpr int kValuesPerFault = 20;
    auto reply = JsonUtil::parse(text);
    // The loop includes 0, so there is at least one fault. With 60 values, below(5) gives 0 to 4,
    // which makes 1 to 5 faults.
    for (int faults = below(2 + valuesIn(reply) / kValuesPerFault, dice); faults >= 0; --faults) {
        if (!damageInside(reply->get("data"), dice)) damageInside(reply, dice);
    }
    text = JsonUtil::makeString(reply);
}

void damageFiles(const std::string& folder, const std::string& part, int percent, std::mt19937 dice)
{
    for (auto& path : filesIn(folder, part)) {
        if (below(100, dice) >= percent) continue;
        const std::string bytes = Files::shared().read(path).value_or("");
        // Half of the chosen files go, and the others are cut at a random length. The + 1 also
        // keeps the remainder from dividing by zero for an empty file.
        replaceFile(path, below(2, dice) ? "" : bytes.substr(0, dice() % (bytes.size() + 1)));
    }
}

void damageTables(const std::string& folder, int percent, std::mt19937 dice)
{
    auto paths = filesIn(folder, "velk.thd");
    paths.merge(filesIn(folder, ".plist"));
    for (auto& path : paths) {
        if (below(2, dice)) continue;
        const bool encrypted = path.ends_with(".thd");
        std::string xml = Files::shared().read(path).value_or("");
        auto table = parsePropertyList(encrypted ? AESUtil().getDecryptWithRandomKey(xml) : xml);
        // One fault more than the share is made: 200 values at 3 percent give 7, and a small table
        // still gets one.
        for (int faults = valuesIn(table) * percent / 100; faults >= 0; --faults) damageInside(table, dice);
        xml = writePropertyList(table);
        replaceFile(path, encrypted ? AESUtil().getEncryptWithRandomKey(xml) : xml);
    }
}

}  // namespace testkit
