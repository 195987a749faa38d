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
    Download(const std::string& url, const std::string& path);
    ~Download();  // ends the transfer
    bool isRunning() const;
    bool hasFailed() const;  // once it no longer runs
    float progress() const;  // 0 to 1 of what is expected

    static void startLibrary();
    static void endLibrary();  // ends all transfers

    struct State;

private:
    std::shared_ptr<State> state_;
};

}  // namespace engine
