/*
 * Fills and runs the window that presents an outfit and offers to put it on. `setClothData` adds
 * the picture, texts and buttons. The close button drops the window out and then refreshes the
 * wardrobe view, while the use button sends the change and removes the window at once.
 */
#include "villager/wardrobe/VillagerClothBuyPanel.h"

#include "data/records/VilClothData.h"
#include "data/util/SoundUtil.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/screens/UIManager.h"
#include "villager/album/VillagerPictures.h"
#include "villager/wardrobe/ClothParts.h"

namespace {
constexpr float kDrop = 0.4f;
}

void VillagerClothBuyPanel::setClothData(const VilClothData* cloth)
{
    if (!cloth) return;
    addVillagerPicture(panel(), cloth->getVilClothResId(), fromTop(130, 78), 1.2f);
    addOutlinedLabel(panel(), cloth->getVilClothName(), {Anchor::kTop, {0, -19}},
                     {.width = 280, .align = Align::Centre, .height = 26}, Anchor::kTop);
    addGradeStars(panel(), cloth->getVilClothGrade(), 106);
    addBuffText(panel(), cloth->getVilClothId(), BuffText::kLineEach, fromTop(26, 269),
                {22, 334, Align::Centre, Ink::kBuff, 80}, Ink::kBuff);

    bool worn = cloth->getVilClothUserNowCloth();
    // Keeps the two ids instead of the record's pointer, so a later tap does not depend on the
    // record. For an outfit already worn the button is grey and does nothing.
    auto wear = [this, worn, villager = cloth->getVilClothVillId(), id = cloth->getVilClothId()] {
        if (!worn) doMenuWearCloth(villager, id);
    };
    addButtons(panel(), this,
               {{.name = "getClothes_btnUse", .at = fromTop(20, 358), .call = wear, .grey = worn},
                {"getClothes_btnClose", fromTop(230, 358), &VillagerClothBuyPanel::OutAnimation}});
}

void VillagerClothBuyPanel::InAnimation()
{
    SoundUtil::playSound("effect_Achieve");
    dropIn(kDrop);
}

void VillagerClothBuyPanel::OutAnimation() { dropOut({this, &VillagerClothBuyPanel::closePanel}, kDrop); }

void VillagerClothBuyPanel::closePanel()
{
    uiManager()->updateVillagerClothView();
    uiManager()->removeVillagerClothBuyPanel();
}

void VillagerClothBuyPanel::doMenuWearCloth(const std::string& villager, const std::string& cloth)
{
    // Both arguments refer to strings held by the button's callback, so they are used before the
    // window is removed.
    userState()->sendVillagerChangeCloth(villager, cloth);
    uiManager()->removeVillagerClothBuyPanel();
    userState()->villagerOnOff();
}
