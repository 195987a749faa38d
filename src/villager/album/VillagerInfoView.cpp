#include "villager/album/VillagerInfoView.h"

#include "data/codes/texts/House.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Items.h"
#include "engine/graphics/Renderer.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"
#include "villager/album/VObjectItem.h"
#include "villager/album/VillagerPictures.h"
#include "villager/rules/VillagerManager.h"
#include "villager/wardrobe/ClothParts.h"

namespace {

constexpr const char* kPanel = "albumCommon_bg@2x.png";
constexpr Spot kPanelAt = fromMiddle(0, -35);  // title and close button stand above it
constexpr Size kFrame{840, 432}, kPages{1420, 432};
constexpr float kPageWidth = 588;
constexpr size_t kConditions = 3;

template <class T = Node>
T* addBox(Node* parent, Size size, Spot at, Point anchor = Anchor::kTopLeft)
{
    auto box = make<T>();
    box->setContentSize(size);
    return place(parent, box, at, anchor);
}

// Shows its children only within its own size.
class Frame : public Node {
    void visit() override
    {
        Renderer::shared().pushClip(worldTransform().apply(Rect({}, getContentSize())));
        Node::visit();
        Renderer::shared().popClip();
    }
};

// For a villager who can't be switched on and off; null: there is nothing to say.
const char* hintFor(int kind)
{
    constexpr const char* kHints[] = {Text::kVillagerByConditions, Text::kVillagerAsGift,
                                      Text::kVillagerByObject, Text::kVillagerByEvent};  // by AppearKind
    return kind >= 0 && kind < int(std::size(kHints)) ? kHints[kind] : nullptr;
}

}  // namespace

bool VillagerInfoViewBody::init()
{
    setContentSize(UINode::getRealWinsize());
    addDimmer(this);
    addLabel(place(this, kPanel, kPanelAt, Anchor::kMiddle), localeText(Text::kVillagersHint), {65, 43},
             {.size = 22, .width = 734});
    return true;
}

// ---------------------------------------------------------------- What it shows

bool VillagerInfoView::init(Dictionary* given)
{
    Ref<Dictionary> definition = given ? Ref<Dictionary>(given) : make<Dictionary>();
    id_ = definition->text("id");
    const int kind = definition->integer("apperType"), state = villagerManager()->isVillagerAlbum(id_);
    const bool met = state != MetState::kUnmet;

    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    Node* panel = addBox(this, pictureSize(kPanel), kPanelAt, Anchor::kMiddle);
    pages_ = addBox(addBox<Frame>(this, kFrame, fromMiddle(0, 0), Anchor::kMiddle), kPages, fromTop(0, 0));
    panel->setZOrder(1);
    place(panel, "albumCommon_title@2x.png", fromTop(0, 25), Anchor::kBottomLeft);
    addCloseButton(panel, this, fromTopRight(10, -20), &VillagerInfoView::DoCloseButton, Anchor::kRight);

    DoAlbumProfile();
    addConditions();
    addPlate(kind != AppearKind::kAlways && !met);
    if (met && kind != AppearKind::kAlways)
        DoSetInfoView(state == MetState::kOn);
    else
        addHint(hintFor(kind));
    if (met && definition->has("apperType")) addClothesButton();

    bool waitsForObjects = !met && (kind == AppearKind::kByObjects || !hintFor(kind));
    if (waitsForObjects) {
        pages_->setPositionX(-kPageWidth);
        balloon_->setVisible(false);
        profileButton_ = addButton(
            plate_, this, {"albumCondition_btnProfile", fromTop(16, 268), &VillagerInfoView::DoShowList});
        conditionsButton_ = addButton(
            plate_, this, {"albumProfile_btnCondition", fromTop(20, 268), &VillagerInfoView::DoShowProfile});
    }
    showObjectPanel(waitsForObjects);
    return true;
}

void VillagerInfoView::addPlate(bool grey)
{
    plate_ = place(pages_, pictureOrBlank("albumCommon_bg_item_default@2x.png"), fromTop(593, 7));
    if (grey) place(plate_, "albumCommon_bg_item_thumb@2x.png", fromTop(33, 22));
    showPicture(grey);
    addLabel(plate_, dataManager()->getLocaleItemName(toInt(id_)), fromTop(34, 200),
             {.width = 178, .align = Align::Centre}, Anchor::kLeft);
    if (!CookManager::shareInstance()->isCookingVillager(id_)) return;
    place(plate_, "albumList_cook@2x.png", fromTop(168, 172), Anchor::kTopLeft, 1);
    addOutlinedLabel(plate_, localeText(Text::kVillagerIsCooking), fromTop(40, 182),
                     {.size = 22, .width = 130, .edge = {47, 78, 148}}, Anchor::kBottomLeft, 1);
}

void VillagerInfoView::showPicture(bool grey)
{
    plate_->removeChild(picture_);
    picture_ = addVillagerPicture(plate_, villagerManager()->getPictureId(id_), fromTop(60, 1), 1.5f, grey);
}

