#pragma once

#include "town/objects/TillhavenObject.h"

// The player's house. Its picture depends on the house level and the skin. To preview a skin, the skin window
// sets the two values below, rebuilds the view and starts editing; OK then applies or buys the skin.
class THHouse : public TillhavenObject {
public:
    explicit THHouse(MapObj* record);
    ~THHouse() override;
    bool init() override;

    int getAppliedTheme_ID() const { return previewedSkin_; }  // 0 without a preview
    void setAppliedTheme_ID(int skin) { previewedSkin_ = skin; }
    // Null when the player owns the previewed skin.
    MapObj* getBuyskinObj() const { return skinToBuy_.get(); }
    void setBuyskinObj(MapObj* skin);
    void recoverSkin();

    void initStateView() override;
    void initObjectBodyView() override;
    void touchAction() override;
    void openObjectEcoInfoPanel() override;
    void placeOK() override;
    void editOK() override;
    void editCancel() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    void showSkin(int skin);
    void animateFromLevel();
    void takeEcoOfSkin();
    void endPreview();
    Ref<Dictionary> wear(int skin);
    void applySkin();
    void buySkin();

    int previewedSkin_ = 0;
    Ref<MapObj> skinToBuy_;
};
