/*
 * Sets up the two cards of a crop's revival and plays their exits; the sign's exit leads through
 * onAniStart(), which removes the sign and starts the effect on the crop.
 */
#include "hud/panels/RevivalPanels.h"

#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

void RevivalPicket::initWithTHObj(TillhavenObject* crop)
{
    addCard(crop, "revive_itemBg@2x.png", {0, 0}, Anchor::kMiddle, 0);
    icon_ = place(this, pictureOrBlank("revive_IconRevive@2x.png"), {0, 6}, Anchor::kMiddle, 1);
}

void RevivalPicket::closeAnimation()
{
    // A second call during the exit starts nothing, so onAniStart() runs once.
    if (std::exchange(closing_, true)) return;
    card_->runAction(together({scaleTo(0.2f, 0), fadeOut(0.2f)}));
    icon_->runAction(sequence({easeIn(moveBy(0.5f, {0, -60}), 0.4f), moveBy(0.1f, {0, 5}),
                               call({this, &RevivalPicket::onAniStart})}));
}

void RevivalPicket::onAniStart()
{
    // The panel knows its crop only weakly, and the crop may vanish during the 0.6 seconds of the
    // icon's movement. The Ref keeps it alive until both calls are done.
    Ref<TillhavenObject> crop = getEObj();
    if (!crop) return;
    crop->closeRevivalPicket();
    uiManager()->showRevivalEffect(crop);
}

void RevivalPhoto::initWithTHObj(TillhavenObject* crop, int level, const std::string& pictureUrl,
                                 const std::string& userId)
{
    addCard(crop, "friendsProfile_bg@2x.png", {0, 0}, Anchor::kMiddle, 1);
    addCornerIcon(card_, "friendsProfile_iconRevive@2x.png", 20);
    addFriendRank(card_, userId, level, 70);
    addPhoto(pictureUrl, {0, 6}, Anchor::kMiddle);
}

void RevivalPhoto::closeAnimation() { popAwayAtHome(&TillhavenObject::closeRevivalPhoto); }
