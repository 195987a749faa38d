/*
 * Runs one platform through its cycle: a train is loaded, drives off, is replaced by a countdown
 * board, comes back with rewards, is emptied and makes way for the next train. init enters the
 * cycle at the phase found in the train's record, and later calls and the timer move it on. The
 * record is looked up afresh at each step, while loading_ and travelling_ hold what the platform
 * currently shows and make late or repeated calls harmless. Animations hand over to the next step
 * in their final callback, so the order within each sequence matters.
 */
#include "quest/train/TrainQuestItem.h"

#include "data/codes/CashCodes.h"
#include "data/codes/Languages.h"
#include "data/codes/texts/Town.h"
#include "data/records/TrainArticle.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/model/TimeLeft.h"
#include "quest/train/TrainBody.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

enum Tag {
    kBoard = 1000,
    kFinishMenu = 2000,
    kTime = 3000,
    kShadow = 4000,
    kRewardBackground = 5000,
    kPrice = 6000
};
// callbackTHAlertView singles out kFinishAlert and treats each other tag as a request to open the
// platform.
enum Alert { kFinishAlert = 6001, kOpenSecondAlert = 6002, kOpenMembersAlert = 6003 };
enum Z { kSeaZ = 1, kRewardZ, kRailZ, kTrainZ, kCoverZ };

constexpr float kFade = 0.3f, kDrive = 4, kBoardWay = 140;
constexpr int64_t kSecondsACash = 1800;

// Positions for trains of three, four and five wagons
constexpr struct {
    // Where a train stands, where an arriving one starts and where a leaving one ends. The rows
    // are indexed by lengthIndex, and a longer train stands further left: 142 for three wagons, 12
    // for five.
    float standingX, entryX, outX;
} kStops[] = {{142, 864, -580}, {78, 856, -700}, {12, 844, -820}};

}  // namespace

bool TrainQuestItem::init()
{
    if (Sprite* sea = place(this, make<Sprite>(), {0, 0}, Anchor::kTopLeft, kSeaZ))
        flicker(sea, "train_bgSea.plist", "train_bgSea");
    rail_ = place(this, "train_bg_rail@2x.png", {0, 0}, Anchor::kTopLeft, kRailZ);
    if (!TrainSlot::isOpen(slot_)) {
        showLocked();
        return true;
    }
    switch (record()->phase()) {
        case TrainInfo::Phase::Loading:
            addTrain(false);
            // Both the train and loading_ must be set before closeUnionPlatform, which reads the
            // flag and disables the train's buttons.
            loading_ = true;
            closeUnionPlatform();
            break;
        case TrainInfo::Phase::Travelling:
            trainWatchUIImgInit(0);
            break;
        case TrainInfo::Phase::Arrived:
            addRewardBackground();
            addTrain(false);
            break;
        case TrainInfo::Phase::None:
            break;
    }
    return true;
}

// ---------------------------------------------------------------- Locked

int TrainQuestItem::openingPrice() const
{
    // Only the second and the members' platform have a price of their own. The free one would fall
    // into the members' case, but doSeedOpen returns before it asks for a price.
    return dataManager()->getCashInfo(slot_ == TrainSlot::kSecond ? CashInfo::kSecondTrain
                                                                  : CashInfo::kMembersTrain);
}

Node* TrainQuestItem::addCover(const char* lock, const char* textKey)
{
    Node* cover = place(this, make<Node>(), {0, 0}, Anchor::kTopLeft, kCoverZ);
    place(cover, "train_bgPlatform@2x.png", {0, 0});
    if (slot_ != TrainSlot::kFree) place(cover, lock, {16, -12});
    addOutlinedLabel(cover, localeText(textKey), {130, -44}, {.size = 22, .width = 400});
    return cover;
}

void TrainQuestItem::showLocked()
{
    lockedCover_ = addCover(slot_ == TrainSlot::kMembers ? "train_lockVip@2x.png" : "train_lockSeed@2x.png",
                            Text::kPlatformClosed);
    addButton(lockedCover_, this, {"train_btnOpen", {552, -40}, &TrainQuestItem::doSeedOpen});
    int price = openingPrice();
    addLabel(lockedCover_, std::to_string(price),
             {604, dataManager()->getLanguage() == Language::kThai ? -54.0f : -58.0f},
             {.size = 22, .width = 58, .align = Align::Centre, .color = trainPriceInk(price)});
}

