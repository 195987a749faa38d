#pragma once

#include <functional>
#include <optional>

#include "data/tables/GameDataLoader.h"
#include "ui/lists/ScrollingList.h"

struct CardRow {
    Size card;  // the cards stand 8 apart; a finger drags the row up to 30 above their height
    SCROLLBAR_POSITION_TYPE memory = kNowhere;  // under which kind of list its place is remembered
    int slot = 0;                               // and there in which slot
    int firstCard = -1;   // opens with this card at the left edge; -1: where the player left it
    float endMargin = 0;  // behind the last card
    float barY = 16;
    int touchPriority = -5;
    bool fixed = false;  // can't be dragged

    static constexpr SCROLLBAR_POSITION_TYPE kNowhere = -1;
};

// A row of cards along the lower edge of a page, as the shops and the storage have it. Up to eight cards are
// made at once and the rest one a frame on either side, so it opens as fast with a thousand as with ten.
//
//     addCards(page, items, {.card = pictureSize("clover_item_bg_default@2x.png"), .memory = kind, .slot =
//     tab},
//              [](Object* item) { return make<StoreHouseItem>(as<MapObj>(item)); });
class CardList : public ScrollingList {
public:
    using MakeCard = std::function<Ref<ScrollItem>(Object* record)>;  // null leaves the place empty

    // Adds it and its scroll bar to the page, which it is as wide as.
    void initWithLayers(Node* page, const Array* records, const CardRow& row, MakeCard makeCard);
    void remove();  // with its scroll bar, from a page that stays
    void stopScroll();
    void rememberPosition();  // it does so whenever it has moved, too

    void draw() override;
    bool ccTouchBegan(Touch* touch) override;
    void ccTouchMoved(Touch* touch) override;

protected:
    void countCells() override;
    float barLength() const override;

private:
    void addCard(int index);
    void loadCells();
    float dragHeight() const;

    std::vector<Ref<Object>> records_;
    CardRow row_;
    MakeCard makeCard_;
    std::optional<float> remembered_;
    int left_ = 0, right_ = 0;  // the cards from left_ up to right_ - 1 are made
};

CardList* addCards(Node* page, const Array* records, const CardRow& row, CardList::MakeCard makeCard);

// For CardRow::firstCard: where the object with this id stands, the count when it is absent, -1 for an id of
// -1.
int indexOfObject(const Array* objects, int objectId);
