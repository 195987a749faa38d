#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Book.h"

namespace art {

// The table of all captions on pictures, one per line:
//
//     "Take it"   受け取る   gift
//
// The columns are English, Japanese ("=" if it is the same), and an icon for players who read neither.
class Captions {
public:
    explicit Captions(const std::string& file);

    // Adds the caption's icon to each line, as the option "hint". For each picture that looks different in
    // Japanese, adds a second line with "JP_" before the name.
    std::vector<Line> complete(std::vector<Line> lines) const;
    // An error message for each caption without a Japanese text: "PLACE: no Japanese for "CAPTION"".
    std::string missing(const std::vector<Line>& lines) const;

private:
    struct Entry {
        std::string japanese, icon;
    };
    std::optional<Line> twinOf(const Line& line) const;

    std::map<std::string, Entry> entries_;
};

}  // namespace art
