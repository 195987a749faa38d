/*
 * Fills three small popovers: a menu that changes the order of the friends, and two lists of gifts
 * with their milestones. The sort menu passes the chosen order to the data manager, has the
 * friends views refreshed and closes itself. Both gift lists hand a bonus table, the last paid
 * milestone and their own measures to one shared row builder, then slide into place.
 */
#include "social/friends/FriendPanels.h"

#include "data/codes/Icons.h"
#include "data/codes/SocialCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

bool SocialFriendsSort::init()
{
    constexpr std::pair<const char*, SOCIAL_SORT_TYPE> kFromBottom[] = {
        {"friends_cateItem_btnStay", SocialSort::kFarmStay},
        {"friends_cateItem_btnHeart", SocialSort::kHeartsLeft},
        {"friends_cateItem_btnFriend", SocialSort::kMutual},
        {"friends_cateItem_btnKakao", SocialSort::kLastSeen},
        {"friends_cateItem_btnLevel", SocialSort::kLevel},
    };
    if (!Popover::init("friends_CateItem_bg@2x.png", {UINode::getRealWinsize().width - 390, 316},
                       Anchor::kRight))
        return false;
    addLabel(panel(), localeText(Text::kSortBy), fromTop(100, 30), {.width = 418});
    // The data is sorted before the views are refreshed, so that they find the new order.
    auto sort = [this](int order) {
        dataManager()->sortFriendsBy(order);
        uiManager()->updateSocialViewAll();
        uiManager()->makeFriendMenu();
        close();
    };
    std::vector<Button<SocialFriendsSort>> buttons;
    // The count of buttons added so far gives the height: 34 for the first, then 100, 166, 232 and
    // 298.
    for (auto& [name, order] : kFromBottom)
        buttons.push_back({name, {26, 34 + 66 * float(buttons.size())}, sort, Anchor::kBottomLeft, order});
    addButtons(panel(), this, buttons);
    return true;
}

void MilestonePanel::addRows(const Ref<Array>& table, int lastPaid, const Rows& rows)
{
    constexpr int kPaysGold = 2;
    constexpr float kToNext = 38;
    // A null table gives a panel without rows.
    for (int i = 0; table && i < table->count(); ++i) {
        auto* row = table->at<Dictionary>(i);
        if (!row) continue;
        // The height follows the index, so a skipped null row leaves a gap. With a first distance
        // of 80, the third row lies 80 + 2 * 38 = 156 below the top.
        const float y = panel()->getContentSize().height - rows.first - kToNext * float(i);
        const int milestone = row->integer("Friendnum");
        place(panel(), "friendsInfor_chk@2x.png", {rows.boxX, y - 1});
        addLabel(panel(), localeText(rows.text, milestone), {30, y - 8}, {22, 252, Align::Right});
        place(panel(),
              _createIcon(row->integer("type") == kPaysGold ? UIIcon::kGoldGain : UIIcon::kCashGain, {}),
              {292, y + 4});
        addLabel(panel(), getCurrencyFormat(row->integer("value")), {340, y - 8},
                 {22, 252, Align::Left, Ink::kGreen});
        // If the last paid milestone is 30, the rows for 10 and 30 get the mark and the row for 50
        // doesn't.
        if (milestone <= lastPaid)
            place(panel(), "friendsInfor_chkFin@2x.png", rows.paidMark.on(panel()) + Point{0, y},
                  rows.paidAnchor);
    }
}

bool SocialFriendsExtraReward::init()
{
    if (!Popover::init("friendsInfor_bg@2x.png", {0, 0}, Anchor::kLeft)) return false;
    addLabel(panel(), localeText(Text::kFriendGifts), fromTop(17, 26), {22, 418, Align::Centre, kBlack});
    addRows(dataManager()->getFriendBonusList(), dataManager()->getFRewardCount(),
            {Text::kFriendGiftCount, 80, 404, {44, 5}, Anchor::kTopLeft});
    slide({20, 0});
    return true;
}

bool SocialFriendsInviteReward::init(Point topMiddle)
{
    if (!Popover::init("inviteKakaoInfor_bg@2x.png", topMiddle, Anchor::kTop)) return false;
    addLabel(panel(), localeText(Text::kInvitationGifts), {Anchor::kTop, {0, -34}},
             {22, 418, Align::Centre, kBlack}, Anchor::kTop);
    addRows(dataManager()->getInviteBonusList(), dataManager()->getInviteRewardCount(),
            {Text::kInvitationCount, 90, 394, {Anchor::kBottom, {0, 5}}, Anchor::kTop});
    slide({0, -20});
    return true;
}
