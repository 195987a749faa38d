#pragma once

#include <string>

#include "data/Prelude.h"

// The features that can be switched on and off, from an encrypted file in the player's folder.
class FuncLimit {
public:
    FuncLimit();
    void saveToFile();
    Dictionary* getLimits() const { return limits_.get(); }  // by name; "cook_system" is the restaurant

private:
    std::string path_;
    Ref<Dictionary> limits_;
};
