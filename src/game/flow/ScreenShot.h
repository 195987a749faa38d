#pragma once

#include "data/Prelude.h"

// Pictures of the whole town.
class ScreenShot {
public:
    // The scale at which a device can draw a picture of this size.
    static float getScaleFactor(Size size);
    static std::string captureToAlbum(bool keepDialog);  // returns the saved picture's path, "" on failure
};
