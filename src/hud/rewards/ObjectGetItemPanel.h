#pragma once

#include "hud/rewards/Reward.h"
#include "ui/kit/CelebrationView.h"

// The card that announces a reward, and credits it to the player.
class ObjectGetItemPanel : public CelebrationView {
public:
    virtual void initGetItem(const Dictionary* reward);
    // For the rewards of a visit to a friend's town.
    void initGetItems(int hearts, int gold, const std::string& name, const std::string& pictureUrl);
    void show();
    void doClose();

protected:
    // The pictures, layout and sound of one kind of card.
    struct Look {
        const char *background, *ok;
        float okFromTop;
        const char* sound;
    };
    static constexpr Look kPlainCard{"getItem_item_bg@2x.png", "getItem_btnOk", 314, "effect_Achieve"},
        kVisitCard{"getitemVisit_bg@2x.png", "getitemVisit_btnOk", 310, "effect_Achieve"};

    void doInitial(const Look& look);
    void addTitle(const std::string& text);
    void addLowerText(const std::string& text, float fromTop, float width = 258);
    virtual void closePanel();

private:
    void addPicture(Ref<Sprite> picture);
    void addFriend(const std::string& name, const std::string& pictureUrl);

    Reward reward_;
    bool closing_ = false;
};

class ObjectTutorialGetItemPanel : public ObjectGetItemPanel {
public:
    void initGetItem(const Dictionary*) override;

private:
    void closePanel() override;
};

// Announces a villager who has moved in. The fields: {"vilID"}.
class ObjectVillagerGetItemPanel : public ObjectGetItemPanel {
public:
    void initGetItem(const Dictionary* villager) override;
};

// Announces a package that was bought. The fields: {"objID", "name", "rewType"}, the last with the letter of
// each kind that it holds. The server's reply credits the contents.
class ObjectPackagePanel : public ObjectGetItemPanel {
public:
    void initGetItem(const Dictionary* package) override;
};
