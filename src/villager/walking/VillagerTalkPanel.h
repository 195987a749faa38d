#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"

class Villager;

// The bubble in which a villager says a line. It hangs on the villager.
class VillagerTalkPanel : public Sprite {
public:
    void initWithVillager(Villager* villager) { villager_ = villager; }
    void setMsg(const std::string& text);  // in place of the line before; empty: none
    void talkAnimation();                  // the panel itself rises and appears
    bool isHit(Point inWorld) const;
    void setOpacity(int opacity) override;  // its children's too

private:
    void startAnimation();
    void onHideAnimationEnd();

    Weak<Villager> villager_;
    Weak<Node> bubble_;
};
