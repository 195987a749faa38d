#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "data/util/TimeUnits.h"
#include "players/Farmer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"

namespace {

constexpr int64_t kThinksItOver = 90;  // seconds until a neighbour has answered

bool hasSuitors() { return !all<Dictionary>(dataManager()->getReceivedCoupleData()).empty(); }

}  // namespace

// Stays at Tom's bakery, and at a factory of Yuki's that needs the PIN from her greeting.
void Farmer::stayWithFriends()
{
    constexpr int kBakery = 402;
    auto stay = [&] {
        press("makeNow_friends_btnStay");
        expect(town_->shows("friendsProfile_wait"), "a card that waits");
    };
    visit("Tom", [&] {
        tapObject(kBakery);
        stay();
    });
    visit("Yuki", [&] {
        auto everything = objects([](auto&) { return true; });
        std::erase_if(everything, [](auto& object) { return !object->getSecretFarmStayInfo(); });
        touch(everything.at(0));
        press("makeNow_friends_btnPass");
        std::string greeting = dataManager()->getTownWord();
        typePin(greeting.substr(greeting.find_first_of("0123456789"), 4));
        stay();
    });
    comeBack(kThinksItOver);
    visit("Tom", [&] { expect(town_->shows("friendsProfile_stay"), "his consent"); });
}

// Declines one guest, then reserves the mill with a PIN and accepts the guest who knows it.
void Farmer::hostGuests()
{
    auto collect = [&] {
        town_.wait(record(kMill)->getTime_growth());
        closeWindows();
        tend(kMill);
    };
    comeBack(kDay);  // the number of guests a day is limited
    start(kMill);
    comeBack();
    tapObject(kMill);
    press({"friendsProfile_sel_btnNo", kOk});
    collect();

    start(kMill);
    tapObject(kMill);
    press("makeNow_farmStayWant_btnPass");
    typePin("0042");
    comeBack(kThinksItOver);
    tapObject(kMill);
    press("friendsProfile_sel_btnOk");
    int flour = record(kMill)->getProduct_id(), before = held(flour);
    collect();
    expect(held(flour) > before + record(kMill)->getProduct_amount(), "more flour with a guest");
}

void Farmer::proposeAndPart()
{
    buyCash(40);
    repeatUntil(
        "be without suitors", [] { return !hasSuitors(); }, [&] { comeBack(kDay); });
    visit("Tom", [&] {
        pressInTown("gnvFriend_btnCouple");
        press({"couple_propose_btnCall", kOk, kOk});
    });
    comeBack(kThinksItOver);
    expect(dataManager()->getCoupleData(), "his yes");
    visit("Tom", [&] {
        pressInTown("gnv_btnVisitor");
        write("diary_guest_btnSecret", "Psst");
        expect(town_->shows("Psst"), "the secret in his book");
        pressInTown("gnvFriend_btnCouple");
        press({"couple_stats_img_btnCtc", kOk, kOk});
    });
    expect(!dataManager()->getCoupleData(), "to be alone again");
}

void Farmer::acceptProposal()
{
    repeatUntil("get a proposal", hasSuitors, [&] { comeBack(kDay); });
    visit("Tom", [&] {
        pressInTown("gnvFriend_btnCouple");
        press({"couple_stats_item_btnDenied", kOk, "couple_stats_item_btnAcept", kOk});
    });
    expect(dataManager()->getCoupleData(), "a partner");
}

void Farmer::keepGuestBook()
{
    visit("Ben", [&] {
        pressInTown("gnv_btnVisitor");
        write("diary_guest_btnWrite", "Your rake is at my place.");
        pullForMore({700, 690}, {700, 220});  // loads the older entries
    });
    pressInTown("gnv_btnVisitor");
    write("diary_guest_btnWrite", "Hello");
    press({"diary_guest_btnNoticeUp", kOk});
    write("diary_guest_btnModify", "Welcome!");
    expect(town_->shows("Welcome!"), "the changed entry");
    press({"diary_guest_btnNoticeDel", kOk, "diary_guest_btnDel_D", kOk, "diary_guest_btnDelAll", kOk});
    expect(town_->shows("diary_guest_lableDef"), "an empty book");
}

// Uploads a second photo, makes it the profile picture, and removes the other one.
void Farmer::keepPhotos()
{
    editProfile(true);
    press({"diary_profile_lableSelect", "ProfileView_arrRight", localeText(Text::kPhotoMakeProfilePicture),
           "ProfileView_arrLeft", localeText(Text::kPhotoRemove)});
    expect(town_->shows("1/1"), "one photo");
    town_->back();
    town_->step(2);
    pullForMore({1200, 640}, {300, 640});  // loads more visitors
}

// Finds a player by name and adds her, marks a friend as a favourite, blocks and unblocks another one, and
// removes one.
void Farmer::sortFriends()
{
    int before = dataManager()->getFriendCount();
    pressInTown("gnv_btnFriend2_D");
    press({"friends_btnInvite_D", "invite_tabNick_Off"});
    write("inviteNick_searchField_bg", "Ida");
    press("inviteKakao_btnAdd_D");
    expect(dataManager()->getFriendCount() == before + 1, "a friend more");
    visit("Luca", [&] {
        pressInTown("gnv_friendsLv_bg");
        press("diary_profile_btnFavoOff");
        pullForMore({1200, 640}, {300, 640});  // loads more of his friends
    });

    pressInTown("gnv_btnFriend2_D");
    press({"friends_Menu_Tab_04", "friends_Menu_Tab_03"});
    pressInList("Mei", 70);
    press({"quickProfile_btnBlock_D", kOk, "friends_Menu_Tab_01", "friends_btnEditOff_D"});
    pressInList("Ida", 70);
    press(kOk);
    expect(dataManager()->getFriendCount() == before, "a friend less");

    pressTool("gnv_ex_btnOp_D");
    press("option_btnblock_D");
    tapAt(town_->find("Mei"), {150, 0});
    press(kOk);
}

// Links the account to the messenger, then invites three contacts, which earns a bonus.
void Farmer::inviteContacts()
{
    auto openContacts = [&] {
        pressInTown("gnv_btnFriend2_D");
        press({"friends_btnInvite_D", "invite_tabKakao_Off"});
    };
    openContacts();
    press("StartHold_btnKakao_D");
    town_->step(6);
    openContacts();
    tapAt(town_->find("Noor"), {150, 0});
    for (const char* name : {"Aunt Rosa", "Grandpa Joe", "Oskar"}) {
        pressIfShown("getItem_btnOk_D");
        tapAt(town_->find(name), {150, 0});
        press(kOk);
    }
    press("getItem_btnOk_D");

    start(kMill);
    tapObject(kMill);
    press({"makeNow_farmStayWant_btnCall", "kakaoMsg_btnSend_D", kOk});
    closeWindows();
    town_.wait(record(kMill)->getTime_growth());
    tend(kMill);
}
