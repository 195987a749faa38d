/*
 * Builds labels, outlined texts, icons and gray pictures, and turns amounts, times and versions
 * into the forms that the game shows or compares. The label functions differ in font, coordinates
 * and box, and all end in labelAt. Outlined texts go through the shared texture cache, so equal
 * requests reuse one picture. The functions for remaining time share one rule for choosing the
 * unit, which keeps the number and its unit in step.
 */
#include "data/util/Util.h"

#include "data/codes/Languages.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/store/DataManager.h"
#include "data/util/Bounds.h"
#include "data/util/TimeUnits.h"
#include "engine/core/Clock.h"
#include "engine/scene/Director.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"
#include "game/bridge/NativeBridge.h"

// decodeXOR calls this same function, so applying it twice has to give back the first value.
int Util::encodeXOR(int value) { return ByteToIntNon(IntToByte(value)); }

// --- Fonts and labels

std::string Util::getDefaultFontName()
{
    return dataManager()->getLanguage() == Language::kThai ? getDefaultFontName2()
                                                           : "SourceHanSansK-Bold.otf";
}

std::string Util::getDefaultFontName2() { return "NotoSansThai-Bold.ttf"; }

namespace {

// The vertical axis points upward, so 1 is the top edge.
constexpr Point kTopLeft = {0, 1};

Ref<Label> labelAt(Point place, const std::string& text, const TextStyle& style, Color color)
{
    auto label = make<Label>(text, style);
    label->setAnchorPoint(kTopLeft);
    label->setPosition(place);
    label->setColor(color);
    return label;
}

}  // namespace

Ref<Label> createLabel(const Rect& rect, Color color, Align align, const std::string& text, float fontSize)
{
    // toGL turns the point, counted downward from the screen's top, into engine coordinates. The
    // rectangle's height is dropped: the box gets its width and a height of 0.
    return labelAt(toGL(rect.origin), text,
                   {Util::getDefaultFontName(), fontSize, {rect.size.width, 0}, align}, color);
}

Ref<Label> createLabelOptionView(const Rect& rect, Color color, Align align, const std::string& text,
                                 float fontSize)
{
    return labelAt(toGL(rect.origin), text,
                   {Util::getDefaultFontName2(), fontSize, {rect.size.width, 0}, align}, color);
}

Ref<Label> _createLabel(const Rect& rect, Color color, Align align, const std::string& text, float fontSize)
{
    // The origin is taken as it is, and here the rectangle's height does enter the box.
    return labelAt(rect.origin, text, {Util::getDefaultFontName(), fontSize, rect.size, align}, color);
}

Ref<Label> createLabelA(const Rect& rect, Color color, Align align, const std::string& text, float fontSize)
{
    TextStyle style{Util::getDefaultFontName(), fontSize, {}, align};
    // The box is set just for a text that is too wide. With a width of 100, a text of 80 keeps its
    // own width, and one of 120 gets a box of 100 and wraps. A width of 0 leaves the text on its
    // own lines.
    if (rect.size.width > 0 && measureText(text, style).width > rect.size.width)
        style.box.width = rect.size.width;
    return labelAt(rect.origin, text, style, color);
}

Ref<Sprite> Util::createOutLineLabel(const std::string& text, const std::string&, float fontSize, Color color,
                                     float outline, Color outlineColor, Align align, Size size, bool refresh)
{
    // The font that the caller names is ignored in this overload; the font of the game's language
    // is used.
    return createOutLineLabel(text, getDefaultFontName(), fontSize, color, outline, outlineColor, align,
                              Rect({}, size), refresh);
}

Ref<Sprite> Util::createOutLineLabel(const std::string& text, const std::string& font, float fontSize,
                                     Color color, float outline, Color outlineColor, Align align,
                                     const Rect& rect, bool refresh)
{
    // The text "Go" in size 24.5 with alignment 1 gives "Go_label_24_1". The fraction of the size
    // is cut off, so sizes 24.2 and 24.8 share an entry.
    std::string key = formatText("%s_label_%d_%d", text, int(fontSize), align);
    auto& cache = TextureCache::shared();
    // A refresh skips the lookup, so the picture is drawn again and added under the same key.
    Ref<Texture> texture = refresh ? nullptr : cache.get(key);
    if (!texture) {
        texture = cache.add(key, outlinedTexture(text, {font, fontSize, rect.size, align}, color,
                                                 outlineColor, outline, key));
    }
    return make<Sprite>(texture);
}

