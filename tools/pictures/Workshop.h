#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "Book.h"

namespace art {

// Draws the changed pictures of a picture book, using all processor cores. Also writes the lists that the
// game reads with them: sprite sheets, the positions of town objects on their tiles, and their outlines for
// touches.
class Workshop {
public:
    // If the drawings have changed, all pictures are drawn again, otherwise only those with changed lines.
    Workshop(std::filesystem::path to, const std::string& drawings, int mostDensity);
    void add(const std::vector<Line>& lines);
    void run();  // throws an exception with all errors
    size_t pictures() const { return jobs_.size(); }
    size_t drawn() const { return drawn_; }

private:
    // A picture, or all frames of a sheet.
    struct Job {
        std::vector<Line> lines;
        std::string mark;     // changes if anything changes that the picture depends on
        std::string outline;  // for a town object: "x,y x,y …", with its highest point last
    };
    void make(const std::string& file, Job& job) const;
    void makeSheet(const std::string& file, const Job& job) const;
    void writeObjectLists() const;
    void removeOthers() const;
    std::map<std::string, Job> readList() const;

    std::filesystem::path to_;
    int mostDensity_;
    uint64_t tools_;                   // a hash of the drawings and of this program
    std::map<std::string, Job> jobs_;  // by file name
    size_t drawn_ = 0;
};

}  // namespace art
