#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Paint.h"

// The picture book: text files with one picture a line. assets/pictures/README.md describes their language.
namespace art {

struct Line {
    std::string name;  // with its ending
    int width = 0, height = 0;
    std::string recipe, state;  // state: "" normal, "P" pressed, "X" disabled, "on" chosen
    std::vector<std::string> words;
    std::map<std::string, std::string> options;
    int columns = 0, rows = 0;  // tiles of a town object
    int density = 2;            // pixels for each unit
    std::string sheet;
    std::map<std::string, std::string> sheetValues;
    std::string place;  // file and line, for complaints
    bool app = false;   // one of the app's own files, found before anything is unpacked

    std::string text(const std::string& key, const std::string& otherwise = {}) const;
    double number(const std::string& key, double otherwise) const;
    bool has(const std::string& word) const;
    Colour colour(const std::string& key, const std::string& otherwise) const;
    std::string word(size_t index, const std::string& otherwise = {}) const;
    std::string key() const;  // all that the picture depends on
};

constexpr int kTileMargin = 4;  // around a town object, for its outline

// At blanks, quoted texts whole; "#" begins a comment.
std::vector<std::string> splitWords(const std::string& line);
std::vector<Line> readBook(const std::string& file);

// Wide pictures borrow those of the town by their file names. Noting them answers all that they depend on.
std::string noteTownPictures(const std::vector<Line>& lines);
const Line* findTownPicture(const std::string& name);  // null: none

using Recipe = void (*)(Canvas&, const Line&);
Recipe findRecipe(const std::string& name);  // null: none
struct RecipeEntry {
    RecipeEntry(const char* name, Recipe recipe);
};
// RECIPE(panel) { canvas… line… } adds a recipe to the book's language.
#define RECIPE(name)                                                      \
    static void name##Recipe(art::Canvas& canvas, const art::Line& line); \
    static const art::RecipeEntry name##Entry(#name, name##Recipe);       \
    static void name##Recipe([[maybe_unused]] art::Canvas& canvas, [[maybe_unused]] const art::Line& line)

}  // namespace art
