// draw_pictures FROM TO [MOST_DENSITY]: draws the changed pictures of the picture book in FROM into TO/game
// and TO/own.
// draw_pictures --captions FROM: only checks the captions, and fails with a list of those without a Japanese
// text.

#include <algorithm>
#include <iostream>
#include <stdexcept>

#include "Captions.h"
#include "Drawing.h"
#include "Workshop.h"

namespace fs = std::filesystem;

namespace {

std::vector<fs::path> textsIn(const fs::path& folder)
{
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".txt") files.push_back(entry.path());
    // The order in which a folder is listed is not defined. Sorting keeps the joined drawings and
    // the order of the lines the same from run to run; otherwise the workshop could take unchanged
    // drawings for changed ones and draw everything again.
    std::sort(files.begin(), files.end());
    return files;
}

std::vector<art::Line> linesIn(const fs::path& folder)
{
    std::vector<art::Line> all;
    for (const auto& file : textsIn(folder))
        for (art::Line& line : art::readBook(file.string())) all.push_back(std::move(line));
    return all;
}

art::Captions captionsIn(const fs::path& folder)
{
    return art::Captions((folder / "captions/table.txt").string());
}

int checkCaptions(const fs::path& folder)
{
    // A list of gaps leaves through an exception, so that main prints it and returns 1 as for
    // other errors.
    const std::string missing = captionsIn(folder).missing(linesIn(folder));
    if (missing.empty()) return 0;
    throw std::runtime_error("captions/table.txt is not complete:\n" + missing);
}

}  // namespace

int main(int count, char** arguments)
try {
    if (count != 3 && count != 4) throw std::runtime_error("use: draw_pictures FROM TO [MOST_DENSITY]");
    if (arguments[1] == std::string("--captions")) return checkCaptions(arguments[2]);
    const fs::path from = arguments[1];
    std::string drawings;
    for (const auto& file : textsIn(from / "drawings")) drawings += art::readDrawings(file.string());
    const auto lines = captionsIn(from).complete(linesIn(from));
    // The returned text joins the drawings, so a change in it also has all pictures drawn again.
    drawings += art::noteTownPictures(lines);
    // Without a third argument the density is 8, and 0 or less becomes 1. Text that isn't a number
    // makes std::stoi throw, which ends in the handler below.
    art::Workshop workshop(arguments[2], drawings, count == 4 ? std::max(1, std::stoi(arguments[3])) : 8);
    workshop.add(lines);
    workshop.run();
    std::cout << "pictures: " << workshop.pictures() << ", drawn now: " << workshop.drawn() << '\n';
    return 0;
} catch (const std::exception& error) {
    std::cerr << "draw_pictures: " << error.what() << '\n';
    return 1;
}
