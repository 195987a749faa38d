#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "engine/io/Download.h"

// The connection to a game server on another machine. Requests are posted one at a time: each may rely on the
// one before, so the server must get them in the order in which the player acted, and its replies must come
// in that order, too.
class RemoteServer {
public:
    using Deliver = std::function<void(const std::string& requestId, const std::string& reply)>;
    // Gets each reply; "" when the server sent none.
    explicit RemoteServer(Deliver deliver) : deliver_(std::move(deliver)) {}

    void post(const std::string& url, const std::string& requestId, const std::string& body);
    void update();  // delivers the reply that has arrived, and posts the next request
    bool isIdle() const { return requests_.empty(); }

private:
    struct Request {
        std::string url, id, body;
    };
    void postNext();

    Deliver deliver_;
    std::deque<Request> requests_;  // the first one is under way
    std::unique_ptr<engine::Download> transfer_;
};
