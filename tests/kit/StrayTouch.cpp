#include "kit/StrayTouch.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/input/Menu.h"
#include "engine/scene/Director.h"
#include "kit/ScreenCheck.h"
#include "town/layers/TownFieldLayer.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace {

constexpr const char* kDimmer = "Screen_Hide_Bg";

}  // namespace

void StrayTouch::watch()
{
    TouchDispatcher::shared().addMulti(this, 0);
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
    if (touched && std::ranges::count(finger.covers, node)) {
        const std::string name = touched->describe();
        return formatText("%s took a touch behind %s", name.empty() ? "the town" : name, node->describe());
    }
    auto* button = as<MenuItem>(node);
    const bool isPressed =
        button && button->isSelected() && node->getParent() == taker && !contains(node->describe(), kDimmer);
    const bool isTown = finger.reachesTown && as<TownFieldLayer>(node) && uiManager()->isTownTouchable();
    if (isPressed || isTown) {
        if (!touched) touched = node;
        return {};
    }
    for (auto& child : node->getChildren()) {
        if (std::string found = findTouched(child, finger, taker, touched); !found.empty()) return found;
    }
    return {};
}

}  // namespace testkit
