#pragma once

#include <span>

#include "data/Util.h"
#include "engine/Menu.h"

// The small operations that windows consist of. A window opens with the table of what it shows:
//
//     place(panel(), {{"option_title@2x.png", fromMiddle(0, 280)},
//                     {"option_titleBgm@2x.png", fromTop(54, 46)}});
//     write(panel(), localeText("0291", version), fromTop(83, 263), {.size = 18, .width = 200});
//     addButtons(panel(), this,
//                {{"C_btnClose", fromTopRight(40, -52), &OptionView::doClose},
//                 {"option_btnLang", fromTop(48, 388), &OptionView::languageSetting}});
//
// Most windows are a ModalView; a small panel over one of them is a Popover. Tabs: TabBar. Lists: addList.
// Questions: THAlertView::ask. A player's picture: Avatar. What is left of a time: Countdown.
//
// What is placed belongs to its parent. The pointer that comes back is for setting more, and null when the
// picture is missing.

namespace Ink {
inline constexpr Color kBrown{84, 56, 66}, kCream{255, 235, 142}, kRed{170, 0, 0};
}

namespace Anchor {
inline constexpr Point kTopLeft{0, 1}, kTop{0.5f, 1}, kTopRight{1, 1};
inline constexpr Point kLeft{0, 0.5f}, kMiddle{0.5f, 0.5f}, kRight{1, 0.5f};
inline constexpr Point kBottomLeft{0, 0}, kBottom{0.5f, 0}, kBottomRight{1, 0};
}  // namespace Anchor

// A place on a node: {x, y} from its lower left corner, or the way from another one.
struct Spot {
    constexpr Spot(float x, float y) : way{x, y} {}
    constexpr Spot(Point way) : way(way) {}
    constexpr Spot(Point corner, Point way) : corner(corner), way(way) {}
    Point on(const Node* node) const;

    Point corner = Anchor::kBottomLeft, way;
};
constexpr Spot fromTop(float right, float down) { return {Anchor::kTopLeft, {right, -down}}; }
constexpr Spot fromTopRight(float left, float down) { return {Anchor::kTopRight, {-left, -down}}; }
constexpr Spot fromBottomRight(float left, float up) { return {Anchor::kBottomRight, {-left, up}}; }
constexpr Spot fromMiddle(float right, float up) { return {Anchor::kMiddle, {right, up}}; }

// ---------------------------------------------------------------- Pictures

// Where a picture lies: among the game's files, where a language or an update may have its own, else in the
// app.
std::string pictureFile(const std::string& name);
Ref<Sprite> picture(const std::string& name);      // null when there is none
Ref<Sprite> greyPicture(const std::string& name);  // a copy without colours: what can't be used now

template <class T>
T* place(Node* parent, Ref<T> node, Spot at, Point anchor = Anchor::kTopLeft, int z = 0)
{
    if (!parent || !node) return nullptr;
    node->setAnchorPoint(anchor);
    node->setPosition(at.on(parent));
    parent->addChild(node, z);
    return node;
}
Sprite* place(Node* parent, const std::string& name, Spot at, Point anchor = Anchor::kTopLeft, int z = 0);

struct Picture {
    std::string name;
    Spot at;
    Point anchor = Anchor::kTopLeft;
    int z = 0;
};
void placeAll(Node* parent, std::span<const Picture> pictures);
template <size_t N>
void place(Node* parent, const Picture (&pictures)[N])
{
    placeAll(parent, pictures);
}

// Both keep its shape.
void shrinkInto(Node* node, Size box);  // a node that fits stays as it is
void fitInto(Node* node, Size box);     // its longer side becomes as long as the box's

// ---------------------------------------------------------------- Texts

// A text of the game's language with its values filled in.
std::string localeText(const std::string& key);
template <class... Values>
std::string localeText(const std::string& key, const Values&... values)
{
    return format(localeText(key), values...);
}

// A name that is longer than this is cut one short of it and ends in "...".
std::string shortName(const std::string& name, int longest);

