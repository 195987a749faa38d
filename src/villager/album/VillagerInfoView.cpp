/*
 * Builds the window about one villager and slides it between two pages. The pages lie side by side
 * on one wide node behind a clipping frame: the profile on the left, the plate with the picture in
 * the middle, the wanted objects on the right. init first gathers the values to show as texts in
 * one dictionary, and the builders read them from there. The builders depend on their order: the
 * buff text needs profile_, while the hint, the switch and the page buttons hang on plate_. A
 * change of the switch stays in the window until DoCloseButton writes it to the villager's
 * records.
 */
#include "villager/album/VillagerInfoView.h"

#include "data/codes/texts/House.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/store/UpdateConfig.h"
#include "data/util/Items.h"
#include "engine/graphics/Renderer.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "restaurant/model/CookManager.h"
#include "ui/kit/UINode.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"
#include "villager/album/VObjectItem.h"
#include "villager/album/VillagerPictures.h"
#include "villager/rules/VillagerManager.h"
#include "villager/wardrobe/ClothParts.h"

namespace {

constexpr const char* kPanel = "albumCommon_bg@2x.png";
// Leaves room for the title and the close button above the panel.
constexpr Spot kPanelAt = fromMiddle(0, -35);
// The frame shows 840 of the 1420 units of pages_. At position 0 these are the units 0 to 840, so
// the condition cells, which start at 840, are just out of sight. Moved by -kPageWidth, the frame
// starts at 588: the plate at 593 comes to its left edge and the cells appear from 252 on.
constexpr Size kFrame{840, 432}, kPages{1420, 432};
constexpr float kPageWidth = 588;
// The number of cells on the conditions page. makeCellData numbers every wanted object, but texts
// with a number above this one get no cell.
constexpr int kConditions = 3;

// Makes an empty node of a fixed size and adds it to the parent. The plain pointer that comes back
// is for placing children in it.
template <class T = Node>
T* addBox(Node* parent, Size size, Spot at, Point anchor = Anchor::kTopLeft)
{
    auto box = make<T>();
    box->setContentSize(size);
    return place(parent, box, at, anchor);
}

// A node that clips its children to its own size.
class Frame : public Node {
    void visit() override
    {
        // The clip rectangle is given in world coordinates, so it follows the frame's own
        // transform. Push and pop must stay paired around the visit, or the clip would also apply
        // to nodes drawn later.
        Renderer::shared().pushClip(worldTransform().apply(Rect({}, getContentSize())));
        Node::visit();
        Renderer::shared().popClip();
    }
};

// The hint for a villager who can't be switched on and off. Null when there is no hint.
const char* hintFor(int kind)
{
    // The order must match the values of AppearKind, as the kind is used as the index: 0 is
    // kAlways and 3 is kEvent.
    constexpr const char* kHints[] = {Text::kVillagerByConditions, Text::kVillagerAsGift,
                                      Text::kVillagerByObject, Text::kVillagerByEvent};  // by AppearKind
    // A kind outside 0 to 3 gives null. init treats an unmet villager of such a kind like one who
    // waits for objects.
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

// ---------------------------------------------------------------- The texts

Ref<Dictionary> VillagerInfoView::makeUserData()
{
    // Numbers are stored as texts beside the localized sentences, so one dictionary serves all the
    // wanted objects. appearObjectItem reads the numbers back with integer().
    auto* data = dataManager();
    auto player = make<Dictionary>();
    for (auto [key, value] : {std::pair{"userLevel", data->getUserLevel()},
                              {"gold", data->getUserGold()},
                              {"cash", data->getUserCash()},
                              {"houseLevel", data->getHouseLevel()},
                              {"friendNum", data->getFriendCount()}})
        player->set(key, std::to_string(value));
    // The sentences are stored under their own text keys. appearObjectItem fills the needed level
    // into the one for kNeedsLevel.
    for (const char* key :
         {Text::kNeedsFriends, Text::kBulkNotEnoughHearts, Text::kNeedsLevel, Text::kNeedsHouseLevel})
        player->set(key, localeText(key));
    return player;
}

std::string VillagerInfoView::getItemIcon(const MapObj* object)
{
    return objectPictureFile(object->getRes_id());
}

Ref<Dictionary> VillagerInfoView::makeCellData(const Dictionary* player, const std::string& id)
{
    // The state goes into the result twice: "appear" tells whether the villager was met at all,
    // and "status" keeps the exact state, from which init sets the switch.
    const int state = villagerManager()->isVillagerAlbum(id);
    const Ref<Dictionary> texts = dataManager()->getVillagerString(id);
    // This plain pointer leads into `texts`, so that reference has to live until the last text is
    // read. Without an explanation the four profile texts are set to empty ones.
    const Dictionary* about = texts ? texts->dictionary("AlbumExplanation") : nullptr;
    auto cellData = make<Dictionary>();
    cellData->set("appear", state == MetState::kUnmet ? "0" : "1");
    cellData->set("status", std::to_string(state));
    cellData->set("vItem", formatText("VillagerItem_%s.png", villagerManager()->getPictureId(id)));
    cellData->set("vName", dataManager()->getLocaleItemName(toInt(id)));
    cellData->set("vilID", id);
    for (auto [key, source] : {std::pair{"pTitle", "title"},
                               {"pSubTitle", "subTitle"},
                               {"pLikeDesc", "like"},
                               {"pDLikeDesc", "disLike"}})
        cellData->set(key, about ? about->text(source) : "");
    int number = 0;
    // The number grows for each condition, even when appearObjectItem finds no such object and
    // adds nothing. With an unknown second object the result has itemName1 and itemName3, and the
    // texts for number 2 are absent.
    for (auto& wanted : villagerManager()->getAppearanceCounts().conditionsOf(id))
        appearObjectItem(cellData, std::to_string(wanted.objectId), wanted.required, wanted.remaining, player,
                         ++number);
    return cellData;
}

void VillagerInfoView::appearObjectItem(Dictionary* cellData, const std::string& objectId, int required,
                                        int remaining, const Dictionary* player, int number)
{
    const Ref<MapObj> object = MapObj::knownWithID(toInt(objectId));
    if (!object) return;
    // Puts the object's number into the key, so "itemCount%d" with number 2 becomes "itemCount2".
    const auto set = [&](const char* key, const std::string& value) {
        cellData->set(formatText(key, number), value);
    };
    const auto has = [player](const char* key, int needed) { return player->integer(key) >= needed; };
    const auto flag = [](bool is) { return is ? "1" : "0"; };
    // A price of 0 or less gives an empty price text below, so just the currencies that the object
    // really costs are shown.
    const int gold = object->getBuy_gamecash(), cash = object->getBuy_hardcash();
    const bool hasLevel = has("userLevel", object->getReq_level());
    // Level, gold and cash decide here; the house level and the number of friends have flags of
    // their own. The icon turns grey when objects are missing and these means are too. With 5
    // required and 2 remaining the count reads "3/5" and color is "1". With -2 remaining, the
    // count stops at "5/5" and mark is "1".
    const bool hasMeans = hasLevel && has("gold", gold) && has("cash", cash);
    set("objid%d", objectId);
    set("objType%d", std::to_string(object->getObjType()));
    set("iconImage%d", getItemIcon(object));
    set("itemName%d", dataManager()->getLocaleItemName(object->getObjID()));
    set("itemCount%d", formatText("%d/%d   ", required - std::max(remaining, 0), required));
    set("mark%d", flag(remaining < 1));
    set("color%d", flag(remaining > 0));
    set("iconGray%d", flag(remaining > 0 && !hasMeans));
    set("level%d", hasLevel ? "" : formatText(player->text(Text::kNeedsLevel), object->getReq_level()));
    set("notLabel%d", "");
    set("isGold%d", flag(has("gold", gold)));
    set("isCash%d", flag(has("cash", cash)));
    set("isLevel%d", flag(hasLevel));
    set("isHouseLevel%d", flag(has("houseLevel", object->getReq_houseLevel())));
    set("isFriendNum%d", flag(has("friendNum", object->getReq_friendCount())));
    set("isHouseStep%d", "0");
    set("gold%d", gold > 0 ? getCurrencyFormat(gold) : "");
    set("cash%d", cash > 0 ? getCurrencyFormat(cash) : "");
}

// ---------------------------------------------------------------- Building the window

bool VillagerInfoView::init(Dictionary* given)
{
    Ref<Dictionary> definition = given ? Ref<Dictionary>(given) : make<Dictionary>();
    // Has to be set before the builders run, because the plate, the picture and the buff text look
    // the villager up by it.
    id_ = definition->text("id");
    const Ref<Dictionary> player = makeUserData(), cellData = makeCellData(player, id_);
    const int kind = definition->integer("apperType");
    const bool met = cellData->boolean("appear");

    setContentSize(UINode::getRealWinsize());
    setTouchEnabled(true);
    Node* panel = addBox(this, pictureSize(kPanel), kPanelAt, Anchor::kMiddle);
    // pages_ is a child of the frame, not of the window, so that the frame clips it. Sliding later
    // moves pages_ alone, and the frame stays in place.
    pages_ = addBox(addBox<Frame>(this, kFrame, fromMiddle(0, 0), Anchor::kMiddle), kPages, fromTop(0, 0));
    // The panel was added before the frame. The higher order draws it, with its title and close
    // button, after the pages.
    panel->setZOrder(1);
    place(panel, "albumCommon_title@2x.png", fromTop(0, 25), Anchor::kBottomLeft);
    addCloseButton(panel, this, fromTopRight(10, -20), &VillagerInfoView::DoCloseButton, Anchor::kRight);

    DoAlbumProfile(cellData);
    addConditions(cellData);
    // The plate is grey just for a villager who isn't met and doesn't belong to the town from the
    // start by kind kAlways.
    addPlate(cellData->text("vName"), kind != AppearKind::kAlways && !met);
    // A met villager of another kind than kAlways gets the switch. The others get a hint in the
    // same place on the plate, or nothing when their kind has none.
    if (met && kind != AppearKind::kAlways)
        DoSetInfoView(cellData->integer("status") == MetState::kOn);
    else
        addHint(hintFor(kind));
    if (met && definition->has("apperType")) addClothesButton();

    // Just these villagers can turn to the second page, and their window opens on it. A met
    // villager sees the profile without page buttons.
    bool waitsForObjects = !met && (kind == AppearKind::kByObjects || !hintFor(kind));
    if (waitsForObjects) {
        pages_->setPositionX(-kPageWidth);
        balloon_->setVisible(false);
        // Both page buttons sit at nearly the same spot, and showObjectPanel shows one at a time.
        // By their effect, DoShowList turns to the profile and DoShowProfile to the conditions.
        // The clothes button uses this spot too, but it needs a met villager, so they don't meet.
        profileButton_ = addButton(
            plate_, this, {"albumCondition_btnProfile", fromTop(16, 268), &VillagerInfoView::DoShowList});
        conditionsButton_ = addButton(
            plate_, this, {"albumProfile_btnCondition", fromTop(20, 268), &VillagerInfoView::DoShowProfile});
    }
    // Needed without page buttons too, because it disables the buttons of the cells that lie
    // outside the frame.
    showObjectPanel(waitsForObjects);
    return true;
}

void VillagerInfoView::addPlate(const std::string& name, bool grey)
{
    plate_ = place(pages_, pictureOrBlank("albumCommon_bg_item_default@2x.png"), fromTop(593, 7));
    if (grey) place(plate_, "albumCommon_bg_item_thumb@2x.png", fromTop(33, 22));
    showPicture(grey);
    addLabel(plate_, name, fromTop(34, 200), {.width = 178, .align = Align::Centre}, Anchor::kLeft);
    if (!CookManager::shareInstance()->isCookingVillager(id_)) return;
    place(plate_, "albumList_cook@2x.png", fromTop(168, 172), Anchor::kTopLeft, 1);
    addOutlinedLabel(plate_, localeText(Text::kVillagerIsCooking), fromTop(40, 182),
                     {.size = 22, .width = 130, .edge = {47, 78, 148}}, Anchor::kBottomLeft, 1);
}

void VillagerInfoView::showPicture(bool grey)
{
    // The former picture goes first, so the method can run again after a change of clothes without
    // stacking two pictures.
    plate_->removeChild(picture_);
    picture_ = addVillagerPicture(plate_, villagerManager()->getPictureId(id_), fromTop(57, 25), 1.3f, grey);
}

void VillagerInfoView::DoAlbumProfile(const Dictionary* cellData)
{
    Node* page = addBox(pages_, {584, 418}, fromTop(21, 19));
    profile_ = page;
    balloon_ = place(page, pictureOrBlank("albumProfile_bgBallon@2x.png"), fromTop(0, 0));
    place(page, {{"albumProfile_iconLike@2x.png", fromTop(8, 280)},
                 {"albumProfile_iconDislike@2x.png", fromTop(302, 280)},
                 {"albumProfile_Dotline@2x.png", fromTop(276, 280)}});
    addOutlinedLabel(page, localeText(Text::kLikes), fromTop(56, 282), {.size = 26, .width = 186});
    addOutlinedLabel(page, localeText(Text::kDislikes), fromTop(340, 282), {.size = 26, .width = 186});
    // Needs profile_, which is set above, as the parent of the text.
    setBuffDesc();
    addLabel(page, cellData->text("pTitle"), fromTop(26, 38), {32, 510, Align::Centre, kBlack});
    addLabel(page, cellData->text("pSubTitle"), fromTop(26, 112), {24, 510, Align::Centre, {136, 133, 103}});
    addLabel(page, cellData->text("pLikeDesc"), fromTop(8, 328), {.width = 234, .height = 80});
    addLabel(page, cellData->text("pDLikeDesc"), fromTop(300, 328), {.width = 234, .height = 80});
}

void VillagerInfoView::setBuffDesc()
{
    // Replaces the text instead of adding a second one, as DoReloadView calls this again when the
    // villager wears another outfit.
    profile_->removeChild(buff_);
    buff_ = addBuffText(
        profile_, villagerManager()->getVillagerClothSeq(id_, true), BuffText::kInOneLine, fromTop(26, 182),
        {.size = 22, .width = 510, .align = Align::Centre, .color = Ink::kBuff, .height = 56});
}

void VillagerInfoView::addConditions(const Dictionary* cellData)
{
    for (float x : {1000.f, 1192.f}) place(pages_, "albumCondition_dotLine@2x.png", fromTop(x, 20));
    for (int i = 0; i < kConditions; ++i) {
        // The cells count from 1, like the numbers at the end of the keys in cellData. Cells are
        // made for the numbers 1 to 3, however many objects are wanted.
        auto cell = make<VObjectItem>(cellData, i + 1);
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
    // Both start equal, so closing without a lasting change writes nothing.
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
    // The button stays in place for a villager without outfits, but it is grey and the call does
    // nothing. Whether there are outfits is found out once, when the button is made.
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
    // The clothes button is there for met villagers, so the new picture is in colour.
    showPicture(false);
    uiManager()->updateVillagerOnOff();
}

// ---------------------------------------------------------------- Pages and buttons

void VillagerInfoView::showObjectPanel(bool conditions)
{
    // The button to the profile shows while the conditions do, and the other way round. Both are
    // null for a villager with a single page.
    if (profileButton_) profileButton_->setVisible(conditions);
    if (conditionsButton_) conditionsButton_->setVisible(!conditions);
    // Outside the frame the buttons can't be seen, so they are disabled.
    for (auto& cell : conditions_) cell->setGoEnabled(conditions);
}

void VillagerInfoView::turnPage(bool toConditions)
{
    // A tap during the slide is ignored. The moves are relative, so a second one would add up, and
    // the pages would come to rest at -1176 instead of -588.
    if (std::exchange(sliding_, true)) return;
    // The balloon stays visible during the slide in both directions and is hidden on arrival at
    // the conditions, just as init hides it for a window that opens there.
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
    // Changes the window alone; the records follow when it closes.
    on_ = !on_;
    if (checkMark_) checkMark_->setVisible(on_);
}

void VillagerInfoView::DoCloseButton()
{
    villagerManager()->setIsVilShowChange(on_ != wasOn_);
    if (on_ != wasOn_) {
        // Compares the first and the last state, so switching twice counts as no change. The
        // records must have the new flag before villagerOnOff is called below.
        for (auto& record : all<Dictionary>(dataManager()->getVillagerData())) {
            if (record->view("villager") == id_) record->set("flag", on_ ? "Y" : "N");
        }
        userState()->villagerOnOff();
    }
    // Stays last, because it takes this window away and the steps above still use its fields.
    uiManager()->removeVillagerInfoView();
}
