#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"
#include "villager/walking/Villager.h"

class Villager;

// The bubble with a line that a villager says. It is a child of the villager.
class VillagerTalkPanel : public Sprite {
public:
    void initWithVillager(Villager* villager) { villager_ = villager; }
    void setMsg(const std::string& text);  // replaces the line; an empty text removes it
    void talkAnimation();                  // the panel fades in and rises
    bool isHit(Point inWorld) const;
    const Node* bubble() const { return bubble_; }  // null while the villager says nothing
    void setOpacity(int opacity) override;          // also sets the opacity of the children

private:
    void startAnimation();
    void onHideAnimationEnd();

    Weak<Villager> villager_;
    Weak<Node> bubble_;
};
