/*
 * Shows a band with the stored objects that can serve as material for a landmark, under one tab
 * for each object type. The chosen type is kept at the UI manager, so init opens the list at the
 * tab that was used last. A tap on a tab saves the scroll position, stores the new type and fills
 * the list again, in that order, because the old list has to save its position before it is
 * removed. A type's place in kTabs decides the tab's position, its picture and the slot of its
 * scroll memory.
 */
#include "hud/landmark/LandMarkUpgradeView.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "hud/landmark/LandMarkUpgradeItem.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TabBar.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/lists/CardList.h"
#include "ui/parts/EmptyList.h"
#include "ui/parts/FullScreenView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr OBJECT_TYPE kAllTypes = 0;
constexpr OBJECT_TYPE kTabs[] = {kAllTypes,  otObject, otNature, otWater,   otVehicle,
                                 otBuilding, otRoad,   otWall,   otTopiary, otSky};
constexpr float kBandHeight = 526;

// For a type that isn't in kTabs this gives 10, the length of the list, which materialsOf takes as
// a sign to leave the object out.
int tabOf(OBJECT_TYPE type) { return static_cast<int>(std::ranges::find(kTabs, type) - kTabs); }

Ref<Array> materialsOf(OBJECT_TYPE wanted)
{
    auto materials = make<Array>();
    const Array* stored = dataManager()->getStorageArray();
    for (int i = 0; stored && i < stored->count(); ++i) {
        auto* item = stored->at<MapObj>(i);
        OBJECT_TYPE type = item->getObjType();
        // Type 0 needs a test of its own, since tabOf would find it at place 0, the tab for
        // everything.
        bool mixable = type != kAllTypes && tabOf(type) < std::ssize(kTabs) && item->getOption_eco() > 0;
        if (mixable && (wanted == kAllTypes || wanted == type)) materials->add(item);
    }
    return materials;
}

}  // namespace

bool LandMarkUpgradeView::init()
{
    float width = UINode::getRealWinsize().width;
    auto band = slicedPicture("landmark_choose_bg@2x.png", {width, kBandHeight}, Rect(6, 0, 10, kBandHeight));
    if (!ModalView::init(band)) return false;
    addOutlinedLabel(panel(), localeText(Text::kLandmarkChooseMaterials), fromTop(10, 12),
                     {.width = 680, .color = Ink::kCream, .height = 24});
    addButton(panel(), this,
              {.name = "C_btnClose",
               .at = {width - 88, 540},
               .call = [] { uiManager()->closeLandMarkView(); },
               .tag = TutorialTag::kDone});

    // Ten tabs at the full step of 94 need a width of 940. At a width of 800 the step shrinks to
    // 80.
    float step = std::min(94.0f, width / std::size(kTabs));  // the tabs overlap on a narrow screen
    std::vector<Tab> tabs;
    for (OBJECT_TYPE type : kTabs) {
        int tab = tabOf(type);
        // The pictures count from 1, so place 0 gets the ending 01 and the last tab 10.
        tabs.push_back(namedTab(formatText("landmark_choose_SubMenu_Tab_%02d", tab + 1),
                                {step * static_cast<float>(tab), 464}, type));
    }
    addTabs(panel(), this, tabs, &LandMarkUpgradeView::DoSelectedTabButton,
            uiManager()->getSelectLBTabType());
    DoInitTableView(uiManager()->getSelectLBTabType());
    return true;
}

void LandMarkUpgradeView::SaveCurrentPoz() { callIf(cards_.get(), &CardList::rememberPosition); }

void LandMarkUpgradeView::DoSelectedTabButton(int type)
{
    SaveCurrentPoz();
    uiManager()->setSelectLBTabType(type);
    DoInitTableView(type);
}

void LandMarkUpgradeView::DoInitTableView(OBJECT_TYPE type)
{
    // The first call comes from init, when there is no list to remove yet.
    callIf(cards_.get(), &CardList::remove);
    auto materials = materialsOf(type);
    Node* notice = replacePage(panel(), notice_, 0);
    if (materials->empty()) showEmptyList(notice);
    cards_ = addCards(panel(), materials,
                      {.card = pictureSize(CardBack::kDefault),
                       .memory = ScrollMemory::kLandmark,
                       .slot = tabOf(type),
                       .touchPriority = TouchPriority::kWindow},
                      [](Object* material) {
                          auto card = make<LandMarkUpgradeItem>();
                          card->setIteminfo(as<MapObj>(material));
                          card->initBG();
                          return card;
                      });
}
