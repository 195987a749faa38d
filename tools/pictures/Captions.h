#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Book.h"

namespace art {

// The table of all that is written on pictures, one caption a line,
//
//     "Take it"   受け取る   gift
//
// in English, in Japanese ("=": the same), and as an icon for those who read neither.
class Captions {
public:
    explicit Captions(const std::string& file);

    // Gives the lines their captions' icons as the option "hint", and adds a Japanese twin, "JP_" before the
    // name, of each picture that then looks different.
    std::vector<Line> complete(std::vector<Line> lines) const;
    // "PLACE: no Japanese for "CAPTION"", once for each caption of the lines that the table lacks.
    std::string missing(const std::vector<Line>& lines) const;

private:
    struct Entry {
        std::string japanese, icon;
    };
    std::optional<Line> twinOf(const Line& line) const;

    std::map<std::string, Entry> entries_;
};

}  // namespace art
