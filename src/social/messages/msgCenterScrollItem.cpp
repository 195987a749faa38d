/*
 * Builds one row of the mailbox from a message record and handles its button. setMsgInfo() keeps
 * the record in message_ and draws the picture, rewards, title and button from it. When the button
 * is tapped, accept() reads the same record again to check the player's limits, request the
 * deletion of the message and show its notice. A row filled by showMoreMessage() has no record, so
 * its button works without message_.
 */
#include "social/messages/msgCenterScrollItem.h"

#include "data/codes/Dialogs.h"
#include "data/codes/RewardLetters.h"
#include "data/codes/ShopCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kMostShown = 2;  // how many rewards of a message are shown; the player gets the others too

// The reward at this position. Null when the entry isn't a valid reward.
const Dictionary* rewardAt(const Array* rewards, int position)
{
    // Callers treat null as an entry to skip, so "type" and "objCnt" can be read from the result
    // without further checks.
    auto* reward = rewards->at<Dictionary>(position);
    return reward && reward->has("type") && reward->has("objCnt") ? reward : nullptr;
}

// Tries the currency letters first, then experience and coupons. `id` matters for coupons alone.
// The result is null for a type that has no icon here.
Ref<Sprite> iconOf(std::string_view type, int id)
{
    if (auto currency = Coding::kLetter.decode(type)) return rewardIcon(Coding::kReward.encode(*currency));
    if (type == RewardLetter::kExperience) return rewardIcon(rcExperience);
    return type == RewardLetter::kCoupon ? couponIcon(id) : nullptr;
}

// An object without a record, or without storage data at the player's upgrade step, counts as not
// full.
bool isStorageFull(int objectId)
{
    Ref<MapObj> object = dataManager()->getObjectInfoByID(objectId);
    const MapObj* stored =
        object ? dataManager()->getStorageData(objectId, object->getUserUpgradeStep()) : nullptr;
    return stored && stored->getAmount() >= kStackLimit;
}

}  // namespace

bool msgCenterScrollItem::init()
{
    setContentSize(kSize);
    return true;
}

void msgCenterScrollItem::setMsgInfo(Dictionary* message, bool withLine)
{
    // Must come first, because addReward() and addTitle() read message_.
    message_ = message;
    addAvatar(this, "", {86, 86}, {0, 0}, Anchor::kBottomLeft)->loadAny(message->text("pic"));
    place(this, "msgCenter_thumbUp@2x.png", {0, 0}, Anchor::kBottomLeft);
    if (withLine) place(this, "msgCenter_line@2x.png", {0, -6}, Anchor::kBottomLeft);

    const Array* rewards = message->array("reward");
    // A message with five rewards shows two, and one without a reward list shows none.
    const int shown = rewards ? std::min(rewards->count(), kMostShown) : 0;
    for (int i = 0; i < shown; ++i) {
        if (auto* reward = rewardAt(rewards, i)) addReward(reward, i);
    }
    const bool bringsReward = message->view("type") == MessageLetter::kReward;
    // The button itself is silent. accept() calls click() once no limit stands in the way.
    addButton(this, this,
              {.name = bringsReward ? "msgCenter_btnTake" : "msgCenter_btnOk",
               .at = {694, 8},
               .call = &msgCenterScrollItem::accept,
               .anchor = Anchor::kBottomLeft,
               .tag = message->integer("msgId"),
               .sound = kSilent});
    addTitle(shown);
}

// `rewards` is the number of reward positions in the row and picks the title's area. With two, the
// title starts at x 262 and may be 432 wide, so it ends at 694, where the button begins.
void msgCenterScrollItem::addTitle(int rewards)
{
    constexpr struct {
        float x, width;
    } kAreas[kMostShown + 1] = {{106, 590}, {174, 512}, {262, 432}};
    std::string title = message_->text("title");
    // News without a title gets the common news heading, and other messages fall back to their
    // text. If that is empty too, the row has no title.
    if (title.empty())
        title = message_->view("type") == MessageLetter::kNews ? localeText(Text::kNewsHeading)
                                                               : message_->text("text");
    if (title.empty()) return;
    addCutLabel(this, title, 3, {Anchor::kLeft, {kAreas[rewards].x, 0}},
                {24, kAreas[rewards].width, Align::Left, {84, 84, 84}}, Anchor::kLeft);
}

