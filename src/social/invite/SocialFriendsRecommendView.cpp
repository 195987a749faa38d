/*
 * Lays out recommended players as cards in columns of two and passes touches on to them. init()
 * adds columns until the given width is used up, visit() clips what sticks out, and the touch
 * methods forward a touch that began inside the view. A card fills itself from a player's entry in
 * setIteminfo() and, when tapped, requests the profile by the id stored there.
 */
#include "social/invite/SocialFriendsRecommendView.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/graphics/Renderer.h"
#include "ui/kit/TouchPriority.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"

namespace {

struct Look {
    const char* card;
    Color ageEdge;
};

// Any other value, an empty one included, gets the grey look.
Look lookOf(std::string_view sex)
{
    if (sex == "M") return {"inviteRecom_itemBg_man@2x.png", {51, 78, 160}};
    if (sex == "F") return {"inviteRecom_itemBg_woman@2x.png", {163, 19, 39}};
    return {"inviteRecom_itemBg_none@2x.png", {93, 93, 93}};
}

}  // namespace

bool SocialFriendsRecommendItem::setIteminfo(Dictionary* player)
{
    const Look look = lookOf(player->view("fsex"));
    // Set before addPicture(), which uses it to look up whether the player is a friend already.
    userId_ = player->text("fuid");
    Node* card = place(this, pictureOrBlank(look.card), {0, 0}, Anchor::kBottomLeft, 2);
    background_ = card;
    initBG();
    addPicture(player);

    constexpr float kIconX = 15;
    auto* icon = place(card, pictureOrBlank(sexIcon(player->view("fsex"))), {kIconX, 4}, Anchor::kBottomLeft);
    icon->setScale(0.7f);
    addCutLabel(card, player->text("fnick"), 2, {Anchor::kBottom, {0, 67}}, {20, 110, Align::Centre},
                Anchor::kMiddle);
    // A missing age and one above kOldestShown both appear as "?".
    const bool hasAge = player->has("fage") && player->integer64("fage") <= kOldestShown;
    OutlineStyle age = ageStyle(19);
    age.edge = look.ageEdge;
    addOutlinedLabel(card, localeText(Text::kAge, hasAge ? shortNumber(player->view("fage")) : "?"),
                     {kIconX + icon->getContentSize().width - 23, 6}, age, Anchor::kBottomLeft);
    addLanguageBubble(card, player->text("lang"), fromTop(102, 8));
    return true;
}

// The player's picture is visible through a hole in the card.
void SocialFriendsRecommendItem::addPicture(const Dictionary* player)
{
    constexpr int kAddedTag = 111;
    auto* face = place(this, make<Avatar>(), {Anchor::kLeft, {10, 42}}, Anchor::kLeft, 1);
    face->setScale(1.1f);
    face->load(player->text("fpic"));
    // The badge, the level and the added mark are children of the face, so they too lie beneath
    // the card.
    place(face, "Shop_Object_btnFilter1_lv@2x.png", {Anchor::kBottom, {10, 5}}, Anchor::kBottomRight);
    if (player->has("flv"))
        addOutlinedLabel(face, shortNumber(player->view("flv")), {Anchor::kBottom, {10, 8}}, {22, 80},
                         Anchor::kBottomLeft);
    if (!dataManager()->isAddedFriend(userId_)) return;
    if (auto* added = place(face, "invite_item_added@2x.png", fromMiddle(0, 0), Anchor::kMiddle, 1))
        added->setTag(kAddedTag);
}

void SocialFriendsRecommendItem::tapped()
{
    click();
    socialManager()->getFriendMiniProfile(userId_);
}

// `players` must not be null, which refreshRecommend() checks beforehand.
bool SocialFriendsRecommendView::init(const Array* players, Size size)
{
    if (!Layer::init()) return false;
    setContentSize(size);
    setTouchEnabled(true);
    float x = 0;
    for (int i = 0; i < players->count() && x < size.width; ++i) {
        auto* player = players->at<Dictionary>(i);
        if (!player) continue;
        auto card = make<SocialFriendsRecommendItem>();
        card->setIteminfo(player);
        // Counts cards and not `i`, so that a null entry leaves no gap. Cards 0, 2 and 4 go on
        // top, 1, 3 and 5 below them, and x moves on after a lower one. With cards 120 wide and a
        // view of 300, columns start at 0, 127 and 254, and the third is cut at 300.
        const bool isUpper = cards_.size() % 2 == 0;
        card->setPosition(x, isUpper ? card->getContentSize().height + 6 : 0);
        if (!isUpper) x += static_cast<float>(card->getBGContentSize(E_SCROLL_DIR::Horizontal));
        addChild(card, 3, i);
        cards_.push_back(card);
    }
    return true;
}

void SocialFriendsRecommendView::visit()
{
    // The clip is given in world coordinates. It must be popped again, or nodes drawn later would
    // be clipped too.
    Renderer::shared().pushClip(worldTransform().apply(Rect({}, getContentSize())));
    Layer::visit();
    Renderer::shared().popClip();
}

void SocialFriendsRecommendView::registerWithTouchDispatcher()
{
    TouchDispatcher::shared().addTargeted(this, TouchPriority::kWindow, true);
}

bool SocialFriendsRecommendView::ccTouchBegan(Touch* touch)
{
    // Keeps the cut-off part of the last column from being tapped. Returning true claims the
    // touch, which the later touch methods depend on.
    if (!Rect({}, getContentSize()).contains(convertToNodeSpace(touch->getLocation()))) return false;
    for (auto& card : cards_) card->ccTouchBegan(touch);
    return true;
}

void SocialFriendsRecommendView::ccTouchMoved(Touch* touch)
{
    for (auto& card : cards_) card->ccTouchMoved(touch);
}

void SocialFriendsRecommendView::ccTouchEnded(Touch* touch)
{
    for (auto& card : cards_) card->ccTouchEnded(touch);
}

void SocialFriendsRecommendView::ccTouchCancelled(Touch* touch)
{
    for (auto& card : cards_) card->ccTouchCancelled(touch);
}
