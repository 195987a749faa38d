#pragma once

#include <string>

#include "data/Prelude.h"

// The texts named in data/codes/texts/Start.h. Each language has a file.
class DefineStrings {
public:
    explicit DefineStrings(int language);
    virtual ~DefineStrings() = default;
    virtual bool init();

    void setLanguageString(int language);
    std::string getGlobalResourcePath_string() const;
    static void ParseStringFile(const std::string& path, Dictionary* messages);
    // Empty for an unknown code.
    std::string getDefineString(const std::string& code, const std::string& unused = {}) const;

private:
    int language_;
    Ref<Dictionary> messages_;
};
