/*
 * Runs the guided tutorial as a counter, step_, that indexes a table loaded from a plist.
 * doNextStep() shows the row of a step as a dialogue, a message, an arrow or the reward panel, and
 * nextStep() moves the counter, shows the new step and then stores it. Taps are compared with the
 * two small tables below, by fieldStep() for objects in the town and by tutorialMenuItemEnable()
 * for buttons. init() has to load the table before start() shows a step. After a failed request
 * the guide's button leads to a new login, and start() then picks up the stored step.
 */
#include "quest/tutorial/TutorialManager.h"

#include "data/codes/LoginReasons.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "data/util/Util.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/tutorial/TutorialNormalView.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

using namespace TutorialStep;

namespace {

// Values of "Type" in the step table
enum StepType { kDialogue = 1, kMessage, kMessageAndArrow, kArrow, kReward };

constexpr int kMessageZ = 30000, kAnyState = -1;

// The steps that wait for a tap on an object in the town. The arrow stands over that object.
struct FieldStep {
    int step, object;
    OBJECT_TYPE type;
    int state;
    bool advances;  // false: the tutorial continues when the harvest reaches the inventory
};
constexpr FieldStep kFieldSteps[] = {
    {kTapField, TutorialObject::kField, otEmptyField, kAnyState, true},
    {kSow, TutorialObject::kField, otEmptyField, kAnyState, true},
    {kWater, TutorialObject::kCrop, otCrop, osWater, true},
    {kHarvest, TutorialObject::kCrop, otCrop, osComplete, false},
    {kFeedShed, TutorialObject::kShed, otShed, osCompleteBuilding, true},
    {kTapBusyShed, TutorialObject::kShed, otShed, osSeed, true},
    {kCollectShed, TutorialObject::kShed, otShed, osComplete, false},
    {kTapHungryFactory, TutorialObject::kFactory, otFactory, osCompleteBuilding, true},
    {kFeedFactory, TutorialObject::kFactory, otFactory, osCompleteBuilding, true},
    {kCollectFactory, TutorialObject::kFactory, otFactory, kAnyState, false},
    {kTapHouse, TutorialObject::kHouse, otMyHouse, kAnyState, true},
    {kTapNewHouse, TutorialObject::kHouse, otMyHouse, kAnyState, true},
};

const FieldStep* fieldStepAt(int step)
{
    auto found = std::ranges::find(kFieldSteps, step, &FieldStep::step);
    return found == std::end(kFieldSteps) ? nullptr : found;
}

// The tag of the button that each of these steps waits for.
constexpr std::pair<int, int> kButtons[] = {
    {kEndSowing, TutorialTag::kDone},
    {kOpenInventory, TutorialTag::kInventory},
    {kCloseInventory, TutorialTag::kAction},
    {kHurryShed, TutorialTag::kAction},
    {kOpenInventoryToSell, TutorialTag::kInventory},
    {kOpenShop, TutorialTag::kShop},
    {kPlaceObject, TutorialTag::kMenuConfirm},
    {kUpgradeHouse, TutorialTag::kHouseUpgrade},
    {kUpgradeHouse, TutorialTag::kHouseConfirm},
    {kConfirmUpgrade, TutorialTag::kHouseUpgrade},
    {kConfirmUpgrade, TutorialTag::kHouseConfirm},
    {kConfirmUpgrade, TutorialTag::kAlertOk},
    {kConfirmHouseSize, TutorialTag::kMenuConfirm},
    {kChooseAlbumTab, TutorialTag::kAlbumTab},
    {kCloseHouse, TutorialTag::kDone},
};

bool anyIsReady(OBJECT_TYPE type)
{
    Ref<Array> objects = uiManager()->findTHObjectsByType(type);
    return objects && std::ranges::any_of(*objects, [](auto& object) {
               return as<TillhavenObject>(object)->getMapObj()->getState() == osComplete;
           });
}

}  // namespace

TutorialManager::TutorialManager() = default;
TutorialManager::~TutorialManager() = default;

bool TutorialManager::init()
{
    auto table =
        Util::DoloadArrayContentFromFileDicArray(dataManager()->getUIFilePath("TutorialData.plist"), false);
    steps_ = table ? table->array("Data") : nullptr;
    step_ = std::max<int>(dataManager()->getTutorialStep(), kWelcome);
    setIsTutorial(true);
    return true;
}

void TutorialManager::start()
{
    // Read again, because a login between init() and this call can have changed the stored step.
    step_ = std::max<int>(dataManager()->getTutorialStep(), kWelcome);
    rewarded_ = false;  // a login has brought what the server has
    if (step_ >= kCount) {
        step_ = kFinished;
        // GameManager owns this object while the tutorial runs, so nothing here or in nextStep()
        // touches a member after this call.
        return gameManager()->finishTutorial();
    }
    doNextStep(step_);
    Director::shared().scheduler().schedule(this, {this, &TutorialManager::catchUp}, 1);
}

