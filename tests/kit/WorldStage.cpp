/*
 * Plays the game as a user would: it finds nodes by their text or picture, touches them and lets
 * frames pass. down(), move() and up() only hand the touch to fingers_, and the next frame
 * delivers it before the scene steps, so tap() and drag() run frames between them. Game time moves
 * by the length of each frame and doesn't depend on how long the frame takes to compute. begin()
 * and end() both reset the stage, which keeps hooks and music from reaching the next test.
 */
#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/core/Notifications.h"
#include "engine/graphics/Renderer.h"
#include "engine/input/Menu.h"
#include "engine/input/TextField.h"
#include "engine/input/WindowStack.h"
#include "engine/io/Audio.h"
#include "engine/scene/Director.h"
#include "kit/Game.h"
#include "ui/kit/IndicatorView.h"

namespace testkit {

using namespace engine;

namespace {

void forgetStage()
{
    Director::renew();
    Notifications::clear();
    Menu::hooks() = {};
    Slider::mayMove() = {};
    Audio::shared().stopMusic();
    // The result is dropped, as the call is only there to empty the record.
    Audio::shared().takeRecord();
}

Point middleInView(Node* node)
{
    Size size = node->getContentSize();
    Point at = node->convertToWorldSpace({size.width / 2, size.height / 2});
    return {at.x, Director::shared().getWinSize().height - at.y};
}

// Whether a picture or text goes by this name: a picture by its file name, with or without the extension, a
// text by its own words. Pictures that are made of a text are named "text_label_size_alignment".
bool goesBy(const std::string& shown, const std::string& name)
{
    if (shown == name || shown.substr(0, shown.find("_label_")) == name) return true;
    std::string file = shown.substr(shown.rfind('/') + 1);
    return file == name || file.substr(0, file.find_first_of("@.")) == name;
}

// Whether a picture or text contains this name. A number must be a word of its own, because its digits are
// also part of larger numbers and of many file names.
bool holds(const std::string& shown, const std::string& name)
{
    const bool isNumber = name.find_first_not_of("0123456789") == std::string::npos;
    // The added spaces let a number match at either end, too: "12" is found in "Level 12", but "1"
    // isn't.
    return isNumber ? contains(" " + shown + " ", " " + name + " ") : contains(shown, name);
}

// Whether the node's window still blocks all touches.
bool isJustOpening(const Node* node)
{
    // Climbs from the node to the window stack and looks for an indicator among the children at
    // each level.
    for (; node && !as<const WindowStack>(node); node = node->getParent()) {
        for (auto& child : node->getChildren()) {
            if (as<IndicatorView>(child)) return true;
        }
    }
    return false;
}

bool isInWindow(Node* node) { return Rect({}, Director::shared().getWinSize()).contains(middleInView(node)); }

// Searches from the front to the back for a node that goes by this name. `holder` becomes the first node
// whose text only contains the name.
Node* frontmost(Node* node, const std::string& name, Node*& holder)
{
    // A hidden or flattened node hides its children as well, so the whole branch is left out.
    if (!node->isVisible() || node->getScaleX() == 0) return nullptr;
    auto children = node->getChildren();
    // Children with a negative z-order lie behind their parent. The search takes the others from
    // the last to the first, then the node itself, then those behind; this needs the children
    // sorted by z-order.
    auto behind = std::ranges::find_if(children, [](auto& child) { return child->getZOrder() >= 0; });
    for (auto child = children.end(); child != behind;) {
        if (auto* found = frontmost(*--child, name, holder)) return found;
    }
    // A node whose middle is outside the window doesn't count, but its children are still
    // searched.
    if (std::string shown = node->describe(); contains(shown, name) && isInWindow(node)) {
        if (goesBy(shown, name)) return node;
        // The search goes on after this, so an exact "OK" farther back wins over "OK, thanks" in
        // front.
        if (!holder && holds(shown, name)) holder = node;
    }
    for (auto child = behind; child != children.begin();) {
        if (auto* found = frontmost(*--child, name, holder)) return found;
    }
    return nullptr;
}

// Of a menu the pressed item, with its picture or text.
std::string describeTaker(const Node* node)
{
    if (!node) return {};
    for (auto& child : node->getChildren()) {
        // Descends into the selected item, so the result names the item and not the menu around
        // it.
        if (auto* item = as<MenuItem>(child); item && item->isSelected()) return describeTaker(item);
    }
    std::string shown = node->describe();
    for (auto& child : node->getChildren()) {
        // An item without a description of its own takes the first one that its children offer.
        if (shown.empty() && as<const MenuItem>(node)) shown = child->describe();
    }
    return className(*node) + (shown.empty() ? "" : " \"" + shown + "\"");
}

}  // namespace

void World::begin(Size window)
{
    forgetStage();
    Director::shared().setWinSize(window);
}

void World::end()
{
    fingers_.forget();
    forgetStage();
}

void World::step(float seconds)
{
    const float length = 1 / static_cast<float>(frameRate_);
    // The 0.01 keeps a rounding error from losing a frame. At 60 frames per second, 0.51 s gives
    // 30 whole frames and one of 0.01 s; a rest below a fiftieth of a frame is dropped.
    int whole = static_cast<int>(seconds / length + 0.01f);
    frames(whole);
    if (float rest = seconds - static_cast<float>(whole) * length; rest > length / 50) frame(rest);
}

void World::frames(int count)
{
    for (int i = 0; i < count; ++i) frame(1.0 / frameRate_);
}

bool World::waitFor(const std::function<bool()>& it)
{
    using namespace std::chrono;
    auto latest = steady_clock::now() + minutes(10);  // a hang: no machine is that slow
    while (!it()) {
        if (steady_clock::now() > latest) return false;
        // The pause gives other threads real time to work, while the game moves on by one frame
        // per check.
        std::this_thread::sleep_for(milliseconds(1));
        frames(1);
    }
    return true;
}

void World::frame(double seconds)
{
    // The clock moves first, so touches and scene already see the time of this frame.
    passed_ += seconds;
    beforeFrame();
    fingers_.deliver();
    Director::shared().step(static_cast<float>(seconds));
}

void World::tap(float x, float y)
{
    down(0, x, y);
    frames(1);
    // Asked while the finger is down, after the frame that delivered the touch.
    tapTaker_ = describeTaker(TouchDispatcher::shared().takerOf(0));
    up(0, x, y);
    frames(1);
}

bool World::tap(const std::string& textOrPicture)
{
    const Ref<Node> node = find(textOrPicture);
    if (!node || isCovered(node)) return false;
    // Waits while the window still blocks touches, but for no more than one second of frames.
    for (int frame = 0; frame < frameRate_ && isJustOpening(node); ++frame) frames(1);
    // Measured after the wait, because the node may have moved in those frames.
    Point at = middleInView(node);
    tap(at.x, at.y);
    return true;
}

void World::down(int finger, float x, float y) { fingers_.down(finger, {x, y}); }

void World::move(int finger, float x, float y) { fingers_.move(finger, {x, y}); }

void World::up(int finger, float x, float y)
{
    // Runs while the finger still lies on the screen, before the lift is queued.
    beforeLifting(finger);
    fingers_.up(finger, {x, y});
}

void World::drag(float fromX, float fromY, float toX, float toY, float seconds)
{
    down(0, fromX, fromY);
    frames(1);
    // At least one step, even for 0 seconds. At 60 frames per second, 0.1 s gives 6 steps, so a
    // way of 60 pixels moves 10 per frame, and the last step lands on the target.
    int steps = std::max(1, static_cast<int>(seconds * static_cast<float>(frameRate_) + 0.5f));
    for (int i = 1; i <= steps; ++i) {
        float part = static_cast<float>(i) / static_cast<float>(steps);
        move(0, fromX + (toX - fromX) * part, fromY + (toY - fromY) * part);
        frames(1);
    }
    up(0, toX, toY);
    frames(1);
}

void World::back()
{
    // Touches that still wait were made before the key, so they have to arrive before it.
    fingers_.deliver();
    backKey();
}

void World::backKey() { Director::shared().backKey(); }

bool World::type(const std::string& text)
{
    TextField* field = TextField::focused();
    if (!field) return false;
    // Backspaces at the start of the text delete characters: two of them and then "ab" delete two
    // and insert "ab". If the text has nothing else, find_first_not_of gives npos, and min turns
    // it into the full length.
    const size_t erased = std::min(text.find_first_not_of('\b'), text.size());
    for (size_t i = 0; i < erased; ++i) field->deleteBackward();
    field->insertText(text.substr(erased));
    return true;
}

Node* World::find(const std::string& textOrPicture) const
{
    Node* scene = Director::shared().getRunningScene();
    // An empty text is refused, because every description contains it.
    if (!scene || textOrPicture.empty()) return nullptr;
    Node* holder = nullptr;
    Node* found = frontmost(scene, textOrPicture, holder);
    return found ? found : holder;
}

std::string World::tree() const { return Director::shared().printTree(); }

bool World::shot(const std::string& file) const
{
    auto picture = drawWindow();
    return picture && picture->save(file);
}

std::vector<std::string> World::sounds() const { return Audio::shared().takeRecord(); }

}  // namespace testkit
