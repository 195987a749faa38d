#pragma once

#include <string>
#include <utility>
#include <vector>

namespace engine {

// A log that tests and `drive` read back: which sounds were played, which commands sent and answered. The
// real game never reads it, so there nothing is recorded.
class Journal {
public:
    static inline bool recording = false;

    void add(std::string line)
    {
        if (recording) lines_.push_back(std::move(line));
    }
    // The lines added since the last call.
    std::vector<std::string> take() { return std::exchange(lines_, {}); }

private:
    std::vector<std::string> lines_;
};

}  // namespace engine