void TrainQuestItem::doSeedOpen()
{
    uiManager()->closeTrainQuestInfoPanel();
    if (slot_ == TrainSlot::kFree) return;
    // Membership comes before cash, so a player who isn't a member learns the real obstacle even
    // when the price is out of reach too.
    if (slot_ == TrainSlot::kMembers && !dataManager()->getIsUnionMember()) {
        int language = dataManager()->getLanguage();
        bool fits = Language::writesShort(language) && language != Language::kJapanese;
        THAlertView::explain(localeText(Text::kPlatformForMembers), nullptr, kNoTag, fits ? -1 : 18);
    } else if (!canPay({Currency::Cash, openingPrice()})) {
        THAlertView::explain(localeText(Text::kNotEnoughCashForPlatform));
    } else {
        THAlertView::ask(localeText(Text::kOpenPlatform, openingPrice()), this,
                         slot_ == TrainSlot::kSecond ? kOpenSecondAlert : kOpenMembersAlert);
    }
}

// Turns a locked platform into an open one. The cover is taken out of lockedCover_ first, so a
// second call can't animate it again, and its menus are disabled so that the open button can't be
// pressed while it fades.
void TrainQuestItem::newTrainPlatformIn()
{
    if (Node* cover = std::exchange(lockedCover_, nullptr)) {
        for (auto& part : cover->getChildren()) callIf(as<Menu>(part), &Menu::setEnabled, false);
        fadeOutAll(cover, kFade);
        cover->runAction(sequence({delay(kFade), hide()}));
    }
    if (rail_) {
        rail_->setPositionY(-20);
        rail_->runAction(moveTo(kFade, {0, 0}));
    }
    articleTrainMakeIn();
}

// Brings the members' cover in line with loading_. With no train to load the cover goes away, so a
// journey and its rewards stay visible to a player whose membership has ended. While a train is
// loading, a player who isn't a member gets the cover, added at most once, and the train's buttons
// are disabled.
void TrainQuestItem::closeUnionPlatform()
{
    if (slot_ != TrainSlot::kMembers) return;
    if (!loading_) return removeChild(membersCover_);
    if (dataManager()->getIsUnionMember()) return;
    if (!membersCover_) membersCover_ = addCover("train_lockVip@2x.png", Text::kPlatformMembersOnly);
    callIf(train_.get(), &TrainBody::setEnableBtn, false);
    uiManager()->closeTrainQuestInfoPanel();
}

// ---------------------------------------------------------------- Trains come and go

void TrainQuestItem::addTrain(bool arriving)
{
    // The platform holds one train at a time, so the previous one goes first. An arriving train of
    // three wagons starts at x 864 and rolls to 142 within kDrive seconds, and counts as standing
    // only then.
    removeChild(train_);
    auto& stop = kStops[record()->lengthIndex()];
    train_ = place(this, make<TrainBody>(slot_), {arriving ? stop.entryX : stop.standingX, 0},
                   Anchor::kTopLeft, kTrainZ);
    train_->trainState(arriving ? TrainState::kArriving : TrainState::kStanding);
    if (!arriving) return;
    train_->runAction(sequence({easeOut(moveTo(kDrive, {stop.standingX, 0}), kDrive),
                                call({this, [this] { train_->trainState(TrainState::kStanding); }})}));
}

// The caller passes the wagon count, because by the time an emptied train leaves, the record may
// already describe the next one.
void TrainQuestItem::sendTrainAway(int wagonCount, Call<> then)
{
    train_->trainState(TrainState::kLeaving);
    // A train may be sent off while it is still rolling in. Without this the two moves would
    // compete, and the end of the arrival would set the state back to standing.
    train_->stopAllActions();
    Point out{kStops[TrainInfo::lengthIndex(wagonCount)].outX, 0};
    train_->runAction(sequence({easeIn(moveTo(kDrive, out), kDrive), call(std::move(then))}));
}

