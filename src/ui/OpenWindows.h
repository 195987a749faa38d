#pragma once

#include <array>

#include "data/Prelude.h"

// The kinds of window of which one at a time is open.
enum class Window {
    Shop,
    VipShop,
    GiftShop,
    GiftShopMessage,
    RandomBox,
    RandomBoxOpening,
    RewardList,
    SelectCrop,
    MyHouse,
    EditInventory,
    Inventory,
    MarketSell,
    FriendMarket,
    MarketBuy,
    MarketCancel,
    MarketSearch,
    MarketAlarm,
    PasswordPad,
    Cooking,
    DoCooking,
    TradeShop,
    TradeItemInfo,
    Landmark,
    LandmarkDetail,
    VillagerInfoBody,
    VillagerInfo,
    VillagerCloth,
    VillagerClothBuy,
    AtOnce,
    AtOnceDoing,
    AtOnceResult,
    MultiTown,
    AttendEvent,
    Social,
    FriendInvite,
    CoupleRequest,
    CouplePropose,
    BlockList,
    FriendInfo,
    SocialBanner,
    NewProfile,
    MyProfile,
    FriendProfile,
    PhotoViewer,
    MessageCenter,
    QuestDetail,
    QuestReward,
    CutScene,
    WeeklyQuest,
    TrainQuest,
    GlobalNotice,
    DailyBonus,
    LevelUpSale,
    Option,
    Language,
    AuthSelect,
    SnsSelect,
    GetItem,
    LevelUp,
    Npc,
    Review,
    Indicator,
    Count
};

// Which windows are open. Some are kept alive here until they are closed, also while nothing shows them; the
// others belong to their parent and are forgotten with it.
class OpenWindows {
public:
    Node* get(Window kind) const;
    template <class T>
    T* as(Window kind) const
    {
        return dynamic_cast<T*>(get(kind));
    }
    void keep(Window kind, Ref<Node> window);
    void know(Window kind, Node* window);
    Ref<Node> take(Window kind);  // and forgets it

private:
    struct Slot {
        Ref<Node> kept;
        Weak<Node> known;
    };
    std::array<Slot, static_cast<size_t>(Window::Count)> slots_;
};
