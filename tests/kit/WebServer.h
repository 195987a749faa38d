#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

namespace testkit {

// A web server on this machine for files that the game downloads. It handles one request at a time.
class WebServer {
public:
    WebServer();
    ~WebServer();

    std::string address() const;  // "http://…", without a slash at its end
    // Adds a file; any other name gets status 404.
    void offer(const std::string& name, const std::string& bytes);
    void redirect(const std::string& name, const std::string& to);
    using Poster = std::function<std::string(const std::string& body)>;
    // Called on the server's thread; for "" the server sends an error status.
    void answerPosts(Poster poster);
    std::vector<std::string> asked() const;  // the names of the requested files, in order

private:
    void serve();
    void answer(int connection);

    int socket_ = -1;
    std::atomic<bool> ended_ = false;
    mutable std::mutex mutex_;
    std::map<std::string, std::string> files_, redirects_;
    std::vector<std::string> asked_;
    Poster poster_;
    std::thread thread_;
};

// The bytes of a zip archive with these files.
std::string zipArchive(const std::vector<std::pair<std::string, std::string>>& files);

}  // namespace testkit
