#include "town/effects/ShowCashEffect.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Price.h"

bool ShowCashEffect::init(int amount, int slot, TILLHAVEN_CASH_TYPE currency)
{
    slot_ = slot;
    if (auto* icon = place(this, priceIcon(Coding::kCashType.decode(currency).value_or(Currency::Gold)),
                           {0, 0}, Anchor::kMiddle))
        icon->setPositionX(-icon->getContentSize().width / 2);
    addOutlinedLabel(this, format(amount < 0 ? " %s" : "+%s", getCurrencyFormat(std::abs(int64_t(amount)))),
                     {8, -12}, {.width = 80, .align = Align::Centre, .height = 24}, Anchor::kBottomLeft);

    for (auto& child : getChildren()) {
        child->setOpacity(0);
        child->runAction(
            sequence({together({easeOut(moveBy(0.3f, {0, 20}), 0.3f), fadeIn(0.3f)}), moveBy(0.2f, {0, 10}),
                      delay(0.5f), together({moveBy(0.3f, {0, 10}), fadeOut(0.3f)})}));
    }
    runAction(sequence({delay(kSeconds), call({this, &ShowCashEffect::DoAniClose})}));
    return true;
}

void ShowCashEffect::DoAniClose()
{
    Ref<ShowCashEffect> alive = this;
    if (auto* state = userState()) state->requestAddMarketSlot(dataManager()->getUserID(), slot_);
    removeFromParent();
}
