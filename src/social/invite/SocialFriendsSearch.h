#pragma once

#include "ui/lists/ScrollItem.h"

// A player whom the search by nickname has found.
class SocialFriendsSearch : public ScrollItem {
public:
    using ScrollItem::setIteminfo;
    bool setIteminfo(Dictionary* player) override;
    void SetItemenable(bool inSight) override;
    void SetItemButtonenable(bool inSight) override { SetItemenable(inSight); }

private:
    Weak<Menu> addMenu_;
};
