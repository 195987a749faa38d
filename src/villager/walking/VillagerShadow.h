#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Sprite.h"

// Something on the ground that shows where a villager is, or would land.
class VillagerGroundMark : public Sprite {
    FIELD(bool, CanPlace, false);
    FIELD(bool, IsMove, false);

public:
    virtual bool initWithFile(const std::string& picture);  // false: it is missing
    void stopMoving();

protected:
    void swing(ActionRef way);  // there and back, for ever
};

// Lies under a villager, and pulses where one that is being carried would land.
class VillagerShadow : public VillagerGroundMark {
public:
    void shadowAniStart();
    void updateLoc(Point ground);
};

// Bounces over the tile on which a carried villager would land.
class VillagerMoveIcon : public VillagerGroundMark {
public:
    bool initWithFile(const std::string& picture) override;  // hidden at first
    void setEnable(bool shown) { setVisible(shown); }
    bool isEnable() const { return isVisible(); }
    void iconAniStart();
    void updateLoc(Point ground);
};
