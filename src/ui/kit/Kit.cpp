/*
 * Turns picture names, texts and style settings into nodes and hangs them on a parent. A name is
 * resolved to a file, loaded, and handed to place(), which passes a null on, so a missing picture
 * leaves a gap and the rest of the window is still built. Texts first go through styleOf(), which
 * lowers the font size until they fit, and then become a plain or an outlined label. The scaling
 * helpers start from a node's unscaled content size, so calling them again doesn't add up.
 */
#include "ui/kit/Kit.h"

#include <algorithm>
#include <cmath>

#include "data/store/DataManager.h"
#include "engine/scene/Sprite.h"
#include "ui/kit/UINode.h"

namespace {

// Shrinking stops here, so a long text can still be higher than its box.
constexpr float kSmallestLetters = 12;

// The width of the longest word. Languages without blanks break anywhere, so their words don't count.
float widestWord(const std::string& text, const TextStyle& style)
{
    constexpr unsigned char kFirstOfThreeBytes = 0xE0;  // where Thai, Chinese, Japanese and Korean begin
    float widest = 0;
    for (size_t begin = 0; begin < text.size();) {
        // After the last word nothing is found, and the end of the text is used instead. The next
        // start then lies past the end, which finishes the loop.
        size_t end = std::min(text.find_first_of(" \r\n", begin), text.size());
        const std::string word = text.substr(begin, end - begin);
        // One such byte excludes the whole word. Accented Latin, Greek and Cyrillic letters begin
        // with lower bytes in UTF-8, so words made of them do count.
        if (std::ranges::none_of(word, [](unsigned char c) { return c >= kFirstOfThreeBytes; }))
            widest = std::max(widest, measureText(word, style).width);
        begin = end + 1;
    }
    return widest;
}

// The largest font size, up to that of `style`, at which no word breaks and the text isn't higher than
// `height`.
float fittingSize(const std::string& text, TextStyle style, float height)
{
    // Without a height there is no limit, and the size stays as asked, even if a word is wider
    // than the box.
    if (height <= 0) return style.size;
    if (style.box.width > 0 && measureText(text, style).height > style.size) {
        // The words are measured without the box, as a width limit would break them and hide how
        // wide they are.
        const float widest = widestWord(text, {style.font, style.size});
        if (widest > style.box.width)
            style.size = std::max(kSmallestLetters, std::floor(style.size * style.box.width / widest));
    }
    while (style.size > kSmallestLetters && measureText(text, style).height > height) --style.size;
    return style.size;
}

// Serves both label styles, which share the fields read here. The box gets height 0 because the
// height limit is met through the font size alone.
template <class Look>
TextStyle styleOf(const std::string& text, const Look& look)
{
    TextStyle style{Util::getDefaultFontName(), look.size, {look.width, 0}, look.align};
    style.size = fittingSize(text, style, look.height);
    return style;
}

}  // namespace

Point Spot::on(const Node* node) const
{
    // The corner is a fraction of the node's size: {0.5, 0.5} on a node of 200 x 100 with offset
    // {0, -80} gives (100, -30).
    Size size = node->getContentSize();
    return Point{size.width * corner.x, size.height * corner.y} + offset;
}

// ---------------------------------------------------------------- Pictures

std::string pictureFile(const std::string& name)
{
    std::string file = dataManager()->getUIFilePath(name);
    return dataManager()->isExistFile(file) ? file : name;
}

Ref<Sprite> picture(const std::string& name)
{
    if (name.empty()) return {};
    const std::string file = pictureFile(name);
    Ref<Sprite> found = make<Sprite>(file);
    // If the downloaded file is damaged, the app's own is used.
    return found || file == name ? found : make<Sprite>(name);
}

Size pictureSize(const std::string& name)
{
    Ref<Sprite> measured = picture(name);
    return measured ? measured->getContentSize() : Size();
}

Ref<Sprite> pictureOrBlank(const std::string& name)
{
    Ref<Sprite> found = picture(name);
    return found ? found : make<Sprite>();
}

Ref<Sprite> greyPicture(const std::string& name)
{
    const std::string file = pictureFile(name), key = file + " grey";
    // The key contains the resolved path, so a downloaded picture and the app's own have separate
    // grey copies. A failed conversion isn't stored and is tried again at the next call.
    if (Ref<Texture> known = TextureCache::shared().get(key)) return make<Sprite>(known);
    auto grey = Util::DoConvertToGrayscale(file, 1, name + " grey");
    if (grey) TextureCache::shared().add(key, Ref<Texture>(grey->getTexture()));
    return grey;
}

Ref<Node> slicedPicture(const std::string& name, Size size, std::optional<Rect> centre)
{
    Ref<Node> sliced = make<NineSlice>(pictureFile(name), centre);
    if (!sliced) sliced = make<Node>();
    sliced->setContentSize(size);
    return sliced;
}

void discard(Node* node)
{
    if (node) node->removeFromParent();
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
    // A null node counts as size 0 and is skipped, as is an empty one, which would lead to a
    // division by zero. Only the widths are compared, and the one factor is used for both
    // directions, which keeps the proportions.
    Size size = node ? node->getContentSize() : Size();
    if (size.width > 0 && size.height > 0) node->setScale(sizeIn(size, box).width / size.width);
}
}  // namespace

void shrinkInto(Node* node, Size box) { resize(node, box, getModifySize); }
void fitInto(Node* node, Size box) { resize(node, box, getModifySizeRatio); }

void stretchTo(Node* node, Size size)
{
    Size own = node ? node->getContentSize() : Size();
    if (own.width > 0 && own.height > 0) node->setScale(size.width / own.width, size.height / own.height);
}

