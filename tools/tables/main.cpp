// write_tables ASSETS TO: converts the readable tables and texts to the files that the game reads. Faults in
// translations are listed in TO/translation-faults.txt.
// write_tables --atlases PICTURES TO: encrypts the lists of the animated icons' sprite sheets.

#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <set>

#include "Economy.h"
#include "JsonFile.h"
#include "Objects.h"
#include "Source.h"
#include "Translation.h"
#include "Writer.h"
#include "data/codes/ObjectTypes.h"
#include "data/files/AESUtil.h"
#include "data/files/JsonUtil.h"
#include "data/text/StringTable.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"

namespace fs = std::filesystem;
using namespace engine;

namespace {

constexpr int kLanguages = 10;

using Translations = std::vector<Translation>;  // English first

Translations readTranslations(const fs::path& texts)
{
    Translations all;
    for (int language = 0; language < kLanguages; ++language)
        all.emplace_back(texts, std::string(languagePrefix(language)).substr(0, 2));
    return all;
}

std::string prefixOf(const Translation& translation) { return translation.language() + "_"; }

// The number at the start of a file name such as "6-levels.txt"; 0 if there is none.
int numberOf(const fs::path& file) { return std::atoi(file.filename().c_str()); }

Ref<Object> parse(const fs::path& file) { return JsonFile(file).content(); }

// Calls back for every text in nested dictionaries and arrays.
void eachText(Object* content, const std::function<void(Dictionary& row, const std::string& key)>& take)
{
    if (auto* list = as<Array>(content)) {
        for (auto& item : *list) eachText(item, take);
    }
    auto* row = as<Dictionary>(content);
    if (!row) return;
    for (auto& [key, value] : std::vector(row->entries())) {
        if (as<String>(value.get()))
            take(*row, key);
        else
            eachText(value, take);
    }
}

// Adds translations to each row: "desc_de" and so on beside "desc_en".
void addAllLanguages(Object* content, Translations& translations)
{
    eachText(content, [&](Dictionary& row, const std::string& key) {
        if (!key.ends_with("_en")) return;
        for (auto& translation : translations)
            row.set(key.substr(0, key.size() - 2) + translation.language(),
                    translation.phrase(row.text(key)));
    });
}

// Parses a file that the game has once per language, and translates it.
Ref<Object> parseTranslated(const fs::path& file, Translation& translation,
                            bool (*isRead)(const std::string& key))
{
    auto content = parse(file);
    eachText(content, [&](Dictionary& row, const std::string& key) {
        if (isRead(key)) row.set(key, translation.phrase(row.text(key)));
    });
    return content;
}

// Whether a field of a villager's action contains text: "QuestionScript", "RewScript1", "Btn1Name".
bool isSpoken(const std::string& key)
{
    return key.find("Script") != std::string::npos || key.ends_with("Name");
}

// Makes a table with a value for every whole number. The file gives some of them; those in between are
// interpolated linearly:
//
//     columns number value
Ref<Dictionary> curve(const fs::path& file)
{
    auto values = make<Dictionary>();
    int last = 0, lastValue = 0;
    for (auto& row : readRows(file.string())) {
        int number = row.number("number"), value = row.number("value");
        if (last == 0) last = number - 1;
        for (int n = last + 1; n <= number; ++n) {
            int64_t part = int64_t(value - lastValue) * (n - last) / (number - last);
            values->set(std::to_string(n), std::to_string(lastValue + part));
        }
        last = number;
        lastValue = value;
        if (row.has("most")) values->set(row.text("most"), std::to_string(number));
    }
    return values;
}

void writeTables(const fs::path& tables, Translations& translations, const Writer& writer)
{
    constexpr int kVillagerActions = 2;
    for (auto& file : filesIn(tables)) {
        int number = numberOf(file);
        if (number == 0) continue;  // tables without a number are written by writeObjects
        if (number == kVillagerActions) {
            for (auto& translation : translations)
                writer.table(number, parseTranslated(file, translation, isSpoken), prefixOf(translation));
            continue;
        }
        auto content = file.extension() == ".json" ? parse(file) : Ref<Object>(curve(file));
        addAllLanguages(content, translations);
        writer.table(number, content);
    }
    for (auto& file : filesIn(tables / "plain")) {
        std::string name = file.stem().string() + ".plist", list = writePropertyList(parse(file).get());
        // The game expects this file once per language, although it contains no texts.
        if (name == "Villagers.plist")
            for (auto& translation : translations) writer.game(prefixOf(translation) + name, list);
        else
            writer.game(name, list);
    }
    for (auto& file : filesIn(tables / "files"))
        writer.game(file.filename().string(), readFile(file.string()));
}

void writeAtlases(const fs::path& pictures, const Writer& writer)
{
    for (auto& file : filesIn(pictures)) {
        if (file.string().ends_with("Icon.plist"))
            writer.game(file.stem().string() + ".thd",
                        AESUtil().getEncryptWithRandomKey(readFile(file.string())));
    }
}

// Replaces the name of a group in a quest's task, such as "crops", by the ids of everything in the group.
void nameGroups(Object* quests, const Catalogue& catalogue)
{
    constexpr int kAnyKind = 0, kFromFields = 1;
    constexpr struct {
        std::string_view name;
        int type, subType;
    } kGroups[] = {{"crops", otCrop, kAnyKind},
                   {"trees", otTree, kAnyKind},
                   {"harvests", otProduct, kFromFields},
                   {"goods", otProduct, kAnyKind}};
    for (auto [name, type, subType] : kGroups) {
        std::string ids;
        for (auto& [id, row] : catalogue.objects) {
            const bool isInGroup =
                row.number("type") == type && (subType == kAnyKind || row.number("subType") == subType);
            if (isInGroup) ids += (ids.empty() ? "" : ",") + id;
        }
        eachText(quests, [&](Dictionary& row, const std::string& key) {
            std::string named = row.text(key);
            const size_t at = named.find(name);
            if (key == "objSeq" && at != std::string::npos) row.set(key, named.replace(at, name.size(), ids));
        });
    }
}

// Writes the contents of the local server. Each file is a list.
void writeServerContent(const fs::path& server, const Catalogue& catalogue, const Economy& economy,
                        const Writer& writer)
{
    auto write = [&](const std::string& name, const Ref<Object>& list) {
        auto content = make<Dictionary>();
        content->set("list", list);
        writer.own("server_" + name, JsonUtil::makeString(content));
    };
    for (auto& file : filesIn(server)) {
        auto list = parse(file);
        if (file.filename() == "quests.json") nameGroups(list, catalogue);
        write(file.filename().string(), list);
    }
    write("train-goods.json", economy.madeForGold());
}

// --- Texts

using Table = Translation::Table;

std::string asStrings(const Table& table)
{
    std::string lines;
    for (auto& [key, text] : table) lines += "\"" + key + "\" = \"" + text + "\";\n";
    return lines;
}

std::string asJson(const Table& table)
{
    auto texts = make<Dictionary>();
    for (auto& [key, text] : table) texts->set(key, text);
    return JsonUtil::makeString(texts);
}

// `english` has the texts with keys, `names` those of the object tables.
void writeTexts(const Translation::Tables& english, const Translation::Tables& names,
                Translation& translation, const Writer& writer)
{
    constexpr const char* kProducts = "CashProductIDTable";  // this file contains all languages
    Translation::Tables tables;
    for (auto& [name, table] : names) {
        for (auto& [key, text] : table) tables[name][key] = translation.phrase(text);
    }
    for (auto& [name, table] : english) {
        if (name == kProducts && !translation.isEnglish()) continue;
        for (auto& [key, text] : table) tables[name][key] = translation.text(name, key, text);
    }
    for (auto& [name, table] : tables) {
        std::string file = name == kProducts ? name : prefixOf(translation) + name;
        if (name == "ServerTable")
            writer.own(file + ".json", asJson(table));
        else if (name == "definestring")
            writer.own(file + ".thd", asStrings(table));
        else
            writer.game(file + ".strings", asStrings(table));
    }
}

void writeVillagerTexts(const fs::path& texts, Translation& translation, const Writer& writer)
{
    auto album =
        parseTranslated(texts / "en/VillagerStringTable.json", translation, [](auto&) { return true; });
    writer.game(prefixOf(translation) + "VillagerStringTable.plist", writePropertyList(album.get()));
}

}  // namespace

