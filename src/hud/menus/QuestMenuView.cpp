#include "hud/menus/QuestMenuView.h"

#include "game/flow/GameManager.h"
#include "hud/bars/MenuObj.h"
#include "hud/menus/QuestPanelItem.h"
#include "quest/model/THQuest.h"
#include "ui/kit/UINode.h"

namespace {
constexpr float kWidth = 230, kBelowTop = 90;
constexpr float kLabelRoom = 100;  // width beside the cards, where touches go to the town
constexpr float kHeightByCount[] = {0, 150, 250, 322};
}  // namespace

QuestMenuView::QuestMenuView(const std::vector<Ref<THQuest>>& quests, const QuestMenuView* before)
    : hidden_(before && before->hidden_)
{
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
    enable();
    if (!before) return;
    auto* old = before->getScrollView();
    if (old->getTotalScreens() == list->getTotalScreens()) list->setScrollPosition(old->getPosition());
    if (!old->isTouchEnabled()) disable();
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
    stopActionByTag(MenuObj::kSlideTag);
    runAction(moveTo(MenuObj::kSlideSeconds, {x, getPosition().y}))->setTag(MenuObj::kSlideTag);
}
