#pragma once

#include "data/codes/ShopCodes.h"
#include "ui/parts/Card.h"

// What a card can ask of the player. Combined with |.
namespace Need {
enum : unsigned {
    kLevel = 1,
    kHouse = 2,
    kEco = 4,
    kGold = 8,
    kCash = 16,
    kHearts = 32,
    kLimit = 64,  // fewer of it than one may have
    kTown = 128,
    kFriends = 256,
    kMoney = kGold | kCash | kHearts,
};
}

// A card of the main shop: shows a record of the catalogue and whether the player can have it. A tap hands
// the record on to sowing or placing, where it is paid.
class ShopItem : public Card {
public:
    using Card::init;
    bool init(MapObj* item);

    bool getIsBuyable() const { return buyable_; }  // a tap leads on
    bool getIsEnable() const { return enabled_; }   // it has no lock
    virtual void actionItem();

    void ccTouchEnded(Touch* touch) override;
    bool ccTouchBegan(Touch* touch) override;

protected:
    virtual void DoInitial();  // kinds add their bullets to it
    virtual void DoInitItemBg();
    virtual void DoInitItemIcon();
    void tapped() override;

    // --- What the player lacks, as it was when the card was made
    bool has(unsigned needs) const { return (lacking_ & needs) == 0; }
    void require(unsigned need, bool met) { lacking_ = met ? lacking_ & ~need : lacking_ | need; }
    void checkMoney();
    void checkLevels();
    void checkFriends();
    void checkLimit();
    bool hasEnoughEco() const;
    void offer(bool available, const char* back = CardBack::kDefault,
               const char* lackingBack = CardBack::kLacking);

    // --- Parts
    void addTitle();  // name, badge and size
    Node* addLevel(float lift = 0);
    Node* addLimit(float lift, float width = 100);  // null: it has none
    void addFirstPrice(std::initializer_list<Currency> currencies, int slot);
    void addBullet(UI_ICON_TYPE icon, int amount, int slot, bool enough = true);
    void addBullet(UI_ICON_TYPE icon, const std::string& text, int slot);
    void addMissingHouseLevel(int slot);  // nothing when the house is large enough
    void addProducerLines();
    void addEcoUse(int surcharge, int slot);        // red when the town has fewer points to spare
    void addDecorationLines(float panelDown = 30);  // and a landmark's detail button
    void addLockUnlessEnabled();
    void addObjectPicture(bool tall);  // a crop stands on its field
    bool isProducer() const;           // a shed, factory or theme park

    // --- Packs of cash, which are bought with real money
    static constexpr Size kWideBox{420, 36};
    void addPackLines(int priceSlot);
    void addGain(UI_ICON_TYPE icon, int amount);
    int bonusGold() const;
    std::string moneyText() const;

    // --- Purchases that need no placing
    void beginExtension();
    void requestExchangeOrCoupon();

    bool buyable_ = false, enabled_ = false;
    bool inStorage_ = false;  // scenery that the player owns already

private:
    int ecoNeeded(int surcharge) const;  // with what each further field or factory uses on top
    void offerAmongObjects();
    void offerAmongFarm();
    void offerScenery();
    bool answerTutorial();
    void sowAllFields();
    void startSowingAll();

    unsigned lacking_ = 0;
    int owned_ = 0;  // counted against its limit
    bool touched_ = false;
};
