#pragma once

#include "net/replies/ActReceiver.h"

class MapObj;

// Work on the town's objects. The reply contains the objects as the server has them. If an object differs,
// though the player hasn't gone on with it since the request, the server has declined an action, and the
// goods and experience shown for it are wrong, too. Then all data is loaded again.
class FieldReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;
    bool expectsOwnData() const override { return isUserUpdate(); }
    void setWork(const Array* entries) { work_ = entries; }  // of the request, in the order of the actions

private:
    void applySuccess() override {}
    void applyObjects() override;
    Ref<MapObj> reported(const MapObj& object) const;
    bool hasDone(const MapObj& sent) const;
    bool isUntouched(const MapObj& shown) const;

    Ref<const Array> work_;
};
