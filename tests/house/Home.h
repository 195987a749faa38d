/*
 * Gives the house tests a shared player with short steps for opening the goods and house windows,
 * provoking a refusal and reading amounts. The steps press what is on the screen, so they depend
 * on the windows left open by earlier ones.
 */
#pragma once

#include "engine/core/Clock.h"
#include "social/Neighbourhood.h"
#include "ui/screens/UIManager.h"

inline constexpr int kCorn = 2103, kCarrot = 2102, kApple = 2201;  // goods

// A player who manages their own house and goods.
class Home : public Neighbourhood {
protected:
    // The tool menu is opened only if the button isn't visible yet, so this works with the menu
    // open or closed.
    void pressTool(const std::string& button)
    {
        if (!town->shows(button)) pressInTown("gnv_btnTool_D");
        press(button);
    }
    void openGoods()
    {
        pressTool("gnv_ex_btnStorage_D");
        if (town->shows("inven_Menu_Tab_01")) press("inven_Menu_Tab_01");
    }
    void openHouse(const std::string& tab)
    {
        pressTool("gnv_ex_btnInven_D");
        if (town->shows(tab)) press(tab);
    }
    void close() { press("C_btnClose_D"); }
    void pressGoods(int id) { press(std::to_string(id) + "@2x.png"); }
    void dismissRefusal() { press("notifNpc_btnOk_D"); }
    // The notice leads back to the start screen. The waits let each screen arrive, and the windows
    // that greet the player are closed so that they don't cover the town.
    void dismissAndLogInAgain()
    {
        dismissRefusal();
        town->step(3);
        press("StartHold_btnStart_D");
        town->step(6);
        town.closeWindows();
    }
    void refuseOnce(const std::string& act)
    {
        replyOnce(act, record({{"errcode", "ER003"}, {"message", "ER0100"}}), false);
    }

    // The value beside this caption in a panel
    std::string valueOf(const std::string& caption)
    {
        // The search also finds longer texts, such as "Total value" for "Total", so only exact
        // matches stay. The last match counts, and the next label among its siblings is the value;
        // icons in between are skipped. A label must follow the caption.
        auto captions = all(caption);
        std::erase_if(captions, [&](Node* label) { return label->describe() != caption; });
        if (captions.empty()) return "no row " + caption;
        auto rows = captions.back()->getParent()->getChildren();
        auto value = std::ranges::find_if(rows, [&](auto& node) { return node.get() == captions.back(); });
        do ++value;
        while (!as<Label>(*value));
        return (*value)->describe();
    }
    // These three read what the running game believes. Tests restart the town first when they want
    // to know what the account has stored.
    static int gold() { return dataManager()->getUserGold(); }
    static int cash() { return dataManager()->getUserCash(); }
    static int held(int goods) { return dataManager()->existItemInInven(std::to_string(goods)); }
};
