#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// The texts of one folder of assets/texts, with the names of names.txt in its language. A missing or wrong
// translation is reported as a fault and replaced by the English text, so a new text can be tried in the game
// before it is translated.
class Translation {
public:
    using Table = std::map<std::string, std::string>;  // texts by key
    using Tables = std::map<std::string, Table>;       // tables by file name

    Translation(const std::filesystem::path& texts, std::string language);

    const std::string& language() const { return language_; }  // language code such as "de"
    bool isEnglish() const { return language_ == "en"; }
    const Tables& tables() const { return tables_; }

    std::string text(const std::string& table, const std::string& key, const std::string& english);
    std::string phrase(const std::string& english);  // translates a text in a table that has no key

    // One line per fault. Translations that weren't used until now count as faults.
    std::set<std::string> faults() const;

private:
    void add(const std::string& table, const std::string& key, const std::string& text);
    void readNames(const std::filesystem::path& file);

    std::string language_;
    Tables tables_, unused_;
    std::set<std::string> faults_;
};