struct Writing {
    float size = 24;
    float width = 0;  // 0: one line
    Align align = Align::Left;
    Color color = Ink::kBrown;
    float height = 0;  // above 0: the letters shrink until the text fits into width and height
};
Label* write(Node* parent, const std::string& text, Spot at, const Writing& look = {},
             Point anchor = Anchor::kTopLeft, int z = 0);

struct Outlined {
    float size = 24;
    float width = 0;
    Align align = Align::Left;
    Color color = kWhite;
    Color edge = Ink::kBrown;
    float edgeWidth = 2;
    float height = 0;
};

// A text with an edge. Its own size is larger than the text's by the edge.
class OutlinedLabel : public Sprite {
public:
    using Sprite::init;
    bool init(const std::string& text, const Outlined& look = {});
    const std::string& getString() const { return text_; }
    void setString(const std::string& text);
    std::string describe() const override { return text_; }

private:
    void paint();

    std::string text_;
    Outlined look_;
};
OutlinedLabel* writeOutlined(Node* parent, const std::string& text, Spot at, const Outlined& look = {},
                             Point anchor = Anchor::kTopLeft, int z = 0);

// An icon and what there is of it, beside it.
Label* addValue(Node* parent, UI_ICON_TYPE icon, const std::string& value, Spot at, const Writing& look = {});

// ---------------------------------------------------------------- Buttons

// An operation of the window that a button belongs to. It may take the button that was pressed, or whether a
// switch is on now.
class Press {
public:
    constexpr Press() = default;
    template <class T>
    constexpr Press(void (T::*call)()) : plain_(static_cast<void (Object::*)()>(call))
    {}
    template <class T>
    constexpr Press(void (T::*call)(Node*)) : withItem_(static_cast<void (Object::*)(Node*)>(call))
    {}
    template <class T>
    constexpr Press(void (T::*call)(bool)) : withState_(static_cast<void (Object::*)(bool)>(call))
    {}
    ItemCall of(Object* window) const;

private:
    void (Object::*plain_)() = nullptr;
    void (Object::*withItem_)(Node*) = nullptr;
    void (Object::*withState_)(bool) = nullptr;
};

// "C_btnClose" shows "C_btnClose_D@2x.png", pressed "C_btnClose_P@2x.png" and disabled "C_btnClose_X@2x.png",
// as far as they are there. Pictures that are named otherwise hold a "%s" where the letter stands. A whole
// file name is the one picture for every state.
struct Button {
    std::string name;
    Spot at;
    Press call = {};
    int tag = kNoTag;
    Point anchor = Anchor::kTopLeft;
    bool grey = false;         // looks disabled and yet answers, to tell why
    bool greyWhenOff = false;  // instead of a picture of its own for that
};
Ref<ImageItem> makeButton(const std::string& name, ItemCall call, bool grey = false);
ImageItem* addButton(Node* parent, Object* window, const Button& button, int z = 0);
std::vector<Ref<MenuItem>> makeButtons(Node* parent, Object* window, std::span<const Button> buttons);
Menu* addAllButtons(Node* parent, Object* window, std::span<const Button> buttons, int z = 0);
template <size_t N>
Menu* addButtons(Node* parent, Object* window, const Button (&buttons)[N], int z = 0)
{
    return addAllButtons(parent, window, buttons, z);
}

// A switch: two buttons that take turns.
struct Toggle {
    std::string on, off;
    Spot at;
    Press call = {};
    bool isOn = true;
    int tag = kNoTag;
    Point anchor = Anchor::kTopLeft;
};
ToggleItem* addToggle(Node* parent, Object* window, const Toggle& toggle, int z = 0);

// How many of something: a slider between two values. Its call may take it; the first value calls nothing.
struct Amount {
    float least, most, value;
};
Slider* addSlider(Node* parent, Object* window, Spot middle, Amount amount, Press call, int z = 0);

void click();  // the sound of a button

// ---------------------------------------------------------------- Screen

// Dims the whole screen below it and catches its touches. Its parent's origin is the screen's lower left
// corner.
Menu* addDimmer(Node* parent, int z = -1);

// The node and all that hangs on it appear, each up to the opacity that it has, or vanish.
void fadeInAll(Node* node, float seconds);
void fadeOutAll(Node* node, float seconds);