void VillagerInfoView::DoAlbumProfile()
{
    Node* page = addBox(pages_, {584, 418}, fromTop(21, 19));
    profile_ = page;
    balloon_ = place(page, pictureOrBlank("albumProfile_bgBallon@2x.png"), fromTop(0, 0));
    place(page, {{"albumProfile_iconLike@2x.png", fromTop(8, 280)},
                 {"albumProfile_iconDislike@2x.png", fromTop(302, 280)},
                 {"albumProfile_Dotline@2x.png", fromTop(276, 280)}});
    addOutlinedLabel(page, localeText(Text::kLikes), fromTop(56, 282), {.size = 26, .width = 186});
    addOutlinedLabel(page, localeText(Text::kDislikes), fromTop(340, 282), {.size = 26, .width = 186});
    setBuffDesc();

    Ref<Dictionary> texts = dataManager()->getVillagerString(id_);
    const Dictionary* about = texts ? texts->dictionary("AlbumExplanation") : nullptr;
    if (!about) return;
    addLabel(page, about->text("title"), fromTop(26, 38), {32, 510, Align::Centre, kBlack});
    addLabel(page, about->text("subTitle"), fromTop(26, 112), {24, 510, Align::Centre, {136, 133, 103}});
    addLabel(page, about->text("like"), fromTop(8, 328), {.width = 234, .height = 80});
    addLabel(page, about->text("disLike"), fromTop(300, 328), {.width = 234, .height = 80});
}

void VillagerInfoView::setBuffDesc()
{
    profile_->removeChild(buff_);
    buff_ = addBuffText(profile_, villagerManager()->getVillagerClothSeq(id_, true), BuffText::kInOneLine,
                        fromTop(106, 182), {.size = 22, .width = 430, .color = Ink::kBuff, .height = 56});
}

void VillagerInfoView::addConditions()
{
    for (float x : {1000.f, 1192.f}) place(pages_, "albumCondition_dotLine@2x.png", fromTop(x, 20));
    auto wanted = villagerManager()->getAppearanceCounts().conditionsOf(id_);
    wanted.resize(kConditions);
    for (size_t i = 0; i < kConditions; ++i) {
        Ref<MapObj> object = wanted[i].objectId ? MapObj::mapObjWithID(wanted[i].objectId) : nullptr;
        auto cell =
            make<VObjectItem>(object && object->parseOK() ? object.get() : nullptr, wanted[i].remaining < 1);
        conditions_.push_back(place(pages_, cell, fromTop(840 + VObjectItem::kWidth * float(i), 20)));
    }
}

void VillagerInfoView::addHint(const char* key)
{
    if (!key) return;
    addLabel(place(plate_, "albumProfile_warning_bg@2x.png", fromTop(20, 352)), localeText(key),
             fromTop(42, 14), {.size = 22, .width = 150, .color = Ink::kShort, .height = 44});
}

void VillagerInfoView::DoSetInfoView(bool on)
{
    on_ = wasOn_ = on;
    Node* box =
        addButton(plate_, this, {"albumProfile_chkBox", fromTop(20, 352), &VillagerInfoView::DoOnOff});
    checkMark_ = place(box, "albumList_labelCheck@2x.png", fromTop(143, 17), Anchor::kTopLeft, 1);
    if (checkMark_) checkMark_->setVisible(on);
}

void VillagerInfoView::addClothesButton()
{
    if (gameManager()->isTutorial() || !UpdateConfig::getVILLAGER_BUFF()) return;
    bool hasClothes = dataManager()->checkExistVilClothForVilId(id_);
    auto DoChangeCloth = [this, hasClothes] {
        if (hasClothes) uiManager()->showVillagerClothView(id_);
    };
    addButton(plate_, this,
              {.name = "albumProfile_btnClothes",
               .at = fromTop(20, 268),
               .call = DoChangeCloth,
               .grey = !hasClothes});
}

void VillagerInfoView::DoReloadView()
{
    setBuffDesc();
    showPicture(false);
    uiManager()->updateVillagerOnOff();
}

// ---------------------------------------------------------------- What it does

void VillagerInfoView::showObjectPanel(bool conditions)
{
    if (profileButton_) profileButton_->setVisible(conditions);
    if (conditionsButton_) conditionsButton_->setVisible(!conditions);
    for (auto& cell : conditions_) cell->setGoEnabled(conditions);  // beyond the frame they can't be seen
}

void VillagerInfoView::turnPage(bool toConditions)
{
    if (std::exchange(sliding_, true)) return;
    balloon_->setVisible(true);
    showObjectPanel(toConditions);
    auto arrive = [this, toConditions] {
        balloon_->setVisible(!toConditions);
        sliding_ = false;
    };
    Point way{toConditions ? -kPageWidth : kPageWidth, 0};
    pages_->runAction(sequence({easeOut(moveBy(0.5f, way), 0.3f), call({this, arrive})}));
}

void VillagerInfoView::DoOnOff()
{
    on_ = !on_;
    if (checkMark_) checkMark_->setVisible(on_);
}

void VillagerInfoView::DoCloseButton()
{
    villagerManager()->setIsVilShowChange(on_ != wasOn_);
    if (on_ != wasOn_) {
        for (auto& record : all<Dictionary>(dataManager()->getVillagerData())) {
            if (record->view("villager") == id_) record->set("flag", on_ ? "Y" : "N");
        }
        userState()->villagerOnOff();
    }
    uiManager()->removeVillagerInfoView();
}
