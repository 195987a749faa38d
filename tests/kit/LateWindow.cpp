/*
 * Notes the frame in which a window came into view, and reports one that opens soon after a reply
 * over another that was opened after the request and before the previous look.
 */
#include "kit/LateWindow.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/scene/Director.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace {

bool isNews(Window kind) { return ruleOf(kind).flags & kNews; }

}  // namespace

std::string LateWindow::look(long asked)
{
    if (asked > 0) {
        asked_ = asked;
        framesOfReply_ = kFramesToOpen;
    }
    const long now = Director::shared().frames(), before = std::exchange(lastLook_, now);
    // Taken before the countdown, so a reply covers four looks, its own included, unless the
    // player has acted in the last few.
    const bool isAnswer = framesOfReply_ > 0 && framesOfTap_ == 0;
    for (int* frames : {&framesOfReply_, &framesOfTap_}) *frames = std::max(0, *frames - 1);
    std::string found;
    for (int i = 0; i < int(Window::Count); ++i) {
        const auto kind = Window(i);
        const Node* window = uiManager()->getWindow(kind);
        if (!uiManager()->isShown(kind)) {  // a page behind a photo is still open
            openedAt_.erase(kind);
        } else if (window->isShown() && !openedAt_.contains(kind)) {
            openedAt_[kind] = now;
            if (!isAnswer || isNews(kind)) continue;
            for (auto& [other, opened] : openedAt_) {
                // With a request in frame 100 and the previous look in 129, a window opened in 115
                // counts, one opened in 129 not yet.
                const bool isNewer = opened > asked_ && opened < before && !isNews(other);
                // Kinds further on in the outer loop haven't been brought up to date in this pass,
                // so their entries may be stale.
                if (isNewer && uiManager()->isShown(other))
                    found = formatText("window %d opened over window %d", i, int(other));
            }
        }
    }
    return found;
}

}  // namespace testkit
