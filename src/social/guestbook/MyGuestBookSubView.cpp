/*
 * Shows a guest book from the entries and the notice in the data store. setData rebuilds the list
 * and fits it below the notice, whose text decides how much height is left. Scrolling past the end
 * makes the list request the next page, after which setData has to run again to show it. The
 * buttons are on a page of their own, so updateSecretBadge can renew them without touching the
 * list. Questions come back through callbackTHAlertView, which tells them apart by tag.
 */
#include "social/guestbook/MyGuestBookSubView.h"

#include <ranges>

#include "data/codes/SocialCodes.h"
#include "data/codes/texts/Players.h"
#include "data/records/social/FriendItem.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "social/guestbook/DiaryItem.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UINode.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/EmptyList.h"
#include "ui/parts/FullScreenView.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int Tag_SecretGuestAlertView = 400, TAG_DIARYDELALL = 405, TAG_DEL_NOTICE = 406;
constexpr int TAG_NOTICE = 306;  // tag of the notice's balloon

bool isListed(const Dictionary* entry)
{
    // A missing field counts as "N". An entry with any value other than "N" or "Y" is listed only
    // in the player's own town or for its author.
    const std::string secret = entry->has("secret") ? entry->text("secret") : "N";
    return dataManager()->isMyTown() || entry->text("from") == dataManager()->getUserID() || secret == "N" ||
           secret == "Y";
}

bool visitsPartner()
{
    // True only if the friend list contains the visited player and marks the record as a pair. An
    // empty list gives false, which greys the secret button.
    return std::ranges::any_of(all<FriendItem>(dataManager()->getFriendsInfo()), [](auto& player) {
        return player->getFUid() == dataManager()->getFUID() && player->isFPair();
    });
}

}  // namespace

void DiaryUpdateScrollView::RequestUpdate()
{
    // Saved before the request, because the answer leads to a new list and setData reads this
    // length from the old one.
    setLastScroll(getScrollView()->getContentLength());
    userState()->requestGetGuestBookData(dataManager()->lastPostId(MessageList::kGuestBook));
}

void MyGuestBookSubView::setData(const std::string& owner)
{
    auto* data = dataManager();
    owner_ = owner;
    width_ = std::trunc(UINode::getRealWinsize().width - 246);
    // Has to be read before replacePage removes the old list, to which list_ is only a weak
    // reference. The first call has no list and starts at 0.
    const float readUpTo = list_ ? list_->getLastScroll() : 0;
    replacePage(this, book_, 0);

    // A list stacks its rows from the bottom, and the newest entry belongs at the top.
    auto rows = make<Array>();
    const auto entries = all<Dictionary>(data->getMsgDataList(MessageList::kGuestBook));
    for (auto& entry : entries | std::views::reverse) {
        if (!isListed(entry)) continue;
        auto row = make<DiaryItem>();
        // The width must come first, as setIteminfo uses it to wrap the text and find the row's
        // height.
        row->setContentWidth(int(width_));
        row->setIteminfo(entry.get(), owner);
        rows->add(row);
    }

    // The notice is a child of this view and not of book_, so replacing the page doesn't remove
    // it. Without this line an old notice would stay under the new one.
    removeChildByTag(TAG_NOTICE);
    const Dictionary* notice = data->getNoticeData();
    // A notice whose text is 48 high leaves 380 - 48 = 332 for the list, against 452 without a
    // notice.
    const float height = notice ? AddNotice(notice) : 452;
    if (rows->empty()) {
        constexpr float kNoticeEdge = 21, kSentence = 68;  // the notice's balloon reaches into the list
        // With those 332, the room is 332 - 21 = 311, the note is centred at 155.5 and may be at
        // most 311 - 68 = 243 high.
        const float room = notice ? height - kNoticeEdge : height;
        Node* note = addEmptyNote(book_, "diary_guest_lableDef@2x.png", localeText(Text::kEmptyGuestBook),
                                  {width_ / 2, room / 2});
        shrinkInto(note, {width_, room - kSentence});  // below a notice of many lines
    }
    list_ = addList<DiaryUpdateScrollView>(book_, {16, -2, width_, height}, 0, rows, E_SCROLL_DIR::Vertical,
                                           true, TouchPriority::kWindow);
    // Carries the saved length over to the new list, together with the store's value for the next
    // page.
    list_->setLastScroll(list_->continueAt(readUpTo, data->getMsgGetDataNext(MessageList::kGuestBook)));
    // No count is needed in the player's own town. In another player's town the buttons are
    // created when updateSecretBadge delivers the count.
    if (uiManager()->getIsMyTown()) setWriteBtn(0);
}

bool MyGuestBookSubView::isOwnBook() const { return owner_ == dataManager()->getUserID(); }