Ref<Node> Util::makeNumberOutLine(const std::string& text)
{
    // Signs stand at a fixed step, commas included: "1,5" puts its pictures at x = 0, 24 and 48.
    constexpr float kStep = 24;
    auto line = make<Node>();
    float x = 0;
    for (char character : text) {
        std::string name(1, character);
        if (character == ',') name = "comma";
        auto digit = Sprite::withFrameName(formatText("num_%s@2x.png", name));
        // A character without a picture is left out and takes no space, since x moves on only
        // after a picture was added.
        if (!digit) continue;
        digit->setAnchorPoint(kTopLeft);
        digit->setPosition(x, kStep);
        line->addChild(digit);
        x += kStep;
    }
    return line;
}

// --- Pictures

Ref<Sprite> _createIcon(UI_ICON_TYPE type, Point point)
{
    // The position in this list is the value of UI_ICON_TYPE, so the order must follow that
    // enumeration.
    static constexpr const char* kNames[] = {
        "Gold+",  "Gold-",     "Producttime", "Cash-",     "Clover+", "Clover-",
        "heart-", "Buildtime", "Dollar",      "houseStep", "friends", "villager",
        "Lv",     "Won_icon",  "Cash+",       "heart+",    "exp+",
    };
    // Values outside the list give an empty reference, which callers have to expect.
    if (type < 0 || type >= int(std::size(kNames))) return {};
    auto icon =
        make<Sprite>(dataManager()->getUIFilePath(formatText("C_StatusIcon_%s@2x.png", kNames[type])));
    if (!icon) return {};
    icon->setAnchorPoint(kTopLeft);
    icon->setPosition(point);
    return icon;
}

Ref<Sprite> createIcon(UI_ICON_TYPE type, Point point) { return _createIcon(type, toGL(point)); }

Ref<Sprite> Util::DoConvertToGrayscale(const std::string& file, int weights, const std::string& key)
{
    struct Weights {
        float r, g, b;
    };
    // Shares of red, green and blue. Green falls from set to set, so the sums are 1, 0.8 and 0.6.
    static constexpr Weights kSets[] = {{0.3f, 0.59f, 0.11f}, {0.3f, 0.39f, 0.11f}, {0.3f, 0.19f, 0.11f}};
    // A number outside the list selects the first set.
    const Weights& chosen = kSets[weights >= 0 && weights < int(std::size(kSets)) ? weights : 0];

    auto image = make<Image>(file);
    if (!image) return {};
    auto texture = make<Texture>(image->gray(chosen.r, chosen.g, chosen.b), key);
    return texture ? make<Sprite>(texture) : Ref<Sprite>();
}

Ref<Array> Util::getSpriteFrameList(const std::string& pattern, int count)
{
    auto frames = make<Array>();
    // Frame numbers start at 1. A count of 0, or a missing first frame, gives an empty array and
    // not an empty reference.
    for (int i = 1; i <= (count == -1 ? 10 : count); ++i) {
        Ref<SpriteFrame> frame = SpriteFrameCache::shared().get(formatText(pattern, i));
        if (!frame) break;
        frames->add(frame);
    }
    return frames;
}

// --- Sizes

Rect getFrame(const Node* node)
{
    Size size = node->getContentSize();
    Point anchor = node->getAnchorPoint();
    return {node->getPosition() + Point{size.width * anchor.x, size.height * anchor.y}, size};
}

Size getModifySize(Size size, Size bound)
{
    // The second test works on the size that the first may have shrunk already. 200×100 into
    // 100×40 becomes 100×50, then 80×40. A size that fits is returned unchanged.
    if (bound.width < size.width) size = size * (bound.width / size.width);
    if (bound.height < size.height) size = size * (bound.height / size.height);
    return size;
}

