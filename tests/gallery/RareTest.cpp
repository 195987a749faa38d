/*
 * Brings up screens that ordinary play seldom or never reaches: error messages, maintenance, and
 * windows or parts that no button opens here. The error tests change how the scripted phone and
 * server answer and then play on as usual. The others call the window manager or build nodes by
 * hand, and then use the same walk and look as the rest of the tour. A restart between sections
 * closes what the previous one left open.
 */
#include "Tour.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/phone/Phone.h"
#include "host/server/LocalNeighbours.h"
#include "host/server/Records.h"
#include "house/home/MyHouseView.h"
#include "hud/bars/MenuObj.h"
#include "kit/Steps.h"
#include "shop/filters/FilterViews.h"
#include "social/invite/SocialFriendsInviteView.h"
#include "social/invite/SocialFriendsSearch.h"
#include "town/icons/AnimationIcon.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Avatar.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

using testkit::Town;

namespace {

TEST_P(Tour, ErrorMessages)
{
    // Without cash, tapping the ticket has to end in a notice instead of a purchase.
    begin().set("cash", 0).restart();
    go({"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D", "Shop_Menu_Tab_08", "shop_cash_subMenu_02"});
    walk({{"trouble-no-cash", {"Farm stay ticket"}, "notif"}});
    town().restart();
    // Both settings follow the restart, so the launch itself still reaches the server. The picture
    // is taken 2 seconds after the tap, while the reply is held back for 3. The wait in the next
    // walk then outlasts the delay and the error shows.
    game().phone().platform.script.replyDelay = 3;
    game().phone().server.unreachable = true;
    game().tap("gnv_btnVisitor_D");
    game().step(2);
    look("trouble-waiting", "loadingWait_img");
    walk({{"trouble-no-connection", {kWait}, "notifNpc_btnOk_D"}});
}

TEST_P(Tour, Maintenance)
{
    testkit::Game first(GetParam());
    follow(first);
    first.installAssets();
    // The setting is written before the launch, which is then expected to reach the start button
    // with no language choice on the way, unlike in FirstStart.
    first.writeFile("assets/setting", R"({"init":"1","languageset":"1"})");
    first.launch();
    ASSERT_TRUE(first.waitFor([&] { return first.shows("StartHold_btnStart_D"); }));
    auto& script = first.phone().platform.script;
    // The notice is set once the start screen is up, so it meets the player on tapping start. The
    // walk expects this very text.
    script.maintenance = "We're planting something new. See you soon!";
    script.maintenanceStart = "From 10:00";
    script.maintenanceEnd = "until 11:00.";
    walk({{"trouble-maintenance", {kWait, "StartHold_btnStart_D", kWait}, script.maintenance}});
}

// These windows only open with another server, other tables or a second account, so the test opens them by a
// call.
TEST_P(Tour, WindowsThatNeedAnotherServerOrOtherTables)
{
    constexpr int kExperienceCoupon = 410101;
    begin().restart();
    Ref<MapObj> coupon = MapObj::mapObjWithID(kExperienceCoupon);
    coupon->setExpireTime(Clock::now().seconds + 7 * 86400);
    uiManager()->openDetailedCouponview(coupon);
    walk({{"rare-picture-coupon", {kWait}, "couponDetail_border"}});
    go({"couponDetail_btnClose_D"});

    const auto profile = [](const char* nick, int level, int gold) {
        return record({{"nick", nick}, {"lv", level}, {"gold", gold}, {"cash", 20}});
    };
    // The two records are temporaries, held by this statement until the call returns.
    uiManager()->showAuthSelectView(profile("Farmer", 3, 2400).get(), profile("Hazel", 27, 184'300).get(),
                                    "5");
    game().step(1);
    look("rare-two-accounts", "selData_bg");

    uiManager()->closeAuthSelectView();
    go({"gnv_btnFriend2_D", "friends_btnInvite_D"});
    auto* invites = as<SocialFriendsInviteView>(uiManager()->getWindow(Window::FriendInvite));
    // The cast gives null if the invite window isn't open, and the calls below need it.
    ASSERT_TRUE(invites);
    // An empty node serves as the spot that the bonus window is opened from.
    Node* corner = place(invites, make<Node>(), {400, 480});
    invites->showExtraReward(corner);
    walk({{"rare-invite-bonus", {kWait}, "inviteKakaoInfor_bg"}});

    town().restart();
    // The table entry and the count are both changed before the invite window opens, so that it is
    // built with them.
    dataManager()->getInviteBonusList()->at<Dictionary>(0)->set("eventtype", "1");
    go({"gnv_btnFriend2_D"});
    dataManager()->setInviteCount(8);
    walk({{"rare-invite-event", {"friends_btnInvite_D"}, "inviteKakao_event2"}});
}

constexpr int kMill = 16;

// Supplies the start step that the base class leaves to its subclasses, here with an empty picture
// name.
class FlyingProduct : public AnimationIcon {
    void DoInitial() override { DoInitEffectAnimationIcon("", 0.2f); }
};

// Its picture name, PitchFork, is what the look at the end of that section searches for.
class TimedIcon : public AnimationIcon {
    void DoInitialActionAnimation() override { DoInitAnimationIcon("PitchFork", 0.1f, 9.0f); }
};

TEST_P(Tour, PartsThatNoButtonOpens)
{
    begin().restart();
    go({"gnv_btnTool_D", "gnv_ex_btnInven_D"});
    auto* house = as<MyHouseView>(uiManager()->getWindow(Window::MyHouse));
    ASSERT_TRUE(house);
    testkit::findNode<MyHouseTabButton>(house)->setIcon();
    // The popover gets a call to the house's own sortStorage, so choosing an order would sort the
    // storage behind it.
    addPopover<StrageObjectSortView>(house, Call<int>(house, &MyHouseView::sortStorage));
    walk({{"rare-storage-order", {kWait}, "archive_Object_filter_bg"}});

    town().restart();
    Node* layer = uiManager()->getUILayer();
    auto product = make<FlyingProduct>();
    product->initWithEffectEnabledAnimate(true, Town::object(kMill), {}, {160, 90});
    place<Node>(layer, product, {400, 360}, Anchor::kBottomLeft);
    auto fork = make<TimedIcon>();
    fork->initWithEnabledActionAnimate(true, Town::object(kMill));
    place<Node>(layer, fork, {250, 360}, Anchor::kBottomLeft);
    const Node* all = game().find("gnv_btnAll_D");
    ASSERT_TRUE(all);
    // The copy lands exactly on the button already shown: that button's corner goes to world space
    // and from there into the layer's space, because the two have different parents.
    place(layer, MenuObj::getMenuItem("", "", "gnv_btnAll_D@2x.png", {}),
          layer->convertToNodeSpace(all->convertToWorldSpace({0, 0})), Anchor::kBottomLeft);
    game().step(1.2f);
    look("rare-flying-product", "PitchFork_");

    town().restart();
    go({"gnv_btnFriend2_D", "friends_btnInvite_D", "invite_tabNick_Off", "inviteNick_searchField_bg"});
    game().type("ma\n");
    game().step(1);
    const Node* field = game().find("inviteNick_searchField_bg");
    ASSERT_TRUE(field);
    // Index 12 is the thirteenth neighbour, so the list must hold at least that many.
    const LocalNeighbour& player = localNeighbours()[12];
    Node* row = place(field->getParent(), "inviteKakao_item_bg@2x.png",
                      field->getPosition() - Point{0, 314});  // below the three players who were found
    addThumbnail(row, {70, 70}, "", {Anchor::kLeft, {10, 0}}, Anchor::kLeft)->load(player.photo());
    addLabel(row, player.name, {Anchor::kLeft, {100, 0}}, {.size = 28}, Anchor::kLeft);
    // The search object is made just for this call, which has to give the row the invite button
    // that the look expects.
    make<SocialFriendsSearch>()->addsubImage(row);
    game().step(1);
    look("rare-invite-row", "inviteKakao_btnInvite");
}

}  // namespace