void TutorialManager::stop()
{
    setIsTutorial(false);
    doRemoveView();
    Director::shared().scheduler().unscheduleAll(this);
}

int TutorialManager::severSetStep() const
{
    // These steps end with the very action that the request carries. At kHarvest the result is
    // kHarvest + 1 while step_ still is kHarvest, so a login after this request doesn't ask for
    // the same harvest again.
    bool endsWithItsAction = isOneOf(
        step_, {kHarvest, kFeedShed, kFeedFactory, kCollectFactory, kCloseAfterSale, kReadAboutEcoGain});
    return endsWithItsAction ? step_ + 1 : step_;
}

// ---------------------------------------------------------------- Showing a step

void TutorialManager::nextStep()
{
    if (step_ == kFinished) return;
    // The menu is locked on entering kOpenInventory, at the end of this method, and unlocked here
    // on entering kCloseInventory. A change to the order of the steps must keep this pair working.
    if (++step_ == kCloseInventory) uiManager()->setMenuEnable(true);
    if (step_ >= kCount) {
        step_ = kFinished;
        doRemoveView();
        dataManager()->setTutorialStep(kFinished);
        return gameManager()->finishTutorial();
    }
    doNextStep(step_);
    dataManager()->setTutorialStep(step_);
    if (step_ == kOpenInventory) uiManager()->setMenuEnable(false);
}

void TutorialManager::doNextStep(int step)
{
    if (!view_) {
        auto view = TutorialNormalView::node();
        uiManager()->addUIChild(view, kMessageZ);
        view_ = view;
        // No real location is -1, so the first showMessage() on a new box takes the branch that
        // builds it.
        location_ = -1;
    }
    if (isOneOf(step, {kOpenInventory, kOpenInventoryToSell})) {
        setIsToolBox(true);
        uiManager()->showToolBoxMode(true);
    }
    if (isOneOf(step, {kReadAboutEco, kReadAboutEcoGain})) uiManager()->showEcoInfoView();
    // Clears the arrow of the step before. This has to come ahead of doArrow(), which may show one
    // for the new step.
    uiManager()->hideFieldArrow();

    auto* entry = steps_ ? steps_->at<Dictionary>(step) : nullptr;
    if (!entry) return;
    int type = entry->integer("Type");
    std::string text = localeText(entry->text("Message"));
    if (type == kDialogue) {
        SoundUtil::playSound("UI_notice_NPC");
        // The dialogue takes the place of the box, and the next step builds a new one. Passing
        // `this` below sends the player's answer to npcBtnSelected().
        doRemoveView();
        uiManager()->showNPC(Npc::kGuide, text, NpcButton::kGo, this);
    }
    if (type == kMessage || type == kMessageAndArrow) showMessage(text, entry->integer("Message_Loc_Type"));
    if (type == kMessageAndArrow || type == kArrow) doArrow();
    if (type == kReward) {
        if (view_) view_->endOutView();
        uiManager()->showTutorialGetItemPanel();
    }
}

void TutorialManager::showMessage(const std::string& text, int location)
{
    if (!view_) return;
    // location_ keeps the place of the last message. Two messages in a row at place 3 only swap
    // the text, but 3 followed by 0 makes the box slide out and in again.
    if (std::exchange(location_, location) == location) return view_->changeMessage(stepNextShowImg(), text);
    view_->initWithType(Npc::kGuide, location, text, stepNextShowImg(), true);
    view_->OutView(true);
}

bool TutorialManager::stepNextShowImg() const
{
    // This list only controls the mark in the balloon. Which steps a touch completes is decided in
    // tutorialBeginStepManager() and tutorialStepManager(), and the lists differ: kIngredientFlies
    // shows the mark but is in neither.
    return isOneOf(step_,
                   {kWelcome, kReadAboutExp, kIngredientFlies, kReadAboutEco, kReadAboutEcoGain, kFarewell});
}

// Showing and hiding can lie steps apart: the arrow from kReadAboutExp is hidden at kFeedShed. As
// this method runs only for rows of an arrow type, a step that hides an arrow needs such a row,
// too.
void TutorialManager::doArrow()
{
    if (step_ == kEndSowing) uiManager()->showSowArrow();
    if (step_ == kReadAboutExp) uiManager()->showExpArrow();
    if (step_ == kFeedShed) uiManager()->hideExpArrow();
    if (step_ == kSell) uiManager()->closeInvenArrow();
    if (step_ == kCloseAfterSale) uiManager()->showInvenArrow();
    if (step_ == kOpenShop) {
        uiManager()->hideEcoArrow();
        uiManager()->closeEcoTooltip();  // the guide stands at the tooltip's place now
    }
    if (auto* onField = fieldStepAt(step_)) uiManager()->showFieldArrow(onField->object);
}

void TutorialManager::doRemoveView() { discard(std::exchange(view_, nullptr)); }

