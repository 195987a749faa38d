/*
 * Holds the fixed rule for each kind of window and the record of which window of a kind is there.
 * The kind's number is the index both into the rules and into the slots, so the order of the enum
 * decides everything here and is checked while compiling. hold reads the rule to see whether a
 * window is kept alive or merely known, get looks it up again, and take hands it out and empties
 * the slot through hold.
 */
#include "ui/OpenWindows.h"

#include "engine/Node.h"
#include "ui/UIManager.h"

namespace {

using enum Window;
using namespace MenuMode;

// clang-format off
constexpr unsigned kModal = kTownOff | kTownOn;
// Contains all of kModal, so a flag added there reaches these windows too. Cooking spells its
// flags out because it has all of these but kCleanUp.
constexpr unsigned kShopLike = kModal | kQuestButton | kForgets | kGridOff | kCleanUp;

// A row stands at the index of its window's number, and columns left out at its end take the
// defaults of WindowRule. MarketSell, for example, has z 100, is kept, shows view 19 and
// afterwards view 17, which is the view of Inventory. A new kind needs its row at the same place
// as in the enum.
constexpr WindowRule kRules[] = {
    // window          z        ways                               view, menu mode       after: view, menu; tag
    {Shop,             100,     kKept | kShopLike,                 1,        kShop,      0,        kTown},
    {VipShop,          100,     kShopLike,                         kFromTop, kShop,      kFromTop, kTown},
    {GiftShop,         100,     kKept | kModal | kForgets,         22,       kGiftShop,  0,        kFriendTown},
    {GiftShopMessage,  kItself, kKept},
    {RandomBox,        100,     kModal | kForgets,                 2,        kShop,      0,        kTown},
    {RandomBoxOpening, kItself, kKept,                             3},
    {RewardList,       100,     kPlain},
    {SelectCrop,       100,     kKept | kShopLike,                 kSame,    kCropChoice, kSame,   kTown},

    {MyHouse,          100,     kKept | kShopLike,                 4,        kSame,      0,        kTown},
    {EditInventory,    2000,    kKept},
    {Inventory,        100,     kKept | kModal | kForgets | kCleanUp, 17,    kSame,      0,        kTown},
    {MarketSell,       100,     kKept,                             19,       kSame,      17},
    {FriendMarket,     100,     kKept | kModal,                    18,       kSame,      0},
    {MarketBuy,        100,     kKept | kTownOff,                  21},
    {MarketCancel,     100,     kKept | kTownOff,                  42},
    {MarketSearch,     100,     kTownOff | kForgets,               24,       kSame,      0,        kTown},
    {MarketAlarm,      100,     kPlain},
    {PasswordPad,      100,     kPlain,                            29,       kSame,      kFromTop, kSame, UITag::kPasswordPad},
    {Cooking,          100,     kModal | kQuestButton | kForgets | kGridOff, kFromTop, kSame, kFromTop, kTown},
    {DoCooking,        100,     kPlain,                            kFromTop, kSame,      kFromTop},
    {TradeShop,        100,     kKept | kModal,                    kFromTop, kSame,      kFromTop},
    {TradeItemInfo,    101,     kKept,                             kFromTop, kSame,      kFromTop},
    {Landmark,         100,     kKept,                             kFromTop, kSame,      kFromTop},
    {LandmarkDetail,   100,     kKept,                             kFromTop, kSame,      kFromTop},

    {VillagerInfoBody, 100,     kKept},
    {VillagerInfo,     kItself, kKept,                             25,       kSame,      kFromTop},
    {VillagerCloth,    100,     kKept,                             kSame,    kWardrobe,  kSame,    kTown},
    {VillagerClothBuy, 100,     kKept,                             40,       kSame,      kFromTop},

    {AtOnce,           3,       kKept | kTownOff,                  5,        kSame,      0},
    {AtOnceDoing,      kItself, kKept | kTownOff},
    {AtOnceResult,     100,     kKept | kTownOff,                  37},
    {MultiTown,        3,       kKept | kModal,                    kFromTop, kSame,      kFromTop},
    {AttendEvent,      100,     kPlain},

    {Social,           3,       kKept | kModal,                    15,       kSame,      0},
    {FriendInvite,     3,       kKept,                             16,       kSame,      kFromTop},
    {CoupleRequest,    3,       kModal},
    {CouplePropose,    3,       kModal,                            14,       kSame,      0},
    {BlockList,        100,     kKept,                             8},
    {FriendInfo,       kItself, kKept | kModal},
    {SocialBanner,     kItself, kKept},
    {NewProfile,       kItself, kKept},
    {MyProfile,        100,     kTownOff,                          11,       kSame,      0,        kSame, UITag::kProfile},
    {FriendProfile,    3,       kKept | kModal,                    13,       kSame,      0},
    {PhotoViewer,      kItself, kKept,                             36,       kSame,      kFromTop},
    {MessageCenter,    100,     kKept | kModal,                    10,       kSame,      0},

    {QuestDetail,      300,     kKept | kTownOff,                  23},
    {QuestReward,      kItself, kKept | kTownOff,                  38},
    {CutScene,         2001,    kKept | kTownOff,                  34,       kCutScene},
    {WeeklyQuest,      300,     kKept | kModal,                    46,       kSame,      kFromTop},
    {TrainQuest,       300,     kKept | kModal,                    kFromTop, kSame,      kFromTop},

    {GlobalNotice,     10000,   kModal,                            30,       kNotice,    kFromTop, kTown},
    {DailyBonus,       kItself, kTownOff},
    {LevelUpSale,      kItself, kTownOff},
    {Option,           kItself, kKept | kModal,                    6,        kSame,      0},
    {Language,         kItself, kPlain},
    {AuthSelect,       kItself, kPlain,                            9},
    {SnsSelect,        1000,    kKept,                             kFromTop, kSame,      kFromTop},

    {GetItem,          kItself, kKept | kTownOff},
    {LevelUp,          kItself, kKept},
    {Npc,              kItself, kPlain},
    {Review,           kItself, kPlain},
    {Indicator,        1000000000, kKept},
};
// clang-format on

constexpr bool inOrder()
{
    // Finds rows that are swapped or missing in between: a new kind put after Shop without a row
    // makes VipShop number 2 while its row is still at index 1.
    for (size_t i = 0; i < std::size(kRules); ++i) {
        if (kRules[i].window != static_cast<Window>(i)) return false;
    }
    // The loop sees only the rows that exist, so a row missing at the very end shows up in the
    // count alone.
    return std::size(kRules) == static_cast<size_t>(Window::Count);
}
static_assert(inOrder(), "one rule for each kind of window, in their order");

}  // namespace

// The index isn't checked, so Count must not be passed. The reference stays valid, as the table
// lasts as long as the program.
const WindowRule& ruleOf(Window kind) { return kRules[static_cast<size_t>(kind)]; }

Node* OpenWindows::get(Window kind) const
{
    const Slot& slot = slots_[static_cast<size_t>(kind)];
    // Null when no window of this kind was held, when it was taken, or when a window that was
    // merely known is gone. The pointer keeps nothing alive.
    return slot.kept ? slot.kept.get() : slot.known.get();
}

void OpenWindows::hold(Window kind, Ref<Node> window)
{
    Slot& slot = slots_[static_cast<size_t>(kind)];
    // Must come before the next line, which may move the window away and leave this Ref empty.
    slot.known = window;
    // Without kKept the slot gives up any window it kept before, and the new one lives only as
    // long as others hold it. A null window empties the slot for either sort.
    slot.kept = ruleOf(kind).ways & kKept ? std::move(window) : nullptr;
}

Ref<Node> OpenWindows::take(Window kind)
{
    // The Ref is taken before the slot is emptied. The slot may have held the last one, and the
    // window would otherwise be destroyed before it is returned.
    Ref<Node> window = get(kind);
    hold(kind, nullptr);
    return window;
}
