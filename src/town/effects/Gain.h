#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"

class MapObj;

// Every effect of this folder is created, initialised once and added to a layer. It removes itself when it
// ends. The effect doesn't keep the object alive from whose place it starts.

enum class Gain { Gold, Cash, Heart, Exp };

// An effect class for one kind of gain.
template <class Effect, Gain Kind>
class EffectOf : public Effect {
public:
    EffectOf() : Effect(Kind) {}
};

// An effect that flies from its own position into the HUD. Both targets are relative to that position, and
// may be set after the initialisation.
class FlyingEffect : public Node {
public:
    void setSubInvenPos(Point inventory) { subInvenPos_ = inventory; }
    void setSubPanelPos(Point panel) { subPanelPos_ = panel; }

protected:
    Node* addPicture(Ref<Sprite> picture, int z = 0);  // a missing picture becomes an empty sprite
    void flyExp(Node* picture, Call<> arrived);
    static ActionRef hop(Point first, Point second);

    static constexpr int kMostPictures = 999;  // amounts come from the server
    Point subInvenPos_, subPanelPos_;
};

Ref<Sprite> signPicture(Gain gain, int amount);  // the currency's icon with a plus or a minus sign
void playGainSound(Gain gain, bool gained);
std::string unsignedAmount(int amount);
