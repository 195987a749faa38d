#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "host/server/LocalGameServer.h"
#include "players/Farmer.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/screens/UIManager.h"
#include "villager/rules/VillagerManager.h"
#include "villager/walking/Villager.h"

using testkit::Town;

namespace {

constexpr const char* kFriends[] = {"Marta", "Tom", "Yuki", "Pablo", "Camille", "Jin", "Sofia", "Ben"};
constexpr int kSoonSoldSlot = 6;        // the last slot of a neighbour's stall, whose goods are sold soon
constexpr int kListed = 10;             // the smallest amount that a stall accepts
constexpr int64_t kStallsChange = 600;  // seconds until the stalls change their goods

}  // namespace

void Farmer::visit(const std::string& name, const std::function<void()>& there)
{
    auto arrive = [&](bool home) {
        repeatUntil(
            "travel", [&] { return dataManager()->isMyTown() == home; }, [&] { town_->step(1); });
        town_->step(1);
        closeWindows();
    };
    pressInTown("gnv_btnFriend2_D");
    pressInList(name, 70);  // 70 units above the name is the friend's picture
    arrive(false);
    there();
    pressInTown("btnBackhome_D");
    arrive(true);
}

// Collects the hearts in the next friend's town. Each friend has hearts once a day.
void Farmer::visitNextFriend()
{
    size_t turn = size_t(visits_++) % std::size(kFriends);
    if (turn == 0 && visits_ > 1) comeBack(86400);
    visit(kFriends[turn], [&] { tapVillagersWith("friendsHeart_IconHeart"); });
}

void Farmer::tapVillagersWith(const std::string& bubble)
{
    for (int round = 0; round < 3 && contains(town_->tree(), bubble); ++round) {
        for (auto& villager : std::vector(villagerManager()->getVillagers())) {
            Point tile = uiManager()->getLocationByTileInfo(villager->getPosition());
            Town::look(tile.x, tile.y);
            Point at = toGL(villager->convertToWorldSpace({0, 10}));
            town_->tap(at.x, at.y);
            town_->step(1.5f);
            pressIfShown("VillagerTalk_btnSelect_D");
            closeWindows();
        }
    }
}

void Farmer::reviveCrop()
{
    touch(objects([](auto& object) { return object.getState() == osWither; }).at(0));
    town_->step(3);
}

void Farmer::addFriend()
{
    pressInTown("gnv_btnFriend2_D");
    for (auto* button : {"friends_btnInvite_D", "Luca", "quickProfile_btnAdd_D"}) press(button);
}

void Farmer::openOwnPage()
{
    pressInTown("");
    town_->tap(50, 50);  // the player's portrait in the corner
    town_->step(1);
}

void Farmer::editProfile(bool photo)
{
    openOwnPage();
    press(photo ? "myProfile_btnPhotoUp" : "diary_profile_btnTodayMent");
    if (photo)
        press("profileEdit_btnAlbum");
    else
        town_->type("Good morning!\n");
    town_->step(4);
}

// Goods and gold from the market arrive by letter.
void Farmer::takeLetterAbout(int goods) { takeLetter(dataManager()->getLocaleItemName(goods) + " x"); }

void Farmer::takeLetter(const std::string& subject)
{
    constexpr float kButtonX = 1025;
    pressInTown("gnv_btnMessage_D");
    Node* title = town_->find(subject);
    expect(title, "a letter about " + subject);
    town_->tap(kButtonX, pixelOf(title).y);
    town_->step(2);
    closeWindows();
}

void Farmer::offer(int goods)
{
    obtain(goods, kListed);
    openGoods(goods);
    pressIfShown("sell_Menu_Tab_02");
    press("sell_selfMarket_btnAdd_D");
    closeWindows();
    comeBack(4 * 3600);  // by then a neighbour has bought the goods
    takeLetterAbout(goods);
}

// Waits until Marta's stall offers these goods, and buys them; 0: buys any goods that cost little.
void Farmer::buyAtStall(int goods)
{
    // The goods mustn't change while the farmer is on the way.
    const int64_t left = kStallsChange - Clock::now().seconds % kStallsChange;
    if (constexpr int64_t kWay = 60; left < kWay) town_.wait(left);

    Ref<Dictionary> wanted;
    auto isOffered = [&] {
        for (auto& listing : all<Dictionary>(stallOf(town_.account(), "2001"))) {
            bool fits = goods ? listing->integer("objSeq") == goods
                              : listing->integer("price") < dataManager()->getUserGold() / 4;
            if (fits && listing->integer("panel") < kSoonSoldSlot) wanted = listing;
        }
        return bool(wanted);
    };
    repeatUntil(
        "find it at a stall", isOffered, [&] { town_.wait(kStallsChange); }, 24);
    visit("Marta", [&] {
        pressInTown("gnvFriend_btnSelfMarket_D");
        pressInList(formatText("%d@2x.png", wanted->integer("objSeq")));
        press("selfMarket_detail_btnBuy_D");
        press(kOk);
    });
    takeLetterAbout(wanted->integer("objSeq"));
}

void Farmer::buyAtMarket(int goods)
{
    pressTool("gnv_ex_btnStorage_D");
    pressIfShown("inven_Menu_Tab_03");
    if (!pressIfShown("slefMarketList_btnSchOk_D")) {  // the last search was less than an hour ago
        closeWindows();
        return town_.wait(3600);
    }
    pressInList(formatText("%d@2x.png", goods));
    press(kOk);
    if (pressIfShown(kOk)) return;  // no neighbour sells these goods now
    press({"selfMarket_item_bg", "selfMarket_detail_btnBuy_D", kOk});
    takeLetterAbout(goods);
}
