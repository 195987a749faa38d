#pragma once

#include "data/Prelude.h"

// Pictures of the whole town.
class ScreenShot {
public:
    static float getScaleFactor(Size size);  // the scale at which a device can draw a picture of this size
    static std::string captureToAlbum(bool keepDialog);  // returns the saved picture's path, "" on failure
};
