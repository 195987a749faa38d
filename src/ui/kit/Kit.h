#pragma once

#include <span>

#include "data/util/Util.h"
#include "ui/kit/Buttons.h"

// The functions that windows are built with. The source file of a window begins with a table of its parts:
//
//     place(panel(), {{"option_title@2x.png", fromMiddle(0, 280)},
//                     {"option_titleBgm@2x.png", fromTop(54, 46)}});
//     addLabel(panel(), localeText(Text::kVersion, version), fromTop(83, 263), {.size = 18});
//     addButtons(panel(), this,
//                {{"C_btnClose", fromTopRight(40, -52), &OptionView::doClose},
//                 {"option_btnLang", fromTop(48, 388), &OptionView::languageSetting}});
//
// Most windows are a ModalView; a small panel over one of them is a Popover. Tabs: TabBar. Lists: addList.
// Questions: THAlertView::ask. A player's picture: Avatar. Remaining times: Countdown.
//
// The parent owns the nodes that are placed on it. The functions return a pointer for further settings, or
// null if the picture is missing.

namespace Ink {
inline constexpr Color kBrown{84, 56, 66}, kCream{255, 235, 142}, kRed{170, 0, 0};
// Text colours for a price that the player can't pay, and for a gain.
inline constexpr Color kShort{150, 0, 0}, kGain{0, 121, 21};
inline constexpr Color kCashPrice{0, 94, 2}, kAmount{32, 110, 30};
inline constexpr Color kGreen{0, 110, 5}, kDarkGreen{0, 69, 11}, kPaleGreen{207, 245, 152},
    kClock{255, 238, 125};
// Outline colours of texts.
inline constexpr Color kMetEdge{18, 110, 0}, kOliveEdge{38, 93, 0}, kBlueEdge{49, 85, 174};
inline constexpr Color kWarningEdge{178, 52, 52}, kUrgentEdge{163, 0, 0};
}  // namespace Ink

// ---------------------------------------------------------------- Pictures

// The path of a picture. A downloaded file (for a language or an update) is preferred to the app's own file.
std::string pictureFile(const std::string& name);
Ref<Sprite> picture(const std::string& name);  // null if there is no such file
// For a picture that other nodes are placed on. If the file is missing, returns a sprite of size 0.
Ref<Sprite> pictureOrBlank(const std::string& name);
Ref<Sprite> greyPicture(const std::string& name);  // a greyscale copy, for things that can't be used now
Size pictureSize(const std::string& name);         // (0, 0) if there is no such file
// Stretches a picture to a size by its centre only. If the file is missing, returns an empty node of that
// size.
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

void discard(Node* node);  // removes a node from its parent; null is allowed

// Both functions keep the node's proportions.
void shrinkInto(Node* node, Size box);  // never enlarges a node
void fitInto(Node* node, Size box);     // scales the node until its longer side is as long as the box's
void stretchTo(Node* node, Size size);  // scales width and height separately

// Adds the fading edge of a list, stretched to `width`. It is hidden until the list can be scrolled further
// in this direction. Never null.
Sprite* addShade(Node* parent, const std::string& name, Spot lowerLeft, float width, int z);

// ---------------------------------------------------------------- Texts

// A text in the game's language, with its placeholders filled in.
std::string localeText(const std::string& key);
template <class... Values>
std::string localeText(const std::string& key, const Values&... values)
{
    return formatText(localeText(key), values...);
}

// A name with more than `longest` characters is cut to one less and gets "..." at the end.
std::string shortName(const std::string& name, int longest);

std::string countUpTo(int64_t count, int most);  // "999+" if count is above 999 and `most` is 999

struct LabelStyle {
    float size = 24;
    float width = 0;  // width of the text's box; 0: one line
    Align align = Align::Left;
    Color color = Ink::kBrown;
    float height = 0;  // if above 0, the font size is reduced until the text fits into width and height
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

// A text with an outline. The node is larger than the text by the width of the outline.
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

// Adds a caption to the middle of a button, small enough to fit.
OutlinedLabel* addCaption(Node* button, const std::string& text, OutlineStyle look = {}, Point offset = {});
// Adds a small picture to a corner of a button. A non-empty `text`, such as a count, is written on it.
Sprite* addBadge(Node* button, const std::string& name, Spot middle, const std::string& text = {});

// Adds an icon with a value beside it.
Label* addValue(Node* parent, UI_ICON_TYPE icon, const std::string& value, Spot at,
                const LabelStyle& look = {});

// ---------------------------------------------------------------- Screen

// Dims the whole screen behind a window and takes the touches there. Fingers that are on the screen when it
// appears have no further effect. The parent's origin must be the lower left corner of the screen.
Menu* addDimmer(Node* parent, int z = -1, ItemCall tapped = {});

// Fade a node and all its descendants: in, each to its own opacity, or out.
void fadeInAll(Node* node, float seconds);
void fadeOutAll(Node* node, float seconds);
