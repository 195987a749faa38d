/*
 * Fills a list row with up to two plates, one for each player, and leaves it to a subclass to add
 * the button or mark. setIteminfo() stores the records, creates the plates and then calls
 * showControl() for each of them. The pictures are loaded later, when PairCell calls
 * loadPicture().
 */
#include "ui/parts/PlayerRow.h"

#include "ui/kit/Kit.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"

bool PlayerPlate::init(const std::string& name, const std::string& pictureUrl)
{
    constexpr int kLongestName = 12;
    constexpr float kOneLine = 40;
    auto* plate = place(this, pictureOrBlank("inviteNick_item_bg@2x.png"), {0, 0}, Anchor::kBottomLeft);
    setContentSize(plate->getContentSize());
    pictureUrl_ = pictureUrl;
    face_ = addThumbnail(this, {70, 70}, "invite_item_up@2x.png", {Anchor::kLeft, {10, 0}}, Anchor::kLeft);
    // Without a name the plate keeps its picture and has no label.
    if (name.empty()) return true;
    auto* label =
        addCutLabel(this, shortName(name, kLongestName), 2, fromTop(86, 28), {.size = 26, .width = 146});
    // A name that wrapped to two lines is moved up by 12 to stay centred on the plate.
    if (label->getContentSize().height > kOneLine) label->setPosition(fromTop(86, 16).on(this));
    return true;
}

void PlayerPlate::loadPicture() { face_->load(pictureUrl_); }

void PlayerPlate::showButton(const std::string& name, int tag, Call<> pressed)
{
    auto* button = addButton(
        this, this, {.name = name, .at = kButtonPlace, .call = [pressed] { pressed(); }, .tag = tag}, 1);
    // The button's parent is remembered rather than the button, so that replacing the control
    // removes the container as well.
    setControl(button ? button->getParent() : nullptr);
}

void PlayerPlate::showMark(const std::string& picture, Spot at) { setControl(place(this, picture, at)); }

void PlayerPlate::setControl(Node* control)
{
    discard(control_);
    control_ = control;
}

bool PlayerRow::setIteminfo(Dictionary* left, Dictionary* right)
{
    // Stored before the loop, as showControl() reads them through record().
    records_ = {left, right};
    float x = 6;
    for (Side side : {kFirst, kSecond}) {
        // A missing left record ends the loop, so a single player has to be passed as `left`.
        if (!record(side)) break;
        auto plate = make<PlayerPlate>(record(side)->text(nameKey_), record(side)->text(pictureKey_));
        Size size = plate->getContentSize();
        setHalf(side, plate, {x, 0});
        // The row is two plates wide even with one player. For plates of width 400 the row is 800
        // wide and the plates start at 6 and 410.
        setContentSize({2 * size.width, size.height});
        background_ = plate;
        x = size.width + 10;
        // Must follow setHalf(), or plate(side) would not yet return the new plate.
        showControl(side);
    }
    return true;
}

// If both players match, the left one is returned; missing records are skipped.
std::optional<PlayerRow::Side> PlayerRow::find(const char* key, std::string_view value) const
{
    for (Side side : {kFirst, kSecond}) {
        if (record(side) && record(side)->view(key) == value) return side;
    }
    return {};
}
