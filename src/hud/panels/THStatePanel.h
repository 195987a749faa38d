#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Layer.h"

class TillhavenObject;
class Villager;

// Base of the small panels that float over a placed object or a villager and move with the town. The panel
// itself has no size and no picture; everything visible is a child.
class THStatePanel : public ColorLayer {
    FIELD(bool, IsTouch, false);
    FIELD(Point, Aside);      // how far the panel stands beside its place, so that it covers no other,
    FIELD(Point, AsideGoal);  // and how far it is to stand

public:
    bool init() override { return true; }
    void draw() override {}
    void setOpacity(int opacity) override;  // also sets the opacity of the children

    // Null keeps the present owner. The panel refers to its owner weakly.
    void setEObj(TillhavenObject* object);
    void setVilObj(Villager* villager);
    TillhavenObject* getEObj() const { return object_; }
    Villager* getVilObj() const { return villager_; }

    virtual Rect getObjectRect() const { return {}; }  // the panel's rectangle on the field
    virtual void startAnimation() {}
    virtual bool isHit(Point /*inWorld*/) const { return false; }
    virtual bool mayStandAside() const { return false; }
    virtual bool isAsking() const { return false; }  // an open question stands aside for the HUD only

    // --- Only for the villagers' panels
    virtual void talkBoxMove() {}
    virtual void resultAnimation() {}
    virtual void onVisibleLabel(int /*label*/) {}

protected:
    // False for a missing child, and while the player hasn't seen the panels yet
    // (TownPanelLayer::takesTouches).
    bool covers(const Node* child, Point inWorld) const;

private:
    Weak<TillhavenObject> object_;
    Weak<Villager> villager_;
};
