// draw_pictures FROM TO: draws the picture book in FROM into TO/game and TO/own, but only what changed since
// the last time.

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <thread>

#include "Book.h"
#include "Drawing.h"

namespace fs = std::filesystem;
using namespace art;

namespace {

std::vector<fs::path> textsIn(const fs::path& folder)
{
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".txt") files.push_back(entry.path());
    std::sort(files.begin(), files.end());
    return files;
}

uint64_t hash(const std::string& text, uint64_t seed = 14695981039346656037ull)
{
    for (unsigned char c : text) seed = (seed ^ c) * 1099511628211ull;
    return seed;
}

std::string readFile(const fs::path& file)
{
    std::ifstream in(file, std::ios::binary);
    std::ostringstream text;
    text << in.rdbuf();
    return text.str();
}

// What a picture was made from, as a number: its line, the drawings that it names, and this program.
std::string markOf(const Line& line, uint64_t program)
{
    std::string all = line.key();
    for (const auto& word : line.words) all += drawingSource(word);
    for (const auto& [key, value] : line.options) all += drawingSource(value);
    return std::to_string(hash(all, program));
}

}  // namespace

int main(int count, char** arguments)
try {
    if (count != 3) throw std::runtime_error("use: draw_pictures FROM TO");
    const fs::path from = arguments[1], to = arguments[2], list = to / "made.txt";
    for (const char* folder : {"game", "own"}) fs::create_directories(to / folder);

    std::vector<Line> lines;
    std::set<std::string> names;
    for (const auto& file : textsIn(from / "drawings")) readDrawings(file.string());
    for (const auto& file : textsIn(from)) {
        if (file.parent_path() != from) continue;
        for (Line& line : readBook(file.string())) {
            if (!findRecipe(line.recipe))
                throw std::runtime_error(line.place + ": no such recipe: " + line.recipe);
            if (!names.insert(line.name).second)
                throw std::runtime_error(line.place + ": drawn twice: " + line.name);
            lines.push_back(std::move(line));
        }
    }

    std::map<std::string, std::string> before, now;
    {
        std::ifstream in(list);
        for (std::string name, mark; in >> mark && std::getline(in >> std::ws, name);) before[name] = mark;
    }
    const uint64_t program = hash(readFile("/proc/self/exe"));
    std::vector<const Line*> wanted;
    for (const Line& line : lines) {
        const std::string mark = markOf(line, program);
        now[line.name] = mark;
        const bool there =
            fs::exists(to / "game" / line.name) && (!line.app || fs::exists(to / "own" / line.name));
        if (!there || before[line.name] != mark) wanted.push_back(&line);
    }

    std::atomic<size_t> next = 0;
    std::mutex lock;
    std::string failure;
    std::vector<std::thread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            for (size_t at = next++; at < wanted.size(); at = next++) {
                const Line& line = *wanted[at];
                try {
                    Canvas canvas(line.width, line.height);
                    findRecipe(line.recipe)(canvas, line);
                    if (!canvas.save((to / "game" / line.name).string()))
                        throw std::runtime_error("can't be written");
                    const fs::path own = to / "own" / line.name;
                    if (line.app)
                        fs::copy_file(to / "game" / line.name, own, fs::copy_options::overwrite_existing);
                } catch (const std::exception& error) {
                    std::lock_guard guard(lock);
                    failure += line.place + ": " + line.name + ": " + error.what() + "\n";
                    now.erase(line.name);
                }
            }
        });
    for (auto& worker : workers) worker.join();

    std::set<std::string> own;
    for (const Line& line : lines)
        if (line.app) own.insert(line.name);
    for (const auto& entry : fs::directory_iterator(to / "game"))
        if (!names.contains(entry.path().filename().string())) fs::remove(entry.path());
    for (const auto& entry : fs::directory_iterator(to / "own"))
        if (!own.contains(entry.path().filename().string())) fs::remove(entry.path());
    std::ofstream out(list);
    for (const auto& [name, mark] : now) out << mark << ' ' << name << '\n';
    std::cout << "pictures: " << lines.size() << ", drawn now: " << wanted.size() << '\n';
    if (!failure.empty()) throw std::runtime_error(failure);
    return 0;
} catch (const std::exception& error) {
    std::cerr << "draw_pictures: " << error.what() << '\n';
    return 1;
}
