#pragma once

#include "data/Prelude.h"

// Lists of dictionaries as the server sends them, page by page.

// Appends the entries that have this key with a value that none in the list has.
void addUnlisted(Array* list, const Array* entries, const std::string& key);

// By a number in each entry; one that lacks it keeps its place, and nothing passes it.
void sortByNumber(Array* list, const std::string& key, bool largestFirst);
