/*
 * Walks the running scene in drawing order and collects a message for each label with a missing or
 * unfinished text and for each question that a later full-screen picture hides. Each call of
 * faults() starts with an empty list and no open question, but the HUD places that once had a text
 * are kept between calls. A text that vanished is therefore found only by an object that saw it in
 * an earlier call.
 */
#include "kit/ScreenCheck.h"

#include <algorithm>
#include <regex>

#include "engine/core/Text.h"
#include "engine/scene/Director.h"
#include "engine/scene/Label.h"
#include "hud/menus/TownMenuLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/dialogs/NPCViewPorted.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace testkit {

std::string pictureOverScreen(const Node& node)
{
    const std::string picture = node.describe();
    if (picture.empty()) return {};
    const Size size = node.getContentSize(), window = Director::shared().getWinSize();
    // Minimum and maximum of both corners make a mirrored node count too; one unit of slack
    // absorbs rounding.
    const Point a = node.convertToWorldSpace({0, 0}), b = node.convertToWorldSpace({size.width, size.height});
    const bool covers = std::min(a.x, b.x) <= 1 && std::min(a.y, b.y) <= 1 &&
                        std::max(a.x, b.x) >= window.width - 1 && std::max(a.y, b.y) >= window.height - 1;
    return covers ? picture : std::string();
}

namespace {

bool isText(const Node& node) { return as<const Label>(&node) || as<const OutlinedLabel>(&node); }

// A placeholder that got no value, or the key of a text that nobody has written.
bool isUnfinished(const std::string& text)
{
    // Matches "%d", "%1.2f" or "%lld", but not "50%"; "ER001" matches only as a whole word, so
    // "ORDER001" doesn't.
    static const std::regex kUnfinished(R"(%(\d*\.?\d*l*[sdf@])|\b(ER|D)\d{3,4}\b)");
    return std::regex_search(text, kUnfinished);
}

std::string longestText(const Node& node)
{
    std::string longest = isText(node) ? node.describe() : std::string();
    for (auto& child : node.getChildren()) {
        if (std::string text = longestText(*child); text.size() > longest.size()) longest = text;
    }
    return longest;
}

}  // namespace

std::vector<std::string> ScreenCheck::faults()
{
    faults_.clear();
    question_.clear();
    look(Director::shared().getRunningScene(), "");
    return faults_;
}

// `place`: the node's way from the HUD, by pictures and positions; "" outside the HUD.
void ScreenCheck::look(Node* node, const std::string& place)
{
    if (!node || !node->isVisible()) return;
    const std::string shown = node->describe();
    const bool inHud = !place.empty() || as<TownMenuLayer>(node);
    std::string here;
    if (inHud) {
        const Point at = node->getPosition();
        // A label's own text stays out of the key, so that the place remains the same when the
        // text changes.
        here = formatText("%s/%s %d,%d", place, isText(*node) ? std::string() : shown, int(at.x), int(at.y));
    }
    if (isText(*node)) {
        if (isUnfinished(shown)) faults_.push_back(formatText("a label shows \"%s\"", shown));
        if (inHud && shown.empty() && written_.contains(here))
            faults_.push_back(formatText("no text in %s at %s", className(*node), here));
        // Countdowns and numbers may end with no text.
        if (inHud && !shown.empty() && shown.find_first_of("0123456789") == std::string::npos)
            written_.insert(here);
    }
    const bool asks = as<THAlertView>(node) || as<NPCViewPorted>(node);
    if (asks) question_.clear();  // the question below it follows when this one has been answered
    const std::string cover = pictureOverScreen(*node);
    // Taking the question out reports it once, however many pictures lie over it.
    if (!cover.empty() && !question_.empty())
        faults_.push_back(
            formatText("the question \"%s\" is hidden by %s", std::exchange(question_, {}), cover));
    for (auto& child : node->getChildren()) look(child, here);
    // Set only after the children, so the dialog's own backdrop can't count as hiding its
    // question.
    if (asks) question_ = longestText(*node);
}

}  // namespace testkit