// Objects can become ready before the tutorial reaches the step that waits for them, for example behind the
// loading screen. Such a step would never end, so it is skipped.
void TutorialManager::catchUp()
{
    if (uiManager()->hasLoadingScene() || rollingBack_) return;
    bool overtaken = (step_ == kWaitForCrop && anyIsReady(otCrop)) ||
                     (isOneOf(step_, {kTapBusyShed, kHurryShed}) && anyIsReady(otShed)) ||
                     (step_ == kWaitForFactory && anyIsReady(otFactory));
    if (!overtaken) return;
    // Two steps wait for the busy shed, and a finished shed ends both. From kTapBusyShed the
    // counter therefore moves on twice, the first time without showing or storing the step.
    if (step_ == kTapBusyShed) tutorialStepPlus();
    gameManager()->tutorialNextStep();
}

// ---------------------------------------------------------------- What the player taps

void TutorialManager::fieldStep(TillhavenObject* object)
{
    // Kept before the checks, even for a tap that the step refuses, because giveIngredient()
    // closes the panel of the object touched last.
    touched_ = object;
    const FieldStep* wanted = fieldStepAt(step_);
    MapObj* record = object ? object->getMapObj() : nullptr;
    if (!wanted || !record || record->getObjType() != wanted->type) return;
    if (wanted->state != kAnyState && record->getState() != wanted->state) return;

    if (step_ == kSow) {
        if (record->getCol() != TutorialObject::kFieldColumn || record->getRow() != TutorialObject::kFieldRow)
            return;
        object->sowing();
        // A field that is still empty means that nothing was sown. The state is read through the
        // object again, not from `record`, which was taken before the sowing.
        if (object->getMapObj()->getState() == osEmpty) return askForPurse();
    } else {
        if (step_ == kTapField) uiManager()->setScrollingShopItemID(TutorialObject::kCrop);
        object->touchAction();
    }
    if (wanted->advances) nextStep();
    // nextStep() has already changed step_, so the row tells which step the tap was for.
    if (wanted->step == kTapField) uiManager()->setMenuMode(MenuMode::kSow);
}

// The first seed can always be paid, so a purse that lacks the gold is wrong: the login brings the right one.
void TutorialManager::askForPurse()
{
    uiManager()->closeNPC();
    rollBackTutorial();
}

bool TutorialManager::tutorialMenuItemEnable(int tag)
{
    bool awaited = std::ranges::find(kButtons, std::pair(step_, tag)) != std::end(kButtons);
    if (tag != TutorialTag::kPanelButton) return awaited;
    if (step_ == kTakeIngredient) {
        // This button completes kTakeIngredient as a touch would. nextStep() must follow at once,
        // because each call of tutorialBeginStepManager() at this step adds another ingredient.
        tutorialBeginStepManager();
        nextStep();
    }
    return step_ != kHurryShed;
}

bool TutorialManager::tutorialBeginStepManager()
{
    if (step_ == kTakeIngredient) giveIngredient();
    return isOneOf(step_, {kReadAboutExp, kTakeIngredient, kIngredientArrived, kReadAboutEco, kReadAboutShop,
                           kReadAboutEcoGain, kFarewell});
}

void TutorialManager::giveIngredient()
{
    if (auto factory = touched_.hold()) factory->closeObjectInfoPanel();
    Ref<MapObj> ingredient = MapObj::mapObjWithID(TutorialObject::kIngredient);
    // This object is only the picture that flies. If it can't be made, the ingredient is still
    // added to the inventory below.
    if (Ref<TillhavenObject> flying = uiManager()->makeObjectWithMapObj(ingredient)) {
        flying->setPosition(UINode::getCenterPoint() - Point{0, 100});
        uiManager()->showTakeItemIcon(flying);
    }
    ingredient->setProduct_amount(1);
    dataManager()->addItemToInven(ingredient, 1);
}

void TutorialManager::tutorialCompleteReward()
{
    // Only the first call pays. start() clears the flag, so the reward can be given again after a
    // login.
    if (std::exchange(rewarded_, true)) return;
    for (int id : TutorialObject::kRewards) {
        Ref<MapObj> present = MapObj::mapObjWithID(id);
        present->setAmount(1);
        dataManager()->addItemToStorage(present, 1);
    }
    credit({Currency::Gold, TutorialObject::kRewardGold});
    credit({Currency::Cash, TutorialObject::kRewardCash});
}

// ---------------------------------------------------------------- A request has failed

void TutorialManager::rollBack(int, const std::string& message)
{
    // Tells npcBtnSelected() that the next answer belongs to this message, and holds catchUp()
    // back until then.
    rollingBack_ = true;
    uiManager()->showNPC(Npc::kGuide, message, NpcButton::kOk, this);
}

void TutorialManager::npcBtnSelected()
{
    uiManager()->closeNPC();
    if (std::exchange(rollingBack_, false)) rollBackTutorial();
}

void TutorialManager::rollBackTutorial()
{
    doRemoveView();
    uiManager()->removeAllPopupView();
    uiManager()->closeReviewPopup();
    SoundUtil::stopBGM();
    gameManager()->setBPlayBGM(false);
    gameManager()->kakaoAuthWithType(LoginReason::kAfterError, false);
}
