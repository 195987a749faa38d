/*
 * Finds touches that went to something behind a full-screen picture. Before a touch is handed out,
 * the hook set by watch() notes which such pictures are visible; ccTouchesBegan() then marks the
 * fingers that came through to this listener. find() later walks the scene for what the finger
 * touched and for a noted picture drawn after it. It looks at the buttons as they are at that
 * moment, so it has to be called while the pressed one is still selected. Separately,
 * liesBehindWindow() tells from the scene alone whether a node's middle is covered.
 */
#include "kit/StrayTouch.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/input/Menu.h"
#include "engine/scene/Director.h"
#include "kit/ScreenCheck.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace testkit {

namespace {

constexpr const char* kDimmer = "Screen_Hide_Bg";

// Whether the node's children are windows, or whole layers of the town.
bool holdsWindows(const Node* node)
{
    auto* town = uiManager()->getTownScene();
    return node == Director::shared().getRunningScene() ||
           (town && (node == town || node == town->getUiLayer()));
}

bool takesTouches(const Node& node)
{
    auto* layer = as<const Layer>(&node);
    // A touch-enabled layer anywhere in the branch is enough, wherever it lies and even if it is
    // hidden.
    return (layer && layer->isTouchEnabled()) ||
           std::ranges::any_of(node.getChildren(), [](auto& child) { return takesTouches(*child); });
}

bool showsSomethingAt(const Node& node, Point at)
{
    if (!node.isVisible()) return false;
    // A transparent node or one without a picture doesn't count itself, but its children still
    // may.
    if (node.getOpacity() > 0 && !node.describe().empty() &&
        Rect({}, node.getContentSize()).contains(node.convertToNodeSpace(at)))
        return true;
    return std::ranges::any_of(node.getChildren(), [&](auto& child) { return showsSomethingAt(*child, at); });
}

bool covers(const Node& node, Point at)
{
    // A holder spans all the windows, so its children are asked one by one instead.
    if (holdsWindows(&node))
        return std::ranges::any_of(node.getChildren(), [&](auto& child) { return covers(*child, at); });
    return showsSomethingAt(node, at) && takesTouches(node);
}

}  // namespace

bool liesBehindWindow(const Node* node)
{
    const Size size = node->getContentSize();
    const Point middle = node->convertToWorldSpace({size.width / 2, size.height / 2});
    for (const Node* branch = node; const Node* parent = branch->getParent(); branch = parent) {
        if (!holdsWindows(parent)) continue;
        auto all = parent->getChildren();
        auto own = std::ranges::find_if(all, [=](auto& child) { return child == branch; });
        // Only later siblings are drawn over the branch: for the second of four children, the
        // third and fourth are asked. The branch is in its parent's list, so own + 1 is at most
        // the end.
        if (std::any_of(own + 1, all.end(), [=](auto& child) { return covers(*child, middle); })) return true;
    }
    return false;
}

void StrayTouch::watch()
{
    TouchDispatcher::shared().addMulti(this, 0);
    // Noted before anything reacts, so a window that the touch itself opens isn't among the
    // covers. The lambda keeps `this`, which must live as long as the hook can be called.
    TouchDispatcher::shared().hooks.beforeBegan = [this](Touch* touch) {
        Finger& finger = fingers_[touch->getID()] = {};
        findCovers(Director::shared().getRunningScene(), finger);
    };
}

void StrayTouch::ccTouchesBegan(const TouchSet& fingers)
{
    for (auto& touch : fingers) fingers_[touch->getID()].reachesTown = true;
}

void StrayTouch::findCovers(Node* node, Finger& finger)
{
    if (!node || !node->isVisible()) return;
    if (node->getOpacity() > 0 && !pictureOverScreen(*node).empty()) finger.covers.push_back(node);
    for (auto& child : node->getChildren()) findCovers(child, finger);
}

std::string StrayTouch::find(int finger)
{
    Node* touched = nullptr;
    // Removes the finger's record, so a second call for the same touch returns "".
    const auto landed = fingers_.extract(finger);
    if (!landed || landed.mapped().covers.empty()) return {};
    return findTouched(Director::shared().getRunningScene(), landed.mapped(),
                       TouchDispatcher::shared().takerOf(finger), touched);
}

// Goes through the scene in drawing order. What comes after something touched, and isn't part of it, lies
// over it.
std::string StrayTouch::findTouched(Node* node, const Finger& finger, const Node* taker, Node*& touched)
{
    if (!node || !node->isVisible()) return {};
    // Covers met before the touched node are drawn beneath it and don't matter.
    if (touched && std::ranges::count(finger.covers, node)) {
        const std::string name = touched->describe();
        return formatText("%s took a touch behind %s", name.empty() ? "the town" : name, node->describe());
    }
    auto* button = as<MenuItem>(node);
    // The parent must be the taker of this finger, as another finger may hold a different button
    // selected.
    const bool isPressed =
        button && button->isSelected() && node->getParent() == taker && !contains(node->describe(), kDimmer);
    const bool isTown = finger.reachesTown && as<TownFieldLayer>(node) && uiManager()->isTownTouchable();
    if (isPressed || isTown) {
        if (!touched) touched = node;
        // Its children are skipped, since its own pictures don't lie over it.
        return {};
    }
    for (auto& child : node->getChildren()) {
        if (std::string found = findTouched(child, finger, taker, touched); !found.empty()) return found;
    }
    return {};
}

}  // namespace testkit
