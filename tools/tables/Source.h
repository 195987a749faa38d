#pragma once

#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

// The readable sources of tables and texts.
//
// A table of columns:
//     # a comment
//     type = 1                            a value of all rows below, until it is set anew
//     columns id art growth foods name    what the rows below hold
//     1       103  2m  -  Corn            "-": nothing; the last column takes the rest of the line
class Row {
public:
    Row(std::string place, std::map<std::string, std::string> values)
        : place_(std::move(place)), values_(std::move(values))
    {}
    const std::map<std::string, std::string>& values() const { return values_; }
    bool has(const std::string& name) const { return values_.contains(name); }
    std::string text(const std::string& name) const;
    int number(const std::string& name) const;  // 0 if the field is empty
    // Reads "2.5", or a time such as "90s", "5m", "2h" or "1d" in seconds.
    double value(const std::string& name) const;
    [[noreturn]] void refuse(const std::string& why) const;

private:
    std::string place_;  // file and line number, for error messages
    std::map<std::string, std::string> values_;
};

std::vector<Row> readRows(const std::string& file);

// A list of texts. Each line has a key, a separator and the text.
using Texts = std::vector<std::pair<std::string, std::string>>;
Texts readTexts(const std::string& file, const std::string& separator);

// A list of lines with several texts each: "Corn | Mais | maíz".
std::vector<std::vector<std::string>> readCells(const std::string& file);

std::string readFile(const std::string& file);
std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder);  // sorted by name
