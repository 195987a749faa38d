#pragma once

#include "data/Prelude.h"

// The gifts received, oldest first.
class GiftData : public Object {
public:
    void setGiftData(const Array* gifts);  // only while there are none
    void addGiftData(const Array* gifts);  // those not listed yet
    Array* getGiftData() const { return gifts_; }
    void resetGiftData();

    void setGiftDataNext(bool next);  // true: the server has more, and the next page is asked for
    bool getGiftDataNext() const { return next_; }
    int getGiftDataLastPage() const { return lastPage_; }

private:
    Ref<Array> gifts_;
    bool next_ = false;
    int lastPage_ = 1;
};
