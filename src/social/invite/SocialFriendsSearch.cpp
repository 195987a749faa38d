/*
 * Builds the row of a found player and sends the request to add that player. setIteminfo() ends
 * with a mark for a friend or an add button for anybody else, and keeps the button's menu for
 * SetItemenable(). addRowButton() also serves the helpers for rows of another class, and its tags
 * let FindSelectedItem() recognise those menus.
 */
#include "social/invite/SocialFriendsSearch.h"

#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "social/invite/SocialFriendsInviteItem.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"

bool SocialFriendsSearch::setIteminfo(Dictionary* player)
{
    constexpr int kLongestName = 16;
    auto fromLeft = [](float x, float up = 0) { return Spot(Anchor::kLeft, {x, up}); };
    Node* row = place(this, pictureOrBlank("inviteKakao_item_bg@2x.png"), {0, 0}, Anchor::kBottomLeft);
    background_ = row;
    initBG();

    id_ = player->text("fuid");
    nick_ = player->text("fnick");
    addThumbnail(row, {70, 70}, "invite_item_up@2x.png", fromLeft(10), Anchor::kLeft)
        ->load(player->text("fpic"));
    place(row, sexIcon(player->view("fsex")), fromLeft(90), Anchor::kLeft);
    place(row, "C_StatusIcon_Lv@2x.png", fromLeft(590, 2), Anchor::kBottomLeft);
    if (player->has("flv"))
        addCutLabel(row, player->text("flv"), 1, fromLeft(580, -15), {30, 60, Align::Centre, {49, 37, 41}},
                    Anchor::kLeft);
    addLanguageBubble(row, player->text("lang"), fromTop(514, 28));
    // The name is shortened for display, while nick_ keeps it whole for the request.
    addCutLabel(row, shortName(nick_, kLongestName), 2, fromLeft(162), {28, 400}, Anchor::kLeft);

    // For a friend addMenu_ stays null, so SetItemenable() has to check it.
    if (dataManager()->isAddedFriend(id_))
        place(row, "invite_item_added@2x.png", {Anchor::kRight, {-140, 0}}, Anchor::kLeft);
    else
        addMenu_ = addRowButton(row, "inviteKakao_btnAdd", 10, kAddTag, &SocialFriendsSearch::AddButton);
    return true;
}

Menu* SocialFriendsSearch::addRowButton(Node* row, const char* name, float fromRight, int tag,
                                        Handler<SocialFriendsSearch> call)
{
    // `fromRight` is a distance: 10 puts the button's right edge 10 to the left of the row's.
    Menu* menu = addButtons(row, this, {{name, {Anchor::kRight, {-fromRight, 0}}, call, Anchor::kRight}}, 1);
    if (menu) menu->setTag(tag);
    return menu;
}

// The row doesn't change here. The mark appears when showSearchResults() builds the rows again.
void SocialFriendsSearch::AddButton() { socialManager()->addFriend(id_, nick_); }

void SocialFriendsSearch::addsubImage(Node* row)
{
    place(row, "invite_item_up@2x.png", {Anchor::kLeft, {10, 0}}, Anchor::kLeft);
    MakeInvite(row);
}

bool SocialFriendsSearch::FindSelectedItem(Node* row, Node* item, int tag)
{
    return SocialFriendsInviteItem::FindRemoveSelectedItem(row, item, tag);
}

void SocialFriendsSearch::SetItemenable(bool inSight)
{
    if (addMenu_) addMenu_->setEnabled(inSight);
}
