#pragma once

#include <string>

#include "data/Prelude.h"

class BaseReceiver;
class NetManager;

// One request under way. Its handler keeps it; without its handler it ends, and a reply that comes later
// stays unread. It is driven by the scheduler and not by a scene, so that no reply is lost when scenes
// change.
class KDRequest : public Object {
public:
    explicit KDRequest(NetManager* netManager) : netManager_(netManager) {}

    void sendPOST(const std::string& url, const std::string& act, const std::string& requestId,
                  const Dictionary* params, BaseReceiver* receiver);
    void sendJRequest();  // 0.01 s after sendPOST
    void getJResult();    // each frame until the reply is there
    void endAction();

    bool isWaiting() const;  // not yet handed to the phone's side
    bool isUnderWay() const { return !requestId_.empty(); }
    const std::string& act() const { return act_; }

private:
    void finish(Ref<Dictionary> reply, bool closeIndicator);  // null: the request failed

    NetManager* netManager_;
    std::string act_, url_, body_, requestId_;
    Weak<BaseReceiver> receiver_;
};
