#include "ui/kit/Shade.h"

#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"

Node* addShade(Node* parent, Point corner, int z)
{
    constexpr int kDarkness = 150;
    Node* shade = place(parent, "Screen_Hide_Bg.png", corner, Anchor::kBottomLeft, z);
    if (!shade) return nullptr;
    stretchTo(shade, UINode::getRealWinsize());
    shade->setOpacity(kDarkness);
    return shade;
}
