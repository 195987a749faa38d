/*
 * Draws one quest card and keeps it current while it is in the list. The constructor builds
 * background, portrait, gauge and labels in one go, and the last step, showEventLable, decides
 * whether the card enters with an animation or simply stands there. A quest with a time limit also
 * gets a timer that redraws the countdown each second and takes the quest out of the list if it
 * ends unfinished. A tap leads to the quest's scene or to its details.
 */
#include "hud/menus/QuestPanelItem.h"

#include "data/codes/texts/Town.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "quest/model/QuestManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kColours = 4;
constexpr float kGap = 8;
constexpr Spot kStatusPlace = fromBottomRight(12, 25);

// Null means that the card gets no status label, so status_ has to be tested before each use.
const char* statusPicture(const THQuest& quest)
{
    if (quest.getStatus() == THQuest::Complete) return "gnv_lable_qusetComplete@2x.png";
    if (quest.getStatus() == THQuest::New) return "gnv_lable_qusetNew@2x.png";
    return quest.getQStatus() == THQuest::Running ? "gnv_lable_qusetProgress@2x.png" : nullptr;
}

void wiggle(Node* label)
{
    // Each nudge returns to where it began, so the label does not drift however long it runs. One
    // round is two nudges, 0.3 + 0.15 + 0.3 + 1.3 = 2.05 seconds.
    auto nudge = [](float pause) {
        return sequence({moveBy(0.2f, {8, 0}), moveBy(0.1f, {-8, 0}), delay(pause)});
    };
    label->runAction(forever(sequence({nudge(0.15f), nudge(1.3f)})));
}

ActionRef settle() { return easeBounceOut(scaleTo(0.5f, 1)); }

void addGlow(Node* background, Size portrait)
{
    Node* glow = place(background, "gnv_quest_eff@2x.png", {portrait.width / 2, portrait.height / 2},
                       Anchor::kMiddle, -1);
    if (!glow) return;
    glow->setOpacity(0);
    // The three half turns take 2.25 seconds and outlast the fade-in, so the glow is gone after
    // 2.35 seconds. It then removes itself, as nothing else keeps a pointer to it.
    glow->runAction(sequence({together({fadeIn(0.5f), repeat(rotateBy(0.75f, 180), 3)}), fadeOut(0.1f),
                              call({glow, [glow] { glow->removeFromParent(); }})}));
}

}  // namespace

QuestPanelItem::QuestPanelItem(int index, Ref<THQuest> quest) : quest_(std::move(quest))
{
    // The index has to be set first, since initBG picks the card's colour from it.
    setItemIndex(index);
    initBG();
}

QuestPanelItem::~QuestPanelItem() = default;

// The portrait, not the background, sets the size of the cell. The card with index 1 gets a second
// gap: with a portrait 80 high it takes 80 + 8 + 8 + 1 = 97, the others 89.
int QuestPanelItem::getBGContentSize(E_SCROLL_DIR direction)
{
    Size size = callIf(portrait_, &Node::getContentSize);
    if (direction == E_SCROLL_DIR::Horizontal) return int(size.width + kGap);
    return int(size.height + kGap + (getItemIndex() == 1 ? kGap : 0) + 1);
}

// ---------------------------------------------------------------- Building

void QuestPanelItem::initBG()
{
    // Colours repeat every four cards: index 4 gives 3 % 4 + 1 = 4, index 5 starts again at 1.
    int colour = (getItemIndex() - 1) % kColours + 1;
    background_ = picture(formatText("gnv_quest_bgTrack_0%d@2x.png", colour));
    if (!background_) return;
    Size size = background_->getContentSize();
    float lift = quest_->isEvent() ? kGap : 0;
    place(this, background_, {kGap + size.width / 2, lift + size.height / 2}, Anchor::kMiddle, 1);
    ScrollItem::initBG();

    auto face = picture(formatText("gnv_quest_npcThumb_%s@2x.png", quest_->getQuestNPC()));
    // A character without a picture of its own gets this common one.
    if (!face) face = picture("gnv_quest_npcThumb_700002@2x.png");
    portrait_ = place(background_.get(), face, {-7, 10}, Anchor::kBottomLeft, 2);
    addGauge(colour);
    // The label starts well to the left of the card. showEventLable then puts it in its place at
    // once, or showStatusBar slides it there.
    if (const char* name = statusPicture(*quest_))
        status_ = place(background_.get(), name, {-140, 20}, Anchor::kBottomLeft, 9);
    // The short delay brings up the first countdown almost at once instead of a second later.
    if (quest_->getIsTimeLimitQuest()) schedule(&QuestPanelItem::updateTimeLimit, 1, kForever, 0.001f);
    showEventLable();
}

// The gauge fills from the bottom.
void QuestPanelItem::addGauge(int colour)
{
    constexpr Point kAt{1, 15};
    if (!place(background_.get(), "gnv_quest_progress_bg@2x.png", kAt, Anchor::kBottomLeft, 3)) return;
    auto* fill = place(background_.get(), formatText("gnv_quest_progress_0%d@2x.png", colour), kAt,
                       Anchor::kBottomLeft, 4);
    if (!fill) return;
    Size size = fill->getContentSize();
    float progress = quest_->getProgress();
    // Progress above 1 counts as full, and zero or less leaves the gauge empty. For a picture 80
    // high, progress 0.25 gives height 20, and the part shown starts at 80 - 20 = 60, which is the
    // lowest quarter.
    float height = progress > 0 ? size.height * std::min(progress, 1.0f) : 0;
    fill->setTexturePart({0, size.height - height, size.width, height});
}

