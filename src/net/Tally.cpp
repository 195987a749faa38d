#include "net/Tally.h"

#include "data/Util.h"
#include "net/Act.h"

namespace {
constexpr ARTICLE_CODE kSow = 10;
}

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
    for (auto& line : lines_) progress.add(code, toInt(line.id), line.count);
}

std::string Tally::objectField(const Dictionary* entry, int field)
{
    return Util::DodelimiterValue(entry->text("objData"))->textAt(field);
}

void Tally::addPair(const std::string& pair, const std::string& kind)
{
    auto fields = Util::DodelimiterValue(pair);
    add(fields->textAt(0), toInt(fields->textAt(1)), kind);
}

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
    for (auto& entry : dictionariesOf(entries)) tally.add(Tally::objectField(entry, Tally::ObjectId), 1);
    QuestProgress progress(QuestProgress::Last);
    tally.addTo(progress, kSow);
    return progress;
}
