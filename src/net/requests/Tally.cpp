#include "net/requests/Tally.h"

#include "data/codes/ActionCodes.h"
#include "net/requests/Act.h"

namespace {

// Only this one, and walked by hand: a batch has hundreds of texts with a dozen short fields each.
std::string_view fieldOf(std::string_view text, int field)
{
    const char* at = text.data();
    const char* const end = at + text.size();
    for (; field > 0; --field) {
        while (at != end && *at != '|') ++at;
        if (at == end) return {};
        ++at;
    }
    const char* const start = at;
    while (at != end && *at != '|') ++at;
    return {start, static_cast<size_t>(at - start)};
}

}  // namespace

// Two texts may stand for one number, as "gold" and "cash" do: they stay apart.
void Tally::add(std::string_view id, int count, std::string_view kind)
{
    const int number = toInt(id);
    auto known = std::find_if(lines_.begin(), lines_.end(), [&](const Line& line) {
        return line.number == number && line.id == id && line.kind == kind;
    });
    if (known != lines_.end())
        known->count += count;
    else
        lines_.push_back({std::string(id), std::string(kind), number, count});
}

void Tally::addTo(QuestProgress& progress, ARTICLE_CODE code) const
{
    for (auto& line : lines_) progress.add(code, line.number, line.count);
}

std::string_view Tally::objectField(const Dictionary* entry, int field)
{
    return fieldOf(entry->view("objData"), field);
}

void Tally::addPair(std::string_view pair, std::string_view kind)
{
    add(fieldOf(pair, 0), toInt(fieldOf(pair, 1)), kind);
}

std::vector<Ref<Dictionary>> dictionariesOf(const Array* list)
{
    std::vector<Ref<Dictionary>> found;
    if (!list) return found;
    found.reserve(list->items().size());
    for (auto& entry : *list) {
        if (auto* dictionary = as<Dictionary>(entry)) found.push_back(dictionary);
    }
    return found;
}

QuestProgress sowingProgress(const Array* entries)
{
    Tally tally;
    for (auto& entry : dictionariesOf(entries)) tally.add(Tally::objectField(entry, Tally::ObjectId), 1);
    QuestProgress progress(QuestProgress::Last);
    tally.addTo(progress, acSow);
    return progress;
}
