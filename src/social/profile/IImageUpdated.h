#pragma once

#include "data/Prelude.h"
#include "ui/kit/IKeyboarddelegate.h"

// Interface of a page on which the player types a greeting and uploads a photo.
class IImageUpdated : public IKeyboarddelegate {
public:
    virtual void ImageUpdated(Dictionary* profile) = 0;  // the profile after the upload
    void keyboardCancel() override {}
};