// Draws the reward at its position from the left, about 86 points apart. The picture of an object
// is centred at x 130 for position 0 and at 216 for position 1.
void msgCenterScrollItem::addReward(const Dictionary* reward, int position)
{
    constexpr Size kBox{92, 76};
    const std::string_view type = reward->view("type"), kind = message_->view("type");
    const int id = reward->integer("objSeq");
    const auto i = static_cast<float>(position);
    if (type == RewardLetter::kObject) {
        if (Ref<MapObj> object = dataManager()->getObjectInfoByID(id)) {
            place(this, filling(objectPicture(object->getRes_id()), {80, 76}),
                  {Anchor::kLeft, {130 + 86 * i, 0}}, Anchor::kMiddle);
        }
        // Objects are shown without an amount, and nothing is drawn when the object has no record.
        return;
    }
    if (type == RewardLetter::kProduct)
        place(this, filling(goodsPicture(id), {76, 76}), fromTop(92 + 86 * i, 6));
    place(this, filling(iconOf(type, id), kBox), fromTop(84 + 82 * i, -4));
    // Products in quest and reward messages show no amount.
    if (type == RewardLetter::kProduct && (kind == MessageLetter::kQuest || kind == MessageLetter::kReward))
        return;
    addOutlinedLabel(this, formatText("+%s", getCurrencyFormat(reward->integer64("objCnt"))),
                     fromTop(76 + 86 * i, 52),
                     {.size = 24, .width = 98, .align = Align::Centre, .color = Ink::kCream, .height = 24});
}

void msgCenterScrollItem::showMoreMessage()
{
    auto nextPage = [] {
        // The id of the last message is read at the tap, not when the row is made, so the request
        // continues from the list as it is then.
        userState()->requestGetMsgCenterData(dataManager()->lastPostId(MessageList::kCentre));
    };
    addButton(this, this,
              {.name = "msgCenter_btnMore",
               .at = {0, 28},
               .call = nextPage,
               .anchor = Anchor::kBottomLeft,
               .sound = kSilent});
}

// Checks the whole reward list, including rewards that the row doesn't show, because accepting the
// message brings them all. When several limits are passed, the last one found is returned.
msgCenterScrollItem::Limit msgCenterScrollItem::limitPassed() const
{
    Limit limit = Limit::None;
    const Array* rewards = message_->array("reward");
    for (int i = 0; rewards && i < rewards->count(); ++i) {
        auto* reward = rewardAt(rewards, i);
        if (!reward) continue;
        const std::string_view type = reward->view("type");
        const int64_t amount = reward->integer64("objCnt");
        // Compares with the room that is left. For hearts, a maximum of 100 and 97 owned leave
        // room for 3, so a reward of 3 fits and one of 4 doesn't.
        if (type == Coding::kLetter.gold && amount > kMostGold - dataManager()->getUserGold())
            limit = Limit::Gold;
        if (type == Coding::kLetter.hearts &&
            amount > dataManager()->getMaxHeartCount() - dataManager()->getUserHeart())
            limit = Limit::Hearts;
        if (type == RewardLetter::kObject && isStorageFull(reward->integer("objSeq"))) limit = Limit::Storage;
    }
    return limit;
}

void msgCenterScrollItem::accept()
{
    const Limit limit = limitPassed();
    // Returning before the request keeps the message in the mailbox, so the player can make room
    // and collect it later.
    if (limit == Limit::Gold) return gameManager()->showMAXGoldError();
    if (limit == Limit::Hearts) return gameManager()->showMAXHeartError();
    if (limit == Limit::Storage) return gameManager()->showMAXStorageError();

    click();
    const std::string type = message_->text("type"), teller = message_->text("npc");
    userState()->requestDeleteMsgCenterData(message_->integer("msgId"), type);
    // These messages end with the request. The others are read out by a guide, who is chosen by
    // the "npc" of the message.
    if (type == MessageLetter::kGift || type == MessageLetter::kQuest || type == MessageLetter::kReward)
        return;
    uiManager()->showNoticeAlarm(message_->text("text"),
                                 teller.empty() || teller == "NPC_LENA" ? Npc::kGuide : Npc::kSecondGuide);
}
