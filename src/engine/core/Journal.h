#pragma once

#include <string>
#include <utility>
#include <vector>

namespace engine {

// Lines that a test or `drive` reads back: what was played, sent or answered. Nobody reads them in the real
// game, so there none are kept.
class Journal {
public:
    static inline bool recording = false;

    void add(std::string line)
    {
        if (recording) lines_.push_back(std::move(line));
    }
    std::vector<std::string> take() { return std::exchange(lines_, {}); }  // those added since the last call

private:
    std::vector<std::string> lines_;
};

}  // namespace engine
