#pragma once

#include "town/objects/TillhavenObject.h"

// A decoration: it produces nothing and shows its name and eco points when it is touched.
class THObject : public TillhavenObject {
public:
    using TillhavenObject::TillhavenObject;
    void initStateView() override;
    void initAnimation() override;
    void reloadAnimation() override;
    void enableAnimation(bool on) override;
    void doBalloonMove();
    void openObjectEcoInfoPanel() override { openEcoInfoAnywhere(); }
    void placeOK() override;
    void installOK() override;

private:
    bool bobs() const;
};

// A decoration that floats over the town. Its footprint is on the ground below, where the player drags it.
class THSkyObject : public THObject {
public:
    using THObject::THObject;
    Rect getObjectRect() const override;
    bool doIsOnBaseTile(Point inObject) const override;
    void hideBody(bool hide) override;
    void setFlatMode(bool flat) override;
};
