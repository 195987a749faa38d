#pragma once

#include <string>

#include "data/Prelude.h"

class BaseReceiver;
class NetManager;

// One open request, owned by its reply handler. When the handler is destroyed, the request ends, and a later
// reply is ignored. The request is updated by the scheduler instead of a scene, so that a change of scenes
// loses no reply.
class KDRequest : public Object {
public:
    explicit KDRequest(NetManager* netManager) : netManager_(netManager) {}

    void sendPOST(const std::string& url, const std::string& act, const std::string& requestId,
                  const Dictionary* params, BaseReceiver* receiver);
    void sendJRequest();   // called 0.01 s after sendPOST
    void getJResult();     // called each frame until the reply has arrived
    void letPlayerGoOn();  // without the waiting indicator, for a few seconds from now
    void endAction();

    bool isWaiting() const;  // the request hasn't been passed to the phone's side yet
    bool isUnderWay() const { return !requestId_.empty(); }

private:
    void letPlayerWait();                // shows the waiting indicator for a report that takes long
    void finish(Ref<Dictionary> reply);  // a null reply means that the request failed

    NetManager* netManager_;
    std::string url_, body_, requestId_;
    Weak<BaseReceiver> receiver_;
};
