#pragma once

#include <optional>

#include "ui/kit/Spot.h"
#include "ui/parts/PairCell.h"

class Thumbnail;

// One player in a PlayerRow: picture and name, and on the right a button or a mark.
class PlayerPlate : public CellHalf {
public:
    static constexpr Spot kButtonPlace = fromTop(234, 10), kMarkPlace = fromTop(276, 10);

    using CellHalf::init;
    bool init(const std::string& name, const std::string& pictureUrl);
    void loadPicture() override;

    // Both functions replace the button or mark that was shown before.
    void showButton(const std::string& name, int tag, Call<> pressed);
    void showMark(const std::string& picture, Spot at = kMarkPlace);

private:
    void setControl(Node* control);

    std::string pictureUrl_;
    Weak<Thumbnail> face_;
    Weak<Node> control_;
};

// A list row with two players, for blocked players and friends from the messenger.
class PlayerRow : public PairCell {
public:
    PlayerRow(const char* nameKey, const char* pictureKey) : nameKey_(nameKey), pictureKey_(pictureKey) {}
    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* left, Dictionary* right) override;
    Dictionary* getFrnUp() const { return record(kFirst); }  // the left player
    Dictionary* getFrnDn() const { return record(kSecond); }

protected:
    virtual void showControl(Side side) = 0;  // adds the button or mark for record(side) to plate(side)
    Dictionary* record(Side side) const { return records_[side]; }
    PlayerPlate* plate(Side side) const { return half<PlayerPlate>(side); }
    std::optional<Side> find(const char* key, std::string_view value) const;
    static int buttonTag(Side side) { return side == kFirst ? 1987 : 1988; }

private:
    const char *nameKey_, *pictureKey_;
    std::array<Ref<Dictionary>, 2> records_;
};
