#pragma once

#include "data/Prelude.h"

// Pictures of the whole town.
class ScreenShot {
public:
    static std::string captureToAlbum(bool /*keepDialog*/)
    {
        NOT_BUILT();
        return {};
    }  // the path of the saved picture
};
