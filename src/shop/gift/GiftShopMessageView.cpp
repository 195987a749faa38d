#include "shop/gift/GiftShopMessageView.h"

#include "data/codes/Languages.h"
#include "data/store/DataManager.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

void GiftShopMessageView::setData(const std::string& friendName, const std::string& itemName,
                                  bool withoutItem)
{
    constexpr float kSlide = 0.5f, kStay = 5;
    setAnchorPoint(Anchor::kBottomLeft);
    setContentSize(UINode::getRealWinsize());
    Sprite* banner = place(this, "notif_top_bg@2x.png", {Anchor::kTop, {}}, Anchor::kTop);
    if (!banner) return;
    std::string text = withoutItem ? localeText("0380", friendName)
                       : dataManager()->getLanguage() == Language::kJapanese
                           ? localeText("0301", friendName, itemName)
                           : localeText("0301", itemName, friendName);
    addOutlinedLabel(banner, text, fromMiddle(0, 26),
                     {.width = 800, .align = Align::Centre, .edge = {38, 93, 0}}, Anchor::kMiddle);

    Point shown = banner->getPosition(), hidden = shown + Point{0, banner->getContentSize().height};
    banner->setPosition(hidden);
    banner->runAction(sequence({moveTo(kSlide, shown), delay(kStay), moveTo(kSlide, hidden),
                                call({this, &GiftShopMessageView::doClose})}));
}

void GiftShopMessageView::show()
{
    constexpr int kZ = 2000;
    uiManager()->addUIChild(this, kZ);
}