void TrainQuestItem::articleTrainMakeIn()
{
    addTrain(true);
    loading_ = true;
    closeUnionPlatform();
}

void TrainQuestItem::trainWagonChange(int wagon)
{
    if (!train_ || !loading_) return;
    train_->trainWagonChange(wagon);
    // A start time below 1 means that the train hasn't departed, so only the wagon's look changes.
    if (record()->getStartTime() < 1) return;
    loading_ = false;
    closeUnionPlatform();
    // Once the train is out of sight, the board is built kBoardWay above its place and then slides
    // down into it.
    sendTrainAway(record()->wagonCount(), {this, [this] {
                                               removeChild(train_);
                                               trainWatchUIImgInit(kBoardWay);
                                               trainWatchUIAni(false);
                                           }});
}

// Catches up with the record when the view was not told which wagon changed. trainWagonChange
// clears loading_ as soon as it sends the train off, so the earlier value is kept and each wagon
// is also updated directly. Otherwise the wagons after the first complete one would leave looking
// empty.
void TrainQuestItem::showLoadedWagons()
{
    Ref<TrainInfo> train = record();
    bool wasLoading = loading_;
    for (int wagon = 1; wasLoading && train_ && wagon <= train->wagonCount(); ++wagon) {
        if (!train->articleAt(wagon)->getIsComplete()) continue;
        train_->trainWagonChange(wagon);
        trainWagonChange(wagon);
    }
}

Node* TrainQuestItem::addRewardBackground()
{
    removeChildByTag(kRewardBackground);
    Sprite* background = place(this, "train_bgReward@2x.png", {0, 0}, Anchor::kTopLeft, kRewardZ);
    if (background) background->setTag(kRewardBackground);
    return background;
}

void TrainQuestItem::trainRewardMake()
{
    if (Node* background = addRewardBackground()) fadeInAll(background, 0.5f);
    addTrain(true);
    for (int tag : {kBoard, kShadow, kFinishMenu}) removeChildByTag(tag);
}

// Empties one wagon of a returned train. When the record is back in the Loading phase, the last
// reward has been taken: the old train leaves, the reward background fades and the next train
// rolls in.
void TrainQuestItem::trainWagonFulltoEmptyChange(int wagon, int wagonCount)
{
    if (!train_ || loading_) return;
    train_->trainWagonFulltoEmptyChange(wagon);
    if (record()->phase() != TrainInfo::Phase::Loading) return;
    sendTrainAway(wagonCount, {this, [this] {
                                   if (Node* background = getChildByTag(kRewardBackground))
                                       fadeOutAll(background, kFade);
                                   articleTrainMakeIn();
                               }});
}

// ---------------------------------------------------------------- The board, while the train travels

void TrainQuestItem::trainWatchUIImgInit(float raised)
{
    travelling_ = true;
    // The record keeps milliseconds, while the countdown works in seconds of server time.
    arrival_ = record()->getEndTime() / 1000;
    if (Sprite* shadow = place(this, "train_shadowPlatform@2x.png", {0, 0}, Anchor::kTopLeft, kTrainZ))
        shadow->setTag(kShadow);
    if (Sprite* board = place(this, "train_bgArrive@2x.png", {42, raised}, Anchor::kTopLeft, kTrainZ)) {
        board->setTag(kBoard);
        addOutlinedLabel(board, localeText(Text::kNextTrainIn), fromTop(56, 34),
                         {.width = 240, .align = Align::Centre, .color = {255, 227, 97}, .height = 28});
        time_ = addOutlinedLabel(board, timeLeftText(remainingSeconds(), false), fromTop(94, 70),
                                 {.size = 22, .width = 200, .align = Align::Centre});
        time_->setTag(kTime);
    }
    addFinishButton(raised);
    schedule(&TrainQuestItem::updateTimeLimit, 1, kForever, 0.001f);
}

