// What the random player does with its fingers, and what the world does meanwhile.
#include "data/store/DataManager.h"
#include "engine/input/TextField.h"
#include "engine/scene/Director.h"
#include "host/phone/Phone.h"
#include "kit/RandomPlayer.h"

namespace testkit {

namespace {

// The buttons that lead from the town to windows that chance seldom finds.
const std::vector<const char*> kWays[] = {
    {"gnv_btnRest_D", "rest_ing_btnGo_D"},
    {"gnv_btnTool_D", "gnv_ex_btnAlbum_D", "VillagerItem_700002", "albumProfile_btnClothes_D",
     "albumProfile_clothes_btnBuy_D"},
    {"gnv_btnTool_D", "gnv_ex_btnStorage_D", "inven_Menu_Tab_01", "2104@2x.png", "sell_Menu_Tab_02"},
    {"gnv_btnTool_D", "gnv_ex_btnStorage_D", "inven_Menu_Tab_02"},
    {"gnv_btnTool_D", "gnv_ex_btnInven_D", "MyHouse_Menu_Tab_03", "archive_btnInstallS_D"},
    {"gnv_btnTool_D", "gnv_ex_btnInven_D", "MyHouse_Menu_Tab_01", "upgrade_SubMenu_Tab_02"},
    {"gnv_btnTool_D", "gnv_ex_btnEdit_D", "edit_btnInvenAll_D"},
    {"gnv_btnTrain_D"},
    {"gnv_btnMulti_D", "gnv_btnMulti_tip_btnMultiB_D"},
    {"gnv_btnVisitor_D", "diary_guest_btnWrite"},
    {"gnv_btnFriend2_D", "friends_btnInvite_D", "invite_tabKakao_Off"},
    {"gnv_btnFriend2_D", "thum_2002_1.jpg", "gnvFriend_btnCouple"},
    {"gnv_btnFriend2_D", "thum_2002_1.jpg", "gnvFriend_btnGift"},
    {"gnv_btnFriend2_D", "thum_2002_1.jpg", "gnvFriend_btnSelfMarket"},
    {"gnv_btnFriend2_D", "thum_2002_1.jpg", "gnvFriend_btnStay"},
    {"gnv_btnTrade_D", "recy_itemBtnInfo_D", "recycle_detailBtnBuy_D"},
    {"gnv_btnRandonbox_D", "gnv_btnRandonbox_tip_btnRan_D", "ranbox_btnBuy_D", "notifSelect_btnOk_D"},
    {"gnv_cash_bg", "10 cash", "notifSelect_btnOk_D"},
    {"gnv_gold_bg", "2,500 gold", "notifSelect_btnOk_D"},
};

}  // namespace

// ---------------------------------------------------------------- Hands

void RandomPlayer::goSomewhere()
{
    for (const char* button : kWays[below(std::size(kWays))]) {
        if (!game().shows(button)) return;
        say("tap %s", button);
        wait(contains(button, "thum") ? 4 : 1);  // a visit begins with a loading screen
    }
}

void RandomPlayer::act()
{
    constexpr const char* kTexts[] = {"Ida",  "a", "100%c %x",  "봄날의 농장",
                                      "1234", " ", "a|b\"c\\d", "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};
    const int roll = below(100);
    if (TextField::focused() && roll < 60) {
        say("type %s%s", kTexts[below(std::size(kTexts))], below(2) ? "\\n" : "");
    } else if (has(Trouble::Fingers) && roll % 8 == 0) {
        useTwoFingers();
    } else if (roll < 82) {
        const Point at = roll < 64 ? aim(true) : roll < 78 ? aim(false) : anywhere();
        for (int times = below(12) == 0 ? 2 : 1; times > 0; --times) say("tap %d %d", at.x, at.y);
    } else if (roll < 90) {
        const Point from = aim(false);
        drag(from, (anywhere() - from) * 0.5f);
    } else if (roll < 92) {
        down(0, aim(false));
        wait(1.3);
        up(0);
    } else if (roll < 93) {
        pinch();
    } else if (roll < 95) {
        hurry();
    } else if (roll < 98) {
        say("back");
    } else {
        disturb();
    }
}

void RandomPlayer::down(int finger, Point at)
{
    fingers_[finger] = at;
    say("down %d %d %d", finger, at.x, at.y);
}

void RandomPlayer::move(int finger, Point way)
{
    const Point at = fingers_[finger] = fingers_[finger] + way;
    say("move %d %d %d", finger, at.x, at.y);
}

void RandomPlayer::up(int finger)
{
    if (const auto lifted = fingers_.extract(finger))
        say("up %d %d %d", finger, lifted.mapped().x, lifted.mapped().y);
}

void RandomPlayer::drag(Point from, Point way)
{
    constexpr int kSteps = 4;
    down(0, from);
    for (int i = 0; i < kSteps; ++i) {
        wait(0.02);
        move(0, way * (1.0f / kSteps));
    }
    up(0);
    wait(0.02);
}

// Two fingers, which may as well land on two buttons.
void RandomPlayer::pinch()
{
    const Point first = aim(below(2)), second = aim(below(2));
    down(1, second);
    drag(first, below(2) ? Point() : (first - second) * (below(2) ? 0.3f : -0.3f));
    up(1);
}

void RandomPlayer::useTwoFingers()
{
    constexpr double kPauses[] = {0, 0, 0.02, 0.1, 0.3, 0.7};
    for (int moves = 4 + below(8); moves > 0; --moves) {
        const int finger = below(2);
        if (!fingers_.contains(finger))
            down(finger, aim(below(3) > 0));
        else if (below(3) > 0)
            up(finger);
        else
            move(finger, below(2) ? Point{float(below(60) - 30), float(below(60) - 30)}
                                  : anywhere() - fingers_[finger]);
        if (const double pause = kPauses[below(std::size(kPauses))]; pause > 0) wait(pause);
    }
    up(0);
    if (below(3)) up(1);  // otherwise it rests on the screen, and the other one goes on
}

// Quick taps, also while the reply to the first one is under way.
void RandomPlayer::hurry()
{
    for (int taps = 2 + below(4); taps > 0; --taps) {
        const Point at = aim(true);
        say("tap %d %d", at.x, at.y);
        wait(0.05 * below(8));
    }
}

// ---------------------------------------------------------------- World

void RandomPlayer::damageFiles()
{
    if (options_.damage == Damage::Tables) say("damage tables %d %d", below(1000), 2 << below(8));
    if (options_.damage != Damage::Files) return;
    constexpr int kShares[] = {2, 10, 30};
    for (const char* kind : {".png", ".plist", ".strings"})
        say("damage %s %d %d", kind, below(1000), kShares[below(std::size(kShares))]);
    constexpr const char* kFamilies[] = {"bg", "Bg", "con", "img", "item", "_0"};  // buttons mostly stay
    say("damage %s %d 70", kFamilies[below(std::size(kFamilies))], below(1000));
    if (below(2)) return;  // the game may not start without these
    for (const char* kind : {".thd", ".tmx"}) say("damage %s %d %d", kind, below(1000), below(60));
}

void RandomPlayer::damageReplies(int share)
{
    if (options_.damage == Damage::Replies) say("damage replies %d %d", below(1000), share);
}

// Lets the replies arrive, and says how the server, the line and the store will answer next.
void RandomPlayer::changePace()
{
    constexpr const char* kDelays[] = {"0", "0", "0", "0.3", "1", "2.5", "4"};
    up(1);
    wait(4.5);
    say("answer delay %s", kDelays[below(std::size(kDelays))]);
    if (has(Trouble::Refusals) && below(3) == 0) {
        say("answer refusals 1");
        mayRefuse_ = true;
    }
    if (has(Trouble::Line)) {
        const int luck = below(8);
        say("answer connection %d", luck > 0);
        if (luck == 1) say("answer lost 1");
        if (luck <= 1) mayRefuse_ = true;
    }
    if (has(Trouble::Store)) {
        constexpr int kDelaysOfStore[] = {0, 2, 6}, kPurchases[] = {0, 0, 0, 1, 2};
        say("answer store %d", kDelaysOfStore[below(std::size(kDelaysOfStore))]);
        say("answer purchase %d", kPurchases[below(std::size(kPurchases))]);
    }
}

// From now on nothing happens by itself, and everything answers at once.
void RandomPlayer::calmDown()
{
    isCalm_ = true;
    for (int finger : {0, 1}) up(finger);
    say("answer refusals 0");
    say("answer delay 0");
    if (has(Trouble::Line)) {
        say("answer lost 0");
        say("answer connection 1");
    }
    if (has(Trouble::Store)) say("answer store 0");
    damageReplies(0);
}

// Lets time pass, in which anything may happen that can happen at any moment.
void RandomPlayer::wait(double seconds)
{
    // The local server shares the phone's clock: a reply on its way would bring the time before the
    // correction.
    if (!isCalm_ && has(Trouble::Clock) && below(60) == 0 && game().isQuiet())
        say("clock %s60", below(2) ? "+" : "-");
    if (!isCalm_ && has(Trouble::Away) && below(80) == 0) turnAway();
    say("step %0.2f", seconds);
}

// The return begins a login, and the player may turn away again before it ends.
void RandomPlayer::turnAway()
{
    do {
        say("away");
        if (below(3) == 0) say("clock +%d", below(300));
        say("home");
        say("step %0.2f", 0.05 * below(40));
    } while (below(3) == 0);
}

void RandomPlayer::disturb()
{
    constexpr int kJumps[] = {70, 200, 1900, 7500, 90000, 8 * 86400};
    if (has(Trouble::Away) && below(3) == 0) {  // turns away while the game starts
        say("restart");
        say("step %0.2f", 0.1 * below(60));
        return turnAway();
    }
    switch (below(isDamaged() ? 7 : 4)) {
        case 0:
            say("away");
            say("clock +%d", kJumps[below(std::size(kJumps))]);
            say("home");
            break;
        case 1:
            say("away");
            say("home");
            break;
        case 2:
        case 3:
            say("clock +%d", kJumps[below(isDamaged() ? std::size(kJumps) : 3)]);
            break;
        case 4:
            say("clock -%d", kJumps[below(std::size(kJumps))]);
            break;
        case 5:  // the start that follows brings the day's greetings
            say("restart");
            say("step 10");
            break;
        default:
            say("answer refusals 1");
    }
}

}  // namespace testkit
