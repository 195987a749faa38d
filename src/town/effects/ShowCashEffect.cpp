/*
 * Builds a price from an icon and a label, lets both rise and fade, and asks for a market slot
 * afterwards. init() starts two timers of kSeconds: one on the running scene sends the request,
 * the other on this node removes it. Without a running scene no request is sent.
 */
#include "town/effects/ShowCashEffect.h"

#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Price.h"

bool ShowCashEffect::init(int amount, int slot, TILLHAVEN_CASH_TYPE currency)
{
    // Centred on the origin and then shifted left by half its width, the icon has its right edge
    // at x = 0.
    if (auto* icon = place(this, priceIcon(Coding::kCashType.decode(currency).value_or(Currency::Gold)),
                           {0, 0}, Anchor::kMiddle))
        icon->setPositionX(-icon->getContentSize().width / 2);
    addOutlinedLabel(this,
                     formatText(amount < 0 ? " %s" : "+%s", getCurrencyFormat(std::abs(int64_t(amount)))),
                     {8, -12}, {.width = 80, .align = Align::Centre, .height = 24}, Anchor::kBottomLeft);

    for (auto& child : getChildren()) {
        child->setOpacity(0);
        // The steps take 0.3 + 0.2 + 0.5 + 0.3 = 1.3 seconds, so they are over before kSeconds.
        child->runAction(
            sequence({together({easeOut(moveBy(0.3f, {0, 20}), 0.3f), fadeIn(0.3f)}), moveBy(0.2f, {0, 10}),
                      delay(0.5f), together({moveBy(0.3f, {0, 10}), fadeOut(0.3f)})}));
    }
    // The scene counts the time, as the player may close the market before the effect ends.
    if (auto* scene = Director::shared().getRunningScene())
        scene->runAction(sequence({delay(kSeconds), call({scene, [slot] {
                                                              userState()->requestAddMarketSlot(
                                                                  dataManager()->getUserID(), slot);
                                                          }})}));
    runAction(sequence({delay(kSeconds), call({this, [this] { removeFromParent(); }})}));
    return true;
}
