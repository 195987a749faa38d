// take_face COLLECTION NUMBER OUT: copies one font of a font collection into a file of its own.

#include <cstdint>
#include <fstream>
#include <iostream>
#include <iterator>
#include <string>

namespace {

// Reads four bytes, highest first, as font files store them. at() throws for a position beyond the
// end, which leads to the error message in main().
uint32_t number(const std::string& bytes, size_t at)
{
    uint32_t value = 0;
    for (size_t i = 0; i < 4; ++i) value = value << 8 | static_cast<unsigned char>(bytes.at(at + i));
    return value;
}

void put(std::string& bytes, size_t at, uint32_t value)
{
    for (size_t i = 0; i < 4; ++i) bytes.at(at + i) = char(value >> (24 - 8 * i) & 255);
}

}  // namespace

int main(int count, char** arguments)
try {
    if (count != 4) throw std::runtime_error("use: take_face COLLECTION NUMBER OUT");
    std::ifstream in(arguments[1], std::ios::binary);
    const std::string all((std::istreambuf_iterator<char>(in)), {});
    size_t start = 0;  // position of the font's table directory: 12 bytes, then 16 for each table
    // Fonts are counted from 0: number 2 has its offset at 12 + 4 * 2 = 20. A file that is no
    // collection is read from its start.
    if (all.substr(0, 4) == "ttcf") start = number(all, 12 + 4 * std::stoul(arguments[2]));
    // The count has two bytes, at start + 4. Reading from start + 2 puts them into the low half.
    const size_t tables = number(all, start + 2) & 0xffff;
    std::string out = all.substr(start, 12 + 16 * tables);
    for (size_t i = 0; i < tables; ++i) {
        const size_t entry = 12 + 16 * i, offset = number(out, entry + 8), length = number(out, entry + 12);
        // Offsets count from the start of the file, so the table's new place is noted before its
        // bytes are appended.
        put(out, entry + 8, uint32_t(out.size()));
        out += all.substr(offset, length);
        // Tables begin at multiples of four: a size of 30 gets two zeros.
        out.append((4 - out.size() % 4) % 4, '\0');
    }
    std::ofstream file(arguments[3], std::ios::binary);
    file << out;
    file.close();
    if (!file) throw std::runtime_error("can't write " + std::string(arguments[3]));
    return 0;
} catch (const std::exception& error) {
    std::cerr << "take_face: " << error.what() << '\n';
    return 1;
}
