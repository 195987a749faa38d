/*
 * Merges pages of server entries without duplicates and sorts them by a number.
 */
#include "data/records/social/EntryList.h"

#include <unordered_set>

void addUnlisted(Array* list, const Array* entries, const std::string& key)
{
    std::unordered_set<std::string> listed;
    for (auto& item : *list) {
        if (auto* entry = as<Dictionary>(item)) listed.insert(entry->text(key));
    }
    for (int i = 0; entries && i < entries->count(); ++i) {
        auto* entry = entries->at<Dictionary>(i);
        // insert reports whether the value was new, which also catches repeats within `entries`:
        // 1, 2, 2 added to a list with 1 appends a single 2.
        if (entry && entry->has(key) && listed.insert(entry->text(key)).second) list->add(entry);
    }
}

void sortByNumber(Array* list, const std::string& key, bool largestFirst)
{
    list->insertionSort([&](Object* a, Object* b) {
        auto *first = as<Dictionary>(a), *second = as<Dictionary>(b);
        // False for both orders makes the entry equal to its neighbours, so nothing moves past it.
        if (!first || !second || !first->has(key) || !second->has(key)) return false;
        int64_t left = first->integer64(key), right = second->integer64(key);
        return largestFirst ? left > right : left < right;
    });
}
