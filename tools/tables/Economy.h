#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Objects.h"
#include "engine/core/Containers.h"

// Checks that everything that players can buy is worth its price, and that nothing can be turned into more
// than it cost by selling, listing, trading or finishing it at once. Cash is converted to gold at the best
// exchange rate in the game.
class Economy {
public:
    Economy(const Catalogue& catalogue, std::filesystem::path assets);
    void check() const;  // stops with an error at the first line that breaks a rule
    // The ids of the goods that players can get without cash and without the club.
    engine::Ref<engine::Array> madeForGold() const;

private:
    struct Thing {
        std::string type;  // type code as in the server's rewards
        std::string id;
        double amount;
    };
    static std::vector<Thing> contentsOf(const engine::Dictionary& box);
    const Row* find(const std::string& id) const;
    // The goods that a thing produces; for goods, the goods themselves.
    const Row* goodsOf(const std::string& source) const;
    double gold(const std::string& currency, double amount) const;
    double price(const Row& thing) const;  // 0 if it isn't for sale
    double resale(const Thing& thing) const;
    double priceAlone(const Thing& thing) const;

    void checkObject(const Row& thing) const;
    void checkFinishing(const Row& thing) const;
    void checkThemeParks() const;
    void checkPackages() const;
    void checkBoxes() const;
    void checkTrades() const;
    void checkQuests() const;
    void checkClothes() const;

    const Catalogue& catalogue_;
    std::filesystem::path assets_;
    double goldPerCash_ = 0, cashToFinish_;
};
