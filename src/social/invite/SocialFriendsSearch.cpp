#include "social/invite/SocialFriendsSearch.h"

#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"

bool SocialFriendsSearch::setIteminfo(Dictionary* player)
{
    constexpr int kLongestName = 16;
    auto fromLeft = [](float x, float up = 0) { return Spot(Anchor::kLeft, {x, up}); };
    auto fromRight = [](float x) { return Spot(Anchor::kRight, {-x, 0}); };
    Node* row = place(this, pictureOrBlank("inviteKakao_item_bg@2x.png"), {0, 0}, Anchor::kBottomLeft);
    background_ = row;
    initBG();

    const std::string id = player->text("fuid"), nick = player->text("fnick");
    addThumbnail(row, {70, 70}, "invite_item_up@2x.png", fromLeft(10), Anchor::kLeft)
        ->load(player->text("fpic"));
    place(row, sexIcon(player->view("fsex")), fromLeft(90), Anchor::kLeft);
    place(row, "C_StatusIcon_Lv@2x.png", fromLeft(590, 2), Anchor::kBottomLeft);
    if (player->has("flv"))
        addCutLabel(row, player->text("flv"), 1, fromLeft(580, -15), {30, 60, Align::Centre, {49, 37, 41}},
                    Anchor::kLeft);
    addLanguageBubble(row, player->text("lang"), fromTop(514, 28));
    addCutLabel(row, shortName(nick, kLongestName), 2, fromLeft(162), {28, 400}, Anchor::kLeft);

    if (dataManager()->isAddedFriend(id)) {
        place(row, "invite_item_added@2x.png", fromRight(140), Anchor::kLeft);
    } else {
        addMenu_ = addButtons(row, this,
                              {{"inviteKakao_btnAdd", fromRight(10),
                                [=] { socialManager()->addFriend(id, nick); }, Anchor::kRight}},
                              1);
    }
    return true;
}

void SocialFriendsSearch::SetItemenable(bool inSight)
{
    if (addMenu_) addMenu_->setEnabled(inSight);
}
