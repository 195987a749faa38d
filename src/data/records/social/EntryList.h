#pragma once

#include "data/Prelude.h"

// Lists of dictionaries as the server sends them, page by page.

// Appends the entries whose value under `key` isn't in the list yet. Entries without the key are skipped.
void addUnlisted(Array* list, const Array* entries, const std::string& key);

// Sorts by the number under `key`. An entry without the key keeps its place and divides the list: the parts
// before and after it are sorted separately.
void sortByNumber(Array* list, const std::string& key, bool largestFirst);
