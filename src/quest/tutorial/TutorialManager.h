#pragma once

#include "data/Prelude.h"

// Leads a new player through the first steps. Lives only while it does.
class TutorialManager : public Object {
public:
    void start();  // once the town stands
    void stop() { NOT_BUILT(); }
    void rollBack(int /*step*/, const std::string& /*message*/)
    {
        NOT_BUILT();
    }  // a step that the server refused
};
