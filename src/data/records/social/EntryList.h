#pragma once

#include "data/Prelude.h"

// Lists of dictionaries as the server sends them, page by page.

// Appends the entries that have this key with a value that none in the list has.
void addUnlisted(Array* list, const Array* entries, const std::string& key);

// Sorts by the number under `key`. An entry without it stays where it is, and the entries on each side of it
// are sorted among themselves.
void sortByNumber(Array* list, const std::string& key, bool largestFirst);
