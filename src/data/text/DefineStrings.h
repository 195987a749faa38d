#pragma once

#include <string>

#include "data/Prelude.h"

// Messages to the player by code ("D011"), in one file a language.
class DefineStrings {
public:
    explicit DefineStrings(int language);
    virtual ~DefineStrings() = default;
    virtual bool init();

    void setLanguageString(int language);
    std::string getGlobalResourcePath_string() const;
    std::string getDefineString(const std::string& code,
                                const std::string& unused = {}) const;  // "" for an unknown code

private:
    int language_;
    Ref<Dictionary> messages_;
};
