#pragma once

#include "data/codes/ShopCodes.h"
#include "ui/parts/Card.h"

// What an object can require of the player. The flags are combined with |.
namespace Need {
enum : unsigned {
    kLevel = 1,
    kHouse = 2,
    kEco = 4,
    kGold = 8,
    kCash = 16,
    kHearts = 32,
    kLimit = 64,  // the player owns fewer of the object than the limit allows
    kTown = 128,
    kFriends = 256,
    kMoney = kGold | kCash | kHearts,
};
}

// A card of the main shop. It shows an object of the catalogue and whether the player can buy it. A tap
// starts sowing or placing the object, which is paid when it is placed.
class ShopItem : public Card {
public:
    using Card::init;
    bool init(MapObj* item);

    bool getIsBuyable() const { return buyable_; }  // a tap starts the purchase
    bool getIsEnable() const { return enabled_; }   // the card shows no lock
    virtual void actionItem();

    void ccTouchEnded(Touch* touch) override;
    bool ccTouchBegan(Touch* touch) override;

protected:
    virtual void DoInitial();  // subclasses add their own lines
    virtual void DoInitItemBg();
    virtual void DoInitItemIcon();
    void tapped() override;

    // --- Requirements that the player doesn't meet, as checked when the card was made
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
    Node* addLimit(float lift, float width = 100);  // null when the object has no limit
    void addFirstPrice(std::initializer_list<Currency> currencies, int slot);
    void addBullet(UI_ICON_TYPE icon, int amount, int slot, bool enough = true);
    void addBullet(UI_ICON_TYPE icon, const std::string& text, int slot);
    void addMissingHouseLevel(int slot);  // adds nothing when the house is large enough
    void addProducerLines();
    void addEcoUse(int surcharge, int slot);        // red when the town has too few eco points left
    void addDecorationLines(float panelDown = 30);  // also adds the detail button of a landmark
    void addLockUnlessEnabled();
    void addObjectPicture(bool tall);  // a crop is shown on its field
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
    bool inStorage_ = false;  // the player already owns this piece of scenery

private:
    // The object's eco points plus the surcharge for each further field or factory
    int ecoNeeded(int surcharge) const;
    void offerAmongObjects();
    void offerAmongFarm();
    void offerScenery();
    bool answerTutorial();
    void sowAllFields();
    void startSowingAll();

    unsigned lacking_ = 0;
    int owned_ = 0;  // how many the player owns, for the limit
    bool touched_ = false;
};
