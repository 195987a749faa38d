/*
 * Applies each landmark of the reply in turn; levelBefore is the upgrade step the landmark had
 * before the reply.
 */
#pragma once

#include "data/records/MapObj.h"
#include "net/replies/ActReceiver.h"

// Material was crafted into a landmark.
class LandMarkMixReceiver : public ActReceiver {
public:
    using ActReceiver::ActReceiver;

private:
    void applySuccess() override;
    void showLandmark(int64_t uid);
    void countEcoPoints(MapObj* landmark, int levelBefore);
};
