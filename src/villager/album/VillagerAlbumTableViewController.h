#pragma once

#include "ui/lists/ScrollingList.h"

namespace AlbumTab {
inline constexpr VALBUM_TAB_TYPE kAll = 1, kMet = 2, kUnmet = 3;
}

// The cards of one tab of the album, in columns of two. In the tutorial there is one row, and the guide
// stands below it.
class VillagerAlbumTableViewController : public ScrollingList {
public:
    // Creates the list and adds it to the album.
    void initWithLayers(Node* album, const Array* definitions, VALBUM_TAB_TYPE tab);
    void closeTableView();
    void draw() override;  // also saves the tab's scroll position

protected:
    void countCells() override;
    float barLength() const override;

private:
    int index() const { return tab_ == AlbumTab::kMet ? 1 : tab_ == AlbumTab::kUnmet ? 2 : 0; }
    int columns() const { return (getTotalScreens() + rows_ - 1) / rows_; }

    VALBUM_TAB_TYPE tab_ = AlbumTab::kAll;
    int rows_ = 2;
};
