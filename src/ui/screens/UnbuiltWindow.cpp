/*
 * Builds a modal panel with just a centred title and a close button, and cancels the scale of its
 * parents so that it looks equally large everywhere. init adds the parts, onEnter fits the panel
 * to the screen, and close passes control to the callback given at construction.
 */
#include "ui/screens/UnbuiltWindow.h"

#include "ui/kit/UINode.h"

// Wraps a UIManager method that takes a flag; the flag is always false here.
UnbuiltWindow::UnbuiltWindow(std::string title, void (UIManager::*close)(bool))
    : UnbuiltWindow(std::move(title), [close](UIManager& ui) { (ui.*close)(false); })
{}

bool UnbuiltWindow::init()
{
    if (!ModalView::init("notifSelect_item_bg@2x.png")) return false;
    addLabel(panel(), title_, fromMiddle(0, 0), {.size = 32, .width = 360, .align = Align::Centre},
             Anchor::kMiddle);
    addButton(panel(), this, {"C_btnClose", fromTopRight(50, -20), &UnbuiltWindow::close});
    return true;
}

// In the middle of the screen and of the same size, wherever it was placed.
void UnbuiltWindow::onEnter()
{
    ModalView::onEnter();
    Size screen = UINode::getWinsize();
    float unit = worldTransform().a * UINode::UI_CONTENT_SCALE_FACTOR();
    // With a world scale of 0.25 and a factor of 2, `unit` is 0.5 and the panel gets scale 2. The
    // check avoids a division by zero.
    if (unit > 0) panel()->setScale(1 / unit);
    panel()->setPosition(convertToNodeSpace({screen.width / 2, screen.height / 2}));
}

void UnbuiltWindow::close()
{
    if (close_) close_(*uiManager());
}

void UnbuiltWindow::showOnUILayer(int z) { uiManager()->addUIChild(this, z); }
void UnbuiltWindow::showOnUILayer(int z, int tag) { uiManager()->addUIChild(this, z, tag); }
