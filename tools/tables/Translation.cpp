#include "Translation.h"

#include <regex>

#include "Source.h"

namespace {

constexpr const char* kPhrases = "Phrases";

// The placeholders of a text in their order, because the game fills them in order. "%{day|days}" takes no
// value.
std::vector<std::string> placeholdersOf(const std::string& text)
{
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
        for (auto& [key, text] : readTexts(file.string(), name == kPhrases ? " = " : " ")) {
            if (!tables_[name].emplace(key, text).second)
                throw std::runtime_error(file.string() + ": " + key + " is there twice");
        }
    }
    if (!isEnglish()) unused_ = tables_;
}

std::string Translation::text(const std::string& table, const std::string& key, const std::string& english)
{
    if (isEnglish() || english.empty()) return english;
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
