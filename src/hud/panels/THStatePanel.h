#pragma once

#include "data/Prelude.h"
#include "data/util/Field.h"
#include "engine/scene/Layer.h"

class TillhavenObject;
class Villager;

// Base of the small panels that float over a placed object or a villager and move with the town. It has no
// size and draws nothing: all that shows is a child.
class THStatePanel : public ColorLayer {
    FIELD(bool, IsTouch, false);

public:
    bool init() override { return true; }
    void draw() override {}
    void setOpacity(int opacity) override;  // its children's too

    // Null leaves the owner as it is. The panel doesn't keep its owner alive.
    void setEObj(TillhavenObject* object);
    void setVilObj(Villager* villager);
    TillhavenObject* getEObj() const { return object_; }
    Villager* getVilObj() const { return villager_; }

    virtual Rect getObjectRect() const { return {}; }  // on the field
    virtual void startAnimation() {}
    virtual bool isHit(Point /*inWorld*/) const { return false; }

    // --- For the villagers' panels
    virtual void talkBoxMove() {}
    virtual void resultAnimation() {}
    virtual void onVisibleLabel(int /*label*/) {}

protected:
    bool covers(const Node* child, Point inWorld) const;  // false for a missing child

private:
    Weak<TillhavenObject> object_;
    Weak<Villager> villager_;
};
