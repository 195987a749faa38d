/*
 * Buys cash packs from a scripted phone store and game server, disturbs the purchases at different
 * stages, and checks that the player gains a pack's cash once or not at all. The fixture keeps one
 * data folder over several starts, so a game object can go on with what the one before it has
 * saved. Tests set delays, replies and refusals through phone() and server(), let time pass with
 * step(), and then read gained(), which also sets the baseline for the next reading. The last test
 * calls the purchase manager's reporting methods directly and compares what is sent.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "data/codes/LoginReasons.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Start.h"
#include "data/files/JsonUtil.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "game/flow/GameManager.h"
#include "game/platform/InAppPurchaseManager.h"
#include "game/rules/UserStateManager.h"
#include "host/phone/Phone.h"
#include "kit/Game.h"
#include "ui/screens/UIManager.h"

namespace {

using Purchase = PlatformScript::Purchase;
constexpr int kPack = 41008, kPackCash = 55;

DataManager& store() { return *dataManager(); }
bool waits() { return uiManager()->isOpen(Window::Indicator); }

void buy(int product = kPack) { purchaseManager()->begin(product); }

// One player over several starts of the app.
class Store : public testing::Test {
protected:
    // The first gained() throws its result away and only sets the baseline, so the cash that the
    // player starts with doesn't count as a gain.
    Store() { start(), gained(); }
    ~Store() override
    {
        std::string folder = game->folder();
        game.reset();
        std::filesystem::remove_all(folder);
    }
    // Ends the running game, if there is one, and starts another on the same folder. The first
    // call has no folder yet and takes the path of a temporary Game. Afterwards phone() and
    // server() lead to the new game, so references to them must not be kept across a start.
    void start()
    {
        std::string folder = game ? game->folder() : testkit::Game().folder();
        // The old game must be gone before the new one opens the folder. The assignment alone
        // would build the new one first and destroy the old one after that.
        game.reset();
        game = std::make_unique<testkit::Game>(engine::Size{1280, 720}, folder);
        ASSERT_TRUE(game->launchToTown());
        game->step(1);
    }
    LocalGameServer& server() { return game->phone().server; }
    PlatformScript& phone() { return game->phone().platform.script; }
    // The game server has heard of the order, and the store is about to report that it is consumed.
    void buyUntilConsumed()
    {
        phone().storeDelay = 1;
        buy();
        game->step(1.5f);
        phone().storeDelay = 0;
    }
    void refuse(int times = 1) { server().refusalsToCome = times; }
    // Returns the change since the last call and makes the present balance the new baseline. With
    // 100 at the last call and 155 now it returns 55, and 0 if it is called again at once.
    int gained() { return store().getUserCash() - std::exchange(cash_, store().getUserCash()); }

    std::unique_ptr<testkit::Game> game;

private:
    int cash_ = 0;
};

}  // namespace

TEST_F(Store, EveryPurchaseIsCreditedExactlyOnce)
{
    const char* refused = R"({"retv":"false","data":{"errcode":"ER003","message":"ER0101"}})";
    const char* unknown = R"({"retv":"true","data":{"productId":"9","transactionID":"1"}})";
    struct {
        const char* name;
        std::function<void()> purchase;
        // The gain 20 seconds after the purchase, and the further gain after a new start. The
        // second is 0 in all rows: a restart must neither repeat a credit nor reward a purchase
        // that failed.
        int now, afterRestart;
    } cases[] = {
        {"bought", [] { buy(); }, kPackCash, 0},
        {"another one meanwhile", [] { buy(), buy(41009); }, kPackCash, 0},
        {"cancelled in the store", [&] { phone().purchase = Purchase::Cancelled, buy(); }, 0, 0},
        {"paid, but called failed", [&] { phone().purchase = Purchase::Interrupted, buy(); }, kPackCash, 0},
        {"refused before the store", [&] { server().replyOnce("andBuyBegin", refused), buy(); }, 0, 0},
        {"refused after the payment", [&] { server().replyOnce("andBuyCash", refused), buy(); }, kPackCash,
         0},
        {"refused after the store has consumed it", [&] { buyUntilConsumed(), refuse(); }, kPackCash, 0},
        {"refused four times", [&] { buyUntilConsumed(), refuse(4); }, kPackCash, 0},
        {"refused, and the player turns away",
         [&] { buyUntilConsumed(), refuse(), game->step(0.5f), game->background(), game->foreground(); },
         kPackCash, 0},
        {"refused, and the next purchase can't begin",
         [&] {
             // The second purchase fails at its beginning while the first order is still to be
             // credited. That failure must not drop the first order, so the gain is one pack: 55,
             // not 0 or 110.
             buyUntilConsumed(), refuse(), game->step(0.8f), phone().replyDelay = 2;
             server().replyOnce("andBuyBegin", refused), buy();
         },
         kPackCash, 0},
        {"the last reply gets lost", [&] { buyUntilConsumed(), phone().repliesToLose = 1; }, kPackCash, 0},
        {"credited while the player's new profile is on its way",
         [&] {
             buyUntilConsumed(), phone().replyDelay = 1, game->step(0.8f);
             socialManager()->requestSetMyProfile("Farmer", "", "M", "00000000");
         },
         kPackCash, 0},
        {"unknown to the server", [] { buy(9); }, 0, 0},
        {"unknown to the game", [&] { server().replyOnce("andBuyBegin", unknown), buy(); }, 0, 0},
        {"before the store's key has arrived", [] { store().setParamKey(""), buy(); }, kPackCash, 0},
        {"without the store's key",
         [&] { store().setParamKey(""), server().replyOnce("getAndpk", refused), buy(); }, 0, 0},
    };
    testing::internal::CaptureStderr();
    testing::internal::CaptureStdout();
    for (auto& it : cases) {
        SCOPED_TRACE(it.name);
        it.purchase();
        // If the doubling goes on, four refusals cost 1 + 2 + 4 + 8 = 15 seconds of waiting, which
        // still fits into these 20.
        game->step(20);  // reports are repeated after 1, 2, 4 … seconds
        EXPECT_FALSE(waits());
        EXPECT_EQ(gained(), it.now);
        start();
        EXPECT_FALSE(waits());
        EXPECT_EQ(gained(), it.afterRestart);
    }
    start();
    EXPECT_EQ(gained(), 0);
    std::string log = testing::internal::GetCapturedStdout() + testing::internal::GetCapturedStderr();
    for (const char* secret : {"desktop-store-key", "developerPayload", "desktop.1"}) {
        EXPECT_EQ(log.find(secret), std::string::npos) << log;
    }
}

TEST_F(Store, APurchaseThatTheStoreHasConsumedBeforeIsCreditedAndEndsTheWaiting)
{
    buyUntilConsumed();
    refuse();  // the report that it is consumed
    // Hands the game a result for kConsume directly, while the order is still open and its report
    // is set to be refused. The 20 seconds that follow leave time for a repetition, and the gain
    // must still be a single pack.
    tovakCallbackJNI(StoreCommand::kConsume, 0, R"({"orderId":"desktop.1","developerPayload":"1"})", "");
    game->step(20);
    EXPECT_FALSE(waits());
    EXPECT_EQ(gained(), kPackCash);
}

TEST_F(Store, AReportDuringANewLoginWaitsForThePlayersId)
{
    phone().replyDelay = 1;
    buy();
    game->step(2.3f);  // the server has heard of the order, and the store has consumed it
    gameManager()->kakaoAuthWithType(LoginReason::kStart);
    game->step(8);
    EXPECT_EQ(gained(), kPackCash);
    EXPECT_TRUE(std::ranges::none_of(game->requests(), [](auto& request) {
        return request.starts_with("andBuyCash") && contains(request, R"("uid":"")");
    }));
}

TEST_F(Store, APurchaseWithoutAConnectionSaysSo)
{
    phone().connection = Network::kNone;
    buy();
    game->step(1);
    EXPECT_TRUE(game->shows(store().getDefineString(StartText::kNoConnection)));
    phone().connection = Network::kWifi;
    game->tap("notifSelect_btnOk");
    game->step(1);
    buy();
    game->step(2);
    EXPECT_EQ(gained(), kPackCash);
}

TEST_F(Store, CashThatArrivesOnTheWayToAFriendIsInThePurseThere)
{
    for (float leaves : {0.5f, 1.5f, 2.5f, 3.5f}) {
        SCOPED_TRACE(leaves);
        phone().replyDelay = 1;
        buy();
        game->step(leaves);
        uiManager()->setMenuMode(MenuMode::kFriendTown);
        gameManager()->showFriendTown("2001");
        game->step(10);
        EXPECT_TRUE(uiManager()->isVisiting());
        EXPECT_EQ(gained(), kPackCash);
        phone().replyDelay = 0;
        gameManager()->showMyTown();
        game->step(5);
    }
}

TEST_F(Store, APaidPurchaseSurvivesAnInterruptionAtAnyMoment)
{
    struct {
        const char* name;
        std::function<void()> happens;
    } interruptions[] = {
        {"the app ends", [&] { start(); }},
        {"another app", [&] { game->background(), game->step(1), game->foreground(); }},
        {"no connection", [&] { phone().connection = 0, game->step(1), phone().connection = 1; }},
        {"another request fails", [] { gameManager()->setRequestError("ER001", "D011", false, 0); }},
    };
    // Each of the 4 interruptions is tried at 7 moments, frames 3 to 9, which makes 28 purchases.
    constexpr int kPaid = 3, kCredited = 9;  // frames after the tap
    for (auto& it : interruptions) {
        for (int frames = kPaid; frames <= kCredited; ++frames) {
            SCOPED_TRACE(formatText("%s after %d frames", it.name, frames));
            buy();
            game->frames(frames);
            it.happens();
            game->step(4);
            EXPECT_FALSE(waits());
            start();
            // The gain is read only here, after the restart. The cash may arrive before or after
            // it, as long as the total is one pack.
            EXPECT_EQ(gained(), kPackCash);
        }
    }
}

TEST_F(Store, StorePurchasesAreReportedToTheServer)
{
    auto* purchases = purchaseManager();
    // The payload 7 must come back as the request's transactionID. Without a payload, a consumed
    // order is expected under andBackEndBuy with an empty id, not under andBuyCash.
    const std::string known = R"({"orderId":"o","developerPayload":"7"})", bare = R"({"orderId":"o"})";
    auto check = [&](const char* key) { store().setParamKey(key), purchases->remainInventory(); };
    struct {
        std::function<void()> report;
        const char* sent;
    } cases[] = {
        {[&] { purchases->paymentQueue(known); }, "andBuyCash N 7"},
        {[&] { purchases->paymentQueueConsume(known, "EUR", "DE", true); }, "andBuyCash Y 7"},
        {[&] { purchases->paymentQueueConsume(bare, "EUR", "DE", true); }, "andBackEndBuy Y "},
        {[&] { purchases->paymentInvenQueue(known); }, "andBackEndBuy N 7"},
        {[&] { purchases->paymentInvenQueueConsume(known, "EUR", "DE", true); }, "andBackEndBuy Y 7"},
        {[&] { purchases->paymentFail("7"); }, "andBuyCancel  7"},
        {[&] { purchases->paymentFail(""); }, ""},
        {[&] { check("0123456789"); }, ""},
        {[&] { check("0123456789a"); }, R"(code 12 0 "0123456789a" "")"},
    };
    for (auto& it : cases) {
        game->requests(), game->commands();
        it.report();
        game->frames(2);
        std::string sent;
        // Inside the loop this name hides the lambda above. Such commands are collected only for a
        // case that expects one, because a repeated check may turn up during any other.
        const std::string check = "code 12";  // what the server refuses is checked again a little later
        for (auto& command : game->commands())
            sent += contains(it.sent, check) && command.starts_with(check) ? command : "";
        for (auto& request : game->requests()) {
            auto blank = request.find(' ');
            auto parameters = JsonUtil::parse(request.substr(blank));
            sent += formatText("%s %s %s", request.substr(0, blank), parameters->text("ConsumingResult"),
                               parameters->text("transactionID"));
        }
        EXPECT_EQ(sent, it.sent);
        game->step(1);
    }
    uiManager()->showIndicatorView();
    store().setShowReviewPopup(true);
    purchases->paymentFail("");
    EXPECT_FALSE(waits());
    EXPECT_TRUE(uiManager()->isOpen(Window::Review));
}
