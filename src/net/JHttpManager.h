#pragma once

#include <map>

#include "data/Prelude.h"

// The game server's replies that no request has taken yet, by request id, and the hand-over of requests to
// the platform side.
class JHttpManager : public Object {
public:
    static JHttpManager* shareInstance();

    // Encrypts the body and sends it. False when the address, the body or the id is empty.
    bool requestJHttpSend(const std::string& url, const std::string& body, const std::string& requestId);
    void getResponse(const std::string& requestId,
                     const std::string& reply);  // the first reply for an id counts
    bool isComplete(const std::string& requestId) const { return replies_.contains(requestId); }
    std::string getResult(const std::string& requestId);  // takes the reply, decrypted; "" when there is none

private:
    std::map<std::string, std::string> replies_;
};
