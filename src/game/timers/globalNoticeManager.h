#pragma once

#include "engine/core/Log.h"

// Opens the global notice at most once a day.
class globalNoticeManager {
public:
    int checkNoticeEvent()  // whether it opened it
    {
        NOT_BUILT();
        return {};
    }
};
