#pragma once

#include "data/Prelude.h"

// The title picture and, over it, the game's name in the player's language, both stretched over the whole
// screen.
struct TitleBackdrop {
    // Puts them on a node whose lower left corner is the screen's.
    static TitleBackdrop add(Node* parent, Size screen, const std::string& picture, Ref<Sprite> name,
                             int z = 0);

    Ref<Sprite> picture, name;  // null when their files are missing
    Point stretch{1, 1};        // of the title picture; what is drawn upon it follows
    void remove();
    void setOpacity(int opacity);
};