void Writer::table(int number, const Ref<Object>& content, const std::string& prefix) const
{
    game(prefix + std::to_string(number) + "velk.thd",
         AESUtil().getEncryptWithRandomKey(writePropertyList(content)));
}

void Writer::write(const std::string& name, const std::string& bytes) const
{
    fs::path path = fs::path(folder_) / name;
    fs::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    if (!file.write(bytes.data(), std::streamsize(bytes.size())) || !file.flush())
        throw std::runtime_error("can't write " + path.string());
}

int main(int count, char** arguments)
{
    const bool atlases = count == 4 && arguments[1] == std::string("--atlases");
    if (count != 3 && !atlases) {
        std::cerr << "write_tables ASSETS TO\nwrite_tables --atlases PICTURES TO\n";
        return 2;
    }
    // Uses numbers in sequence as encryption keys, so that the same sources always give the same files.
    Random::replace([key = uint32_t(0)]() mutable { return key++; });
    try {
        if (atlases) {
            writeAtlases(arguments[2], Writer(arguments[3]));
            return 0;
        }
        fs::path assets = arguments[1];
        fs::remove_all(arguments[2]);
        Writer writer(arguments[2]);
        auto catalogue = writeObjects((assets / "tables").string(), writer);
        Economy economy(catalogue, assets);
        economy.check();
        auto translations = readTranslations(assets / "texts");
        writeTables(assets / "tables", translations, writer);
        writeServerContent(assets / "server", catalogue, economy, writer);
        std::set<std::string> faults;
        for (auto& translation : translations) {
            writeTexts(translations.front().tables(), catalogue.names, translation, writer);
            writeVillagerTexts(assets / "texts", translation, writer);
            faults.merge(translation.faults());
        }
        std::string lines;
        for (auto& fault : faults) lines += fault + "\n";
        writer.write("translation-faults.txt", lines);
        if (!faults.empty())
            std::cout << faults.size() << " translations are missing or wrong: " << arguments[2]
                      << "/translation-faults.txt\n";
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
    return 0;
}
