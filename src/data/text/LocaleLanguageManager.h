#pragma once

#include "data/Prelude.h"
#include "engine/scene/Node.h"

// The game's texts in the player's language: windows, loading tips, names of things, villagers. Recreated
// when the language changes.
class LocaleLanguageManager : public Node {
public:
    static LocaleLanguageManager* shared();
    static void releaseManager();
    bool init() override;

    // Reads lines of `"key" = "value";`. A later line replaces an earlier line with the same key.
    static void ParseStringFile(const std::string& path, Dictionary* texts, Array* values = nullptr);

    std::string localeString(const std::string& key, const std::string& unused = {}) const;
    std::string localeTip(const std::string& key, const std::string& unused = {}) const;
    std::string getRandomLocaleTip() const;  // unchanged, with the signs that shownText replaces
    std::string getItemName(int id) const;
    std::string getInAppProductID(int id) const;
    Dictionary* getVillagerString(const std::string& villagerID) const;

private:
    Ref<Dictionary> texts_, tips_, names_;
    Ref<Array> tipList_;
    Ref<Dictionary> villagers_;
};