// Also called again when the player's cash starts or stops covering the price, so the old menu is
// removed first. The tag goes on the button's parent, the menu, so that removal and disabling by
// tag reach the whole of it.
void TrainQuestItem::addFinishButton(float raised)
{
    int price = getRemainCash();
    canFinish_ = canPay({Currency::Cash, price});
    removeChildByTag(kFinishMenu);
    auto* button = addButton(this, this,
                             {.name = "train_btnFinish",
                              .at = {552, raised - 40},
                              .call = &TrainQuestItem::doSeedArrive,
                              .grey = !canFinish_},
                             kTrainZ);
    if (!button) return;
    button->getParent()->setTag(kFinishMenu);
    finishPrice_ = addLabel(button, std::to_string(price), fromTop(60, 18),
                            {.size = 22, .width = 38, .align = Align::Centre, .color = trainPriceInk(price)},
                            Anchor::kTopLeft, 1);
    finishPrice_->setTag(kPrice);
}

void TrainQuestItem::trainWatchUIAni(bool up)
{
    for (int tag : {kBoard, kFinishMenu}) {
        if (Node* part = getChildByTag(tag))
            part->runAction(easeIn(moveBy(kFade, {0, up ? kBoardWay : -kBoardWay}), kFade));
    }
    if (Node* shadow = getChildByTag(kShadow)) up ? fadeOutAll(shadow, kFade) : fadeInAll(shadow, kFade);
    // The returning train is made only after the board has slid away, as trainRewardMake removes
    // the board and its button.
    if (up) runAction(sequence({delay(kFade), call({this, &TrainQuestItem::trainRewardMake})}));
}

int64_t TrainQuestItem::remainingSeconds() const { return std::max<int64_t>(arrival_ - serverSeconds(), 0); }

int TrainQuestItem::getRemainCash() const
{
    // Rounds up, so each started half hour costs one cash: 1 and 1800 seconds cost 1, 1801 seconds
    // cost 2, and 0 seconds cost nothing.
    return static_cast<int>((remainingSeconds() + kSecondsACash - 1) / kSecondsACash);
}

void TrainQuestItem::updateTimeLimit()
{
    if (time_) time_->setString(timeLeftText(remainingSeconds(), false));
    if (finishPrice_) finishPrice_->setString(std::to_string(getRemainCash()));
    // By now the board has slid down, so the new button belongs at height 0.
    if (canFinish_ != canPay({Currency::Cash, getRemainCash()})) addFinishButton(0);
    if (remainingSeconds() > 0) return;
    // An open question about finishing for cash has no meaning once the train is back.
    callIf(uiManager()->getUILayer(), &UiLayer::removeAlertView);
    trainStateRewardToChange();
}

void TrainQuestItem::trainStateRewardToChange()
{
    // Both the timer and the owning view can report the arrival. Clearing travelling_ lets only
    // the first report through, so the board slides away once.
    if (!std::exchange(travelling_, false)) return;
    unschedule(&TrainQuestItem::updateTimeLimit);
    callIf(getChild<Menu>(kFinishMenu), &Menu::setEnabled, false);
    uiManager()->refreshTrainBadge();
    trainWatchUIAni(true);
}

void TrainQuestItem::doSeedArrive()
{
    uiManager()->closeTrainQuestInfoPanel();
    // The price is kept from the moment of the question. If it was asked at 1801 seconds and
    // confirmed a few seconds later, the request still carries the 2 cash that the player agreed
    // to, not 1.
    pressedCash_ = getRemainCash();
    if (canPay({Currency::Cash, pressedCash_}))
        THAlertView::ask(localeText(Text::kFinishForCash, pressedCash_), this, kFinishAlert);
}

void TrainQuestItem::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (button != AlertButton::kOk) return;
    // The request counts platforms from 1, slot_ from 0.
    if (tag != kFinishAlert) return userState()->requestOpenTrainQuestSlot(slot_ + 1);
    userState()->requestTrainQuestComplete(record()->getTrainID(), pressedCash_, slot_);
    // With the timer stopped, the countdown can neither end the journey by itself nor build a
    // fresh button while the request is under way. The board stays until trainStateRewardToChange
    // is called.
    unschedule(&TrainQuestItem::updateTimeLimit);
    callIf(getChild<Menu>(kFinishMenu), &Menu::setEnabled, false);
}
