#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "Book.h"

namespace art {

// Draws what changed of a picture book, side by side on all cores, and writes the lists that the game reads
// beside the pictures: sheets, where town objects stand on their tiles, and their outlines for touches.
class Workshop {
public:
    // Everything is drawn again when the drawings change, else only the lines that did.
    Workshop(std::filesystem::path to, const std::string& drawings, int mostDensity);
    void add(const std::vector<Line>& lines);
    void run();  // throws what went wrong, all of it
    size_t pictures() const { return jobs_.size(); }
    size_t drawn() const { return drawn_; }

private:
    // A picture, or the frames of a sheet
    struct Job {
        std::vector<Line> lines;
        std::string mark;     // changes with all that it was made from
        std::string outline;  // of a town object: "x,y x,y …", its highest point last
    };
    void make(const std::string& file, Job& job) const;
    void makeSheet(const std::string& file, const Job& job) const;
    void writeObjectLists() const;
    void removeOthers() const;
    std::map<std::string, Job> readList() const;

    std::filesystem::path to_;
    int mostDensity_;
    uint64_t tools_;                   // the drawings and this program
    std::map<std::string, Job> jobs_;  // by the picture's file name
    size_t drawn_ = 0;
};

}  // namespace art
