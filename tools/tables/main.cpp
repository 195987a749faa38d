// write_tables ASSETS TO: turns the readable tables and texts into the files that the game reads.

#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>

#include "Objects.h"
#include "Source.h"
#include "Writer.h"
#include "data/files/AESUtil.h"
#include "data/files/JsonUtil.h"
#include "data/text/StringTable.h"
#include "engine/core/Clock.h"
#include "engine/io/Files.h"

namespace fs = std::filesystem;
using namespace engine;

namespace {

constexpr int kLanguages = 10;

// Some lists are looked up by language, whether they hold texts or not.
template <class Take>
void eachLanguage(Take take)
{
    for (int language = 0; language < kLanguages; ++language) take(std::string(languagePrefix(language)));
}

std::vector<fs::path> filesIn(const fs::path& folder)
{
    std::vector<fs::path> files;
    if (fs::exists(folder)) {
        for (auto& entry : fs::directory_iterator(folder)) {
            if (entry.is_regular_file()) files.push_back(entry.path());
        }
    }
    std::sort(files.begin(), files.end());
    return files;
}

// The number in front of a name such as "6-levels.txt"; 0 without one.
int numberOf(const fs::path& file) { return std::atoi(file.filename().c_str()); }

Ref<Object> parse(const fs::path& file)
{
    std::string text = readFile(file.string());
    bool isList = text.find_first_not_of(" \t\r\n") == text.find('[');
    auto content = JsonUtil::parse(isList ? "{\"list\":" + text + "}" : text);
    if (!content) throw std::runtime_error(file.string() + " is no valid JSON");
    return isList ? Ref<Object>(content->array("list")) : Ref<Object>(content);
}

// Rows hold their texts under "desc_en", "desc_de" …: what a language lacks is taken from English.
void fillAllLanguages(Object* content)
{
    if (auto* list = as<Array>(content)) {
        for (auto& item : *list) fillAllLanguages(item);
    }
    auto* row = as<Dictionary>(content);
    if (!row) return;
    for (auto& [key, value] : std::vector(row->entries())) {
        fillAllLanguages(value);
        if (!key.ends_with("_en")) continue;
        eachLanguage([&, name = key.substr(0, key.size() - 2)](const std::string& prefix) {
            std::string own = name + prefix.substr(0, 2);
            if (!row->has(own)) row->set(own, value);
        });
    }
}

// A value for every whole number, given at some of them and evenly spread in between:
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

void writeTables(const fs::path& tables, const Writer& writer)
{
    for (auto& file : filesIn(tables)) {
        int number = numberOf(file);
        if (number == 0) continue;  // written by writeObjects
        auto content = file.extension() == ".json" ? parse(file) : Ref<Object>(curve(file));
        fillAllLanguages(content);
        if (number == 2)
            eachLanguage([&](const std::string& prefix) { writer.table(2, content, prefix); });
        else
            writer.table(number, content);
    }
    for (auto& file : filesIn(tables / "plain")) {
        std::string name = file.stem().string() + ".plist", list = writePropertyList(parse(file).get());
        if (name == "Villagers.plist")
            eachLanguage([&](const std::string& prefix) { writer.game(prefix + name, list); });
        else
            writer.game(name, list);
    }
    for (auto& file : filesIn(tables / "files"))
        writer.game(file.filename().string(), readFile(file.string()));
}

// --- Texts

using Table = std::map<std::string, std::string>;  // text by key
using Tables = std::map<std::string, Table>;       // by the name of their file

// A table may be spread over several files: "StringTable-shops.txt" belongs to "StringTable".
Tables readTables(const fs::path& folder)
{
    Tables tables;
    for (auto& file : filesIn(folder)) {
        if (file.extension() != ".txt") continue;
        std::string name = file.stem().string();
        auto& table = tables[name.substr(0, name.find('-'))];
        for (auto& [key, text] : readTexts(file.string())) {
            if (!table.emplace(key, text).second)
                throw std::runtime_error(file.string() + ": " + key + " is given twice");
        }
    }
    return tables;
}

std::string writtenAs(const Table& english, const Table& translated)
{
    std::string lines;
    for (auto& [key, text] : english) {
        auto own = translated.find(key);
        lines += "\"" + key + "\" = \"" + (own == translated.end() ? text : own->second) + "\";\n";
    }
    return lines;
}

std::string writtenAsJson(const Table& english, const Table& translated)
{
    auto texts = make<Dictionary>();
    for (auto& [key, text] : english) texts->set(key, translated.contains(key) ? translated.at(key) : text);
    return JsonUtil::makeString(texts);
}

// What the local server offers: each file is a list.
void writeServerContent(const fs::path& server, const Writer& writer)
{
    for (auto& file : filesIn(server)) {
        auto content = make<Dictionary>();
        content->set("list", parse(file));
        writer.own("server_" + file.filename().string(), JsonUtil::makeString(content));
    }
}

void writeTexts(const fs::path& texts, const Tables& names, const Writer& writer)
{
    Tables english = readTables(texts / "en");
    for (auto& [name, table] : names) english[name].insert(table.begin(), table.end());

    eachLanguage([&](const std::string& prefix) {
        fs::path folder = texts / prefix.substr(0, prefix.size() - 1);
        bool isEnglish = prefix == "en_";
        Tables translated = isEnglish ? Tables() : readTables(folder);
        for (auto& [name, table] : translated) {
            for (auto& [key, text] : table) {
                if (!english[name].contains(key))
                    throw std::runtime_error(folder.string() + ": " + name + " has no text " + key);
            }
        }
        for (auto& [name, table] : english) {
            std::string lines = writtenAs(table, translated[name]);
            if (name == "ServerTable")
                writer.own(prefix + name + ".json", writtenAsJson(table, translated[name]));
            else if (name == "definestring")
                writer.own(prefix + name + ".thd", lines);
            else if (name != "CashProductIDTable")
                writer.game(prefix + name + ".strings", lines);
            else if (isEnglish)
                writer.game(name + ".strings", lines);
        }
        for (auto& file : filesIn(texts / "en")) {
            if (file.extension() != ".json") continue;
            fs::path own = folder / file.filename();
            writer.game(prefix + file.stem().string() + ".plist",
                        writePropertyList(parse(fs::exists(own) ? own : file).get()));
        }
    });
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
    if (count != 3) {
        std::cerr << "write_tables ASSETS TO\n";
        return 2;
    }
    // Equal sources make equal files: the keys are taken in turn.
    Random::replace([key = uint32_t(0)]() mutable { return key++; });
    try {
        fs::path assets = arguments[1];
        fs::remove_all(arguments[2]);
        Writer writer(arguments[2]);
        auto catalogue = writeObjects((assets / "tables").string(), writer);
        writeTables(assets / "tables", writer);
        writeServerContent(assets / "server", writer);
        writeTexts(assets / "texts", catalogue.names, writer);
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
    return 0;
}
