/*
 * Shows a character's portrait and lays a second picture over it, which setGray fades in and out.
 * initWithNPCId has to run first, because it creates that overlay.
 */
#include "quest/cutscene/CinematicNPCView.h"

#include "ui/kit/Kit.h"

CinematicNPCView* CinematicNPCView::addToWindow(Node* panel, const std::string& id, Point at)
{
    auto portrait = node();
    portrait->initWithNPCId(id, false);
    portrait->setScale(0.8f);
    portrait->eyeAnimationStart();
    return place(panel, portrait, at, Anchor::kBottomLeft);
}

void CinematicNPCView::initWithNPCId(const std::string& id, bool mirrored, float featureFactor, NPC_TYPE type)
{
    type_ = type;
    if (id.empty()) return;
    // The id comes from the server, so only its number may become part of a file name.
    int number = toInt(id);
    // Unmirrored and with factor 2, the face starts at x = 118 and y = 640 - 118 = 522, counted
    // from the bottom.
    Point face{(mirrored ? 58.0f : 59.0f) * featureFactor, 640 - 59 * featureFactor};
    showFigure(formatText("quest_npc_%d_D@2x.png", number),
               {formatText("quest_npc_%d", number), face, Anchor::kTopLeft}, mirrored);
    shade_ = place(this, formatText("quest_npc_%d_S@2x.png", number), {0, 0}, Anchor::kBottomLeft);
    if (!shade_) return;
    // Stays invisible until setGray(true), and is flipped like the body so that the two match.
    shade_->setOpacity(0);
    shade_->setFlipX(mirrored);
}

void CinematicNPCView::setGray(bool gray)
{
    constexpr float kFade = 0.2f;
    // Repeating the present state leaves a running fade alone.
    if (std::exchange(gray_, gray) == gray || !shade_) return;
    shade_->stopAllActions();
    shade_->runAction(gray ? fadeIn(kFade) : fadeOut(kFade));
}
