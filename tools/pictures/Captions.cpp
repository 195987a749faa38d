/*
 * Reads a table of English captions with their Japanese texts and uses it to add a translated twin
 * for each picture whose captions change. complete() adds icons as hints and asks twinOf() for the
 * twins, while missing() lists the captions that the table lacks. twinOf() and missing() both
 * reach the captions through changeCaptions(), so they agree on what a caption is.
 */
#include "Captions.h"

#include <fstream>
#include <regex>
#include <set>
#include <stdexcept>

namespace art {

namespace {

using Change = std::function<std::string(const std::string&)>;

// Returns the line with `change` applied to each caption.
Line changeCaptions(Line line, const Change& change)
{
    for (auto& [key, value] : line.options) {
        if (key == "text" || key == "note") value = change(value);
    }
    if (line.recipe == "heading" && !line.words.empty()) line.words[0] = change(line.words[0]);
    return line;
}

// Whether a caption needs translation. Numbers, symbols and single letters don't.
bool hasWords(const std::string& caption)
{
    static const std::regex kWord("[A-Za-z]{2}");
    return std::regex_search(caption, kWord);
}

}  // namespace

Captions::Captions(const std::string& file)
{
    std::ifstream in(file);
    int number = 1;
    for (std::string text; std::getline(in, text); ++number) {
        const auto words = splitWords(text);
        if (words.empty()) continue;
        const std::string place = file + ":" + std::to_string(number);
        if (words.size() < 2 || words.size() > 3)
            throw std::runtime_error(place + ": a caption is English, Japanese and perhaps an icon");
        // "=" means that the Japanese text is the same. Such a caption counts as translated but
        // causes no twin.
        const Entry entry = {words[1] == "=" ? words[0] : words[1], words.size() > 2 ? words[2] : ""};
        if (!entries_.emplace(words[0], entry).second)
            throw std::runtime_error(place + ": twice: " + words[0]);
    }
}

std::vector<Line> Captions::complete(std::vector<Line> lines) const
{
    std::vector<Line> twins;
    for (Line& line : lines) {
        const auto entry = entries_.find(line.text("text", line.recipe == "heading" ? line.word(0) : ""));
        // emplace() keeps a hint that the book itself gives. This comes before twinOf(), so that
        // the twin has the hint too.
        if (entry != entries_.end() && !entry->second.icon.empty())
            line.options.emplace("hint", entry->second.icon);
        // Twins wait in a list of their own, since adding to `lines` here would invalidate the
        // loop.
        if (const auto twin = twinOf(line)) twins.push_back(*twin);
    }
    lines.insert(lines.end(), twins.begin(), twins.end());
    return lines;
}

std::optional<Line> Captions::twinOf(const Line& line) const
{
    Line twin = changeCaptions(line, [&](const std::string& caption) {
        const auto entry = entries_.find(caption);
        return entry == entries_.end() ? caption : entry->second.japanese;
    });
    // The keys are compared before the twin is renamed, because the name is part of the key.
    if (twin.key() == line.key()) return std::nullopt;
    if (!line.sheet.empty())
        throw std::runtime_error(line.place + ": a frame of a sheet can't be translated");
    twin.name = "JP_" + line.name;
    twin.width = int(line.number("japanese", line.width));
    return twin;
}

std::string Captions::missing(const std::vector<Line>& lines) const
{
    std::string all;
    std::set<std::string> named;
    for (const Line& line : lines) {
        // The changed copy is dropped, as the call only serves to visit the captions. `named` lets
        // each one be reported once, where it first appears.
        changeCaptions(line, [&](const std::string& caption) {
            if (hasWords(caption) && !entries_.contains(caption) && named.insert(caption).second)
                all += line.place + ": no Japanese for \"" + caption + "\"\n";
            return caption;
        });
    }
    return all;
}

}  // namespace art
