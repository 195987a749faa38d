#pragma once

#include "data/Prelude.h"

// The title picture with the game's name in the player's language. Both are stretched over the whole screen.
struct TitleBackdrop {
    // Adds both to a node whose lower left corner is the screen's.
    static TitleBackdrop add(Node* parent, Size screen, const std::string& picture, Ref<Sprite> name,
                             int z = 0);

    Ref<Sprite> picture, name;  // each is null if its file is missing
    Point stretch{1, 1};        // scale of the title picture, for nodes that are aligned with it
    void remove();
    void setOpacity(int opacity);
};
