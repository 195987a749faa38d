#pragma once

#include <string>

#include "data/Prelude.h"

// Features that a file turns on and off: an encrypted file of the player's folder.
class FuncLimit {
public:
    FuncLimit();
    void saveToFile();
    Dictionary* getLimits() const { return limits_.get(); }  // "cook_system": the restaurant

private:
    std::string path_;
    Ref<Dictionary> limits_;
};
