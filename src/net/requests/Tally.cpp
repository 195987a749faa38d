#include "net/requests/Tally.h"

#include "data/codes/ActionCodes.h"
#include "data/util/Bounds.h"
#include "data/util/Items.h"
#include "net/requests/Act.h"

namespace {

// Finds one field without splitting the whole text, because a batch has hundreds of texts with a dozen fields
// each.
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

// Lines are compared by text, not by number, because all currency letters would be read as 0.
void Tally::add(std::string_view id, int count, std::string_view kind)
{
    const int number = toInt(id);
    auto known = std::find_if(lines_.begin(), lines_.end(), [&](const Line& line) {
        return line.number == number && line.id == id && line.kind == kind;
    });
    if (known != lines_.end())
        known->count = boundedSum(known->count, count);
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

QuestProgress sowingProgress(const Array* entries)
{
    Tally tally;
    for (auto& entry : all<Dictionary>(entries)) tally.add(Tally::objectField(entry, Tally::ObjectId), 1);
    QuestProgress progress;
    tally.addTo(progress, acSow);
    return progress;
}
