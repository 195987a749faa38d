#pragma once

#include "hud/panels/CardPanel.h"

// The sign over a friend's withered crop. A tap on it revives the crop.
class RevivalPicket : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* crop);
    void closeAnimation();  // the icon drops into the field, and the revival effect plays

private:
    void onAniStart();

    Ref<Sprite> icon_;
};

// Shows who revived a crop. It stays over the crop until the harvest.
class RevivalPhoto : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* crop, int level, const std::string& pictureUrl,
                       const std::string& userId);
    void closeAnimation();
};
