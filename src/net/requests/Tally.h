#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/Prelude.h"

class QuestProgress;

// Adds up what a batch of field entries did before the quests are asked, in the order in which each kind of
// thing first came.
class Tally {
public:
    struct Line {
        std::string id, kind;
        int number;  // of the id
        int count;
    };
    void add(std::string_view id, int count, std::string_view kind = {});
    void addTo(QuestProgress& progress, ARTICLE_CODE code) const;  // each id with its count
    auto begin() const { return lines_.begin(); }
    auto end() const { return lines_.end(); }

    // Fields of an object's text form.
    enum { ObjectType = 1, ObjectId = 2 };
    static std::string_view objectField(const Dictionary* entry, int field);
    // One of the texts "id|count".
    void addPair(std::string_view pair, std::string_view kind = {});

private:
    std::vector<Line> lines_;
};

QuestProgress sowingProgress(const Array* entries);
