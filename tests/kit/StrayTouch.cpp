#include "kit/StrayTouch.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/input/Menu.h"
#include "engine/scene/Director.h"
#include "town/layers/TownFieldLayer.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace {

constexpr const char* kDimmer = "Screen_Hide_Bg";

bool coversScreen(const Node& node)
{
    if (node.getOpacity() == 0 || node.describe().empty()) return false;
    const Size size = node.getContentSize(), window = Director::shared().getWinSize();
    const Point a = node.convertToWorldSpace({0, 0}), b = node.convertToWorldSpace({size.width, size.height});
    return std::min(a.x, b.x) <= 1 && std::min(a.y, b.y) <= 1 && std::max(a.x, b.x) >= window.width - 1 &&
           std::max(a.y, b.y) >= window.height - 1;
}

}  // namespace

void StrayTouch::watch()
{
    TouchDispatcher::shared().addMulti(this, 0);
    TouchDispatcher::shared().hooks.beforeBegan = [this](Touch*) {
        covers_.clear();
        townHears_ = false;
        findCovers(Director::shared().getRunningScene());
    };
}

void StrayTouch::findCovers(Node* node)
{
    if (!node || !node->isVisible()) return;
    if (coversScreen(*node)) covers_.push_back(node);
    for (auto& child : node->getChildren()) findCovers(child);
}

std::string StrayTouch::find()
{
    Node* touched = nullptr;
    return covers_.empty() ? std::string() : findTouched(Director::shared().getRunningScene(), touched);
}

// Goes through the scene in drawing order. What comes after something touched, and isn't part of it, lies
// over it.
std::string StrayTouch::findTouched(Node* node, Node*& touched) const
{
    if (!node || !node->isVisible()) return {};
    if (touched && std::ranges::count(covers_, node)) {
        const std::string name = touched->describe();
        return formatText("%s took a touch behind %s", name.empty() ? "the town" : name, node->describe());
    }
    auto* button = as<MenuItem>(node);
    const bool isPressed = button && button->isSelected() && !contains(node->describe(), kDimmer);
    const bool isTown = townHears_ && as<TownFieldLayer>(node) && uiManager()->isTownTouchable();
    if (isPressed || isTown) {
        if (!touched) touched = node;
        return {};
    }
    for (auto& child : node->getChildren()) {
        if (std::string found = findTouched(child, touched); !found.empty()) return found;
    }
    return {};
}

}  // namespace testkit
