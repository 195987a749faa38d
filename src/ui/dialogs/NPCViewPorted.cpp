/*
 * Shows the guide's dialogue: a character, a text and at most one answer button. showNPC picks the
 * name, picture and text box and leaves the building to the base class; alarmType is a shortcut
 * that derives character and text from a position. showDailyView instead puts a portrait beside a
 * view supplied by the caller. An answer, by button or by touch, ends in npcViewPortedClose.
 */
#include "ui/dialogs/NPCViewPorted.h"

#include "data/codes/texts/People.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "quest/cutscene/CinematicNPCView.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kAnswer = 100087;  // tag of the answer button

struct Guide {
    const char *id, *name;
};
const Guide& guideOf(NPC_TYPE npc)
{
    static constexpr Guide kGuides[] = {{"700002", Text::kLena},
                                        {"700003", Text::kOskar},
                                        {"700004", Text::kToby},
                                        {"700028", Text::kStationMaster},
                                        {"700023", Text::kMayor}};
    // Types 2 to 5 use entries 1 to 4, so type 3 gets "700004". Every other type falls back to the
    // first entry.
    return kGuides[npc >= 2 && npc <= 5 ? npc - 1 : 0];
}

// For each type of button: its picture and its distance below the panel's top.
struct Answer {
    const char* name;
    Spot at;
};
Answer answerOf(NPC_BTN_TYPE kind)
{
    switch (kind) {
        case NpcButton::kGo:
            return {"notifNpc_btnGoto", fromTop(34, 242)};
        case NpcButton::kUpgrade:
            return {"notifNpc_btnUpgrade", fromTop(34, 320)};
        case NpcButton::kNext:
            return {"questCutscene_labelNext@2x.png", fromTop(354, 350)};
        default:
            return {"notifNpc_btnOk", fromTop(34, 320)};
    }
}

}  // namespace

bool NPCViewPorted::init()
{
    if (!NPCSpeechView::init()) return false;
    dimmer_ = addDimmer(this);
    return true;
}

void NPCViewPorted::showNPC(NPC_TYPE npc, const std::string& text, NPC_BTN_TYPE button,
                            NPCViewDelegate* delegate)
{
    constexpr float kTextTop = 94, kGap = 8, kWithoutButton = 380;
    setDelegate(delegate);
    button_ = button;
    const Guide& guide = guideOf(npc);
    std::string name = localeText(guide.name);
    if (name.empty()) name = dataManager()->getDefineString(StartText::kLena);
    // Offsets from the top are negative, hence the minus sign. The text box ends 8 above the
    // button: for kGo that is 242 - 8 = 234, which leaves a height of 234 - 94 = 140. Without a
    // button it is 380 - 94 = 286.
    float bottom = button == NpcButton::kNone ? kWithoutButton : -answerOf(button).at.offset.y - kGap;
    speak({guide.id, npc, name}, {"notifNpc_item_bg@2x.png", text, 22, 334, bottom - kTextTop});
    // With kNone there is no button and a touch does nothing either, so the caller has to close
    // the dialogue.
    if (button != NpcButton::kNone) addButton();
}

void NPCViewPorted::addButton()
{
    Answer answer = answerOf(button_);
    Menu* menu = offer(makeButtons(panel(), this,
                                   {{.name = answer.name,
                                     .at = answer.at,
                                     .call = &NPCViewPorted::npcViewPortedClose,
                                     .tag = kAnswer,
                                     .sound = kSilent}}));
    menu->setTag(kAnswer);
    Node* item = menu->getChildByTag(kAnswer);
    if (item && button_ == NpcButton::kNext) item->runAction(repeat(fadeOut(0.5f), 100000));
    // Without a picture the button doesn't exist, and without the panel's picture it is off the screen. Then
    // any touch counts as an answer.
    if (!item || item->getContentSize().height <= 0 || panel()->getContentSize().height <= 0)
        button_ = NpcButton::kNext;
}

void NPCViewPorted::alarmType(int position, NPCViewDelegate* delegate)
{
    constexpr int kLast = 14, kFirstOfOthers = 7;
    // Positions 7 to 14 are shared out in pairs: 7 and 8 give type 2, 9 and 10 type 3, up to 13
    // and 14 for type 5. All others give type 1.
    NPC_TYPE npc = position >= kFirstOfOthers && position <= kLast ? 2 + (position - kFirstOfOthers) / 2 : 1;
    std::string text;
    // Position 7 reads text "6107". Outside 1 to 14 the text stays empty.
    if (position >= 1 && position <= kLast) text = localeText(std::to_string(6100 + position));
    showNPC(npc, text, NpcButton::kOk, delegate);
}

void NPCViewPorted::showDailyView(Ref<Layer> hosted, NPC_TYPE npc, bool stepsIn)
{
    hosts_ = true;
    setTouchEnabled(false);  // the hosted view handles its own touches
    Ref<CinematicNPCView> portrait = addPortrait(formatText("%i", npc + 700001), npc, {});
    // To step in, the portrait starts 50 beyond the left edge, at -350 for a width of 300, and
    // waits for showView. Otherwise it stands at once where the base class's slide would end.
    if (portrait)
        portrait->setPositionX(stepsIn ? -50 - portrait->getContentSize().width
                                       : UINode::getCenterPoint().x - 450);
    if (hosted) addChild(hosted);
}

void NPCViewPorted::setBGVisible(bool shown)
{
    if (dimmer_) dimmer_->setVisible(shown);
}

void NPCViewPorted::npcViewPortedClose()
{
    click();
    // A living delegate decides what happens after the answer, including whether the dialogue
    // closes. Only without one does the manager close it.
    if (auto delegate = delegate_.hold())
        delegate->npcBtnSelected();
    else
        uiManager()->closeNPC();
}

void NPCViewPorted::ccTouchEnded(Touch*)
{
    // Reads the stored type, which addButton may have changed to kNext. For other types only the
    // button itself answers.
    if (button_ == NpcButton::kNext) npcViewPortedClose();
}
