/*
 * Reads the line-based text files behind the tables. eachLine loads a file through readFile and
 * hands its lines, each with its place, to one of three readers: readRows builds rows from
 * columns, readTexts splits keys from texts, and readCells splits at '|'. A Row keeps its fields
 * as text and converts them when value or number is called, so a malformed number is reported at
 * its first use, not on loading.
 */
#include "Source.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <sstream>

namespace {

// Files are read in binary mode, so the \r of a Windows line end can still be there and is trimmed
// as a blank.
constexpr const char* kBlanks = " \t\r";

std::string trimmed(const std::string& text)
{
    size_t first = text.find_first_not_of(kBlanks);
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

// Calls `take` for each line that isn't empty, without its comment and surrounding blanks.
template <class Take>
void eachLine(const std::string& file, Take take)
{
    std::istringstream lines(readFile(file));
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        line = trimmed(line);
        // A # further along the line belongs to the text. Skipped lines are counted too, so that
        // the place matches the file.
        if (!line.empty() && line.front() != '#') take(line, file + ":" + std::to_string(number));
    }
}

}  // namespace

std::string readFile(const std::string& file)
{
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("can't read " + file);
    return {std::istreambuf_iterator<char>(in), {}};
}

std::vector<std::filesystem::path> filesIn(const std::filesystem::path& folder)
{
    std::vector<std::filesystem::path> files;
    if (std::filesystem::exists(folder)) {
        for (auto& entry : std::filesystem::directory_iterator(folder)) {
            if (entry.is_regular_file()) files.push_back(entry.path());
        }
    }
    // The directory iterator has no specified order, but writeObjects derives sort indexes from
    // the order of rows. A folder that doesn't exist gives an empty list.
    std::ranges::sort(files);
    return files;
}

std::string Row::text(const std::string& name) const
{
    auto found = values_.find(name);
    return found == values_.end() ? "" : found->second;
}

// Drops the fraction after the unit is applied: "1.5m" gives 90, but "2.5" gives 2.
int Row::number(const std::string& name) const { return static_cast<int>(value(name)); }

double Row::value(const std::string& name) const
{
    static const std::map<std::string, int> kUnits = {
        {"", 1}, {"s", 1}, {"m", 60}, {"h", 3600}, {"d", 86400}};
    std::string written = text(name);
    if (written.empty()) return 0;
    size_t end = 0;
    double value = 0;
    try {
        value = std::stod(written, &end);
    } catch (const std::exception&) {
        refuse(name + " is no number: " + written);
    }
    // stod stops at the first character that can't belong to the number: "2.5h" leaves "h" and
    // yields 9000.
    auto unit = kUnits.find(written.substr(end));
    if (unit == kUnits.end()) refuse(name + " is no number: " + written);
    return value * unit->second;
}

void Row::refuse(const std::string& why) const { throw std::runtime_error(place_ + ": " + why); }

std::vector<Row> readRows(const std::string& file)
{
    std::vector<Row> rows;
    std::map<std::string, std::string> common;
    std::vector<std::string> columns;
    eachLine(file, [&](const std::string& line, const std::string& place) {
        std::istringstream words(line);
        std::string word, sign;
        words >> word >> sign;
        // The = needs blanks on both sides; "type=1" would be read as a row. A value of "-" ends
        // the setting for the rows below.
        if (sign == "=") {
            std::string value = trimmed(line.substr(line.find('=') + 1));
            common[word] = value;
            if (value == "-") common.erase(word);
            return;
        }
        if (word == "columns") {
            columns = {sign};
            while (words >> word) columns.push_back(word);
            return;
        }
        // Reading a line of one word leaves the stream failed, and a failed stream ignores seekg,
        // so clear must come before the return to the first word.
        words.clear();
        words.seekg(0);
        auto values = common;
        for (size_t i = 0; i < columns.size(); ++i) {
            std::string value;
            if (i + 1 < columns.size())
                words >> value;
            else
                std::getline(words, value);
            value = trimmed(value);
            if (value.empty()) throw std::runtime_error(place + ": nothing for " + columns[i]);
            // A "-" doesn't remove a common value: under "type = 1", a row with "-" in the column
            // type still has type 1.
            if (value != "-") values[columns[i]] = value;
        }
        rows.emplace_back(place, std::move(values));
    });
    return rows;
}

Texts readTexts(const std::string& file, const std::string& separator)
{
    Texts texts;
    eachLine(file, [&](const std::string& line, const std::string& place) {
        size_t end = line.find(separator);
        if (end == std::string::npos) throw std::runtime_error(place + ": a key without a text");
        texts.emplace_back(line.substr(0, end), trimmed(line.substr(end + separator.size())));
    });
    return texts;
}

std::vector<std::vector<std::string>> readCells(const std::string& file)
{
    std::vector<std::vector<std::string>> lines;
    eachLine(file, [&](const std::string& line, const std::string&) {
        std::istringstream cells(line);
        lines.emplace_back();
        // Empty cells between separators are kept, so columns stay aligned, but nothing follows a
        // final '|'. Lines can therefore differ in length, and callers must check it.
        for (std::string cell; std::getline(cells, cell, '|');) lines.back().push_back(trimmed(cell));
    });
    return lines;
}
