/*
 * Lets a character speak a text and offers one or two buttons, whose answer reaches the delegate
 * as true or false. The delegate is held weakly; once it has died, answers go nowhere.
 */
#include "ui/dialogs/localNPCAlarm.h"

#include "data/codes/texts/People.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "ui/kit/Shade.h"

void localNPCAlarm::showNPC(const std::string& text, localNPCAlarmDelegate* delegate, int kind)
{
    constexpr Spot kUpper = fromTop(34, 238), kLower = fromTop(34, 320);
    constexpr NPC_TYPE kReviewer = 5;
    // A single button at 320 leaves 218 for the text. The second one at 238 starts 82 higher,
    // which leaves 218 - 82 = 136.
    constexpr float kAboveBoth = 136, kAboveOne = 218;
    setDelegate(delegate);
    addShade(this);
    bool two = kind == kQuestion || kind == kReview;
    Speaker speaker = {"700002", Npc::kGuide, {}};
    if (kind == kReview)
        speaker = {"700023", kReviewer, localeText(Text::kMayor)};
    else
        speaker.name = dataManager()->getDefineString(StartText::kLena);
    speak(speaker, {"localNpc_item_bg@2x.png", text, 24, 348, two ? kAboveBoth : kAboveOne});

    if (!two) {
        offer(makeButtons(panel(), this, {{"notifNpc_btnOk", kLower, &localNPCAlarm::OnCancelSelected}}));
        return;
    }
    offer(makeButtons(panel(), this,
                      {{"notifNpc_btnClose", kLower, &localNPCAlarm::OnCancelSelected},
                       {kind == kReview ? "notifNpc_btnReview" : "notifNpc_btnOk", kUpper,
                        &localNPCAlarm::OnBtnSelected}}));
}

// Only passes the answer on and doesn't remove the view itself.
void localNPCAlarm::answer(bool yes)
{
    if (auto delegate = delegate_.hold()) delegate->npcBtnSelected(yes);
}
