#pragma once

#include <array>

#include "data/Prelude.h"

// The kinds of window of which one at a time is open.
enum class Window {
    // clang-format off
    Shop, VipShop, GiftShop, GiftShopMessage, RandomBox, RandomBoxOpening, RewardList, SelectCrop,
    MyHouse, CouponDetail, EditInventory, Inventory, MarketSell, FriendMarket, MarketBuy, MarketCancel, MarketSearch,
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

// What else a window does when it opens and closes. Combined with |.
enum WindowFlags : unsigned {
    kPlain = 0,
    kKept = 1,         // lives until it is closed, also while nothing shows it
    kTownOff = 2,      // the town takes no touches while it is open
    kTownOn = 4,       // closing it asks for touches again
    kQuestButton = 8,  // hides the quest button of the HUD meanwhile
    kForgets = 16,     // closing it ends what the player was doing and forgets the item to scroll to
    kGridOff = 32,     // closing it hides the placement grid
    kCleanUp = 64,     // closing it purges the caches soon after
    kOverlay = 128,    // in front, it has the back key, whatever has changed the view mode since it opened
};

inline constexpr int kSame = -1;     // a mode that stays as it is
inline constexpr int kFromTop = -2;  // the view mode of the window that is on top then
inline constexpr int kItself = -1;   // a z for windows that place themselves

struct WindowRule {
    Window window;
    int z;
    unsigned flags;
    int viewMode = kSame, menuMode = kSame;            // while it is open
    int viewModeAfter = kSame, menuModeAfter = kSame;  // once it is closed
    int tag = 0;
};
const WindowRule& ruleOf(Window kind);

// Which windows are open.
class OpenWindows {
public:
    Node* get(Window kind) const;
    Window kindOf(const Node* window) const;   // Count: it is none of them
    void hold(Window kind, Ref<Node> window);  // null: forgets it
    Ref<Node> take(Window kind);               // and forgets it

private:
    struct Slot {
        Ref<Node> kept;
        Weak<Node> known;
    };
    std::array<Slot, static_cast<size_t>(Window::Count)> slots_;
};
