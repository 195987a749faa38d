#include "hud/panels/ObjectPictures.h"

#include "data/records/MapObj.h"
#include "data/store/DataManager.h"

Ref<Sprite> townPicture(int resourceId, std::initializer_list<int> shopKinds)
{
    auto* animation = dataManager()->getAnimationInfo(resourceId);
    bool forShop = animation && std::ranges::count(shopKinds, animation->kind) > 0;
    return assetPicture(forShop ? "%d_Shop.png" : "%d.png", resourceId);
}

Node* addAmountBadge(Node* parent, const std::string& picture, int amount, Spot at, Point anchor,
                     Point textOffset)
{
    constexpr int kMostShown = 999, kOnTop = 10000;
    if (amount < 2) return nullptr;
    Sprite* badge = place(parent, pictureOrBlank(picture), at, anchor, kOnTop);
    addOutlinedLabel(badge, format("x%d", std::min(amount, kMostShown)), {Anchor::kMiddle, textOffset},
                     {.size = 22, .width = 100, .align = Align::Centre, .edge = {160, 69, 41}},
                     Anchor::kMiddle);
    return badge;
}

bool makesGoods(OBJECT_TYPE type) { return type == otShed || type == otFactory || type == otThemePark; }
