#pragma once

#include <gtest/gtest.h>

#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "host/phone/Phone.h"
#include "kit/Steps.h"
#include "kit/Town.h"
#include "ui/kit/Kit.h"
#include "ui/lists/CardList.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

// A player of level 12 who shops at home, by tapping.
class Shopper : public testing::Test {
protected:
    static constexpr const char *kCrops = "Shop_Menu_Tab_01", *kFarm = "Shop_Menu_Tab_02",
                                *kTrees = "Shop_Menu_Tab_03", *kDecor = "Shop_Menu_Tab_04",
                                *kViews = "Shop_Menu_Tab_05", *kHearts = "Shop_Menu_Tab_06",
                                *kLand = "Shop_Menu_Tab_07", *kCash = "Shop_Menu_Tab_08";
    using Purse = std::tuple<int, int, int>;  // gold, cash, hearts
    using Names = std::vector<std::string>;

    void begin(int gold, int cash = 0, int hearts = 0)
    {
        town.set("lv", 12).set("gold", gold).set("cash", cash).set("heart", hearts).restart();
    }
    static Purse purse()
    {
        return {dataManager()->getUserGold(), dataManager()->getUserCash(), dataManager()->getUserHeart()};
    }

    void tap(const std::string& what)
    {
        // The menu is hidden, and a touch shows it again
        if (what.starts_with("gnv_") && uiManager()->isHideTownMenu()) {
            town->tap(480, 120);
            town->step(0.6f);
        }
        testkit::press(town.game(), what);
    }
    void ok() { tap("notifSelect_btnOk_D"); }
    void openShop(const std::string& tab)
    {
        tap("gnv_btnShop_D");
        tap("gnv_btnShop_tip_btnShop_D");
        tap(town->shows(tab + "_on") ? tab + "_on" : tab);
    }

    void openBoxes(const std::string& entry = "btnRan")
    {
        tap("gnv_btnRandonbox_D");
        tap("gnv_btnRandonbox_tip_" + entry + "_D");
    }
    void openClub(int tab)
    {
        tap("gnv_btnShop_D");
        tap("gnv_btnShop_tip_btnVip_D");
        std::string name = formatText("vipShop_Menu_Tab_%02d", tab + 1);
        if (!town->shows(name + "_on")) tap(name);
    }
    static int stored(int id, int step = 0)
    {
        auto* stack = dataManager()->getStorageData(id, step);
        return stack ? stack->getAmount() : 0;
    }

    static constexpr int kClubWeek = 42101;
    static int coupons(int id)
    {
        return int(std::ranges::count(all<MapObj>(dataManager()->getCouponDataList()), id,
                                      [](auto& coupon) { return coupon->getObjID(); }));
    }

    // Scrolls the row until the card with this name is visible. Null when the list has no such card.
    ScrollItem* card(const std::string& name)
    {
        for (int drags = 0; drags < 40; ++drags) {
            Node* label = town->find(name);
            while (label && !as<ScrollItem>(label)) label = label->getParent();
            auto* found = as<ScrollItem>(label);
            float half = found ? found->getContentSize().width / 2 : 0;
            if (found && middleOf(found) > half && middleOf(found) < kWidth - half + 7) return found;
            float way = found && middleOf(found) <= half ? 200 : -300;
            town->down(0, 600, 300);
            town->step();
            town->move(0, 600 + way, 300);
            town->step();
            town->move(0, 600 + way, 301);  // the finger rests before it lifts, so that the row doesn't glide
            town->step();
            town->up(0, 600 + way, 301);
            town->step(0.4f);
        }
        return nullptr;
    }
    void tapCard(const std::string& name)
    {
        ScrollItem* found = card(name);
        ASSERT_TRUE(found) << "no card " << name;
        town->tap(middleOf(found), 380);
        town->step(0.6f);
    }
    static float middleOf(Node* card)
    {
        return card->convertToWorldSpace({5 + card->getContentSize().width / 2, 0}).x;
    }
    // Position of a card's button, in pixels
    Point buttonOf(const std::string& name, const std::string& button)
    {
        Node* found = partOf(card(name), button + "_D@2x.png");
        EXPECT_TRUE(found) << name << " has no " << button;
        Point at = found ? found->convertToWorldSpace({30, 30}) : Point{};
        return {at.x, 640 - at.y};
    }
    void press(const std::string& name, const std::string& button)
    {
        Point at = buttonOf(name, button);
        town->tap(at.x, at.y);
        town->step(0.6f);
    }
    static Node* partOf(Node* node, const std::string& picture)
    {
        if (!node || node->describe().ends_with(picture)) return node;
        for (auto& child : node->getChildren()) {
            if (Node* found = partOf(child, picture)) return found;
        }
        return nullptr;
    }

    // The texts and picture names of a card
    static Names partsOf(const Node* node)
    {
        Names parts;
        for (auto& child : node->getChildren()) {
            std::string part = child->describe();
            parts.push_back(part.substr(
                part.rfind('/') == std::string::npos || !part.ends_with(".png") ? 0 : part.rfind('/') + 1));
            std::ranges::copy(partsOf(child), std::back_inserter(parts));
        }
        return parts;
    }
    bool cardShows(const std::string& name, const std::string& part)
    {
        ScrollItem* found = card(name);
        return found && std::ranges::count(partsOf(found), part) > 0;
    }
    bool isLocked(const std::string& name) { return cardShows(name, "shop_lock_icon@2x.png"); }

    static CardList* list(Node* in = uiManager()->getUILayer())
    {
        if (auto* found = as<CardList>(in)) return found;
        for (auto& child : in->getChildren()) {
            if (auto* found = list(child)) return found;
        }
        return nullptr;
    }
    static std::string firstCard()
    {
        auto children = list()->getChildByTag(0)->getChildren();
        auto name =
            std::ranges::find_if(children, [](auto& part) { return as<OutlinedLabel>(part) != nullptr; });
        return (*name)->describe();
    }
    int sent(const std::string& act) { return int(testkit::sent(town.game(), act).size()); }
    // The buttons below a window that a tap can reach, without the window's own buttons
    static Names buttonsBeneath(Node* window, Node* node = Director::shared().getRunningScene())
    {
        Names found;
        if (node == window || !node->isVisible()) return found;
        auto* menu = as<Menu>(node);
        for (auto& child : node->getChildren()) {
            auto* item = as<MenuItem>(child);
            if (menu && item && menu->isEnabled() && menu->isTouchEnabled() && item->isEnabled() &&
                item->isVisible() && Rect({}, {kWidth, 640}).contains(item->convertToWorldSpace({10, 10})))
                found.push_back(item->describe());
            std::ranges::copy(buttonsBeneath(window, child), std::back_inserter(found));
        }
        return found;
    }
    bool waits() const { return uiManager()->isOpen(Window::Indicator); }

    static constexpr float kWidth = 960;
    testkit::Town town{{kWidth, 640}};
};
