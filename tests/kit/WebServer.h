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

// A web server on this machine for what the game fetches by itself. It takes one request at a time.
class WebServer {
public:
    WebServer();
    ~WebServer();

    std::string address() const;  // "http://…", without a slash at its end
    void offer(const std::string& name, const std::string& bytes);  // anything else isn't found
    using Poster = std::function<std::string(const std::string& body)>;
    void answerPosts(Poster poster);  // called on the server's thread; "" is answered with an error status
    std::vector<std::string> asked() const;  // names, in their order

private:
    void serve();
    void answer(int connection);

    int socket_ = -1;
    std::atomic<bool> ended_ = false;
    mutable std::mutex mutex_;
    std::map<std::string, std::string> files_;
    std::vector<std::string> asked_;
    Poster poster_;
    std::thread thread_;
};

// The bytes of an archive that holds these files.
std::string zipArchive(const std::vector<std::pair<std::string, std::string>>& files);

}  // namespace testkit
