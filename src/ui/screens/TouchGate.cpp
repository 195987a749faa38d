/*
 * Decides from the scene tree and the window rules whether a touch may reach a handler. Two checks
 * climb from the handler through its parents; isBehindWindow() also asks isTownCovered(), which
 * runs through the window kinds.
 */
#include "ui/screens/TouchGate.h"

#include <algorithm>

#include "engine/core/CallIf.h"
#include "hud/menus/TownMenuLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/ModalView.h"
#include "ui/lists/Scrollable.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

// Windows without a parent are kept for later and don't count as open.
bool isTownCovered()
{
    for (int i = 0; i < int(Window::Count); ++i) {
        auto kind = static_cast<Window>(i);
        if (ruleOf(kind).flags & kTownOff && callIf(uiManager()->getWindow(kind), &Node::getParent))
            return true;
    }
    return false;
}

bool isUnseen(const Node& handler)
{
    for (const Node* above = &handler; above; above = above->getParent()) {
        // The nearest list or panel layer decides alone, even if another one lies further up.
        if (auto* list = as<const Scrollable>(above)) return list->passesBy();
        if (auto* panels = as<const TownPanelLayer>(above)) return !panels->takesTouches();
    }
    return false;
}

bool isBehindWindow(const Node& handler)
{
    auto* town = uiManager()->getTownScene();
    // Without a town the climb ends at the root, whose null parent equals the null town, so the
    // next test must check the town first.
    const Node* layer = &handler;
    while (layer && layer->getParent() != town) layer = layer->getParent();
    if (!town || !layer || (layer != town->getMnLayer() && layer != town->getPnLayer())) return false;
    if (isTownCovered()) return true;
    return town->getUiLayer() && std::ranges::any_of(town->getUiLayer()->getChildren(), [](auto& child) {
               return child->isVisible() && (as<BlockingLayer>(child) || as<THAlertView>(child));
           });
}
