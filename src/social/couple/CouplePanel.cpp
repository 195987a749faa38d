/*
 * Builds the frame of the couple windows. The stats variant adds its dimmer first and then goes
 * through the common function, so both kinds get the same title and close button.
 */
#include "social/couple/CouplePanel.h"

#include "ui/kit/UINode.h"
#include "ui/parts/PlayerInfo.h"

Node* addCouplePanel(Node* window, const std::string& picture, std::function<void()> close)
{
    window->setContentSize(UINode::getRealWinsize());
    Node* panel = place(window, pictureOrBlank(picture), fromMiddle(0, -24), Anchor::kMiddle);
    place(panel, "couple_title@2x.png", {Anchor::kTop, {0, -10}}, Anchor::kBottom);
    addCloseButton(
        panel, window, fromTopRight(0, 6), [close] { close(); }, Anchor::kBottomRight, 1000);
    // Callers put their content on the returned panel, so their positions count from its edges and
    // not from the screen's.
    return panel;
}

Node* addCoupleStatsPanel(Node* window, const std::string& heading, float fontSize,
                          std::function<void()> close)
{
    addDimmer(window);
    Node* panel = addCouplePanel(window, "couple_stats_bg@2x.png", std::move(close));
    addCutLabel(panel, heading, 1, fromTop(30, 28), {fontSize, 752});
    return panel;
}
