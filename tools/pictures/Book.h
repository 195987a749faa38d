#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Paint.h"

// The picture book: text files with one picture a line,
//
//     notifSelect_btn{Ok,Cancle}_{D,P}   181x70   button {green,coral} text={OK,Cancel}
//
// name, size, recipe, words and options. Braces make several pictures of one line; "{01-12}" counts. Lists of
// the same length go on together; D, P, X and their like are a button's states. A name without an ending gets
// "@2x.png". The size of what stands in the town is given in tiles and the height above them: "3x3^90".
// Any picture outside a sheet may keep margins clear: inset=LEFT,TOP,RIGHT,BOTTOM.
//
// Lines of their own say what follows:
//     @app                      the app's own files, found before anything is unpacked
//     @density N                pixels for each layout unit; 2 at the start of each book. "density=N" on a
//     line
//                               holds for that line.
//     @game                     files of the package; so it is at the start of each book
//     @sheet NAME [framerate=N] frames of one sheet, NAME.png with NAME.plist; their names get no ending.
//                               Values such as rate.W=0.1 stand in the list beside the frames. Of
//                               "Crowd_{a,b}" two sheets are made, each with all the lines below, in which %
//                               is a or b.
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
