// make_sounds FROM TO: makes an .ogg file of each effect in FROM/effects.txt and each piece of music in
// FROM/*.music.

#include <atomic>
#include <cerrno>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <mutex>
#include <sstream>
#include <stdexcept>
#include <system_error>
#include <thread>
#include <vector>

#include "Synth.h"

namespace fs = std::filesystem;

namespace {

// Throws a system_error, by which the workers in main tell a failed write from a mistake in the
// text.
void save(const sound::Track& track, const fs::path& file, float quality)
{
    if (!sound::writeOgg(file.string(), track, quality))
        throw std::system_error(errno, std::generic_category(), "can't write " + file.string());
}

// Makes one effect from a line "name [soft] voice | voice | …". "#" begins a comment.
void effect(const std::string& text, const fs::path& to)
{
    std::istringstream line(text);
    std::string name, voice;
    line >> name;
    // Remembers the place after the name, to return there if the next word isn't "soft" but
    // already belongs to the first voice.
    const auto voices = line.tellg();
    const bool soft = line >> voice && voice == "soft";
    if (!soft) line.seekg(voices);
    // Each voice starts at 0 in the same track, so they sound together unless "at=" delays one.
    sound::Track track;
    while (std::getline(line, voice, '|')) track.play(voice);
    track.finish(soft ? 0.09 : 0.18);
    save(track, to / (name + ".ogg"), 0.1f);
}

// First "tempo BEATS BARS", then voices by name; their bars are "|" apart and four beats of two steps long:
//     melody = flute v=0.3
//     melody | e5:2 g5:2 c6:4 | …       lengths count steps here
void music(const fs::path& file, const fs::path& to)
{
    std::ifstream in(file);
    std::string text, word;
    double step = 0.3, bars = 0;
    std::vector<std::pair<std::string, std::string>> voices;
    std::vector<double> reached;
    sound::Track track;
    while (std::getline(in, text)) {
        // Only "#" with a space after it begins a comment here, so that sharps such as f#4
        // survive.
        text = text.substr(0, text.find("# "));
        std::istringstream line(text);
        if (!(line >> word)) continue;
        if (word == "tempo") {
            double beats = 90;
            line >> beats >> bars;
            // A step is half a beat: 120 beats a minute give 0.25 seconds, and a bar of 8 steps 2
            // seconds. Bars are turned into seconds as they are read, so the tempo has to stand
            // above them.
            step = 60 / beats / 2;
            continue;
        }
        size_t voice = 0;
        while (voice < voices.size() && voices[voice].first != word) ++voice;
        std::string mark;
        line >> mark;
        std::string rest;
        std::getline(line, rest);
        if (mark == "=") {
            voices.emplace_back(word, rest);
            reached.push_back(0);
            continue;
        }
        if (voice == voices.size()) throw std::runtime_error(file.string() + ": no such voice: " + word);
        std::istringstream all(rest);
        // Each voice keeps its own position, so a later line continues it while other voices play
        // at the same time. The position moves by a full bar whatever the notes add up to, so a
        // short or empty bar doesn't shift the next.
        for (std::string bar; std::getline(all, bar, '|'); reached[voice] += 8 * step) {
            std::istringstream notes(bar);
            std::string timed;
            while (notes >> word) {
                const size_t colon = word.find(':');
                const double steps = colon == std::string::npos ? 1 : std::atof(word.c_str() + colon + 1);
                // At 0.25 seconds a step, "e5:2" becomes " e5:0.500000"; a note without a length
                // gets one step.
                timed += ' ' + word.substr(0, colon) + ':' + std::to_string(steps * step);
            }
            // The definition of the voice goes before each bar, because play() expects the
            // instrument first and forgets the volume between calls.
            track.play(voices[voice].second + timed, reached[voice]);
        }
    }
    // The loop lasts as long as the "tempo" line says; notes still ringing at its end sound on at
    // its start.
    track.fold(bars * 8 * step);
    track.finish(0.09);
    save(track, to / (file.stem().string() + ".ogg"), 0.0f);
}

}  // namespace

int main(int count, char** arguments)
try {
    if (count != 3) throw std::runtime_error("use: make_sounds FROM TO");
    const fs::path from = arguments[1], to = arguments[2];
    // Empties TO completely, so sounds whose source is gone disappear too. Nothing else may be
    // kept there.
    fs::remove_all(to);
    fs::create_directories(to);
    std::vector<std::function<void()>> jobs;
    for (const auto& entry : fs::directory_iterator(from))
        if (entry.path().extension() == ".music")
            jobs.emplace_back([=, file = entry.path()] { music(file, to); });
    std::ifstream in(from / "effects.txt");
    for (std::string line; std::getline(in, line);)
        if (!line.empty() && line[0] != '#') jobs.emplace_back([=] { effect(line, to); });
    // Hands out the jobs: each index goes to one worker, and a slow job doesn't hold up the
    // others.
    std::atomic<size_t> next = 0;
    std::atomic<bool> failed = false;
    std::mutex lock;
    std::string fullDisk;
    std::vector<std::thread> workers;
    // The number of cores may be reported as 0, and one worker is needed at least.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            for (size_t at = next++; at < jobs.size(); at = next++) {
                try {
                    jobs[at]();
                } catch (const std::system_error& error) {  // no other sound can be written either
                    std::lock_guard guard(lock);
                    fullDisk = error.what();
                    // Lets the workers finish their current job but take no new one.
                    next = jobs.size();
                } catch (const std::exception& error) {
                    std::cerr << "make_sounds: " << error.what() << '\n';
                    failed = true;
                }
            }
        });
    for (auto& worker : workers) worker.join();
    // Read without the lock, since all workers have ended by now.
    if (!fullDisk.empty()) throw std::runtime_error(fullDisk);
    std::cout << "sounds: " << jobs.size() << '\n';
    // A faulty sound doesn't stop the others, but the program still reports failure.
    return failed ? 1 : 0;
} catch (const std::exception& error) {
    std::cerr << "make_sounds: " << error.what() << '\n';
    return 1;
}
