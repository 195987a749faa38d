/*
 * Builds a villager's card from the definition and the villager's state, and opens the villager's
 * window on a tap. The background comes first, because it gives the card its size and carries the
 * picture, the marks and the name. The definition is kept for the marks and for the tap.
 */
#include "villager/album/VillagerItem.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/screens/UIManager.h"
#include "villager/album/VillagerPictures.h"
#include "villager/rules/VillagerManager.h"

namespace {
// In the order of the "label" values, which start at 1.
constexpr const char* kLabels[] = {"Quest", "New", "Event"};
}  // namespace

void VillagerItem::initWithInfo(Dictionary* definition, bool on)
{
    definition_ = definition;
    const std::string id = definition->text("id");
    bool met = villagerManager()->isVillagerAlbum(id) != MetState::kUnmet;
    background_ = place(this, pictureOrBlank(met || on ? kBackground : "albumList_item_bg_GetNo@2x.png"),
                        {5, 220}, Anchor::kBottomLeft);
    setContentSize(background_->getContentSize());

    // Outside the tutorial an unmet villager of kind kAlways is still shown in colour. During the
    // tutorial each unmet villager is grey.
    bool hidden = definition->integer("apperType") != AppearKind::kAlways || gameManager()->isTutorial();
    addVillagerPicture(background_, villagerManager()->getPictureId(id), fromTop(40, 8), 1, hidden && !met);
    addMarks(id, met, on);
    // Leaves 14 units free on both sides of the name, which starts at 14.
    float width = getContentSize().width - 28;
    addLabel(background_, dataManager()->getLocaleItemName(toInt(id)), fromTop(14, 150),
             {.width = width, .align = Align::Centre, .height = 30});
}

void VillagerItem::addMarks(const std::string& id, bool met, bool on)
{
    // The label is checked before it becomes an index: 2 gives "New", while 0 or 4 adds no label.
    if (int label = definition_->integer("label"); label >= 1 && label <= int(std::size(kLabels)))
        place(background_, formatText("albumList_label_%s@2x.png", kLabels[label - 1]), fromTop(0, 0));
    if (on) place(background_, "albumList_labelCheck@2x.png", fromTop(110, 104));
    if (CookManager::shareInstance()->isCookingVillager(id))
        place(background_, "albumList_cook@2x.png", fromTop(8, 104));
    if (met && dataManager()->checkExistVilClothBuff(villagerManager()->getVillagerClothSeq(id, false)))
        place(background_, "albumList_label_buff@2x.png", fromTop(80, 6));
}

bool VillagerItem::ccTouchBegan(Touch* touch)
{
    // The base class decides first whether the touch belongs to this card; the click follows just
    // for an accepted touch.
    if (gameManager()->isTutorial() || !ScrollItem::ccTouchBegan(touch)) return false;
    click();
    return true;
}

void VillagerItem::tapped()
{
    // When a new villager has appeared, the tap closes the house instead of opening the window.
    if (!villagerManager()->DoGetNewAppearVillagerInfo())
        return uiManager()->showVillagerInfoView(definition_);
    uiManager()->closeMyHouse(false);  // a new villager waits in the town
}
