#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Objects.h"
#include "engine/core/Containers.h"

// What players can buy must be worth its price, and nothing may come back as more than it cost: sold, listed
// on the market, traded, or finished at once. Cash counts as the gold that the best exchange gives for it.
class Economy {
public:
    Economy(const Catalogue& catalogue, std::filesystem::path assets);
    void check() const;  // refuses the first line that breaks the rule
    engine::Ref<engine::Array> madeForGold()
        const;  // the ids of the goods that need neither cash nor the club

private:
    struct Thing {
        std::string type;  // as of the server's rewards
        std::string id;
        double amount;
    };
    static std::vector<Thing> contentsOf(const engine::Dictionary& box);
    const Row* find(const std::string& id) const;
    const Row* goodsOf(const std::string& source) const;  // what it yields; goods yield themselves
    double gold(const std::string& currency, double amount) const;
    double price(const Row& thing) const;  // 0: not for sale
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
