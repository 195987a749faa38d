/*
 * Builds the content of windows from short descriptions: it finds picture files, writes texts,
 * makes buttons, switches and sliders, and hangs them on a parent node. Spot::on turns a place
 * into coordinates from the parent's present size, so a parent needs its size before it is filled
 * and later changes move nothing. A button's name goes through statePicture to makeButton and ends
 * up in a Menu, while Press::of ties its operation to the window. Missing pictures mostly lead to
 * null results, which callers have to expect.
 */
#include "ui/Kit.h"

#include "data/DataManager.h"
#include "data/SoundUtil.h"
#include "engine/Files.h"
#include "engine/Sprite.h"
#include "game/NativeBridge.h"
#include "ui/UINode.h"

namespace {

DataManager* data() { return DataManager::shareInstance(); }

constexpr float kSmallestLetters = 12;

// The size of the letters with which a text fits into a box.
float fittingSize(const std::string& text, TextStyle style, float height)
{
    // A height of 0 sets no limit. Otherwise the size drops by 1 until the text is low enough or
    // the size is 12 or less, so a text may still be too tall: from 14 it measures at 14 and 13,
    // then takes 12 unmeasured.
    if (height <= 0) return style.size;
    while (style.size > kSmallestLetters && measureText(text, style).height > height) --style.size;
    return style.size;
}

template <class Look>
TextStyle styleOf(const std::string& text, const Look& look)
{
    TextStyle style{Util::getDefaultFontName(), look.size, {look.width, 0}, look.align};
    style.size = fittingSize(text, style, look.height);
    return style;
}

// The file of a button's picture in one of its states; "" when there is none.
std::string statePicture(const std::string& button, char state)
{
    std::string letter(1, state);
    // The "%s" is looked for first, since such a name may hold a dot too: "btn_%s.png" in state P
    // gives "btn_P.png". A whole file name counts for state D alone; the other states get "".
    std::string name = contains(button, "%s")   ? format(button, letter)
                       : !contains(button, ".") ? format("%s_%s@2x.png", button, letter)
                       : state == 'D'           ? button
                                                : "";
    std::string file = pictureFile(name);
    // pictureFile hands back the bare name when it finds nothing, so only this check tells whether
    // there is a picture.
    return Files::shared().exists(file) ? file : std::string();
}

}  // namespace

Point Spot::on(const Node* node) const
{
    // On a node of 200 by 100, fromTopRight(40, -52) has the corner {1, 1} and the way {-40, 52},
    // which gives {160, 152}: a negative way down lies above the edge.
    Size size = node->getContentSize();
    return Point{size.width * corner.x, size.height * corner.y} + way;
}

// ---------------------------------------------------------------- Pictures

std::string pictureFile(const std::string& name)
{
    std::string file = data()->getUIFilePath(name);
    return data()->isExistFile(file) ? file : name;
}

Ref<Sprite> picture(const std::string& name) { return make<Sprite>(pictureFile(name)); }

Ref<Sprite> greyPicture(const std::string& name)
{
    return Util::DoConvertToGrayscale(pictureFile(name), 1, name + " grey");
}

Sprite* place(Node* parent, const std::string& name, Spot at, Point anchor, int z)
{
    return place(parent, picture(name), at, anchor, z);
}

void placeAll(Node* parent, std::span<const Picture> pictures)
{
    for (auto& one : pictures) place(parent, one.name, one.at, one.anchor, one.z);
}

namespace {
void resize(Node* node, Size box, Size (*sizeIn)(Size, Size))
{
    // A null node or one without a size is left alone, which also avoids dividing by zero. The
    // width alone gives the factor for both directions: a node 200 wide that may be 50 wide gets
    // the scale 0.25.
    Size size = node ? node->getContentSize() : Size();
    if (size.width > 0 && size.height > 0) node->setScale(sizeIn(size, box).width / size.width);
}
}  // namespace

void shrinkInto(Node* node, Size box) { resize(node, box, getModifySize); }
void fitInto(Node* node, Size box) { resize(node, box, getModifySizeRatio); }

// ---------------------------------------------------------------- Texts

std::string localeText(const std::string& key) { return data()->getLocaleString(key); }