float MyGuestBookSubView::AddNotice(const Dictionary* notice)
{
    constexpr Color kPale{151, 202, 255};
    constexpr int kMostLines = 6;
    // Kept for DeleteNotice, whose answer arrives later, when the dictionary is no longer at hand.
    noticeId_ = notice->text("postId");
    // Starts without a size, since the height depends on the label, and the label needs the
    // balloon as its parent.
    Node* balloon = place(this, diaryBalloon("diary_guest_balNotice_aos.png", {}), {6, 434});
    balloon->setTag(TAG_NOTICE);
    Label* text = addCutLabel(balloon, notice->text("text"), kMostLines, {0, 0},
                              {.width = width_ - 120, .color = kWhite});
    const float height = text->getContentSize().height;
    // Everything placed from the top or the right edge has to follow this line, because those
    // positions depend on the balloon's size.
    balloon->setContentSize({width_ + 20, height + 75});
    text->setPosition(fromTop(18, 29).on(balloon));

    // A band along the balloon's top shows the author and the date.
    place(balloon, diaryBalloon("diary_guest_balNotice_aos.png", {width_ + 20, 85}), fromTop(0, -30),
          Anchor::kTopLeft, -1);
    // The name gives way to the date and the picture: a view 700 wide allows 700 - 340 = 360, and
    // from 740 upwards the limit is 400.
    addCutLabel(balloon, notice->text("name"), 1, fromTop(18, 0),
                {.width = std::min(400.f, width_ - 340), .color = kPale}, Anchor::kBottomLeft);
    addLabel(balloon, diaryDate(notice), fromTopRight(160, 0), {20, 400, Align::Right, kPale},
             Anchor::kBottomRight);
    const char* frame = "diary_guest_Notice_thumbUp@2x.png";
    addThumbnail(balloon, pictureSize(frame), frame, fromTopRight(26, -12), Anchor::kTopRight)
        ->load(notice->text("fpic"));
    // Only the player's own town offers to unpin the notice.
    if (dataManager()->isMyTown())
        addButton(balloon, this,
                  {"diary_guest_btnNoticeDel", fromTopRight(110, -6), &MyGuestBookSubView::DeleteNotice,
                   Anchor::kRight});
    // The limit of kMostLines on the text also limits how far the list can shrink.
    return 380 - height;
}

// ---------------------------------------------------------------- Writing

void MyGuestBookSubView::setWriteBtn(int secretsLeft)
{
    replacePage(this, buttons_, 1);
    // Both are right edges, as the buttons are anchored at their bottom right corners. The second
    // button ends where the write button begins.
    const float right = width_ - 84, left = right - pictureSize("diary_guest_btnWrite_D@2x.png").width;
    addButton(buttons_.get(), this,
              {"diary_guest_btnWrite", {right, 467}, &MyGuestBookSubView::writeDiary, Anchor::kBottomRight});
    // An own book offers to delete everything instead of writing secrets, and only if the store
    // holds entries.
    if (!isOwnBook())
        addSecretButton({left + 4, 467}, secretsLeft);
    else if (dataManager()->getMsgDataCount(MessageList::kGuestBook) > 0)
        addButton(
            buttons_.get(), this,
            {"diary_guest_btnDelAll", {left, 465}, &MyGuestBookSubView::DelDiaryAll, Anchor::kBottomRight});
}

void MyGuestBookSubView::addSecretButton(Point bottomRight, int secretsLeft)
{
    // There are three cases: a partner with secrets left opens the keyboard, a partner without any
    // is told that they are used up, and anyone else is told that secrets need mutual friends. The
    // last two are grey but keep a callback, so a tap explains the reason.
    const bool partner = visitsPartner(), mayWrite = partner && secretsLeft > 0;
    Node* button = addButton(buttons_.get(), this,
                             {.name = "diary_guest_btnSecret",
                              .at = bottomRight,
                              .call = mayWrite  ? &MyGuestBookSubView::writeSecretDiary
                                      : partner ? &MyGuestBookSubView::cannotWriteSecretDiaryByCountLimted
                                                : &MyGuestBookSubView::cannotWriteSecretDiaryByNotPair,
                              .anchor = Anchor::kBottomRight,
                              .grey = !mayWrite});
    // A count would mean nothing to a player who may not write secrets at all, so there is no
    // badge.
    if (!partner) return;
    Node* badge =
        addBadge(button, mayWrite ? "diary_guest_lableCount@2x.png" : "diary_guest_lableCount_disable@2x.png",
                 fromTop(4, 8));
    setBadgeCount(addLabel(badge, std::to_string(secretsLeft), fromMiddle(0, 0),
                           {22, 32, Align::Centre, kWhite, 30}, Anchor::kMiddle, 2));
}

void MyGuestBookSubView::openEntry(bool secret)
{
    // Set before the keyboard opens, because textPurpose and KeyboardReturn read it. Every opening
    // sets it again, so the previous entry's choice never carries over.
    writesSecret_ = secret;
    uiManager()->openMyProfilekeyboardView(this, false, 0, "", false);
}

void MyGuestBookSubView::KeyboardReturn(Label* text)
{
    // Confirming an empty text sends nothing.
    if (!text->getString().empty()) userState()->requestWriteGuestBookData(text->getString(), writesSecret_);
}

// ---------------------------------------------------------------- Questions

void MyGuestBookSubView::DeleteNotice()
{
    THAlertView::ask(localeText(Text::kUnpinEntry), this, TAG_DEL_NOTICE);
}
void MyGuestBookSubView::DelDiaryAll()
{
    THAlertView::ask(localeText(Text::kClearGuestBook), this, TAG_DIARYDELALL);
}

void MyGuestBookSubView::cannotWriteSecretDiaryByNotPair()
{
    THAlertView::notify(localeText(Text::kSecretsNeedMutualFriends), this, Tag_SecretGuestAlertView);
}

void MyGuestBookSubView::cannotWriteSecretDiaryByCountLimted()
{
    THAlertView::notify(localeText(Text::kSecretsUsedUp), this, Tag_SecretGuestAlertView);
}

void MyGuestBookSubView::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    // Any other answer changes nothing. The tag of the two explanations matches neither case
    // below, so confirming those has no effect either.
    if (button != AlertButton::kOk) return;
    if (tag == TAG_DEL_NOTICE) userState()->requestDelNotice(noticeId_);
    if (tag == TAG_DIARYDELALL) userState()->requestDeleteGuestBookDataAll();
}
