// draw_pictures FROM TO [MOST_DENSITY]: draws the picture book in FROM into TO/game and TO/own, but only what
// changed since the last time.

#include <algorithm>
#include <iostream>
#include <stdexcept>

#include "Drawing.h"
#include "Workshop.h"

namespace fs = std::filesystem;

namespace {

std::vector<fs::path> textsIn(const fs::path& folder)
{
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(folder))
        if (entry.path().extension() == ".txt") files.push_back(entry.path());
    std::sort(files.begin(), files.end());
    return files;
}

}  // namespace

int main(int count, char** arguments)
try {
    if (count != 3 && count != 4) throw std::runtime_error("use: draw_pictures FROM TO [MOST_DENSITY]");
    const fs::path from = arguments[1];
    std::string drawings;
    for (const auto& file : textsIn(from / "drawings")) drawings += art::readDrawings(file.string());
    art::Workshop workshop(arguments[2], drawings, count == 4 ? std::max(1, std::stoi(arguments[3])) : 8);
    for (const auto& file : textsIn(from)) workshop.add(art::readBook(file.string()));
    workshop.run();
    std::cout << "pictures: " << workshop.pictures() << ", drawn now: " << workshop.drawn() << '\n';
    return 0;
} catch (const std::exception& error) {
    std::cerr << "draw_pictures: " << error.what() << '\n';
    return 1;
}
