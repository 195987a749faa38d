/*
 * Keeps the rules for the kinds of windows and a record of the windows that are open. The table
 * says what the back key does in a window, and which z value, flags and modes belong to it.
 * ruleOf() and the slots of OpenWindows both use the number of the Window enum as their index, so
 * the order of the table matters. hold() enters a window and gives it a rising number, take()
 * empties the slot and hands the window over, and the queries compare these numbers and ask the
 * windows whether they are shown.
 */
#include "ui/screens/OpenWindows.h"

#include <algorithm>

#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/platform/PlatformManager.h"
#include "quest/events/AttendEventView.h"
#include "restaurant/windows/CookingView.h"
#include "ui/screens/UIManager.h"

namespace window_rules {

using enum Window;
using namespace MenuMode;
namespace View = ViewMode;
using UI = UIManager;

// The key does what this operation does.
template <auto Operation, auto... Args>
void key(UIManager& ui)
{
    (ui.*Operation)(Args...);
}
// Doing nothing leaves the opening of a random box or a running AtOnceDoing undisturbed when the
// key is pressed.
void waitForEnd(UIManager&) {}  // the window closes by itself in a moment
// Its only button collects the stamp. Closing the board without it would lose the stamp.
void takeStamp(UIManager& ui)
{
    // The cast is needed because doBonusButton() belongs to AttendEventView and not to the general
    // window type.
    callIf(as<AttendEventView>(ui.getWindow(AttendEvent)), &AttendEventView::doBonusButton);
}
// Uses the view's own close button, so the key and the button can't drift apart in what they do.
void leaveRestaurant(UIManager& ui) { callIf(ui.getCookingView(), &CookingView::DoCloseButton); }
void leavePinPad(UIManager& ui) { ui.closePasswordPad(false, false); }
// Calls the platform manager, which key<> can't do: that template reaches only members of
// UIManager.
void leaveAccountChoice(UIManager&) { callIf(platformManager(), &PlatformManager::reloadDeviceLogin); }
// Goes back one step instead of leaving altogether: the search is closed first, then the market
// opens again on its market tab.
void backToMarket(UIManager& ui)
{
    ui.closeMarketSearchView();
    ui.openMarketView(InventoryTab::kMarket);
}
// Removes two views with one press. The rows VillagerInfo and VillagerInfoBody remove only the
// first of them.
void leaveWardrobe(UIManager& ui)
{
    ui.removeVillagerInfoView();
    ui.removeVillagerClothView();
}

// Higher than the other z values written in the table, the largest of which is 10000, and still
// within a 32-bit int.
constexpr int kOverAll = 1000000000;
// These sets build on each other: a flag added to kModal also reaches kRestaurant and kShopLike,
// and with them rows such as Shop, MyHouse and Cooking.
constexpr unsigned kModal = kTownOff | kTownOn;
constexpr unsigned kRestaurant = kModal | kQuestButton | kForgets | kGridOff;
// None of the three sets contains kKept, so a row that needs it has to name it. Columns that a row
// leaves out at its end take the defaults of WindowRule.
constexpr unsigned kShopLike = kRestaurant | kCleanUp;

// clang-format off
constexpr WindowRule kRules[] = {
    // window          back key                                 z         flags                                 view mode                 menu mode     afterwards   tag
    {Shop,             key<&UI::closeShop, false>,              100,      kKept | kShopLike,                    View::kShop,              kShop,        kTown},
    {VipShop,          key<&UI::closeVipShop, false>,           100,      kShopLike,                            View::kVipShop,           kShop,        kTown},
    {GiftShop,         key<&UI::closeGiftShop, false>,          100,      kKept | kModal | kForgets,            View::kGiftShop,          kGiftShop,    kFriendTown},
    {GiftShopMessage,  kPassesOn,                               kItself,  kKept | kNews},
    {RandomBox,        key<&UI::closeRandomBox, false>,         100,      kModal | kForgets | kSpends,          View::kRandomBox,         kShop,        kTown},
    {RandomBoxOpening, waitForEnd,                              kItself,  kKept,                                View::kRandomBoxOpening},
    {RewardList,       key<&UI::closeRewardView>,               100,      kPlain},
    {SelectCrop,       key<&UI::closeAtOnceSelectCropView>,     100,      kKept | kShopLike | kSpends,          View::kNone,              kCropChoice,  kTown},

    {MyHouse,          key<&UI::closeMyHouse, false>,           100,      kKept | kShopLike,                    View::kMyHouse,           kSame,        kTown},
    {CouponDetail,     key<&UI::closeDetailedCouponview>,       101,      kPlain,                               View::kNone,              kSame,        kSame,       UITag::kCoupon},
    {EditInventory,    key<&UI::closeEditInvenView>,            2000,     kKept},
    {Inventory,        key<&UI::closeMarketView>,               100,      kKept | kModal | kForgets | kCleanUp, View::kInventory,         kSame,        kTown},
    {MarketSell,       key<&UI::closeMarketSellView>,           100,      kKept | kSpends,                      View::kMarketSell},
    {FriendMarket,     key<&UI::closeFrnMarketView>,            100,      kKept | kModal,                       View::kFriendMarket},
    {MarketBuy,        key<&UI::closeFrnMarketItembuy>,         100,      kKept | kModal | kSpends,             View::kMarketBuy},
    {MarketFound,      key<&UI::closeFrnMarketItemBySearching>, 100,      kKept | kModal | kSpends,             View::kMarketBuyBySearch},
    {MarketCancel,     key<&UI::closeMarketItemCancel>,         100,      kKept | kModal,                       View::kMarketCancel},
    {MarketSearch,     backToMarket,                            100,      kModal | kForgets,                    View::kMarketSearch,      kSame,        kTown},
    {MarketAlarm,      key<&UI::closeMarketAlarmView>,          100,      kPlain},
    {PasswordPad,      leavePinPad,                             100,      kModal,                               View::kPasswordPad,       kSame,        kSame,       UITag::kPasswordPad},
    {Cooking,          leaveRestaurant,                         100,      kRestaurant,                          View::kCooking,           kSame,        kTown},
    {DoCooking,        key<&UI::closeDoCooking>,                100,      kSpends,                              View::kDoCooking},
    {TradeShop,        key<&UI::closeTradeShopView>,            100,      kKept | kModal,                       View::kTradeShop},
    {TradeItemInfo,    key<&UI::closeTradeItemInfoView>,        101,      kKept | kSpends,                      View::kTradeItemInfo},
    {Landmark,         key<&UI::closeLandMarkView>,             100,      kKept,                                View::kLandmark},
    {LandmarkDetail,   key<&UI::closeLandMarkDetailView>,       100,      kKept,                                View::kLandmarkDetail},

    {VillagerInfoBody, key<&UI::removeVillagerInfoView>,        100,      kKept},
    {VillagerInfo,     key<&UI::removeVillagerInfoView>,        kItself,  kKept | kModal,                       View::kVillagerInfo},
    {VillagerCloth,    leaveWardrobe,                           100,      kKept | kModal,                       View::kNone,              kWardrobe,    kTown},
    {VillagerClothBuy, key<&UI::closeVillagerClothBuyView>,     100,      kKept | kModal,                       View::kVillagerClothBuy},

    {AtOnce,           key<&UI::closeAtOnce>,                   3,        kKept | kTownOff | kSpends,           View::kAtOnce},
    {AtOnceDoing,      waitForEnd,                              kItself,  kKept | kModal},
    {AtOnceResult,     key<&UI::closeAtOnceCompleteInfoView>,   100,      kKept | kTownOff,                     View::kAtOnceResult},
    {MultiTown,        key<&UI::closeMultiTownOpenPanel>,       3,        kKept | kModal,                       View::kMultiTown},
    {AttendEvent,      takeStamp,                               100,      kPlain},

    {Social,           key<&UI::closeSocialView, true>,         3,        kKept | kModal,                       View::kSocial},
    {FriendInvite,     key<&UI::closeFriendInviteView>,         3,        kKept,                                View::kFriendInvite},
    {CoupleRequest,    key<&UI::closeCoupleRequestView>,        3,        kModal},
    {CouplePropose,    key<&UI::closeCoupleProposeView>,        3,        kModal,                               View::kCouplePropose},
    {BlockList,        key<&UI::closeFriendBlockView>,          100,      kKept,                                View::kBlockList},
    {FriendInfo,       key<&UI::closeFriendInfoView>,           kItself,  kKept | kModal},
    {SocialBanner,     kPassesOn,                               kItself,  kKept | kNews},
    {NewProfile,       kPassesOn,                               kItself,  kKept},
    {MyProfile,        key<&UI::backKeyCloseMyProfileView>,     100,      kTownOff,                             View::kMyProfile,         kSame,        kSame,       UITag::kProfile},
    {FriendProfile,    key<&UI::closeFriendProfileView>,        3,        kKept | kModal,                       View::kFriendProfile},
    {PhotoViewer,      key<&UI::closeImageDetailView>,          kItself,  kKept,                                View::kPhotoViewer},
    {MessageCenter,    key<&UI::closeMessageCenterView>,        100,      kKept | kModal,                       View::kMessageCenter},

    {QuestDetail,      key<&UI::closeQuestDetailView>,          300,      kKept | kTownOff,                     View::kQuestDetail},
    {QuestReward,      key<&UI::closeQuestRewardView>,          kItself,  kKept | kTownOff | kNews,             View::kQuestReward},
    {CutScene,         key<&UI::closeCinematicView>,            2001,     kKept | kTownOff | kNews,             View::kCutScene,          kCutScene},
    {WeeklyQuest,      key<&UI::closeWeeklyQuestView, false>,   300,      kKept | kModal,                       View::kWeeklyQuest},
    {TrainQuest,       key<&UI::closeTrainQuestView>,           300,      kKept | kModal,                       View::kTrainQuest},

    {GlobalNotice,     key<&UI::closeGlobalNoticeView>,         10000,    kModal,                               View::kGlobalNotice,      kNotice,      kTown},
    {DailyBonus,       key<&UI::closeDailyView>,                kItself,  kTownOff,                             View::kDailyBonus},
    {LevelUpSale,      key<&UI::closeLvUpSaleEventView>,        kItself,  kTownOff | kNews,                     View::kLevelUpSale,       kLevelUpSale},
    {Option,           key<&UI::closeOptionView>,               kItself,  kKept | kModal,                       View::kOption},
    {Language,         key<&UI::closeLanguageSettingView>,      kItself,  kPlain,                               View::kLanguage},
    {AuthSelect,       leaveAccountChoice,                      kItself,  kPlain,                               View::kAuthSelect},
    {SnsSelect,        key<&UI::closeSnsSelectView>,            1000,     kKept,                                View::kSnsSelect},

    {GetItem,          key<&UI::closeGetItemView>,              kItself,  kKept | kTownOff | kNews,             View::kGetItem},
    {LevelUp,          key<&UI::closeLvUpView>,                 kItself,  kKept | kNews,                        View::kLevelUp},
    {Npc,              key<&UI::npcViewPortedClose>,            kItself,  kNews,                                View::kGuide},
    {Review,           key<&UI::closeReviewPopup>,              kItself,  kNews},
    {Indicator,        kPassesOn,                               kOverAll, kKept | kNews},
};
// clang-format on

constexpr bool inOrder()
{
    // Row i must describe the window with the number i, because ruleOf() doesn't search. If the
    // rows of Shop and VipShop were swapped, each would get the other's back key, and the check
    // fails at i = 0. A row left out in the middle is found in the same way, since the rows after
    // it move up by one.
    for (size_t i = 0; i < std::size(kRules); ++i) {
        if (kRules[i].window != static_cast<Window>(i)) return false;
    }
    // The loop sees just the rows that exist, so one missing at the very end shows up only in this
    // comparison. It relies on Count being the last name in the enum.
    return std::size(kRules) == static_cast<size_t>(Window::Count);
}
// Checked at compile time: a new kind of window doesn't build until it has its row.
static_assert(inOrder(), "one rule for each kind of window, in their order");

}  // namespace window_rules

