#pragma once

#include <string>

#include "data/Prelude.h"

// What the text tables of windows and of message codes have in common.

// "en_", "cn_" …: what the names of a language's files begin with. Unknown numbers mean English.
const char* languagePrefix(int language);
std::string languageCode(int language);       // "EN", "CN" …
int languageOfCode(const std::string& code);  // English for an unknown one
// Where a table's row holds a text of that language: "name_en", "name_cn" …
std::string languageColumn(const std::string& name, int language);

// Reads lines of `"key" = "text";`. A later line replaces an earlier one of the same key. `texts` gets all
// texts in the order of the file.
void readStringTable(const std::string& file, Dictionary* table, Array* texts = nullptr);

// A text as it is shown: "%@" becomes "%s", a written "\n" a line end, and other backslashes go.
std::string shownText(const std::string& written);
