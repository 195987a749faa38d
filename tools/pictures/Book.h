#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Paint.h"

// The picture book: text files with one picture a line. assets/pictures/README.md describes their language.
namespace art {

struct Line {
    std::string name;  // the file name with its extension
    int width = 0, height = 0;
    std::string recipe, state;  // state: "" normal, "P" pressed, "X" disabled, "on" chosen
    std::vector<std::string> words;
    std::map<std::string, std::string> options;
    int columns = 0, rows = 0;  // size of a town object in tiles
    int density = 2;            // pixels per layout unit
    std::string sheet;
    std::map<std::string, std::string> sheetValues;
    std::string place;  // file and line number, for error messages
    bool app = false;   // belongs to the app's own files, which are available before the package is unpacked

    std::string text(const std::string& key, const std::string& otherwise = {}) const;
    double number(const std::string& key, double otherwise) const;
    bool has(const std::string& word) const;
    Colour colour(const std::string& key, const std::string& otherwise) const;
    std::string word(size_t index, const std::string& otherwise = {}) const;
    std::string key() const;  // a text with everything that the picture depends on
};

constexpr int kTileMargin = 4;  // margin around a town object, in which its outline is drawn

// Splits a line at blanks, except within quoted texts. "#" begins a comment.
std::vector<std::string> splitWords(const std::string& line);
std::vector<Line> readBook(const std::string& file);

// Wide pictures contain pictures of town objects, which they find by file name. This makes the lines known to
// findTownPicture. Returns a text with everything that these pictures depend on.
std::string noteTownPictures(const std::vector<Line>& lines);
const Line* findTownPicture(const std::string& name);  // null if there is no such picture

using Recipe = void (*)(Canvas&, const Line&);
Recipe findRecipe(const std::string& name);  // null if there is no such recipe
struct RecipeEntry {
    RecipeEntry(const char* name, Recipe recipe);
};
// RECIPE(panel) { canvas… line… } defines the recipe "panel" for the picture book.
#define RECIPE(name)                                                      \
    static void name##Recipe(art::Canvas& canvas, const art::Line& line); \
    static const art::RecipeEntry name##Entry(#name, name##Recipe);       \
    static void name##Recipe([[maybe_unused]] art::Canvas& canvas, [[maybe_unused]] const art::Line& line)

}  // namespace art