void QuestPanelItem::showEventLable()
{
    if (auto label = quest_->isEvent() ? picture("gnv_lable_event@2x.png") : nullptr) {
        Size size = label->getContentSize();
        eventLabel_ =
            place(background_.get(), label, {10 + size.width / 2, size.height / 2}, Anchor::kMiddle, 8);
    }
    // Reading and clearing the flag together makes the animation play once per change. Without the
    // clearing, every rebuilt list would play it again.
    bool announces = quest_->getNeedShowAni();
    quest_->setNeedShowAni(false);
    int status = quest_->getStatus();
    // The portrait is required because showAnimation takes the size of the glow from it.
    if (announces && portrait_ && (status == THQuest::New || status == THQuest::Complete))
        return showAnimation();
    if (!status_) return;
    status_->setPosition(kStatusPlace.on(background_.get()));
    wiggle(status_.get());
}

// The card of a new quest pops up, that of a finished quest jumps.
void QuestPanelItem::showAnimation()
{
    bool isNew = quest_->getStatus() == THQuest::New;
    if (isNew) {
        background_->setScale(0.2f);
        addGlow(background_.get(), portrait_->getContentSize());
    }
    // The status label sets off when the card is at its largest, after 0.25 seconds. The event
    // label below waits for the same 0.25 seconds, so a change to one time needs a change to the
    // other.
    background_->runAction(sequence(
        {easeSineIn(scaleTo(0.25f, 1.25f)), call({this, &QuestPanelItem::showStatusBar}), settle()}));
    if (!eventLabel_) return;
    if (isNew) eventLabel_->setOpacity(0);
    auto swell = isNew ? sequence({together({fadeIn(0.2f), easeSineIn(scaleTo(0.2f, 1.4f))}), delay(0.08f)})
                       : sequence({easeSineIn(scaleTo(0.16f, 1.3f)), delay(0.04f)});
    eventLabel_->runAction(sequence({delay(0.25f), swell, settle()}));
}

void QuestPanelItem::showStatusBar()
{
    Node* label = status_.get();
    if (!label) return;
    // The wiggle waits for the slide to end, as both move the label.
    label->runAction(sequence(
        {moveTo(0.4f, kStatusPlace.on(background_.get())), call({label, [label] { wiggle(label); }})}));
}

// ---------------------------------------------------------------- Time

void QuestPanelItem::updateTimeLimit()
{
    quest_->getRemainTime();
    // Seconds are added as they are, so the units count in seconds: 1 day, 2 hours, 3 minutes and
    // 4 seconds make 26 * 3600 + 180 + 4 = 93784.
    int64_t left = (quest_->getRemainDay() * int64_t{24} + quest_->getRemainHour()) * kHour +
                   quest_->getRemainMin() * kMinute + quest_->getRemainSec();
    bool urgent = left < kHour;
    std::string text = left > 0 ? largestUnitText(left) : localeText(Text::kEnded);
    // The label is replaced only when its text changes, and its colours are chosen at that same
    // moment.
    if (!countdown_ || countdown_->getString() != text) {
        discard(countdown_);
        countdown_ = addOutlinedLabel(background_.get(), text, {Anchor::kBottom, {}},
                                      {.size = 20,
                                       .width = 100,
                                       .align = Align::Centre,
                                       .color = urgent ? Ink::kCream : kWhite,
                                       .edge = urgent ? Color{153, 0, 0} : Color{32, 58, 121},
                                       .height = 24},
                                      Anchor::kBottom, 100);
    }
    // The notice appears between one minute and one hour before the end. limitNotice_ stops a
    // second one while the first is up, and the quest's own flag stops it afterwards, even on a
    // rebuilt card.
    if (urgent && left >= kMinute && !quest_->getIsShown() && !limitNotice_) showLimitLable();
    if (left > 0) return;

    quest_->setIsExpired(true);
    // The timer stops here, so the steps below run once per card.
    unschedule(&QuestPanelItem::updateTimeLimit);
    // What was done in time counts only once it is sent.
    if (!quest_->isQuestComplete()) userState()->fireAll();
    // Asked again because fireAll may have changed the answer. A completed quest stays in the
    // list.
    if (quest_->isQuestComplete()) return;
    questManager()->removeQuest(quest_->getQuestId());
    uiManager()->updateQuestStatus();
}

void QuestPanelItem::showLimitLable()
{
    limitNotice_ = place(background_.get(), "gnv_lable_qusetLimit@2x.png", fromBottomRight(12, -24),
                         Anchor::kBottomLeft, 9);
    if (!limitNotice_) return;
    // The flag is set only after the three seconds, so if the card is replaced sooner, the next
    // card can show the notice again.
    runAction(sequence({delay(3), call({this, [this] {
                                            limitNotice_->removeFromParent();
                                            quest_->setIsShown(true);
                                        }})}));
}

// ---------------------------------------------------------------- Tap

void QuestPanelItem::tapped()
{
    // It has ended, or was loaded anew, under the player's finger.
    if (questManager()->findQuest(quest_->getQuestId()) != quest_.get()) return;
    if (status_ && quest_->getStatus() == THQuest::Running) status_->removeFromParent();
    click();
    uiManager()->showToolBoxMode(false);
    // A scene that has not been shown yet goes before the details.
    if (quest_->hasScenes() && !quest_->getIsShowScene())
        uiManager()->openCinematicScene(quest_);
    else
        uiManager()->openQuestDetailView(quest_);
}
