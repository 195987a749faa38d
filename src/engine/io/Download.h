#pragma once

#include <atomic>
#include <memory>
#include <string>

namespace engine {

// Downloads a URL into a local file on a thread of its own. The file appears under its name only once it is
// complete. Follows redirects; 20 s to connect, 30 s in all. The thread keeps its own state, so a Download
// can be destroyed, and the program can quit, at any time.
class Download {
public:
    static constexpr int64_t kLargestFile = 256 << 20;
    // A file of more than `mostBytes` bytes fails.
    Download(const std::string& url, const std::string& path, int64_t mostBytes = kLargestFile);
    // Sends a POST request; its reply is kept in memory.
    static Download post(const std::string& url, const std::string& body);
    Download(const Download&) = delete;
    ~Download();  // cancels the transfer
    bool isRunning() const;
    bool hasFailed() const;      // meaningful once isRunning() is false
    std::string answer() const;  // the reply to a finished post(); "" if it failed
    float progress() const;      // 0 to 1; the part of the expected bytes that has arrived

    static void startLibrary();
    static void endLibrary();  // cancels all transfers

    struct State;

private:
    explicit Download(std::shared_ptr<State> state);

    std::shared_ptr<State> state_;
};

}  // namespace engine
