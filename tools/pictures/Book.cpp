/*
 * Turns the text of a picture book into Line records and keeps the tables in which recipes and
 * town pictures are found by name. readBook() goes through the file in order: lines with "@"
 * change the settings for what follows, and other lines go to expand() once for each current
 * setting. expand() fills in the choices in braces, then parseLine() splits each result with
 * splitWords() and assigns the words by position. Errors thrown on the way gain the file and line
 * number in readBook().
 */
#include "Book.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <set>
#include <stdexcept>

namespace art {

namespace {

// A static inside a function is built at its first use, so RecipeEntry objects in other source
// files can register before this file's own statics exist.
std::map<std::string, Recipe>& recipes()
{
    static std::map<std::string, Recipe> all;
    return all;
}

const std::map<std::string, std::string> kStates = {
    {"D", ""},         {"P", "P"},     {"X", "X"},     {"Dis", "X"},      {"disable", "X"},
    {"_disable", "X"}, {"_on", "on"},  {"_On", "on"},  {"on", "on"},      {"On", "on"},
    {"_Off", "off"},   {"off", "off"}, {"Off", "off"}, {"Checked", "on"}, {"_X", "X"},
};

struct Group {
    size_t begin, end;  // positions of the braces in the text
    std::vector<std::string> choices;
};

// The range "8-10" gives 8, 9 and 10, while "08-10" gives 08, 09 and 10. The extra %c notices text
// after a range, which makes it a plain list. Lists keep empty parts: "a,,b" has three choices.
std::vector<std::string> choicesOf(const std::string& inside)
{
    int from, to;
    char rest;
    if (std::sscanf(inside.c_str(), "%d-%d%c", &from, &to, &rest) == 2) {
        std::vector<std::string> all;
        const size_t digits = inside.find('-');
        for (int i = from; i <= to; ++i) {
            std::string n = std::to_string(i);
            if (inside[0] == '0') n.insert(0, digits - std::min(digits, n.size()), '0');
            all.push_back(n);
        }
        return all;
    }
    std::vector<std::string> all(1);
    for (char c : inside) {
        if (c == ',')
            all.emplace_back();
        else
            all.back() += c;
    }
    return all;
}

std::vector<Group> groupsIn(const std::string& text)
{
    std::vector<Group> groups;
    for (size_t at = text.find('{'); at != std::string::npos; at = text.find('{', at + 1)) {
        const size_t end = text.find('}', at);
        if (end == std::string::npos) throw std::runtime_error("a brace is not closed");
        groups.push_back({at, end + 1, choicesOf(text.substr(at + 1, end - at - 1))});
    }
    return groups;
}

bool isStates(const Group& group)
{
    return std::all_of(group.choices.begin(), group.choices.end(),
                       [](const std::string& c) { return c.empty() || kStates.contains(c); }) &&
           !std::all_of(group.choices.begin(), group.choices.end(),
                        [](const std::string& c) { return c.empty(); });
}

// Parses "120x40" or, for objects in the town, "2x2^60".
bool parseSize(const std::string& word, Line& line)
{
    int w, h, tall;
    char rest;
    if (std::sscanf(word.c_str(), "%dx%d^%d%c", &w, &h, &tall, &rest) == 3) {
        line.columns = w, line.rows = h;
        // For "2x2^60" the width is 22 * 4 + 8 = 96 and the height 44 + 60 + 8 = 112. Adding 1
        // before the division rounds an odd height up to an even one.
        line.width = 22 * (w + h) + 2 * kTileMargin;
        line.height = (11 * (w + h) + tall + 2 * kTileMargin + 1) / 2 * 2;
    } else if (std::sscanf(word.c_str(), "%dx%d%c", &w, &h, &rest) == 2) {
        line.width = w, line.height = h;
    }
    return line.width > 0 && line.height > 0 && line.width <= 4096 && line.height <= 4096;
}

Line parseLine(const std::string& text, const std::string& place, const Line& common)
{
    Line line = common;
    line.place = place;
    for (const std::string& word : splitWords(text)) {
        const size_t equals = word.find('=');
        // Each word goes to the first field that is still empty: name, size, recipe, then options
        // and plain words. This relies on `common` having none of the first three.
        if (line.name.empty()) {
            const bool whole = !line.sheet.empty() || word.find('.') != std::string::npos;
            line.name = whole ? word : word + "@2x.png";
        } else if (line.width == 0) {
            if (!parseSize(word, line)) throw std::runtime_error("no size: " + word);
        } else if (line.recipe.empty()) {
            line.recipe = word;
        } else if (equals != std::string::npos && equals > 0) {
            line.options[word.substr(0, equals)] = word.substr(equals + 1);
        } else {
            line.words.push_back(word);
        }
    }
    if (line.recipe.empty()) throw std::runtime_error("name, size and recipe are needed");
    return line;
}

// Adds one line for each choice in the braces.
void expand(const std::string& text, const std::string& place, const Line& common, std::vector<Line>& out)
{
    const std::vector<Group> groups = groupsIn(text);
    // So x{1,2}_{a,b} gives two lines, x1_a and x2_b, while {1-2}{a,b,c} gives all six pairs. The
    // states run on their own: btn{On,Off}_{D,P} gives four lines though both lists have two
    // choices.
    std::set<size_t> lengths;  // lists of the same length advance together
    const Group* states = nullptr;
    for (const Group& group : groups) {
        if (isStates(group)) states = &group;  // in btn{On,Off}_{D,P}, the last
    }
    for (const Group& group : groups) {
        if (&group != states) lengths.insert(group.choices.size());
    }
    std::map<size_t, size_t> at;
    for (size_t n : lengths) at[n] = 0;
    while (true) {
        for (size_t state = 0; state < (states ? states->choices.size() : 1); ++state) {
            std::string chosen;
            size_t from = 0;
            for (const Group& group : groups) {
                chosen += text.substr(from, group.begin - from);
                chosen += group.choices[&group == states ? state : at[group.choices.size()]];
                from = group.end;
            }
            Line line = parseLine(chosen + text.substr(from), place, common);
            if (states && !states->choices[state].empty()) line.state = kStates.at(states->choices[state]);
            out.push_back(line);
        }
        // Counts like the digits of a number, the shortest length fastest: with lengths 2 and 3
        // the positions are 0 0, 1 0, 0 1, 1 1, 0 2 and 1 2. When the last counter wraps, or there
        // is none, the work is done.
        auto next = at.begin();
        while (next != at.end() && ++next->second == next->first) next++->second = 0;
        if (next == at.end()) return;
    }
}

}  // namespace

std::vector<std::string> splitWords(const std::string& line)
{
    std::vector<std::string> words;
    std::string word;
    // `any` tells an empty quoted text, which is a word, from no word at all.
    bool inside = false, any = false;
    for (size_t i = 0; i < line.size(); ++i) {
        const char c = line[i];
        if (c == '"') {
            inside = !inside, any = true;
        } else if (!inside && (c == ' ' || c == '\t' || c == '\r')) {
            if (any) words.push_back(word);
            word.clear(), any = false;
        } else if (!inside && c == '#' && !any && (i + 1 == line.size() || line[i + 1] == ' ')) {
            // Reached only if "#" starts a word and a space or the end follows, so a word like
            // #ff0000 stays whole.
            break;
        } else {
            word += c, any = true;
        }
    }
    if (any) words.push_back(word);
    return words;
}

std::string Line::text(const std::string& key, const std::string& otherwise) const
{
    auto found = options.find(key);
    return found == options.end() ? otherwise : found->second;
}
double Line::number(const std::string& key, double otherwise) const
{
    auto found = options.find(key);
    return found == options.end() ? otherwise : std::atof(found->second.c_str());
}
bool Line::has(const std::string& word) const
{
    return std::find(words.begin(), words.end(), word) != words.end();
}
Colour Line::colour(const std::string& key, const std::string& otherwise) const
{
    return art::colour(text(key, otherwise));
}
std::string Line::word(size_t index, const std::string& otherwise) const
{
    return index < words.size() ? words[index] : otherwise;
}
// Both maps are sorted, so the order of the options in the book doesn't change the key, but that
// of the words does.
std::string Line::key() const
{
    std::string all =
        name + ' ' + std::to_string(width) + 'x' + std::to_string(height) + ' ' + recipe + ' ' + state;
    for (const auto& word : words) all += ' ' + word;
    for (const auto* values : {&options, &sheetValues})
        for (const auto& [key, value] : *values) all += ' ' + key + '=' + value;
    return all;
}

std::vector<Line> readBook(const std::string& file)
{
    std::ifstream in(file);
    std::vector<Line> lines;
    std::string text;
    // Kept apart from the settings because it outlives them: "@sheet" and "@app" start from a new
    // Line but take over the last density.
    int density = Line().density;
    // options set by "@…" lines, each with the text that replaces %
    std::vector<std::pair<std::string, Line>> commons(1);
    for (int number = 1; std::getline(in, text); ++number) {
        const std::string place = file + ":" + std::to_string(number);
        try {
            const auto words = splitWords(text);
            if (words.empty()) continue;
            if (words[0][0] != '@') {
                for (const auto& [value, common] : commons) {
                    std::string mine;
                    // This works on the raw text, since splitWords() has removed the quotes that
                    // parseLine() still needs. If the value is empty, "%" stays as it is.
                    for (char c : text) mine += c == '%' && !value.empty() ? value : std::string(1, c);
                    expand(mine, place, common, lines);
                }
                continue;
            }
            if (words[0] == "@density") {
                density = std::stoi(words.at(1));
                for (auto& each : commons) each.second.density = density;
                continue;
            }
            Line common;
            common.density = density;
            common.app = words[0] == "@app";
            // Replaces the earlier settings, so "@app" ends a sheet and "@sheet" ends a section of
            // the app's own pictures.
            commons = {{"", common}};
            if (words[0] != "@sheet") continue;
            for (const auto& word : words)
                if (const size_t equals = word.find('='); equals != std::string::npos)
                    common.sheetValues[word.substr(0, equals)] = word.substr(equals + 1);
            const std::string& name = words.at(1);
            const auto groups = groupsIn(name);
            // Without braces, an empty group at the end of the name lets the loop below run once
            // and leave the name unchanged.
            const Group all = groups.empty() ? Group{name.size(), name.size(), {""}} : groups[0];
            commons.clear();
            // After "@sheet ui_{a,b}.png" a line for "icon_%" is read twice, as icon_a in ui_a.png
            // and as icon_b in ui_b.png.
            for (const auto& choice : all.choices) {
                common.sheet = name.substr(0, all.begin) + choice + name.substr(all.end);
                commons.emplace_back(choice, common);
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(place + ": " + error.what());
        }
    }
    // A line's own option "density" wins over "@density". The result is at least 1, even if the
    // option is no number.
    for (Line& line : lines) line.density = std::max(1, int(line.number("density", line.density)));
    return lines;
}

Recipe findRecipe(const std::string& name)
{
    auto found = recipes().find(name);
    return found == recipes().end() ? nullptr : found->second;
}
RecipeEntry::RecipeEntry(const char* name, Recipe recipe) { recipes()[name] = recipe; }

static std::map<std::string, Line> townPictures;

std::string noteTownPictures(const std::vector<Line>& lines)
{
    std::string keys;
    for (const Line& line : lines) {
        // Only town objects have columns, which parseSize() sets for sizes with "^". A later line
        // of the same name replaces the earlier one.
        if (line.columns == 0) continue;
        townPictures[line.name] = line;
        keys += line.key();
    }
    return keys;
}

// The pointer leads into townPictures. It stays valid because entries are only added or
// overwritten, but a later noteTownPictures() can change the line behind it.
const Line* findTownPicture(const std::string& name)
{
    const auto found = townPictures.find(name);
    return found == townPictures.end() ? nullptr : &found->second;
}

}  // namespace art
