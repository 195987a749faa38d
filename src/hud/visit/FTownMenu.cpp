/*
 * Builds the bottom bar of a visited town: the way home, the market, a switch for the panels and a
 * strip that leads to other friends. The constructor makes the fixed buttons, then calls
 * refreshMarket and makeFriendMenu. Both can be called again later, as they discard what they made
 * before. makeFriendMenu lays its parts out from left to right, using the right edge of one as the
 * start of the next, and keeps them in navigation_ for the next rebuild.
 */
#include "hud/visit/FTownMenu.h"

#include "data/records/social/FriendItem.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "hud/visit/Visit.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Avatar.h"
#include "ui/screens/UIManager.h"

namespace {

// Gives one mark at most, and the order decides: a friend whose isVisit is false gets the first
// mark even with a heart waiting, and a heart hides the farm stay. Null means that no mark is
// drawn.
const char* stateMark(const FriendItem& who)
{
    if (!who.isVisit()) return "gnvFriend_fMove_f_notVisit@2x.png";
    if (who.hasHeart()) return "gnvFriend_fMove_f_heart@2x.png";
    return who.isFarmstay() ? "gnvFriend_fMove_f_help@2x.png" : nullptr;
}

void makeFrinedMenuFrame(Node* thumbnail, const FriendItem& who)
{
    Node* border = place(thumbnail, "gnvFriend_fMove_bor@2x.png", {0, 0}, Anchor::kBottomLeft, 1);
    if (Node* club = who.isUnionMember()
                         ? place(border, "friendsProfile_vip@2x.png", fromMiddle(0, 0), Anchor::kMiddle)
                         : nullptr)
        club->setScale(0.78f);
    if (who.isFavorite()) place(border, "gnvFriend_fMove_f_favorite@2x.png", {48, 90});
    if (who.isFPair()) place(border, "gnvFriend_fMove_f_crossFriend@2x.png", {54, 24});
    if (const char* mark = stateMark(who)) place(border, mark, {-2, 24});
}

// Takes the position as the left edge, so the button must be anchored on its left. A null button
// gives 0, which starts the next part at the edge of the bar.
float rightOf(const Node* button)
{
    return button ? button->getPosition().x + button->getContentSize().width : 0;
}

}  // namespace

FTownMenu::FTownMenu() : BottomBar(kFullWidth)
{
    getMenu()->reorderChild(buttons(), 5);
    bool npc = inNeighbourTown();
    home_ = add(this, {npc ? "gnv_btnBackhome" : "gnvFriend_btnBackhome", fromBottomRight(0, 0),
                       [] { goHome(); }, Anchor::kBottomRight});
    if (!npc) {
        // The width of the home button is the distance from the corner, which puts the market
        // beside it.
        market_ = add(this, {.name = "gnvFriend_btnSelfMarket",
                             .at = fromBottomRight(callIf(home_, &Node::getContentSize).width, 0),
                             .call = [] { uiManager()->openFrnMarketView(); },
                             .anchor = Anchor::kBottomRight,
                             .sound = kSilent});
    }
    auto showPanels = [](bool shown) { uiManager()->showSelectedStatePanel(shown); };
    auto* panels = addSwitch(
        this, {"gnv_btnHideOff", "gnv_btnHideOn", {Anchor::kBottom, {}}, showPanels, true, Anchor::kBottom},
        When::Idle);
    callIf(panels, &Node::setVisible, !npc);
    refreshMarket();
    makeFriendMenu();
}

void FTownMenu::enable()
{
    MenuObj::enable();
    // Comes after the base call, so that hasMultiTown has the last word on this button.
    callIf(towns_, &MenuItem::setEnabled, dataManager()->hasMultiTown());
}

