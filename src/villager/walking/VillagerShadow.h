#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Sprite.h"

// Base of the marks on the ground that show where a villager is, or would land.
class VillagerGroundMark : public Sprite {
    FIELD(bool, CanPlace, false);
    FIELD(bool, IsMove, false);

public:
    virtual bool initWithFile(const std::string& picture);  // returns false when the picture is missing
    void stopMoving();

protected:
    void swing(ActionRef way);  // moves the mark along `way` and back, for ever
};

// The shadow under a villager. It pulses at the place where a carried villager would land.
class VillagerShadow : public VillagerGroundMark {
public:
    void shadowAniStart();
    void updateLoc(Point ground);
};

// The icon that bounces over the tile on which a carried villager would land.
class VillagerMoveIcon : public VillagerGroundMark {
public:
    bool initWithFile(const std::string& picture) override;  // the icon is hidden at first
    void setEnable(bool shown) { setVisible(shown); }
    bool isEnable() const { return isVisible(); }
    void iconAniStart();
    void updateLoc(Point ground);
};
