/*
 * Pairs a readable label with a function that makes one example call on a request object, so that
 * a test can loop over the list and treat the calls alike. Building the list calls none of the
 * request methods; that happens when a test invokes send. The game entries use the GameRequest
 * that the test passes in, while the social entries ignore it and make a SocialRequest of their
 * own. Sample arguments are either built once and shared by several entries or built anew at each
 * send, which matters if a request changes them.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/files/JsonUtil.h"
#include "data/records/MapObj.h"
#include "data/records/shop/MarketItemdata.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "net/requests/GameRequest.h"
#include "net/requests/SocialRequest.h"

// One example of every request to the game server, for tests that apply to all of them.
struct AnyRequest {
    // Points to a string literal in the list below, which lives as long as the program; a label
    // built at run time would need an owner. It describes the call and is not the name of the
    // method.
    const char* name;
    // The caller owns the request and decides whether entries share one or get a fresh one each.
    // std::function hides the different lambda types, so entries with and without captured samples
    // fit into one vector.
    std::function<void(GameRequest&)> send;
};

// Each call builds a new list. The entries outlive this function's locals, so they capture by
// copy; with [&] they would refer to variables that are gone by the time send is called. A copied
// handle still leads to the same object, so listing and list are shared by the entries that use
// them and by repeated sends.
inline std::vector<AnyRequest> allRequests()
{
    // Parses anew at each call. Where an entry writes entry(...).get(), the parsed object is a
    // temporary that lives until the request method has returned. Each send of such an entry
    // therefore gets fresh JSON, unlike those that use list.
    auto entry = [](const std::string& json) { return JsonUtil::parse(json); };
    // Adapts a call on SocialRequest to the signature that AnyRequest needs. For "friends", send
    // makes a new SocialRequest, calls getFriendList(1) on it and destroys it on return; the
    // GameRequest stays untouched.
    auto social = [](auto send) {
        // The callable is copied because the parameter of the outer lambda is gone once social()
        // has returned.
        return [send](GameRequest&) {
            SocialRequest request;
            send(request);
        };
    };
    // A function and not a ready object, so the lookup waits until an entry is sent and is
    // repeated for each send. The data manager must have object 16 by then, as the result is used
    // without a check.
    auto object = [] {
        Ref<MapObj> mill = dataManager()->getObjectInfoByID(16);
        mill->setUid(5);
        return mill;
    };
    // Shared by "seller", "withdraw" and "buy". The separate arguments of "buy" repeat these
    // values: 8 is the mkid, 101 the objSeq, 3 the qty and 44 the uid. If one side changes, the
    // other has to follow to keep the example consistent.
    auto listing = make<MarketItemdata>(entry(R"({"mkid":"8","uid":"44","objSeq":"101","qty":"3"})").get());
    // The one row in the array "a" serves "field", "sow", "edit", "sell", "install" and "recover",
    // which passes it twice. The array is fetched at the moment of sending, and the handle copied
    // into the entry keeps the parsed object alive until then.
    auto list = entry(R"({"a":[{"type":"water","objData":"5|1|101|true|4|0|0|0|2|2|false|0"}]})");
    // Stays a text, as "paid" and "paid before" pass it on unparsed. Its productId, 41001, is the
    // one that "purchase" begins with.
    const std::string store =
        R"({"orderId":"o","productId":"41001","purchaseToken":"t","developerPayload":"p"})";
    // The type of r is deduced: GameRequest in a plain entry, SocialRequest inside social(). The
    // bodies are compiled along with the list, so a request method that is renamed breaks the
    // build here. A method that is added breaks nothing: its entry has to be written by hand, or
    // tests that loop over the list pass it by. The braces copy each entry into the vector, so
    // whatever an entry captures must be copyable.
    return {
        {"guest", [](auto& r) { r.requestGuestID("http://localhost"); }},
        {"terms", [](auto& r) { r.getPolicyAgreement("http://localhost"); }},
        {"token", [](auto& r) { r.sendDeviceToken("t"); }},
        {"buy a town", [](auto& r) { r.openMultiTown(92000, true); }},
        {"show a town", [](auto& r) { r.showMultiTown(0); }},
        {"recent", [](auto& r) { r.getRecentData(true); }},
        {"time", [](auto& r) { r.getRecentTime(); }},
        {"accounts", [](auto& r) { r.requestAuthUsersInfo("1"); }},
        {"visit", [](auto& r) { r.getFriendTown("2001"); }},
        {"language", [](auto& r) { r.requestSetLanguage("KR"); }},
        {"field", [=](auto& r) { r.sendFAction(list->array("a")); }},
        {"sow", [=](auto& r) { r.sendSowData(list->array("a")); }},
        {"edit", [=](auto& r) { r.sendFEdit(list->array("a"), false); }},
        {"sell", [=](auto& r) { r.sendSellItem(list->array("a")); }},
        {"install", [=](auto& r) { r.sendInstall(list->array("a"), 5); }},
        {"complete", [=](auto& r) { r.completeNow(object().get()); }},
        {"continue", [=](auto& r) { r.continueNow(object().get()); }},
        {"all at once", [=](auto& r) { r.doAtOnce(1, entry(R"({"obj":[]})").get()); }},
        {"all farm stays", [=](auto& r) { r.doAtOnceFarmStay(1, entry(R"({"obj":[]})").get()); }},
        {"all hearts", [=](auto& r) { r.doAtOnceHeart(1, entry(R"({"obj":[]})").get()); }},
        {"all crops", [=](auto& r) { r.doAtOnceCrop(1, entry(R"({"obj":[]})").get()); }},
        {"villager touched", [](auto& r) { r.rewardVillagerTouch("700002", 3); }},
        {"house", [=](auto& r) { r.upgradeHome(object().get(), 2, 0); }},
        {"scenery", [=](auto& r) { r.changeBackground(object().get(), 10); }},
        {"ground", [=](auto& r) { r.changeTownTile(object().get(), 10); }},
        {"more land", [=](auto& r) { r.mapExpand(object().get()); }},
        {"landmark", [=](auto& r) { r.upgradeFactory(object().get(), true, 2); }},
        {"craft", [=](auto& r) { r.sendLAndMarkMixRequest(5, object().get(), 1); }},
        {"recover", [=](auto& r) { r.sendRecover(list->array("a"), list->array("a")); }},
        {"store key", [](auto& r) { r.requestBillParam(); }},
        {"purchase", [](auto& r) { r.sendBuyBegin("41001", "", ""); }},
        {"paid", [=](auto& r) { r.sendBuyCash(store, "USD", "US", false, 0, "1"); }},
        {"paid before", [=](auto& r) { r.sendBackEndBuy(store, "USD", "US", false, 0, "1"); }},
        {"purchase cancelled", [](auto& r) { r.sendBuyCancel("1"); }},
        {"barter", [=](auto& r) { r.requestBuyTradeItem(entry(R"({"idx":"1"})").get()); }},
        {"exchange", [](auto& r) { r.requestExchangeItem(101); }},
        {"boxes", [](auto& r) { r.requestGetRandomBoxList(); }},
        {"box", [](auto& r) { r.requestBuyRandombox(1); }},
        {"boxes at once", [](auto& r) { r.requestBuyRandombox_EXT(1, 10, 5); }},
        {"club boxes", [](auto& r) { r.requestGetVipRandomBoxList(); }},
        {"club box", [](auto& r) { r.requestBuyVipRandombox(1); }},
        {"club shop", [](auto& r) { r.requestBuyVipShop(1); }},
        {"packages", [](auto& r) { r.requestGetPackageList(); }},
        {"package", [](auto& r) { r.requestBuyPackage(1, 5, 41013, "Starter"); }},
        {"use a coupon", [](auto& r) { r.requestSetCouponList(2101, 3, 2008); }},
        {"drop a coupon", [](auto& r) { r.requestDelCoupon(2101, 3, 1); }},
        {"buy a coupon", [](auto& r) { r.requestBuyCoupon(2101, 2008); }},
        {"coupons", [](auto& r) { r.requestShowCoupon(); }},
        {"video", [](auto& r) { r.requestFreeVideo(); }},
        {"free seed", [](auto& r) { r.requestFreeSeed(); }},
        {"bought gifts", [](auto& r) { r.getCashGiftList(1); }},
        {"give", [](auto& r) { r.requestSendGift("2001", "Ada", 101, "1"); }},
        {"gifts", [](auto& r) { r.requestGetGiftList(1); }},
        {"daily", [](auto& r) { r.requestDaily(); }},
        {"attendance", [](auto& r) { r.requestAttendStatus(); }},
        {"attendance reward", [](auto& r) { r.requestAttendReward(); }},
        {"quest done", [](auto& r) { r.sendQuestComplete(1); }},
        {"weekly mission done", [](auto& r) { r.sendWeeklyQuestComplete(9, 10); }},
        {"quest paid", [](auto& r) { r.sendQuestPass(1, 0); }},
        {"quest seen", [](auto& r) { r.setQuestView(1); }},
        {"weekly badge", [](auto& r) { r.setWeeklyBadge(1, 1); }},
        {"villagers out", [](auto& r) { r.sendVillOnOff(); }},
        {"buy clothes", [](auto& r) { r.sendbuyCloth("1"); }},
        {"dress", [](auto& r) { r.sendChangeCloth("700002", "1"); }},
        {"sell clothes", [](auto& r) { r.sendSellCloth("1"); }},
        {"train away", [](auto& r) { r.requestTrainQuestComplete(12, 0, 0); }},
        {"train reward", [](auto& r) { r.requestTrainQuestReward(12, 0, 1); }},
        {"wagon", [](auto& r) { r.requestTrainQuestArticle(12, 0, 1, false); }},
        {"platform", [](auto& r) { r.requestOpenTrainQuestSlot(2); }},
        {"guest book", [](auto& r) { r.getGuestBookData(0); }},
        {"write", [](auto& r) { r.sendWriteGuestBook("hello", false); }},
        {"rewrite", [](auto& r) { r.sendModifyGuestBook("hello", 1); }},
        {"erase", [](auto& r) { r.sendDeleteGuestBook("1"); }},
        {"read", [](auto& r) { r.requestGuestBookReadChk(); }},
        {"messages", [](auto& r) { r.getMessageCenterData(0); }},
        {"take a message", [](auto& r) { r.delMessageCenterData(1, "G"); }},
        {"ask to stay", [](auto& r) { r.requestFarmStay("2001", 5, "a", "b", 0, false, ""); }},
        {"let stay", [](auto& r) { r.acceptFarmStay(5, "5"); }},
        {"refuse to stay", [](auto& r) { r.rejectFarmStay(5); }},
        {"lock a stay", [](auto& r) { r.secretFarmStay(5, true, "1234", "on"); }},
        {"whom to invite", [](auto& r) { r.requestFarmStayInviteList(401); }},
        {"invite to stay", [](auto& r) { r.sendFarmStayInvitedId("2001"); }},
        {"accept a partner", [](auto& r) { r.requestAcceptcouple("2001"); }},
        {"propose", [](auto& r) { r.requestSetMakeCouple("2001"); }},
        {"part", [](auto& r) { r.requestCancelCouple("2001", "Ada", 1); }},
        {"partner's note", [](auto& r) { r.requestSeeCoupleNoti("1"); }},
        {"proposals", [](auto& r) { r.requestgetCoupleInfo(1); }},
        {"offer", [](auto& r) { r.requestRegiMarketItem(101, 0, 100, 1, 1, ""); }},
        {"own stall", [](auto& r) { r.requestGetMakrketItem("1001"); }},
        {"stalls", [](auto& r) { r.requestGetMarketPlace("1001"); }},
        {"search", [](auto& r) { r.requestGetMarketSearch("1001", 101, 0); }},
        {"seller", [=](auto& r) { r.requestGetMarketSeller("1001", listing); }},
        {"search ticket", [](auto& r) { r.requestBuyMarketSearchTicket("1001"); }},
        {"slot", [](auto& r) { r.requestAddMarketSlot("1001", 2); }},
        {"withdraw", [=](auto& r) { r.requestCancelMakrketItem(listing); }},
        {"buy", [=](auto& r) { r.requestBuyMakrketItem(8, "Ada", 101, 3, 2, "", 44, listing); }},
        {"ingredient", [=](auto& r) { r.requestbuyStuff(entry(R"({"id":"101"})").get(), nullptr); }},
        {"recipe", [=](auto& r) { r.requestbuyRecipe(entry(R"({"id":"1"})").get(), nullptr); }},
        {"cook", [=](auto& r) { r.requestrequestCook(entry(R"({"id":"1"})").get(), nullptr); }},
        {"cook now", [=](auto& r) { r.requestinstantCook(entry(R"({"id":"1"})").get(), nullptr); }},
        {"serve", [](auto& r) { r.requestcompletecook(1, "1|1", nullptr, nullptr); }},
        {"theme", [=](auto& r) { r.requestbuyHomeTheme(entry(R"({"theme":"3"})").get(), nullptr); }},
        {"change the theme",
         [=](auto& r) { r.requestchangeHomeTheme(entry(R"({"theme":"3"})").get(), nullptr); }},
        {"friends", social([](auto& r) { r.getFriendList(1); })},
        {"all friends", social([](auto& r) { r.getAllFriendList(true); })},
        {"followers", social([](auto& r) { r.getFollowerList(1); })},
        {"find", social([](auto& r) { r.findFriend("Ada"); })},
        {"add", social([](auto& r) { r.addFriend("2001", "Ada"); })},
        {"remove", social([](auto& r) { r.delFriend("2001"); })},
        {"messenger friends", social([](auto& r) { r.getAllFriendKakaoIDs(); })},
        {"recommended", social([](auto& r) { r.getRecommendFriend(); })},
        {"invite", social([](auto& r) { r.inviteKakaoFriend("k", "Ada"); })},
        {"wake", social([](auto& r) { r.awakeSleepUserKakaoFriend("k", "Ada"); })},
        {"messenger friend", social([](auto& r) { r.addKakaoFriend("k", "Ada"); })},
        {"visitors", social([](auto& r) { r.getRecentVisitors(); })},
        {"profile", social([](auto& r) { r.getMyProfile(false); })},
        {"main picture", social([](auto& r) { r.setMainImage("1"); })},
        {"new greeting", social([](auto& r) { r.setMyProfile("Mia", "hi", "F", "2000"); })},
        {"more visitors", social([](auto& r) { r.getMoreVisitor(2); })},
        {"their profile", social([](auto& r) { r.getFriendProfile("2001"); })},
        {"their card", social([](auto& r) { r.getFriendMiniProfile("2001"); })},
        {"first profile", social([](auto& r) { r.setNewProfile("Mia", "hi", "F", "2000", "", -1); })},
        {"drop a picture", social([](auto& r) { r.delProfileImage("1"); })},
        {"recommender", social([](auto& r) { r.checkRecommender("Ada"); })},
        {"name", social([](auto& r) { r.checkNick("Mia"); })},
        {"blocked", social([](auto& r) { r.getBlock(); })},
        {"block", social([](auto& r) { r.setBlock("2001", "1", true, false, false); })},
    };
}
