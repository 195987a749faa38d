/*
 * Lays out the quest cards in a vertical scroll list and slides that list in and out at the left
 * edge. The constructor does all the building: it sorts the quests, makes the cards in reverse
 * order, sizes the list by their number and then restores the scroll position and touch state of
 * its predecessor. Afterwards only the slide and the scroll view's visibility and touch flag
 * change.
 */
#include "hud/menus/QuestMenuView.h"

#include "game/flow/GameManager.h"
#include "hud/bars/MenuObj.h"
#include "hud/menus/QuestPanelItem.h"
#include "quest/model/THQuest.h"
#include "ui/kit/UINode.h"

namespace {
constexpr float kWidth = 230, kBelowTop = 90;
constexpr float kLabelRoom = 100;  // width beside the cards, where touches go to the town
// Indexed by the number of quests and capped at the last entry: two quests give 250, five give
// min(5, 3) = 3 and so 322, and the rest is reached by scrolling.
constexpr float kHeightByCount[] = {0, 150, 250, 322};
constexpr float kArrowX = 54;

bool hasNews(const Ref<THQuest>& quest)
{
    return quest->getStatus() == THQuest::Complete || quest->getStatus() == THQuest::New;
}
}  // namespace

QuestMenuView::QuestMenuView(std::vector<Ref<THQuest>> quests, const QuestMenuView* before)
    : hidden_(before && before->hidden_)
{
    std::ranges::stable_partition(quests, &THQuest::isEvent);  // they end soon
    const bool isSameLength =
        before && before->getScrollView()->getTotalScreens() == static_cast<int>(quests.size());
    // A list that the player has scrolled moves only for a quest that has just changed.
    std::vector<size_t> news;
    // Must run before the cards are made, because a card clears its quest's getNeedShowAni flag
    // while it is being built.
    for (size_t i = 0; i < quests.size(); ++i) {
        if (hasNews(quests[i]) && (!isSameLength || quests[i]->getNeedShowAni())) news.push_back(i);
    }
    std::ranges::stable_partition(news,
                                  [&](size_t i) { return quests[i]->getStatus() == THQuest::Complete; });

    auto cards = make<Array>();
    for (int i = int(quests.size()) - 1; i >= 0; --i)
        cards->add(make<QuestPanelItem>(i + 1, quests[size_t(i)]));
    float height = kHeightByCount[std::min(quests.size(), std::size(kHeightByCount) - 1)];
    setAnchorPoint({0, 0});
    setContentSize({kWidth, height});
    setPosition(hidden_ ? -kWidth : 0, std::trunc(UINode::getRealWinsize().height - kBelowTop - height));
    initWithLayers(cards, E_SCROLL_DIR::Vertical, false, 0);

    auto* list = getScrollView();
    list->setContentSize({kWidth - kLabelRoom, height});
    list->setDoNotNeedUpdate(true);
    setShades(place(this, "gnv_quest_moreUp@2x.png", Spot(Anchor::kTopLeft, {kArrowX, 0}), Anchor::kTop, 1),
              place(this, "gnv_quest_moreDown@2x.png", {kArrowX, 0}, Anchor::kBottom, 1));
    enable();
    if (isSameLength) list->setScrollPosition(before->getScrollView()->getPosition());
    // Cards were added last to first, so of five quests the top one, index 0, is cell 4.
    if (!news.empty()) list->showCell(quests.size() - 1 - news.front());
    if (before && !before->getScrollView()->isTouchEnabled()) disable();
}

void QuestMenuView::enable()
{
    bool offered = !gameManager()->isTutorial();
    getScrollView()->setVisible(offered);
    if (getScrollView()->isTouchEnabled() != offered) getScrollView()->setTouchEnabled(offered);
}

void QuestMenuView::disable() { getScrollView()->setTouchEnabled(false); }

void QuestMenuView::showMenu()
{
    hidden_ = false;
    enable();
    slideTo(0);
}

void QuestMenuView::hideMenu()
{
    hidden_ = true;
    slideTo(-kWidth);
}

void QuestMenuView::slideTo(float x)
{
    // A slide still under way would pull against the new one.
    stopActionByTag(MenuObj::kSlideTag);
    runAction(moveTo(MenuObj::kSlideSeconds, {x, getPosition().y}))->setTag(MenuObj::kSlideTag);
}
