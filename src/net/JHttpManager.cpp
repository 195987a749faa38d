/*
 * Sends encrypted request bodies to the platform side and keeps the replies by request id. Taking
 * a reply with getResult also removes it, so it can be had only once.
 */
#include "net/JHttpManager.h"

#include "game/GameManager.h"
#include "game/NativeBridge.h"

JHttpManager* JHttpManager::shareInstance() { return single<JHttpManager>(); }

bool JHttpManager::requestJHttpSend(const std::string& url, const std::string& body,
                                    const std::string& requestId)
{
    if (url.empty() || body.empty() || requestId.empty()) return false;
    tovakRequestJNI(url, requestId, GameManager::sharedManager()->getEncryptWithRandomKey(body));
    return true;
}

void JHttpManager::getResponse(const std::string& requestId, const std::string& reply)
{
    // emplace leaves an existing entry alone, so a second reply is dropped while the first one
    // waits.
    replies_.emplace(requestId, reply);
}

std::string JHttpManager::getResult(const std::string& requestId)
{
    auto entry = replies_.extract(requestId);
    if (entry.empty()) return {};
    std::string reply = std::move(entry.mapped());
    // A brace anywhere marks plain JSON, which is returned as it came; other text is decrypted
    // first.
    if (reply.empty() || reply.find('{') != std::string::npos) return reply;
    return GameManager::sharedManager()->getDecryptWithRandomKey(reply);
}
