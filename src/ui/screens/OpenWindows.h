#pragma once

#include <array>

#include "data/Prelude.h"

class UIManager;

// The kinds of windows. At most one window of each kind is open.
enum class Window : int {
    // clang-format off
    Shop, VipShop, GiftShop, GiftShopMessage, RandomBox, RandomBoxOpening, RewardList, SelectCrop,
    MyHouse, CouponDetail, EditInventory, Inventory, MarketSell, FriendMarket, MarketBuy, MarketFound, MarketCancel, MarketSearch,
    MarketAlarm, PasswordPad, Cooking, DoCooking, TradeShop, TradeItemInfo, Landmark, LandmarkDetail,
    VillagerInfoBody, VillagerInfo, VillagerCloth, VillagerClothBuy,
    AtOnce, AtOnceDoing, AtOnceResult, MultiTown, AttendEvent,
    Social, FriendInvite, CoupleRequest, CouplePropose, BlockList, FriendInfo, SocialBanner,
    NewProfile, MyProfile, FriendProfile, PhotoViewer, MessageCenter,
    QuestDetail, QuestReward, CutScene, WeeklyQuest, TrainQuest,
    GlobalNotice, DailyBonus, LevelUpSale, Option, Language, AuthSelect, SnsSelect,
    GetItem, LevelUp, Npc, Review, Indicator,
    Count
    // clang-format on
};

// What a window changes when it opens and closes. The flags can be combined.
enum WindowFlags : unsigned {
    kPlain = 0,
    kKept = 1,         // kept alive until it is closed, even while it isn't on the screen
    kTownOff = 2,      // the town gets no touches while the window is open
    kTownOn = 4,       // closing it lets the town get touches again
    kQuestButton = 8,  // hides the HUD's quest button while the window is open
    kForgets = 16,     // closing it resets the user action and the shop item to scroll to
    kGridOff = 32,     // closing it hides the placement grid
    kCleanUp = 64,     // closing it purges the caches shortly afterwards
    kNews = 128,       // tells what has happened, and may open at any time, over anything
    kSpends = 256,     // a single click in it can cost something, see blockFirstMoment
};

inline constexpr int kSame = -1;    // keeps the present mode
inline constexpr int kItself = -1;  // for windows that set their own z

// What the back key does while the window is in front. It has no default, so every window must say it.
class BackKey {
public:
    using Press = void (*)(UIManager&);
    constexpr BackKey(Press press) : press_(press) {}
    constexpr bool passesOn() const { return !press_; }
    void press(UIManager& ui) const { press_(ui); }

private:
    Press press_;
};
inline constexpr BackKey kPassesOn = nullptr;  // for what doesn't take the key from the window below

struct WindowRule {
    Window window;
    BackKey backKey;
    int z;
    unsigned flags;
    int viewMode = 0;                             // see namespace ViewMode
    int menuMode = kSame, menuModeAfter = kSame;  // while the window is open, and after it has been closed
    int tag = 0;
};
const WindowRule& ruleOf(Window kind);

// The windows that are open, by their kind.
class OpenWindows {
public:
    Node* get(Window kind) const;
    Window kindOf(const Node* window) const;  // Count if the node is none of them
    // Null clears the entry. `number`: of the window that this one replaces; 0 if it opens newly.
    void hold(Window kind, Ref<Node> window, int64_t number = 0);
    Ref<Node> take(Window kind);  // returns the window and clears the entry
    bool isAnyShown() const;

    // Each window that opens has a higher number than those before it.
    int64_t lastNumber() const { return lastNumber_; }
    int64_t numberOf(Window kind) const;         // 0 if it isn't open
    bool isAnyShownAfter(int64_t number) const;  // besides news

private:
    struct Slot {
        Ref<Node> kept;
        Weak<Node> known;
        int64_t number = 0;
    };
    std::array<Slot, static_cast<size_t>(Window::Count)> slots_;
    int64_t lastNumber_ = 0;
};
