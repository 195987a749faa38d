#pragma once

#include "data/Prelude.h"
#include "ui/kit/ModalView.h"

class MapObj;
class VObjectItem;

// The dimmed screen and the panel behind the villager info.
class VillagerInfoViewBody : public Layer {
public:
    bool init() override;
};

// The window about one villager: the villager's picture between two pages, the profile and the objects that
// the villager wants to see in the town.
class VillagerInfoView : public BlockingLayer {
public:
    using Layer::init;
    bool init(Dictionary* definition);
    void DoReloadView();  // called after a change of clothes

    // The texts that the window shows, by name. The names of the texts about a wanted object end with its
    // number. `player` holds the level and the currencies of the player.
    static Ref<Dictionary> makeCellData(const Dictionary* player, const std::string& id);
    static void appearObjectItem(Dictionary* cellData, const std::string& objectId, int required,
                                 int remaining, const Dictionary* player, int number);
    static Ref<Dictionary> makeUserData();
    static std::string getItemIcon(const MapObj* object);  // the file name of the object's shop picture

private:
    void addPlate(const std::string& name, bool grey);
    void DoAlbumProfile(const Dictionary* cellData);
    void addConditions(const Dictionary* cellData);
    void addHint(const char* key);
    void DoSetInfoView(bool on);
    void addClothesButton();
    void showPicture(bool grey);
    void setBuffDesc();

    void showObjectPanel(bool conditions);
    void turnPage(bool toConditions);
    void DoShowList() { turnPage(false); }
    void DoShowProfile() { turnPage(true); }
    void DoOnOff();
    void DoCloseButton();

    std::string id_;
    bool on_ = false, wasOn_ = false, sliding_ = false;
    Weak<Node> pages_, plate_, picture_, profile_, balloon_, buff_, checkMark_, profileButton_,
        conditionsButton_;
    std::vector<Weak<VObjectItem>> conditions_;
};
