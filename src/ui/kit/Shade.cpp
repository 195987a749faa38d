#include "ui/kit/Shade.h"

#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

Node* addShade(Node* parent, Point corner, int z)
{
    constexpr int kDarkness = 150;
    // Larger than the screen on each side, as the panel may slide in.
    const Size screen = UINode::getRealWinsize();
    Node* shade = place(parent, "Screen_Hide_Bg.png", corner - Point{screen.width, screen.height},
                        Anchor::kBottomLeft, z);
    if (!shade) return nullptr;
    stretchTo(shade, screen * 3);
    shade->setOpacity(kDarkness);
    return shade;
}
