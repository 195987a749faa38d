#pragma once

#include "data/Prelude.h"
#include "ui/kit/IKeyboarddelegate.h"

// A page on which the player types a greeting and gets a new photo.
class IImageUpdated : public IKeyboarddelegate {
public:
    virtual void ImageUpdated(Dictionary* profile) = 0;  // as the upload has changed it
    void keyboardCancel() override {}
};
