#pragma once

#include <string>

#include "data/Prelude.h"

// Reading of text tables, shared by LocaleLanguageManager and DefineStrings.

// The prefix of a language's file names: "en_", "cn_" … An unknown number means English.
const char* languagePrefix(int language);
std::string languageCode(int language);       // "EN", "CN" …
int languageOfCode(const std::string& code);  // English for an unknown code
// The key of a table's text in that language: "name_en", "name_cn" …
std::string languageColumn(const std::string& name, int language);

// Reads lines of `"key" = "text";`. A later line replaces an earlier one of the same key. `texts` gets all
// texts in the order of the file.
void readStringTable(const std::string& file, Dictionary* table, Array* texts = nullptr);

// Converts a text of a table for the screen: "%@" becomes "%s", "\n" a line end; other backslashes are
// removed.
std::string shownText(const std::string& written);
