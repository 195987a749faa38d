#pragma once

#include "ui/kit/ModalView.h"

// A card with good news. It drops in from above in front of turning rays, and leaves by falling off the
// screen.
class CelebrationView : public ModalView {
protected:
    void dropIn(float seconds = kSlide);
    void dropOut(Call<> then, float seconds = kSlide);
    Node* addRays();  // adds rays that fade in and turn; null if their picture is missing

private:
    std::vector<Node*> backdrop_;  // the dimmer and the rays
};

// Adds rays as wide as the window that turn for ever. Null if their picture is missing.
Sprite* addTurningRays(Node* window, Spot middle, float secondsATurn, int z = 0);
