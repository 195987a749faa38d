/*
 * Adds villager pictures in colour or grey, and keeps each grey texture in the shared cache so
 * that it is converted once.
 */
#include "villager/album/VillagerPictures.h"

#include "engine/scene/Sprite.h"

namespace {

Ref<Sprite> greyCopy(const std::string& name)
{
    constexpr int kLuminance = 3;
    const std::string key = name + "_tag";
    // The key differs from the file name, so the grey texture doesn't take the place of the
    // coloured one.
    if (Ref<Texture> known = TextureCache::shared().get(key)) return make<Sprite>(known);
    Ref<Sprite> grey = Util::DoConvertToGrayscale(pictureFile(name), kLuminance, key);
    if (grey) TextureCache::shared().add(key, Ref<Texture>(grey->getTexture()));
    return grey;
}

}  // namespace

Sprite* addVillagerPicture(Node* parent, const std::string& pictureId, Spot at, float scale, bool grey)
{
    const std::string name = formatText("VillagerItem_%s.png", pictureId);
    Sprite* figure = place(parent, grey ? greyCopy(name) : picture(name), at);
    if (figure) figure->setScale(scale);
    return figure;
}