Size getModifySizeRatio(Size size, Size target)
{
    // 200×100 with a target of 50×80 goes by width and becomes 50×25; the target's height plays no
    // part. Squares go by width too. The longer side must not be 0, as it is the divisor.
    return size * (size.width >= size.height ? target.width / size.width : target.height / size.height);
}

// --- Texts

std::string getCurrencyFormat(int64_t amount)
{
    std::string digits = std::to_string(amount);
    bool negative = amount < 0;
    // The sign is cut from the text instead of negating the number, because the lowest int64_t has
    // no positive counterpart. For -1234 the bridge receives "1234", and the minus is put back
    // afterwards.
    if (negative) digits.erase(0, 1);
    if (digits.size() > 3) digits = tovakStringCallbackJNISS("get_currency_format", digits);
    return (negative ? "-" : "") + digits;
}

std::string comma_to_num(const std::string& digits)
{
    std::string grouped = digits;
    // Working from the right keeps the places further left valid. For "1234567" commas go in at 4
    // and then at 1. The test for more than 3 keeps "123456" from getting a comma in front. A sign
    // would count as a digit, so the text should hold digits alone.
    for (size_t place = digits.size(); place > 3;) grouped.insert(place -= 3, ",");
    return grouped;
}

namespace {

struct Remaining {
    int unit;  // a TimeLeft
    int64_t amount;
};

Remaining remaining(int64_t seconds)
{
    // Units are tried from the largest down and the division drops the rest: 7199 seconds are 1
    // hour, 90 seconds are 1 minute. Zero and negative times count as over.
    if (seconds >= kDay) return {TimeLeft::kDays, seconds / kDay};
    if (seconds >= kHour) return {TimeLeft::kHours, seconds / kHour};
    if (seconds >= kMinute) return {TimeLeft::kMinutes, seconds / kMinute};
    return {seconds > 0 ? TimeLeft::kSeconds : TimeLeft::kOver, seconds};
}

}  // namespace

int Util::remainTime(int64_t now, int64_t end) { return remaining(wideDifference(end, now)).unit; }

std::string Util::remainTimeString(int64_t now, int64_t end)
{
    // Indexed by the TimeLeft unit, so both orders must match. 7200 seconds left select the text
    // for hours with the amount 2.
    static constexpr const char* kTexts[] = {"", Text::kLessThanAMinute, Text::kMinutes, Text::kHours,
                                             Text::kDays};
    auto [unit, amount] = remaining(wideDifference(end, now));
    return unit == TimeLeft::kOver ? "" : formatText(dataManager()->getLocaleString(kTexts[unit]), amount);
}

std::string Util::getMultitownAlertMessage(int town)
{
    auto* data = dataManager();
    // Any town other than 2 gets the name of the first extra town.
    return formatText(data->getLocaleString(Text::kNeedsOtherTown),
                      data->getLocaleItemName(town == 2 ? kSecondExtraTownId : kFirstExtraTownId));
}

std::string Util::replaceAllText(const std::string& text, const std::string& from, const std::string& to)
{
    return replaceAll(text, from, to);
}

Version getVersion(const std::string& text)
{
    Version version;
    std::string_view rest = text;
    for (int& part : version.parts) {
        part = toInt(rest);
        if (&part == &version.parts[3]) break;
        size_t point = rest.find('.');
        // Without a further point the rest stays as it is and is read again: "1.2" gives 1, 2, 2,
        // 2.
        if (point != std::string_view::npos) rest.remove_prefix(point + 1);
    }
    return version;
}

bool isWebAddress(std::string_view address)
{
    // Just the beginning is copied and lowered, however long the address is. A shorter or empty
    // address is no problem for substr and simply fails both tests.
    std::string start(address.substr(0, std::size("https://")));
    // tolower is undefined for negative values, which a plain char can hold for bytes outside
    // ASCII.
    for (char& letter : start) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    return start.starts_with("http://") || start.starts_with("https://");
}
