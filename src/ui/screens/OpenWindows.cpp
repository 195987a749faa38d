#include "ui/screens/OpenWindows.h"

#include <algorithm>

#include "engine/scene/Node.h"

namespace window_rules {

using enum Window;
using namespace MenuMode;
namespace View = ViewMode;

constexpr int kOverAll = 1000000000;
constexpr unsigned kModal = kTownOff | kTownOn;
constexpr unsigned kShopLike = kModal | kQuestButton | kForgets | kGridOff | kCleanUp;

// clang-format off
constexpr WindowRule kRules[] = {
    // window          z         flags                                         view mode                menu mode    both after closing; tag
    {Shop,             100,      kKept | kShopLike,                            View::kShop,             kShop,       View::kNone,       kTown},
    {VipShop,          100,      kShopLike,                                    kFromTop,                kShop,       kFromTop,          kTown},
    {GiftShop,         100,      kKept | kModal | kForgets,                    View::kGiftShop,         kGiftShop,   View::kNone,       kFriendTown},
    {GiftShopMessage,  kItself,  kKept},
    {RandomBox,        100,      kModal | kForgets,                            View::kRandomBox,        kShop,       View::kNone,       kTown},
    {RandomBoxOpening, kItself,  kKept,                                        View::kRandomBoxOpening},
    {RewardList,       100,      kPlain},
    {SelectCrop,       100,      kKept | kShopLike,                            kSame,                   kCropChoice, kSame,             kTown},

    {MyHouse,          100,      kKept | kShopLike,                            View::kMyHouse,          kSame,       View::kNone,       kTown},
    {CouponDetail,     101,      kPlain,                                       kSame,                   kSame,       kSame,             kSame, UITag::kCoupon},
    {EditInventory,    2000,     kKept},
    {Inventory,        100,      kKept | kModal | kForgets | kCleanUp,         View::kInventory,        kSame,       View::kNone,       kTown},
    {MarketSell,       100,      kKept | kOverlay,                             View::kMarketSell,       kSame,       View::kInventory},
    {FriendMarket,     100,      kKept | kModal,                               View::kFriendMarket,     kSame,       View::kNone},
    {MarketBuy,        100,      kKept | kModal,                             View::kMarketBuy},
    {MarketCancel,     100,      kKept | kModal | kOverlay,                  View::kMarketCancel},
    {MarketSearch,     100,      kModal | kForgets,                            View::kMarketSearch,     kSame,       View::kNone,       kTown},
    {MarketAlarm,      100,      kPlain},
    {PasswordPad,      100,      kModal | kOverlay,                                     View::kPasswordPad,      kSame,       kFromTop,          kSame, UITag::kPasswordPad},
    {Cooking,          100,      kModal | kQuestButton | kForgets | kGridOff,  kFromTop,                kSame,       kFromTop,          kTown},
    {DoCooking,        100,      kPlain,                                       kFromTop,                kSame,       kFromTop},
    {TradeShop,        100,      kKept | kModal,                               kFromTop,                kSame,       kFromTop},
    {TradeItemInfo,    101,      kKept,                                        kFromTop,                kSame,       kFromTop},
    {Landmark,         100,      kKept,                                        kFromTop,                kSame,       kFromTop},
    {LandmarkDetail,   100,      kKept,                                        kFromTop,                kSame,       kFromTop},

    {VillagerInfoBody, 100,      kKept},
    {VillagerInfo,     kItself,  kKept | kModal,                                        View::kVillagerInfo,     kSame,       kFromTop},
    {VillagerCloth,    100,      kKept | kModal,                                        kSame,                   kWardrobe,   kSame,             kTown},
    {VillagerClothBuy, 100,      kKept | kModal | kOverlay,                             View::kVillagerClothBuy, kSame,       kFromTop},

    {AtOnce,           3,        kKept | kTownOff | kOverlay,                  View::kAtOnce,           kSame,       View::kNone},
    {AtOnceDoing,      kItself,  kKept | kModal},
    {AtOnceResult,     100,      kKept | kTownOff | kOverlay,                  View::kAtOnceResult},
    {MultiTown,        3,        kKept | kModal,                               kFromTop,                kSame,       kFromTop},
    {AttendEvent,      100,      kPlain},

    {Social,           3,        kKept | kModal,                               View::kSocial,           kSame,       View::kNone},
    {FriendInvite,     3,        kKept,                                        View::kFriendInvite,     kSame,       kFromTop},
    {CoupleRequest,    3,        kModal},
    {CouplePropose,    3,        kModal | kOverlay,                            View::kCouplePropose,    kSame,       View::kNone},
    {BlockList,        100,      kKept | kOverlay,                             View::kBlockList},
    {FriendInfo,       kItself,  kKept | kModal},
    {SocialBanner,     kItself,  kKept},
    {NewProfile,       kItself,  kKept},
    {MyProfile,        100,      kTownOff,                                     View::kMyProfile,        kSame,       View::kNone,       kSame, UITag::kProfile},
    {FriendProfile,    3,        kKept | kModal,                               View::kFriendProfile,    kSame,       View::kNone},
    {PhotoViewer,      kItself,  kKept,                                        View::kPhotoViewer,      kSame,       kFromTop},
    {MessageCenter,    100,      kKept | kModal,                               View::kMessageCenter,    kSame,       View::kNone},

    {QuestDetail,      300,      kKept | kTownOff | kOverlay,                  View::kQuestDetail},
    {QuestReward,      kItself,  kKept | kTownOff,                             View::kQuestReward},
    {CutScene,         2001,     kKept | kTownOff,                             View::kCutScene,         kCutScene},
    {WeeklyQuest,      300,      kKept | kModal | kOverlay,                    View::kWeeklyQuest,      kSame,       kFromTop},
    {TrainQuest,       300,      kKept | kModal,                               kFromTop,                kSame,       kFromTop},

    {GlobalNotice,     10000,    kModal | kOverlay,                            View::kGlobalNotice,     kNotice,     kFromTop,          kTown},
    {DailyBonus,       kItself,  kTownOff},
    {LevelUpSale,      kItself,  kTownOff},
    {Option,           kItself,  kKept | kModal,                               View::kOption,           kSame,       View::kNone},
    {Language,         kItself,  kPlain},
    {AuthSelect,       kItself,  kPlain,                                       View::kAuthSelect},
    {SnsSelect,        1000,     kKept,                                        kFromTop,                kSame,       kFromTop},

    {GetItem,          kItself,  kKept | kTownOff},
    {LevelUp,          kItself,  kKept},
    {Npc,              kItself,  kOverlay,                                     View::kGuide},
    {Review,           kItself,  kPlain},
    {Indicator,        kOverAll, kKept},
};
// clang-format on

constexpr bool inOrder()
{
    for (size_t i = 0; i < std::size(kRules); ++i) {
        if (kRules[i].window != static_cast<Window>(i)) return false;
    }
    return std::size(kRules) == static_cast<size_t>(Window::Count);
}
static_assert(inOrder(), "one rule for each kind of window, in their order");

}  // namespace window_rules

const WindowRule& ruleOf(Window kind) { return window_rules::kRules[static_cast<size_t>(kind)]; }

Node* OpenWindows::get(Window kind) const
{
    const Slot& slot = slots_[static_cast<size_t>(kind)];
    return slot.kept ? slot.kept.get() : slot.known.get();
}

Window OpenWindows::kindOf(const Node* window) const
{
    auto slot = std::ranges::find_if(slots_, [=](const Slot& one) { return one.known.get() == window; });
    return static_cast<Window>(slot - slots_.begin());
}

void OpenWindows::hold(Window kind, Ref<Node> window)
{
    Slot& slot = slots_[static_cast<size_t>(kind)];
    slot.known = window;
    slot.kept = ruleOf(kind).flags & kKept ? std::move(window) : nullptr;
}

Ref<Node> OpenWindows::take(Window kind)
{
    Ref<Node> window = get(kind);
    hold(kind, nullptr);
    return window;
}
