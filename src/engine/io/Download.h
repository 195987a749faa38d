#pragma once

#include <atomic>
#include <memory>
#include <string>

namespace engine {

// Fetches an address into a local file on a thread of its own; the file appears under its name only when all
// of it has come. Follows redirects, 20 s to connect, 30 s in all. The thread owns its own state: the
// Download may go at any time, and quitting neither crashes nor hangs.
class Download {
public:
    static constexpr int64_t kLargestFile = 256 << 20;
    // A file of more than mostBytes fails.
    Download(const std::string& url, const std::string& path, int64_t mostBytes = kLargestFile);
    static Download post(const std::string& url, const std::string& body);  // its answer stays in memory
    Download(const Download&) = delete;
    ~Download();  // ends the transfer
    bool isRunning() const;
    bool hasFailed() const;      // once it no longer runs
    std::string answer() const;  // of a post that has ended; "" when it failed
    float progress() const;      // 0 to 1 of what is expected

    static void startLibrary();
    static void endLibrary();  // ends all transfers

    struct State;

private:
    explicit Download(std::shared_ptr<State> state);

    std::shared_ptr<State> state_;
};

}  // namespace engine
