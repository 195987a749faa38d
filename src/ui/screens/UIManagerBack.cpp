#include "engine/core/CallIf.h"
#include "engine/scene/Director.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "hud/menus/TownMenuLayer.h"
#include "hud/panels/ObjectWindow.h"
#include "hud/ring/ObjectMenuPanel.h"
#include "town/layers/TownPanelLayer.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/screens/UIManager.h"

namespace {

void askWhetherToQuit() { tovakCallbackJNIString("open_backkey_popup"); }

// The frontmost visible node that `isIt` accepts, among `node` and everything that lies in it.
template <class Test>
Node* frontmost(Node* node, const Test& isIt)
{
    if (!node || !node->isVisible()) return nullptr;
    auto children = node->getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (Node* found = frontmost(child->get(), isIt)) return found;
    }
    return isIt(node) ? node : nullptr;
}

}  // namespace

// The frontmost window that takes the back key, or panel outside that list.
Ref<Node> UIManager::front() const
{
    return frontmost(Director::shared().getRunningScene(), [this](Node* node) {
        Window kind = windows_.kindOf(node);
        return kind == Window::Count ? as<BackKeyPanel>(node) != nullptr : !ruleOf(kind).backKey.passesOn();
    });
}

void UIManager::pressBackKey(Node* front)
{
    Window kind = windows_.kindOf(front);
    if (kind == Window::Count)
        as<BackKeyPanel>(front)->backKey();
    else
        ruleOf(kind).backKey.press(*this);
}

void UIManager::closeViewBackKey()
{
    if (gameManager()->isTutorial()) return askWhetherToQuit();
    Ref<Node> front = this->front();
    if (front) {
        pressBackKey(front);
        if (as<THAlertView>(front)) afterAlert();
    } else if (!callIf(hud(), &TownMenuLayer::backKey)) {
        askWhetherToQuit();
    }
}

// An object's window closes together with the alert over it.
void UIManager::afterAlert()
{
    callIf(callIf(panels(), &TownPanelLayer::getObjectMenuPanel),
           &ObjectMenuPanel::backKeyAlertViewCloseState);
    if (Ref<Node> next = front(); as<ObjectWindow>(next)) pressBackKey(next);
}

Window UIManager::frontWindow() const
{
    // Footprints ask this whenever they are drawn, mostly while no window is open.
    if (!windows_.isAnyShown()) return Window::Count;
    Node* front = frontmost(Director::shared().getRunningScene(), [this](Node* node) {
        Window kind = windows_.kindOf(node);
        return kind != Window::Count && !ruleOf(kind).backKey.passesOn();
    });
    return front ? windows_.kindOf(front) : Window::Count;
}

int UIManager::getViewMode() const
{
    const Window window = frontWindow();
    if (panelMode_ != ViewMode::kNone && window == panelOver_) return panelMode_;
    return window == Window::Count ? ViewMode::kNone : ruleOf(window).viewMode;
}

void UIManager::setViewMode(int mode)
{
    panelMode_ = mode;
    panelOver_ = frontWindow();
}