// The kind must be a real window, less than Window::Count, as the index isn't checked. The
// reference stays valid for the whole run, because the table is a constant.
const WindowRule& ruleOf(Window kind) { return window_rules::kRules[static_cast<size_t>(kind)]; }

// Returns the window of this kind, or null if there is none. Windows with the flag kKept are found
// through `kept`, the others through `known`, which hold() sets for both.
Node* OpenWindows::get(Window kind) const
{
    const Slot& slot = slots_[static_cast<size_t>(kind)];
    return slot.kept ? slot.kept.get() : slot.known.get();
}

// Finds the kind from the window's address by going through the slots, so the position of the slot
// is the answer: a match in the third slot means GiftShop, number 2. The pointer must not be null,
// since null equals the entry of the first empty slot.
Window OpenWindows::kindOf(const Node* window) const
{
    auto slot = std::ranges::find_if(slots_, [=](const Slot& one) { return one.known.get() == window; });
    // Without a match this is the number of slots, which is no real kind. Test for it before
    // passing the result to ruleOf() or get().
    return static_cast<Window>(slot - slots_.begin());
}

// Enters a window in its slot, or empties the slot if the window is null. A number of 0 asks for a
// new one, so after 7 the window gets 8. Any other number is taken over unchanged, which lets a
// caller give a window a chosen place in the order.
void OpenWindows::hold(Window kind, Ref<Node> window, int64_t number)
{
    Slot& slot = slots_[static_cast<size_t>(kind)];
    // Must come before the last line of this method, which may move the reference out of the
    // parameter.
    slot.known = window;
    // Emptying a slot leaves its old number behind. Queries that use the number therefore also
    // test whether a window is there.
    if (window) slot.number = number ? number : ++lastNumber_;
    // Without kKept nothing is stored in `kept`, so such a window needs another owner, for example
    // the node it was added to. With it, the slot holds on to the window until hold() is called
    // again for this kind.
    slot.kept = ruleOf(kind).flags & kKept ? std::move(window) : nullptr;
}

