/*
 * Loads the texts of one language and looks them up by table and key, falling back to English. The
 * constructor fills tables_ and, for languages other than English, copies it to unused_. Each
 * lookup strikes its key from that copy and notes a missing or mismatched text in faults_. Since
 * faults reports what is left in the copy, it belongs after the last lookup.
 */
#include "Translation.h"

#include <algorithm>
#include <ranges>
#include <regex>

#include "Source.h"

namespace {

constexpr const char* kPhrases = "Phrases";

// The placeholders of a text in their order, because the game fills them in order. "%{day|days}" takes no
// value.
std::vector<std::string> placeholdersOf(const std::string& text)
{
    // "%d of %.1f" gives "%d" and "%.1f"; a translation that swaps them doesn't match.
    static const std::regex kPlaceholder(R"(%(?!\{)[0-9.]*l*[a-z@%]?)");
    return {std::sregex_token_iterator(text.begin(), text.end(), kPlaceholder), {}};
}

}  // namespace

Translation::Translation(const std::filesystem::path& texts, std::string language)
    : language_(std::move(language))
{
    for (auto& file : filesIn(texts / language_)) {
        if (file.extension() != ".txt") continue;
        // A table may be split into several files: "ServerTable-quests.txt" is a part of "ServerTable".
        std::string stem = file.stem().string(), name = stem.substr(0, stem.find('-'));
        for (auto& [key, text] : readTexts(file.string(), name == kPhrases ? " = " : " "))
            add(name, key, text);
    }
    // For English unused_ stays empty, so no text is reported as unused. For others the copy is
    // made after the names are read, so that it includes them.
    if (isEnglish()) return;
    readNames(texts / "names.txt");
    unused_ = tables_;
}

// Tables split into several files share their keys, so a repetition across the parts is refused
// too.
void Translation::add(const std::string& table, const std::string& key, const std::string& text)
{
    if (!tables_[table].emplace(key, text).second)
        throw std::runtime_error(language_ + "/" + table + ": " + key + " is there twice");
}

// The file's first line names the language of each column.
void Translation::readNames(const std::filesystem::path& file)
{
    const auto lines = readCells(file.string());
    // For a language that the first line doesn't name, column is the length of that line, and
    // lines no longer than it add nothing.
    const size_t column = std::ranges::find(lines.front(), language_) - lines.front().begin();
    for (auto& line : lines | std::views::drop(1)) {
        if (column < line.size() && !line[column].empty()) add(kPhrases, line.front(), line[column]);
    }
}

std::string Translation::text(const std::string& table, const std::string& key, const std::string& english)
{
    if (isEnglish() || english.empty()) return english;
    // Done before the placeholders are compared, so a mismatched text isn't also reported as
    // unused.
    unused_[table].erase(key);
    auto found = tables_[table].find(key);
    bool missing = found == tables_[table].end();
    if (!missing && placeholdersOf(found->second) == placeholdersOf(english)) return found->second;
    faults_.insert(language_ + "/" + table + (missing ? ": missing: " : ": other placeholders: ") + key);
    return english;
}

std::string Translation::phrase(const std::string& english) { return text(kPhrases, english, english); }

std::set<std::string> Translation::faults() const
{
    auto all = faults_;
    for (auto& [name, table] : unused_) {
        for (auto& [key, text] : table) all.insert(language_ + "/" + name + ": not used: " + key);
    }
    return all;
}
