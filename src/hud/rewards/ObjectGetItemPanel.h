#pragma once

#include "hud/rewards/Reward.h"
#include "ui/kit/CelebrationView.h"

// Announces what the player was given, and credits it.
class ObjectGetItemPanel : public CelebrationView {
public:
    virtual void initGetItem(const Dictionary* reward);
    // What a visit to a friend's town has earned.
    void initGetItems(int hearts, int gold, const std::string& name, const std::string& pictureUrl);
    void show();
    void doClose();

protected:
    // How a kind of card differs.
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

// A villager who moved in: {"vilID"}.
class ObjectVillagerGetItemPanel : public ObjectGetItemPanel {
public:
    void initGetItem(const Dictionary* villager) override;
};

// A package that was bought: {"objID", "name"}. Its contents are credited by the server's reply.
class ObjectPackagePanel : public ObjectGetItemPanel {
public:
    void initGetItem(const Dictionary* package) override;
};
