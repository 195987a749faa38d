/*
 * Puts the title picture and the name on a node and lets the caller treat them as one. `add`
 * returns the struct that holds both, and `remove` and `setOpacity` work on whichever of the two
 * exist.
 */
#include "ui/kit/TitleBackdrop.h"

#include "engine/scene/Sprite.h"
#include "ui/kit/Kit.h"

TitleBackdrop TitleBackdrop::add(Node* parent, Size screen, const std::string& file, Ref<Sprite> name, int z)
{
    TitleBackdrop backdrop{::picture(file), std::move(name)};
    // Without the title picture there is no scale to compute, so the name isn't added either and
    // `stretch` stays {1, 1}.
    if (!backdrop.picture) return backdrop;
    Size size = backdrop.picture->getContentSize();
    backdrop.stretch = {screen.width / size.width, screen.height / size.height};
    for (const Ref<Sprite>& part : {backdrop.picture, backdrop.name}) {
        if (!part) continue;
        // The name gets the scale of the title picture, not one from its own size, so it keeps its
        // size relative to that picture.
        part->setScale(backdrop.stretch.x, backdrop.stretch.y);
        part->setPosition(screen.width / 2, screen.height / 2);
        parent->addChild(part, z);
    }
    return backdrop;
}

// Also clears the references and the scale, so a second call does nothing.
void TitleBackdrop::remove()
{
    if (picture) picture->removeFromParent();
    if (name) name->removeFromParent();
    *this = {};
}

void TitleBackdrop::setOpacity(int opacity)
{
    if (picture) picture->setOpacity(opacity);
    if (name) name->setOpacity(opacity);
}
