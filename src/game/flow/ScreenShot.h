#pragma once

#include "data/Prelude.h"

// Pictures of the whole town.
class ScreenShot {
public:
    static float getScaleFactor(Size size);              // that a device can draw a picture of this size with
    static std::string captureToAlbum(bool keepDialog);  // the path of the saved picture; "": there is none
};
