#pragma once

#include "data/Prelude.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/ModalView.h"

// Celebrates a milestone over the whole screen for a moment, then shows what the player has reached.
class AmazingView : public BlockingLayer, public BackKeyPanel {
public:
    void setMultitownObjID(int objectId) { newTown_ = objectId; }
    void show(AMAZING_TYPE kind);
    void doClose();
    void backKey() override { doClose(); }

private:
    void addConfetti();
    Node* popUp(const std::string& picture, Point at, Point anchor, float wait, float settle);

    AMAZING_TYPE kind_ = 0;
    int newTown_ = 0;
};
