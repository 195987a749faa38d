#pragma once

#include <functional>
#include <optional>

#include "data/tables/GameDataLoader.h"
#include "ui/lists/ScrollingList.h"

struct CardRow {
    Size card;  // size of a card; cards are 8 apart, and the row can be dragged below their upper edge
    // Kind of list under which DataManager stores the scroll position.
    SCROLLBAR_POSITION_TYPE memory = kNowhere;
    int slot = 0;         // number of the stored position within this kind
    int firstCard = -1;   // index of the card at the left edge at first; −1: the stored position
    float endMargin = 0;  // room after the last card
    float barY = 16;
    int touchPriority = -5;
    bool fixed = false;  // the player can't scroll the row

    static constexpr SCROLLBAR_POSITION_TYPE kNowhere = -1;
};

// A horizontal row of cards at the lower edge of a page, as in the shops and the storage. It makes up to
// eight cards at once, then one per frame on either side, so a long row opens as fast as a short one.
//
//     addCards(page, items, {.card = pictureSize("clover_item_bg_default@2x.png"), .memory = kind},
//              [](Object* item) { return make<StoreHouseItem>(as<MapObj>(item)); });
class CardList : public ScrollingList {
public:
    using MakeCard = std::function<Ref<ScrollItem>(Object* record)>;  // returning null leaves a gap

    // Adds the row and its scroll bar to the page. The row is as wide as the page.
    void initWithLayers(Node* page, const Array* records, const CardRow& row, MakeCard makeCard);
    void remove();  // removes the row and its scroll bar from the page
    void stopScroll();
    void rememberPosition();  // stores the scroll position; also called whenever the row has been scrolled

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
    int left_ = 0, right_ = 0;  // the cards left_ to right_ − 1 exist
};

CardList* addCards(Node* page, const Array* records, const CardRow& row, CardList::MakeCard makeCard);

// The value for CardRow::firstCard: the index of the object with this id; the number of objects if none has
// it; −1 for the id −1.
int indexOfObject(const Array* objects, int objectId);
