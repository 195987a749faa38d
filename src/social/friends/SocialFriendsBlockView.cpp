/*
 * Shows the blocked players and asks before unblocking one. The window keeps its own array of
 * records and rebuilds the rows from it after each change. A row's button only sends the request;
 * removeBlockItem() takes the record out.
 */
#include "social/friends/SocialFriendsBlockView.h"

#include "data/codes/texts/Players.h"
#include "data/store/SocialManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/lists/kdsAsyncScrollView.h"
#include "ui/parts/EmptyList.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

bool SocialFriendsBlockView::init(Array* blocked)
{
    if (!initFrame("block_title@2x.png", [] { uiManager()->closeFriendBlockView(); })) return false;
    emptyPicture_ = addEmptyNote(panel(), "block_friend_lableDef@2x.png", localeText(Text::kNobodyBlocked),
                                 fromMiddle(0, 0));
    addLabel(panel(), localeText(Text::kBlockHint), fromTop(20, 28), {22, 800}, Anchor::kTopLeft, 10);
    setBlockListView(blocked);
    return true;
}

void SocialFriendsBlockView::setBlockListView(Array* blocked)
{
    // The copy lets removeBlockItem() drop records without changing the caller's array.
    if (blocked) blocked_ = blocked->copy();
    discard(list_);
    list_ = addPlayerRows(panel(), blocked_, kBlockedCell);
    if (emptyPicture_) emptyPicture_->setVisible(blocked_->empty());
}

void SocialFriendsBlockView::removeBlockItem(const std::string& userId)
{
    for (int i = 0; i < blocked_->count(); ++i) {
        auto* player = blocked_->at<Dictionary>(i);
        if (!player || player->view("id") != userId) continue;
        blocked_->removeAt(i);
        // Stops at the first match, since the removal has shifted the indexes.
        break;
    }
    // Null keeps the shortened array and redraws it, which also brings up the empty picture after
    // the last removal.
    setBlockListView(nullptr);
}

void SocialFriendsBlockItem::showControl(Side side)
{
    // The callback holds its own reference to the record, so it doesn't depend on the row.
    auto ask = [player = Ref<Dictionary>(record(side)), tag = buttonTag(side)] {
        auto unblock = [player] {
            // A record without an id sends no request.
            if (player->has("id")) socialManager()->setBlock(player->text("id"), "del", false, false, false);
        };
        THAlertView::ask(localeText(Text::kUnblockPlayer, nameInSentence(player->text("nick"))), unblock,
                         tag);
    };
    plate(side)->showButton("block_friend_btnbloOff", buttonTag(side), ask);
}
