#include "Tour.h"
#include "data/store/DataManager.h"
#include "host/phone/Phone.h"
#include "host/server/Records.h"
#include "social/invite/SocialFriendsInviteView.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"

namespace {

TEST_P(Tour, Troubles)
{
    begin().set("cash", 0).restart();
    go({"gnv_btnShop_D", "gnv_btnShop_tip_btnShop_D", "Shop_Menu_Tab_08", "shop_cash_subMenu_02"});
    walk({{"trouble-no-cash", {"Farm stay ticket"}, "notif"}});
    town().restart();
    game().phone().server.unreachable = true;
    game().tap("gnv_btnVisitor_D");
    look("trouble-waiting", "loadingWait_img");
    walk({{"trouble-no-connection", {kWait}, "notifNpc_btnOk_D"}});
}

TEST_P(Tour, Maintenance)
{
    testkit::Game first(GetParam());
    follow(first);
    first.installAssets();
    first.writeFile("assets/setting", R"({"init":"1","languageset":"1"})");
    first.launch();
    ASSERT_TRUE(first.waitFor([&] { return first.shows("StartHold_btnStart_D"); }));
    auto& script = first.phone().platform.script;
    script.maintenance = "Back soon";
    script.maintenanceStart = "10:00";
    script.maintenanceEnd = "11:00";
    walk({{"trouble-maintenance", {kWait, "StartHold_btnStart_D", kWait}, "Back soon"}});
}

// What only another server, other tables or a second account can bring up is opened by a call.
TEST_P(Tour, WindowsWithoutAWayInTheShippedGame)
{
    constexpr int kExperienceCoupon = 410101;
    begin().restart();
    Ref<MapObj> coupon = MapObj::mapObjWithID(kExperienceCoupon);
    uiManager()->openDetailedCouponview(coupon);
    walk({{"rare-picture-coupon", {kWait}, "couponDetail_border"}});
    go({"couponDetail_btnClose_D"});

    const auto profile = [](const char* nick, int level, int gold) {
        return record({{"nick", nick}, {"lv", level}, {"gold", gold}, {"cash", 20}});
    };
    uiManager()->showAuthSelectView(profile("Farmer", 3, 2400).get(), profile("Hazel", 27, 184'300).get(),
                                    "5");
    game().step(1);
    look("rare-two-accounts", "selData_bg");

    uiManager()->closeAuthSelectView();
    go({"gnv_btnFriend2_D", "friends_btnInvite_D"});
    auto* invites = as<SocialFriendsInviteView>(uiManager()->getWindow(Window::FriendInvite));
    ASSERT_TRUE(invites);
    Node* corner = place(invites, make<Node>(), {400, 480});
    invites->showExtraReward(corner);
    walk({{"rare-invite-bonus", {kWait}, "inviteKakaoInfor_bg"}});

    town().restart();
    dataManager()->getInviteBonusList()->at<Dictionary>(0)->set("eventtype", "1");
    walk({{"rare-invite-event", {"gnv_btnFriend2_D", "friends_btnInvite_D"}, "inviteKakao_event2"}});
}

}  // namespace
