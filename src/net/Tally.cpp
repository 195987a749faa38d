/*
 * Sums counts by id and kind, so that quest progress gets one total instead of an entry for each
 * object. Ids and counts are cut out of texts with "|" between the fields, gathered by add, and
 * passed on by addTo. sowingProgress takes a list of entries through that whole path.
 */
#include "net/Tally.h"

#include "net/Act.h"
#include "quest/ActionCodes.h"

namespace {

// Only this one: a batch has hundreds of texts with a dozen fields each.
std::string fieldOf(const std::string& text, int field)
{
    // For "7|12|3" and field 1, start moves from 0 to 2 and the result is "12". With too few bars
    // start becomes npos and the result is empty.
    size_t start = 0;
    for (; field > 0 && start != std::string::npos; --field) {
        start = text.find('|', start);
        if (start != std::string::npos) ++start;
    }
    // For the last field the search gives npos; npos less start is still longer than the text, so
    // substr runs to its end.
    return start == std::string::npos ? std::string() : text.substr(start, text.find('|', start) - start);
}

}  // namespace

void Tally::add(const std::string& id, int count, const std::string& kind)
{
    auto known = std::find_if(lines_.begin(), lines_.end(),
                              [&](const Line& line) { return line.id == id && line.kind == kind; });
    if (known != lines_.end())
        known->count += count;
    else
        lines_.push_back({id, kind, count});
}

void Tally::addTo(QuestProgress& progress, ARTICLE_CODE code) const
{
    // The kind is not passed on: lines with one id but different kinds are added one after the
    // other.
    for (auto& line : lines_) progress.add(code, toInt(line.id), line.count);
}

std::string Tally::objectField(const Dictionary* entry, int field)
{
    auto* text = entry->get<String>("objData");
    return text ? fieldOf(text->get(), field) : std::string();
}

void Tally::addPair(const std::string& pair, const std::string& kind)
{
    // The pair "305|4" adds 4 to the line of id 305.
    add(fieldOf(pair, 0), toInt(fieldOf(pair, 1)), kind);
}

// Entries that aren't dictionaries are left out, so callers need no null check; a null list gives
// an empty result.
std::vector<Ref<Dictionary>> dictionariesOf(const Array* list)
{
    std::vector<Ref<Dictionary>> found;
    if (!list) return found;
    for (auto& entry : *list) {
        if (auto* dictionary = as<Dictionary>(entry)) found.push_back(dictionary);
    }
    return found;
}

QuestProgress sowingProgress(const Array* entries)
{
    Tally tally;
    // Three entries with the same object id become one line with a count of 3.
    for (auto& entry : dictionariesOf(entries)) tally.add(Tally::objectField(entry, Tally::ObjectId), 1);
    QuestProgress progress(QuestProgress::Last);
    tally.addTo(progress, acSow);
    return progress;
}
