#pragma once

#include "ui/screens/UnbuiltWindow.h"

class THQuest;

class CinematicView : public UnbuiltWindow {
public:
    CinematicView()
        : UnbuiltWindow("Cut-scene", [](UIManager& ui) {
              ui.beforeCloseCinematicScene();
              ui.closeCinematicScene(nullptr);
          })
    {
        NOT_BUILT();
    }
    void initWithQuest(THQuest* /*quest*/) { NOT_BUILT(); }
    void resetAction() { NOT_BUILT(); }
    void doClose() { close(); }
};