std::string shortName(const std::string& name, int longest)
{
    if (characterCount(name) <= longest) return name;
    // The dots come on top of the cut: with longest 10, a name of 10 characters stays whole, while
    // one of 11 keeps 9 and is 12 long with its dots.
    return tovakStringCallbackJNISSII("sub_string", name, 0, longest - 1) + "...";
}

Label* write(Node* parent, const std::string& text, Spot at, const Writing& look, Point anchor, int z)
{
    auto label = make<Label>(text, styleOf(text, look));
    label->setColor(look.color);
    return place(parent, label, at, anchor, z);
}

bool OutlinedLabel::init(const std::string& text, const Outlined& look)
{
    text_ = text;
    // The look is kept because setString paints again with it.
    look_ = look;
    paint();
    return true;
}

void OutlinedLabel::setString(const std::string& text)
{
    if (text == text_) return;
    text_ = text;
    paint();
}

void OutlinedLabel::paint()
{
    // The letters are fitted anew from the look's full size at each painting, so a short text
    // after a long one gets its larger letters back.
    auto image = outlinedText(text_, styleOf(text_, look_), look_.color, look_.edge, look_.edgeWidth);
    auto texture = make<Texture>(image);
    Size size = texture ? texture->size() : Size();
    show(texture, Rect({}, size), size);
}

OutlinedLabel* writeOutlined(Node* parent, const std::string& text, Spot at, const Outlined& look,
                             Point anchor, int z)
{
    return place(parent, make<OutlinedLabel>(text, look), at, anchor, z);
}

Label* addValue(Node* parent, UI_ICON_TYPE icon, const std::string& value, Spot at, const Writing& look)
{
    constexpr float kToValue = 50;
    float middle = 0;
    // The icon hangs from its top left corner, so its middle lies half its height lower. An icon
    // 40 high at {10, 200} puts the value at {60, 180}; without an icon the value is still
    // written, at the height of the place itself.
    if (auto* picture = place(parent, _createIcon(icon, {}), at))
        middle = picture->getContentSize().height / 2;
    return write(parent, value, {at.corner, at.way + Point{kToValue, -middle}}, look, Anchor::kLeft);
}

// ---------------------------------------------------------------- Buttons

ItemCall Press::of(Object* window) const
{
    // The pointer is copied into a local first, so the lambda holds it and not this Press, which
    // may be part of a table that is gone by the time of the press.
    if (auto call = plain_) return {window, [=](Node*) { (window->*call)(); }};
    if (auto call = withItem_) return {window, [=](Node* item) { (window->*call)(item); }};
    if (auto call = withState_) {
        return {window, [=](Node* item) {
                    // Index 0 is the picture for on, in the order that addToggle gives them. An
                    // item that is no toggle reports false.
                    auto* toggle = as<ToggleItem>(item);
                    (window->*call)(toggle && toggle->getSelectedIndex() == 0);
                }};
    }
    return {};
}

Ref<ImageItem> makeButton(const std::string& name, ItemCall call, bool grey)
{
    std::string normal = statePicture(name, 'D'), pressed = statePicture(name, 'P');
    // The picture for state D is the one a button can't do without; makeButtons skips the null.
    if (normal.empty()) return {};
    if (grey) {
        Ref<Node> dull = greyPicture(normal);
        return make<ImageItem>(dull, dull, std::move(call));
    }
    return make<ImageItem>(normal, pressed, statePicture(name, 'X'), std::move(call));
}

ImageItem* addButton(Node* parent, Object* window, const Button& button, int z)
{
    auto* menu = addAllButtons(parent, window, {&button, 1}, z);
    return menu ? as<ImageItem>(menu->getChildren().front()) : nullptr;
}

std::vector<Ref<MenuItem>> makeButtons(Node* parent, Object* window, std::span<const Button> buttons)
{
    std::vector<Ref<MenuItem>> items;
    for (auto& button : buttons) {
        auto item = makeButton(button.name, button.call.of(window), button.grey);
        // The result can be shorter than the table, so a button is better found by its tag than by
        // its index.
        if (!item) continue;
        if (button.greyWhenOff) item->setDisabledImage(greyPicture(statePicture(button.name, 'D')));
        item->setTag(button.tag);
        item->setAnchorPoint(button.anchor);
        // The place is measured on the parent although the item becomes a child of a Menu. Unlike
        // in place, the parent must not be null.
        item->setPosition(button.at.on(parent));
        items.push_back(item);
    }
    return items;
}

