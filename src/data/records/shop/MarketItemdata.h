#pragma once

#include <algorithm>
#include <string>

#include "data/Prelude.h"
#include "data/util/Masked.h"

// A listing on the market: goods that a player offers in a slot of their stall.
class MarketItemdata : public Object {
public:
    enum State { OnSale = 0, Cancelled = 1, Sold = 2 };

    // Reads the server's dictionary of texts. Null creates an empty record.
    explicit MarketItemdata(const Dictionary* listing = nullptr);
    ~MarketItemdata() override;

    int getMkid() const { return id_; }
    void setMkid(int id) { id_ = id; }
    int getPrice() const { return price_; }  // of the whole listing, in gold
    void setPrice(int price) { price_ = price; }
    int getQty() const { return quantity_; }
    void setQty(int quantity) { quantity_ = quantity; }
    int unitPrice() const { return getPrice() / std::max(getQty(), 1); }
    int getPanel() const { return slot_; }  // counted from 1
    void setPanel(int slot) { slot_ = slot; }
    int getState() const { return state_; }
    void setState(int state) { state_ = state; }
    int getObjSeq() const { return objectId_; }
    void setObjSeq(int id) { objectId_ = id; }
    int getRatio() const { return ratio_; }  // per cent of the shop's price
    void setRatio(int ratio) { ratio_ = ratio; }
    int getProfit() const { return profit_; }
    void setProfit(int profit) { profit_ = profit; }
    int getFee() const { return fee_; }
    void setFee(int fee) { fee_ = fee; }
    int getDepsit() const { return deposit_; }
    void setDepsit(int deposit) { deposit_ = deposit; }

    // Ids of the invited users; null: nobody was invited yet
    virtual Array* getInvite() const { return invited_.get(); }
    virtual void setInvite(Array* invited) { invited_ = invited; }
    virtual int64_t getUID() const { return seller_; }
    virtual void setUID(int64_t id) { seller_ = id; }
    virtual std::string getFpic() const { return sellerPicture_; }
    virtual void setFpic(const std::string& picture) { sellerPicture_ = picture; }
    Object* getSearchItem() const
    {
        return searchItem_.get();
    }  // the MarketSearchItem that shows this listing
    void setSearchItem(Object* cell) { searchItem_ = Weak<Object>(cell); }
    const std::string& getSelectedFriend() const { return selectedFriend_; }
    void setSelectedFriend(const std::string& id) { selectedFriend_ = id; }

    bool hasPassword() const { return secret_; }
    bool passwordMatching(int pin) const;
    std::string getDecryptPassword() const;  // four digits for the owner in their own town, else ""

private:
    Masked id_, price_, quantity_, slot_, state_, objectId_, ratio_, profit_, fee_, deposit_;
    Ref<Array> invited_;
    int64_t seller_ = 0;
    int password_ = -1;
    bool secret_ = false;
    std::string sellerPicture_, selectedFriend_;
    Weak<Object> searchItem_;
};