Ref<Node> OpenWindows::take(Window kind)
{
    // The reference is taken before the slot is emptied. In the other order a kept window could
    // lose its last owner and be destroyed before it is returned. An empty slot gives an empty
    // reference.
    Ref<Node> window = get(kind);
    hold(kind, nullptr);
    return window;
}

bool OpenWindows::isAnyShown() const
{
    // Counts windows with the flag kNews too, unlike isAnyShownAfter(). The test of `known` comes
    // first, as an empty slot has nothing to ask.
    return std::ranges::any_of(slots_, [](const Slot& slot) { return slot.known && slot.known->isShown(); });
}

int64_t OpenWindows::numberOf(Window kind) const
{
    // The slot may still carry the number of an earlier window, so get() decides whether it
    // counts. The result 0 means that no window is there; hold() replaces a 0 with a new number.
    return get(kind) ? slots_[static_cast<size_t>(kind)].number : 0;
}

// Tells whether a window with a greater number than the given one is shown. The comparison is
// strict, so a window's own number from numberOf() doesn't make it count itself.
bool OpenWindows::isAnyShownAfter(int64_t number) const
{
    // Goes through the rules instead of the slots because the flags are needed as well; the rule's
    // window then leads to its slot.
    return std::ranges::any_of(window_rules::kRules, [&](const WindowRule& rule) {
        const Slot& slot = slots_[static_cast<size_t>(rule.window)];
        // Suppose Shop has 5, Indicator 6, and the question is about 5. Shop isn't greater and
        // Indicator has kNews, so the answer is false. If MyHouse is then shown with 7, it becomes
        // true. A slot that has been emptied keeps its number but fails the test of `known`.
        return slot.number > number && !(rule.flags & kNews) && slot.known && slot.known->isShown();
    });
}