void FTownMenu::refreshMarket()
{
    // Removed before the list is checked, so that an empty or null list leaves no old count
    // behind.
    discard(saleBadge_);
    Array* listings = dataManager()->getRegiMarketDataList();
    if (!listings || listings->empty()) return;
    saleBadge_ = place(market_, "gnvFriend_labelSale@2x.png", {7, 80}, Anchor::kBottomLeft, 3);
    addLabel(saleBadge_.get(), std::to_string(listings->count()), {0, 18},
             {.size = 20, .width = 40, .align = Align::Centre, .color = {0, 82, 184}}, Anchor::kBottomLeft);
}

// ---------------------------------------------------------------- On to other friends

void FTownMenu::makeFriendMenu()
{
    // Read before the old button is discarded, so that a rebuild keeps what enable() decided. On
    // the first call there is no button yet, and the new one starts switched off until enable()
    // runs.
    bool wasEnabled = towns_ && towns_->isEnabled();
    for (auto& node : std::exchange(navigation_, {})) discard(node);
    // The early return below makes no new towns button, and enable() would then use a pointer to a
    // discarded node.
    towns_ = nullptr;

    std::string visited = dataManager()->getFriendSeq();
    // An empty id skips the search, and the town counts as having no neighbours in the list.
    FriendItem* previous = visited.empty() ? nullptr : dataManager()->getPrevFriend(visited);
    FriendItem* next = visited.empty() ? nullptr : dataManager()->getNextFriend(visited);
    bool alone = !previous && !next;
    if (alone && inNeighbourTown()) return addFriendsButton("gnv_btnFriend");

    addFriendsButton("gnvFriend_btnFriend");
    auto* towns = addTownsButton(alone ? "gnv_btnMultiR" : "gnv_btnMulti", rightOf(friends_));
    navigation_.push_back(towns_ = towns);
    if (towns) {
        towns->setDisabledImage(greyPicture(alone ? "gnv_btnMultiR_D@2x.png" : "gnv_btnMulti_D@2x.png"));
        towns->setEnabled(wasEnabled);
    }
    Node* frame =
        alone ? nullptr
              : place(getMenu(), "gnvFriend_fMove_bg@2x.png", {rightOf(towns_), 0}, Anchor::kBottomLeft, 1);
    if (!frame) return;
    navigation_.push_back(frame);
    if (previous) addNeighbour(previous, frame->getBoundingBox(), false);
    if (next) addNeighbour(next, frame->getBoundingBox(), true);
}

void FTownMenu::addFriendsButton(const char* name)
{
    friends_ =
        add(this, {name, {0, 0}, [] { socialManager()->requestAllFriends(true); }, Anchor::kBottomLeft});
    navigation_.push_back(friends_);
}

void FTownMenu::addNeighbour(FriendItem* neighbour, Rect frame, bool isNext)
{
    // Copies the id, so a later press doesn't depend on the FriendItem still existing.
    auto visit = [id = neighbour->getFUid()] { doVisit(id); };
    auto thumbnail = make<MenuItem>(withSound({this, [visit](Node*) { visit(); }}));
    thumbnail->setContentSize({88, 80});
    addAvatar(thumbnail, "", {72, 72}, fromMiddle(0, 0), Anchor::kMiddle)->loadAny(neighbour->getFPic());
    makeFrinedMenuFrame(thumbnail, *neighbour);
    // With the frame at (200, 0), the previous friend stands at (230, 10) and the next one at
    // (322, 10).
    navigation_.push_back(
        place(buttons(), thumbnail, frame.origin + Point{isNext ? 122.0f : 30, 10}, Anchor::kBottomLeft));

    auto* arrow = add(this, {"gnvFriend_fMove_arr",
                             frame.origin + Point{isNext ? 190.0f : 14, frame.size.height - 8}, visit});
    if (!arrow) return;
    arrow->setZOrder(5);
    // One picture serves both directions. The pressed look is flipped too, or the arrow would turn
    // round under the finger.
    for (Node* look : {arrow->getNormalImage(), arrow->getSelectedImage()})
        as<Sprite>(look)->setFlipX(isNext);
    navigation_.push_back(arrow);
}
