#pragma once

#include "hud/panels/CardPanel.h"

// The sign over a friend's withered crop: a tap revives it.
class RevivalPicket : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* crop);
    void closeAnimation();  // the icon drops into the field, and the revival effect plays

private:
    void onAniStart();

    Ref<Sprite> icon_;
};

// Who revived a crop; it stands there until the harvest.
class RevivalPhoto : public CardPanel {
public:
    void initWithTHObj(TillhavenObject* crop, int level, const std::string& pictureUrl,
                       const std::string& userId);
    void closeAnimation();
};
