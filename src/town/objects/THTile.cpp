/*
 * Lets the tile's picture and orientation be set from outside, and starts editing when a tap ends
 * on it.
 */
#include "town/objects/THTile.h"

#include "town/objects/ObjectRules.h"

void THTile::setBodyImage(const std::string& path)
{
    Ref<Texture> texture = getBody() ? TextureCache::shared().add(path) : nullptr;
    if (texture) getBody()->setTexture(texture);
}

void THTile::setBodyFlip(Tile_Flip_Type flip)
{
    Sprite* body = getBody();
    if (!body) return;
    body->setFlipX(flip & tfHorizontal);
    body->setFlipY(flip & tfVertical);
    Point offset = pictureOffset();
    // Mirrors the offset with the picture: (4, 7) becomes (-4, 6) when both flips are on.
    body->setPosition(body->isFlipX() ? -offset.x : offset.x, body->isFlipY() ? offset.y - 1 : offset.y);
}

void THTile::ccTouchEnded(Touch*)
{
    if (inEditingMode() && !getIsEditMode() && uiManager()->setEditObject(this)) startEditMode();
}