Sprite* addShade(Node* parent, const std::string& name, Spot lowerLeft, float width, int z)
{
    // The blank sprite keeps the result from being null when the picture is missing, but the
    // parent must exist.
    auto* shade = place(parent, pictureOrBlank(name), lowerLeft, Anchor::kBottomLeft, z);
    // Passing the picture's own height back leaves the vertical scale at 1.
    stretchTo(shade, {width, shade->getContentSize().height});
    shade->setVisible(false);
    return shade;
}

// ---------------------------------------------------------------- Texts

std::string localeText(const std::string& key) { return dataManager()->getLocaleString(key); }

std::string shortName(const std::string& name, int longest)
{
    if (characterCount(name) <= longest) return name;
    // With a limit of 6, "Alexander" becomes "Alexa...". The dots come on top of the 5 letters, so
    // the result is longer than the limit.
    return characters(name, 0, longest - 1) + "...";
}

std::string countUpTo(int64_t count, int most)
{
    return count > most ? getCurrencyFormat(most) + "+" : getCurrencyFormat(count);
}

Label* addLabel(Node* parent, const std::string& text, Spot at, const LabelStyle& look, Point anchor, int z)
{
    auto label = make<Label>(text, styleOf(text, look));
    label->setColor(look.color);
    return place(parent, label, at, anchor, z);
}

bool OutlinedLabel::init(const std::string& text, const OutlineStyle& look)
{
    text_ = text;
    look_ = look;
    paint();
    return true;
}

void OutlinedLabel::setString(const std::string& text)
{
    // Painting makes a new texture, so an unchanged text is left alone.
    if (text == text_) return;
    text_ = text;
    paint();
}

void OutlinedLabel::paint()
{
    // The font size is fitted anew from the untouched style, so after a long text was shrunk, a
    // short one gets its full size back.
    auto texture = outlinedTexture(text_, styleOf(text_, look_), look_.color, look_.edge, look_.edgeWidth);

    Size size = texture ? texture->size() : Size();
    show(texture, Rect({}, size), size);
}

OutlinedLabel* addOutlinedLabel(Node* parent, const std::string& text, Spot at, const OutlineStyle& look,
                                Point anchor, int z)
{
    return place(parent, make<OutlinedLabel>(text, look), at, anchor, z);
}

OutlinedLabel* addCaption(Node* button, const std::string& text, OutlineStyle look, Point offset)
{
    constexpr float kMargin = 8;
    if (!button) return nullptr;
    auto* caption = addOutlinedLabel(button, text, {Anchor::kMiddle, offset}, look, Anchor::kMiddle, 1);
    Size size = button->getContentSize();
    // The caption is centred on the shifted point, so a shift costs its width on both sides: a
    // button 200 wide with a shift of 10 leaves 200 - 8 - 20 = 172.
    shrinkInto(caption, {size.width - kMargin - 2 * std::abs(offset.x), size.height});
    return caption;
}

Sprite* addBadge(Node* button, const std::string& name, Spot middle, const std::string& text)
{
    // Layer 2 puts the badge above the button's caption, which is on layer 1. If the picture is
    // missing, the badge is null and addCaption() ignores it.
    Sprite* badge = place(button, name, middle, Anchor::kMiddle, 2);
    if (!text.empty()) addCaption(badge, text, {.size = 20});
    return badge;
}

Label* addValue(Node* parent, UI_ICON_TYPE icon, const std::string& value, Spot at, const LabelStyle& look)
{
    constexpr float kToValue = 50;
    // The icon hangs from its top left corner, so the value is lowered by half the icon's height
    // to be level with its middle. Without an icon this stays 0, and the value is still added 50
    // to the right.
    float middle = 0;
    if (auto* picture = place(parent, _createIcon(icon, {}), at))
        middle = picture->getContentSize().height / 2;
    return addLabel(parent, value, {at.corner, at.offset + Point{kToValue, -middle}}, look, Anchor::kLeft);
}

// ---------------------------------------------------------------- Screen

namespace {

class Dimmer : public Menu {
public:
    void onEnter() override
    {
        Menu::onEnter();
        TouchDispatcher::shared().cancelled();
    }
};

}  // namespace

Menu* addDimmer(Node* parent, int z, ItemCall tapped)
{
    // The dimmer starts at the top of the screen and extends far below it, because its window may slide up
    // while opening.
    constexpr float kFurther = 70;
    auto item = make<ImageItem>("Screen_Hide_Bg.png", "Screen_Hide_Bg.png", std::move(tapped));
    Size screen = UINode::getRealWinsize(), size = item->getContentSize();
    item->setAnchorPoint(Anchor::kTopLeft);
    item->setPosition(0, screen.height);
    // The added factor counts in heights of the picture: one 10 high on a screen of 960 is scaled
    // by 96 + 70 = 166 to 1660, which reaches 700 below the screen.
    if (size.width > 0) item->setScale(screen.width / size.width, screen.height / size.height + kFurther);
    auto dimmer = make<Dimmer>(std::vector<Ref<MenuItem>>{item});
    parent->addChild(dimmer, z);
    return dimmer;
}

void fadeInAll(Node* node, float seconds)
{
    // Children first, because setOpacity of some nodes also changes their children.
    for (auto& child : node->getChildren()) fadeInAll(child, seconds);
    // The present opacity becomes the goal of the fade. A second call while the first fade is
    // running would therefore take a half-faded value as the goal.
    int whole = node->getOpacity();
    node->setOpacity(0);
    node->runAction(fadeTo(seconds, whole));
}

void fadeOutAll(Node* node, float seconds)
{
    for (auto& child : node->getChildren()) fadeOutAll(child, seconds);
    // The former opacity isn't kept, so fadeInAll() can't bring the node back afterwards.
    node->runAction(fadeTo(seconds, 0));
}
