#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/Prelude.h"

class QuestProgress;

// Adds up the counts of a batch of field actions by object id, so that the quests are checked once for each
// id. The lines keep the order in which the ids first appeared.
class Tally {
public:
    struct Line {
        std::string id, kind;
        int number;  // the id as a number
        int count;
    };
    void add(std::string_view id, int count, std::string_view kind = {});
    void addTo(QuestProgress& progress, ARTICLE_CODE code) const;  // adds each line's id and count
    auto begin() const { return lines_.begin(); }
    auto end() const { return lines_.end(); }

    // Fields of an object's text form.
    enum { ObjectType = 1, ObjectId = 2 };
    static std::string_view objectField(const Dictionary* entry, int field);
    // Adds a text "id|count".
    void addPair(std::string_view pair, std::string_view kind = {});

private:
    std::vector<Line> lines_;
};

QuestProgress sowingProgress(const Array* entries);
