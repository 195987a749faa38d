#pragma once

#include "data/Prelude.h"

// The gifts received, oldest first.
class GiftData : public Object {
public:
    void setGiftData(const Array* gifts);  // ignored when the list already has gifts
    void addGiftData(const Array* gifts);  // adds the gifts that aren't in the list yet
    Array* getGiftData() const { return gifts_; }
    void resetGiftData();

    void setGiftDataNext(bool next);  // true: the server has more gifts, so the page number is raised
    bool getGiftDataNext() const { return next_; }
    int getGiftDataLastPage() const { return lastPage_; }

private:
    Ref<Array> gifts_;
    bool next_ = false;
    int lastPage_ = 1;
};
