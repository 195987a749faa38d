/*
 * Leads the game through the screens for friends, the player's own page, visits, gifts and
 * couples, and checks on each that something expected is shown. A step in walk() has a name, the
 * taps that lead there and a picture or text that must then be visible. The taps start from the
 * screen that the step before left open, so steps can't be moved or dropped on their own. Where a
 * screen needs data that no tap provides, the test puts it into the account and restarts the town.
 */
#include "Tour.h"
#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/phone/Phone.h"
#include "host/server/LocalNeighbours.h"

using testkit::Town;

namespace {

// Numbers for Town::object(): the mill is tapped in the player's own town, the bakery in the
// friend's.
constexpr int kMill = 16, kBakery = 402;

// Adds the like of the first gift, sent to other friends in the days before.
void addEarlierGifts(Array& gifts)
{
    for (auto [player, days] : {std::pair(2005, 2), {2008, 3}, {2001, 6}}) {
        // A deep copy, so the changes below don't touch the first gift. Copies are added at the
        // end, which keeps the original at index 0. The list must already hold a gift.
        Ref<Dictionary> earlier = gifts.at<Dictionary>(0)->deepCopy();
        const LocalNeighbour* receiver = localNeighbour(std::to_string(player));
        earlier->set("fnick", receiver->name);
        earlier->set("fpic", receiver->photo());
        // The time is stored as text, in seconds. The player's number adds some hours, so that the
        // gifts differ in their time of day: for 2005 it is 2 * 86400 + 2005 * 7 = 186835 seconds
        // earlier.
        earlier->set("time", std::to_string(earlier->integer64("time") - days * 86400 - player * 7));
        gifts.add(earlier);
    }
}

TEST_P(Tour, Friends)
{
    begin().restart();
    walk({{"friends", {"gnv_btnFriend2_D"}, "Marta"},
          {"friends-sort", {"friends_btnCate_D"}, "friends_CateItem_bg"},
          {"friends-bonus", {"friends_cateItem_btnLevel_D", "friends_btnQuestion_D"}, "friendsInfor_bg"},
          {"friends-edit", {"friends_title", "friends_btnEditOff_D"}, "friends_btnEditOn_D"},
          {"friends-favourites-none",
           {"friends_btnEditOn_D", "friends_Menu_Tab_02"},
           "friends_lableFavoriteDef"},
          {"friends-today", {"friends_Menu_Tab_04"}, "friends_btnRefresh_D"},
          {"friends-followers", {"friends_Menu_Tab_03"}, "Greta"}});
    // Opens the card of this friend, which is why the next step has no taps.
    tapBeside("Greta", {0, 70});
    walk({{"friends-card", {}, "quickProfile_btnAdd_D"},
          {"invite-languages",
           {"quickProfile_btnBlock_D", kOk, "friends_Menu_Tab_01", "friends_btnInvite_D", "invite_typebtn"},
           "invite_language_type_bg"},
          {"invite", {"Shop_Object_type_btnAll_D"}, "invite_tabRecom_On"}});
    go({"invite_tabNick_Off", "inviteNick_searchField_bg"});
    // The line end sends the search off. Its result needs the wait in the next step.
    game().type("ma\n");
    walk({{"invite-search", {kWait}, "Mali"},
          {"invite-link", {"invite_tabKakao_Off"}, "StartHold_btnKakao_D"}});
    go({"StartHold_btnKakao_D", kWait, kWait});
    // The next step starts again from the button in the town, which needs the windows out of the
    // way.
    town().closeWindows();
    walk({{"invite-contacts",
           {"gnv_btnFriend2_D", "friends_btnInvite_D", "invite_tabKakao_Off"},
           "Aunt Rosa"}});
    town().restart();
    walk({{"post", {"gnv_btnMessage_D"}, "msgCenter_btnOk_D"}});
    // Fills the list directly in the account, ahead of the restart, instead of blocking each
    // player through a card.
    for (int player : {2017, 2021, 2022}) town().account().list("blocked")->add(text(std::to_string(player)));
    town().restart();
    walk({{"options-blocked", {"gnv_btnTool_D", "gnv_ex_btnOp_D", "option_btnblock_D"}, "Greta"}});
    town().restart();
    walk({{"share", {"gnv_btnTool_D", "gnv_ex_btnSc_D", kWait}, "share_btnKakao_D"}});
    town().restart();
    town().tap(Town::object(kMill), 3);
    town().tap(Town::object(kMill));
    walk({{"object-ask-friends", {}, "makeNow_farmStayWant_btnCall_D"},
          {"tell-a-friend", {"makeNow_farmStayWant_btnCall_D"}, "kakaoMsg_title"}});
    town().restart();
    walk({{"options-linked", {"gnv_btnTool_D", "gnv_ex_btnOp_D"}, "option_btnLogoutFB_D"}});
    // Comes last, because the steps before need a player who is logged in.
    game().tap("option_btnLogoutFB_D");
    await("logged-out", "notif_top_bg");
}

TEST_P(Tour, OwnPage)
{
    begin().restart();
    // Opens the player's page, so the first step just checks that it is there.
    tapBeside("gnv_lv_bg", {-90, 0});
    walk({{"page", {}, "diary_titleMy"},
          {"page-edit", {"diary_profile_btnUif_D"}, "startProfile_modify_bg"},
          {"page-photo-source",
           {"startProfile_modify_btnCancel_D", "myProfile_btnPhotoUp_D"},
           "profileEdit_itemBg"},
          {"page-photo",
           {"profileEdit_btnPhoto_D", kWait, "diary_profile_lableSelect"},
           "ProfileView_btnBack_D"}});
    go({kBack, kWait, "diary_tabGuestbook_Off", "diary_guest_btnWrite_D"});
    // Typed without a line end, so the entry is still open when the next line looks at it. The
    // line end below then closes it and sends the text.
    game().type("Welcome! Help yourself to an apple.");
    look("page-writing", "textEntry_bg");
    game().type("\n");
    walk({{"page-guest-book", {kWait}, "diary_guest_balMe"},
          {"page-guest-book-pinned", {"diary_guest_btnNoticeUp_D", kOk}, "diary_guest_balNotice_aos"}});
}

TEST_P(Tour, VisitingAFriend)
{
    begin().restart();
    visit("Tom");
    walk({{"visit", {}, "gnvFriend_Ment_bg"},
          {"visit-stays", {kWait, "gnvFriend_btnStay_D"}, "gnvFriend_tooltipStay"},
          {"visit-page", {"gnvFriend_btnStay_D", "gnv_friendsLv_bg"}, "diary_titleFriend"},
          {"visit-photo", {"diary_profile_lableSelect", "ProfileView_arrRight"}, "ProfileView_btnBack_D"},
          {"visit-guest-book", {kBack, "diary_tabGuestbook_Off"}, "diary_guest_btnSecret_D"},
          {"visit-stall", {kClose, "gnvFriend_btnSelfMarket_D"}, "selfMarket_fri_title"},
          {"visit-stall-buy", {"shop_lock_icon"}, "selfMarket_detail_btnBuyPass_D"},
          {"gifts-cash", {kClose, kClose, "gnvFriend_btnGift_D"}, "10 cash for a friend"},
          {"gifts-farm", {"10 cash for a friend", kOk, kWait, kWait, "giftShop_Menu_Tab_02"}, "Mill"},
          {"gifts-decor", {"giftShop_Menu_Tab_03"}, "Rose bed"},
          {"gifts-sent", {"Rose bed", kOk}, "notif"}});
    go({kClose});
    // A villager in front of the building may take the first taps.
    for (int taps = 0; taps < 4 && !game().shows("makeNow_item_bg"); ++taps)
        town().tap(Town::object(kBakery));
    // The loop above has already opened the building's window, or given up after four taps, in
    // which case this step fails.
    walk({{"visit-object", {}, "makeNow_friends_btnStay_D"},
          {"visit-staying", {"makeNow_friends_btnStay_D", kWait}, "friendsProfile_wait"}});
    // Both lists have an entry to copy by now, because the steps above sent cash as well as a rose
    // bed.
    for (const char* sent : {"cashGifts", "giftList"}) addEarlierGifts(*town().account().list(sent));
    // The lists were changed behind the game's back, so it starts anew before it shows them.
    town().restart();
    walk({{"house-gifts-cash",
           {"gnv_btnTool_D", "gnv_ex_btnInven_D", "MyHouse_Menu_Tab_04"},
           "giftList_item_bg"},
          {"house-gifts-things", {"giftList_SubMenu_Tab_02"}, "Delivered"}});
    go({kClose});
    town().restart();
    visit("Neighbour");
    look("visit-neighbour", "gnv_btnBackhome_D");

    town().restart();
    go({"gnv_btnFriend2_D"});
    // Set once the friends list is open, so that just the visit is slowed down. After 2.5 of the 3
    // seconds the reply is still on its way, and the loading screen can be seen.
    game().phone().platform.script.replyDelay = 3;
    tapBeside("Tom", {0, 70});
    game().step(2.5f);
    look("loading", "loadingTitle_tip");
}

TEST_P(Tour, HelpingAFriend)
{
    begin();
    // Added before the restart, so that the game starts with these favourites.
    for (const char* player : {"2001", "2004", "2006"}) town().account().list("favorites")->add(text(player));
    town().restart();
    visit("Yuki");
    look("visit-revived", "friendsProfile_iconRevive");
    // Taps hearts until the thanks appear, with two seconds after each. The limit of 12 keeps a
    // failure from looping forever, and the look below then reports it.
    for (int hearts = 0; hearts < 12 && !game().shows("getitemVisit_bg"); ++hearts) {
        game().tap("friendsHeart_IconHeart");
        game().step(2);
        if (game().shows(kClose)) game().tap(kClose);  // the tap hit a building in front of the villager
    }
    look("visit-thanks", "getitemVisit_bg");
    // Makes the visited friend a favourite on their page, then closes it so that the button for
    // the friends list can be reached.
    go({"getitemVisit_btnOk_D", "gnv_friendsLv_bg", "diary_profile_btnFavoOff_D", kClose});
    walk({{"friends-favourites", {"gnvFriend_btnFriend_D", "friends_Menu_Tab_02"}, "friends_item_now"}});
}

TEST_P(Tour, Couple)
{
    begin().restart();
    visit("Tom");
    walk({{"couple-ask", {"gnvFriend_btnCouple_D"}, "couple_propose_bg"},
          {"couple-waiting",
           {"couple_propose_btnCall_D", kOk, kOk, "gnvFriend_btnCouple_D"},
           "couple_stats_img_btnPrp_D"}});
    go({"couple_stats_img_btnPrp_D", kOk});
    // Starts two days later, 172800 seconds, and without greetings that would cover the town. By
    // then there is a proposal to accept.
    town().restart(testkit::Game::Greetings::None, 2 * 86400);
    visit("Tom");
    walk({{"couple-proposals", {"gnvFriend_btnCouple_D"}, "couple_stats_item_bg"}});
    go({"couple_stats_item_btnAcept_D", kOk});
    // The friends list is opened in a fresh town, to see that the couple lasts beyond the restart.
    town().restart();
    walk({{"friends-with-partner", {"gnv_btnFriend2_D"}, "friends_item_bgCouple"}});
    // The tap beside the partner's entry starts the visit, so the next step has nothing to do but
    // wait for it.
    tapBeside("friends_item_bgCouple", {0, 160});
    walk({{"visit-partner", {kWait}, "gnv_friendsCouple_bg"},
          {"couple", {"gnvFriend_btnCouple_D"}, "couple_stats_img_btnCtc_D"}});
}

}  // namespace
