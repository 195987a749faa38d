// make_maps FROM TO: writes the isometric maps of the towns. Each line of FROM/maps.txt says "GROUND…
// SMALLEST LARGEST". For each ground there is one map for every second size. The ground's picture has four
// plain tiles and four with something on them, each in two shades.

#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {

// A random number for a tile. It depends only on the tile's position, so a town that grows keeps its ground.
uint32_t chance(int ground, int column, int row)
{
    uint32_t v = uint32_t(ground) * 2654435761u ^ uint32_t(column) * 374761393u ^ uint32_t(row) * 668265263u;
    v = (v ^ v >> 13) * 1274126177u;
    return v ^ v >> 16;
}

int tileAt(int ground, int column, int row)
{
    const int light = (column / 2 + row / 2) % 2;  // the shade changes every two tiles, in both directions
    const uint32_t v = chance(ground, column, row) % 100;
    const int kind = v < 76 ? int(v % 4) : v < 90 ? 4 + int(v % 2) : v < 95 ? 6 : 7;
    return 1 + 2 * kind + light;
}

void writeMap(const fs::path& file, int ground, int size)
{
    std::ofstream out(file);
    out << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n"
        << "<map version=\"1.0\" orientation=\"isometric\" width=\"" << size << "\" height=\"" << size
        << "\" tilewidth=\"44\" tileheight=\"22\">\n"
        << " <tileset firstgid=\"1\" name=\"ground\" tilewidth=\"44\" tileheight=\"22\">\n"
        << "  <image source=\"" << ground << "_tiles.png\" width=\"704\" height=\"22\"/>\n </tileset>\n"
        << " <layer name=\"ground\" width=\"" << size << "\" height=\"" << size
        << "\">\n  <data encoding=\"csv\">\n";
    for (int row = 0; row < size; ++row) {
        for (int column = 0; column < size; ++column)
            out << tileAt(ground, column, row) << (column + 1 < size || row + 1 < size ? "," : "");
        out << '\n';
    }
    out << "  </data>\n </layer>\n</map>\n";
    if (!out.flush()) throw std::runtime_error("can't write " + file.string());
}

}  // namespace

int main(int count, char** arguments)
try {
    if (count != 3) throw std::runtime_error("use: make_maps FROM TO");
    const fs::path to = arguments[2];
    fs::remove_all(to);
    fs::create_directories(to);
    std::ifstream in(fs::path(arguments[1]) / "maps.txt");
    int maps = 0;
    for (std::string text; std::getline(in, text);) {
        std::istringstream line(text.substr(0, text.find('#')));
        int ground, smallest, largest;
        if (!(line >> ground >> smallest >> largest)) continue;
        for (int size = smallest; size <= largest; size += 2, ++maps)
            writeMap(to / (std::to_string(ground) + "_" + std::to_string(size) + ".tmx"), ground, size);
    }
    std::cout << "maps: " << maps << '\n';
    return maps > 0 ? 0 : 1;
} catch (const std::exception& error) {
    std::cerr << "make_maps: " << error.what() << '\n';
    return 1;
}
