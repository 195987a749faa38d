#pragma once

#include "ui/kit/ModalView.h"

// A card with good news: it drops in from above before turning rays, and falls out of the screen.
class CelebrationView : public ModalView {
protected:
    void dropIn(float seconds = kSlide);
    void dropOut(Call<> then, float seconds = kSlide);
    Node* addRays();  // they turn and fade in; null without their picture

private:
    std::vector<Node*> backdrop_;  // the dimmer and the rays
};

// Rays as wide as the window, turning for ever around this spot. Null without their picture.
Sprite* addTurningRays(Node* window, Spot middle, float secondsATurn, int z = 0);
