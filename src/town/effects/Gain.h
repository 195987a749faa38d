#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"

class MapObj;

// The effects of this folder are made, initialised once and added to a layer. They remove themselves when
// they end, and keep nothing of the object that they started from.

enum class Gain { Gold, Cash, Heart, Exp };

// One effect class, for one kind of gain.
template <class Effect, Gain Kind>
class EffectOf : public Effect {
public:
    EffectOf() : Effect(Kind) {}
};

// An effect that flies from where it stands into the HUD. Both targets count from its own position, and may
// be set after it was initialised.
class FlyingEffect : public Node {
public:
    void setSubInvenPos(Point inventory) { subInvenPos_ = inventory; }
    void setSubPanelPos(Point panel) { subPanelPos_ = panel; }

protected:
    Node* addPicture(Ref<Sprite> picture, int z = 0);  // one that is missing flies unseen
    void flyExp(Node* picture, Call<> arrived);
    static ActionRef hop(Point first, Point second);
    static int harvestExp(const MapObj* record);

    static constexpr int kMostPictures = 999;  // amounts come from the server
    Point subInvenPos_, subPanelPos_;
};

Ref<Sprite> signPicture(Gain gain, int amount);  // the currency with a plus or a minus
void playGainSound(Gain gain, bool gained);
std::string unsignedAmount(int amount);
