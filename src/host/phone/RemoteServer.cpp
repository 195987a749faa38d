#include "host/phone/RemoteServer.h"

#include <utility>

void RemoteServer::post(const std::string& url, const std::string& requestId, const std::string& body)
{
    requests_.push_back({url, requestId, body});
    if (requests_.size() == 1) postNext();
}

void RemoteServer::postNext()
{
    const Request& next = requests_.front();
    transfer_.reset(new engine::Download(engine::Download::post(next.url, next.body)));
}

void RemoteServer::update()
{
    if (!transfer_ || transfer_->isRunning()) return;
    const bool failed = transfer_->hasFailed();
    // Servers often end a body with a line break, but the game expects the number of the cipher key at the
    // end.
    std::string reply = transfer_->answer();
    reply.erase(reply.find_last_not_of("\r\n") + 1);
    transfer_.reset();
    deliver_(requests_.front().id, reply);
    requests_.pop_front();
    // Nobody knows whether the server has carried out a request that failed, so what was to follow isn't
    // sent. The game tells the player, and loads what the server has.
    if (failed) {
        for (auto& request : std::exchange(requests_, {})) deliver_(request.id, "");
    }
    if (!requests_.empty()) postNext();
}
