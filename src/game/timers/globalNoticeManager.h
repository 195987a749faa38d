#pragma once

// Opens the global notice at most once a day.
class globalNoticeManager {
public:
    bool checkNoticeEvent();  // returns whether the notice was opened
};
