#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

// The texts of one folder of assets/texts. What it lacks or gets wrong stays English and is noted as a fault,
// so that a new text can be tried in the game before it is translated.
class Translation {
public:
    using Table = std::map<std::string, std::string>;  // text by key
    using Tables = std::map<std::string, Table>;       // by the name of their file

    Translation(const std::filesystem::path& texts, std::string language);

    const std::string& language() const { return language_; }  // "de"
    bool isEnglish() const { return language_ == "en"; }
    const Tables& tables() const { return tables_; }

    std::string text(const std::string& table, const std::string& key, const std::string& english);
    std::string phrase(const std::string& english);  // a text that stands in a table, without a key

    // A line each. Includes the translations that nobody has asked for so far.
    std::set<std::string> faults() const;

private:
    std::string language_;
    Tables tables_, unused_;
    std::set<std::string> faults_;
};