Menu* addAllButtons(Node* parent, Object* window, std::span<const Button> buttons, int z)
{
    auto items = makeButtons(parent, window, buttons);
    if (items.empty()) return nullptr;
    auto menu = make<Menu>(std::move(items));
    parent->addChild(menu, z);
    return menu;
}

ToggleItem* addToggle(Node* parent, Object* window, const Toggle& toggle, int z)
{
    // The two buttons have no call of their own; the toggle around them has it.
    auto item =
        make<ToggleItem>(std::vector<Ref<MenuItem>>{makeButton(toggle.on, {}), makeButton(toggle.off, {})},
                         toggle.call.of(window));
    item->setSelectedIndex(toggle.isOn ? 0 : 1);
    item->setTag(toggle.tag);
    item->setAnchorPoint(toggle.anchor);
    item->setPosition(toggle.at.on(parent));
    parent->addChild(make<Menu>(std::vector<Ref<MenuItem>>{item}), z);
    return item;
}

Slider* addSlider(Node* parent, Object* window, Spot middle, Amount amount, Press call, int z)
{
    auto slider =
        make<Slider>(pictureFile("storageSell_sliderOff@2x.png"), pictureFile("storageSell_sliderOn@2x.png"),
                     statePicture("storageSell_btnScroll", 'D'), statePicture("storageSell_btnScroll", 'P'));
    // Its ends are round and lie beside the way of the thumb.
    Size size = slider->getContentSize();
    // The left end touches x 0 with its right edge and the right end touches the full width with
    // its left edge, so both stick out beyond the slider's own size.
    place(slider.get(), "storageSell_sliderOff_L@2x.png", {0, size.height / 2}, Anchor::kRight, -1);
    place(slider.get(), "storageSell_sliderOff_R@2x.png", {size.width, size.height / 2}, Anchor::kLeft, -1);
    slider->setMinimumValue(amount.least);
    slider->setMaximumValue(amount.most);
    slider->setValue(amount.value);
    // The call comes after setValue, so that the opening value can't set it off.
    slider->setCall(call.of(window));
    return place(parent, slider, middle, Anchor::kMiddle, z);
}

void click() { SoundUtil::playSound("UI_click"); }

// ---------------------------------------------------------------- Screen

Menu* addDimmer(Node* parent, int z)
{
    // It hangs from the screen's top and reaches far below its bottom: what it belongs to may rise while it
    // opens.
    constexpr float kFurther = 70;
    auto item = make<ImageItem>("Screen_Hide_Bg.png", "Screen_Hide_Bg.png");
    Size screen = UINode::getRealWinsize(), size = item->getContentSize();
    item->setAnchorPoint(Anchor::kTopLeft);
    item->setPosition(0, screen.height);
    // The 70 is added to the factor, not to the length: a picture 10 high on a screen 320 high
    // gets 32 + 70 = 102, is 1020 long and ends 700 below the bottom.
    if (size.width > 0) item->setScale(screen.width / size.width, screen.height / size.height + kFurther);
    auto menu = make<Menu>(std::vector<Ref<MenuItem>>{item});
    parent->addChild(menu, z);
    return menu;
}

void fadeInAll(Node* node, float seconds)
{
    // The children first: some nodes pass their opacity on.
    for (auto& child : node->getChildren()) fadeInAll(child, seconds);
    // The opacity is read before it is set to 0, or the goal would be lost. During a running fade,
    // the opacity of that moment becomes the goal.
    int whole = node->getOpacity();
    node->setOpacity(0);
    node->runAction(fadeTo(seconds, whole));
}

void fadeOutAll(Node* node, float seconds)
{
    for (auto& child : node->getChildren()) fadeOutAll(child, seconds);
    // The nodes stay on their parent. A later fadeInAll would find opacity 0 and take that as its
    // goal.
    node->runAction(fadeTo(seconds, 0));
}
