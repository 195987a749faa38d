#pragma once

#include <span>

#include "data/util/Util.h"
#include "ui/kit/Buttons.h"

// The small operations that windows consist of. A window opens with the table of what it shows:
//
//     place(panel(), {{"option_title@2x.png", fromMiddle(0, 280)},
//                     {"option_titleBgm@2x.png", fromTop(54, 46)}});
//     addLabel(panel(), localeText(Text::kVersion, version), fromTop(83, 263), {.size = 18});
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
inline constexpr Color kShort{150, 0, 0}, kGain{0, 121, 21};  // what the player lacks, and gets
inline constexpr Color kCashPrice{0, 94, 2}, kAmount{32, 110, 30};
inline constexpr Color kGreen{0, 110, 5}, kDarkGreen{0, 69, 11}, kPaleGreen{207, 245, 152},
    kClock{255, 238, 125};
// The edges of outlined texts
inline constexpr Color kMetEdge{18, 110, 0}, kOliveEdge{38, 93, 0}, kBlueEdge{49, 85, 174};
inline constexpr Color kWarningEdge{178, 52, 52}, kUrgentEdge{163, 0, 0};
}  // namespace Ink

// ---------------------------------------------------------------- Pictures

// Where a picture lies: among the game's files, where a language or an update may have its own, else in the
// app.
std::string pictureFile(const std::string& name);
Ref<Sprite> picture(const std::string& name);  // null when there is none
// For what others are placed on: without its file, a sprite of no size.
Ref<Sprite> pictureOrBlank(const std::string& name);
Ref<Sprite> greyPicture(const std::string& name);  // a copy without colours: what can't be used now
Size pictureSize(const std::string& name);         // empty when there is none
// Grown to a size by stretching only its centre. Without its file, a plain node of that size.
Ref<Node> slicedPicture(const std::string& name, Size size, std::optional<Rect> centre = {});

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

void discard(Node* node);  // takes it off its parent; null is fine

// Both keep its shape.
void shrinkInto(Node* node, Size box);  // a node that fits stays as it is
void fitInto(Node* node, Size box);     // its longer side becomes as long as the box's
void stretchTo(Node* node, Size size);  // width and height separately

// A fading edge of a list, stretched to a width, and hidden until the list has more beyond it. Never null.
Sprite* addShade(Node* parent, const std::string& name, Spot lowerLeft, float width, int z);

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

std::string countUpTo(int64_t count, int most);  // "999+" for more than 999

struct LabelStyle {
    float size = 24;
    float width = 0;  // 0: one line
    Align align = Align::Left;
    Color color = Ink::kBrown;
    float height = 0;  // above 0: the letters shrink until the text fits into width and height
};
Label* addLabel(Node* parent, const std::string& text, Spot at, const LabelStyle& look = {},
                Point anchor = Anchor::kTopLeft, int z = 0);

struct OutlineStyle {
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
    bool init(const std::string& text, const OutlineStyle& look = {});
    const std::string& getString() const { return text_; }
    void setString(const std::string& text);
    std::string describe() const override { return text_; }

private:
    void paint();

    std::string text_;
    OutlineStyle look_;
};
OutlinedLabel* addOutlinedLabel(Node* parent, const std::string& text, Spot at, const OutlineStyle& look = {},
                                Point anchor = Anchor::kTopLeft, int z = 0);

// A caption in the middle of a button, shrunk to fit it.
OutlinedLabel* addCaption(Node* button, const std::string& text, OutlineStyle look = {}, Point offset = {});
// A small picture on a button's corner, with a count or a word on it when `text` isn't empty.
Sprite* addBadge(Node* button, const std::string& name, Spot middle, const std::string& text = {});

// An icon and an amount beside it.
Label* addValue(Node* parent, UI_ICON_TYPE icon, const std::string& value, Spot at,
                const LabelStyle& look = {});

// ---------------------------------------------------------------- Screen

// Dims the whole screen below it and catches its touches. Its parent's origin is the screen's lower left
// corner.
Menu* addDimmer(Node* parent, int z = -1, ItemCall tapped = {});

// The node and all that hangs on it appear, each up to the opacity that it has, or vanish.
void fadeInAll(Node* node, float seconds);
void fadeOutAll(Node* node, float seconds);
