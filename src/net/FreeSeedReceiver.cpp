/*
 * Handles replies about Tapjoy: checktapjoy updates the button with its counts, and another act
 * leads on to the video.
 */
#include "net/FreeSeedReceiver.h"

#include "data/DataManager.h"
#include "game/GameManager.h"
#include "net/Reply.h"
#include "ui/UIManager.h"

void FreeSeedReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return setRequestError("ER003", reply::unexplained(), isUserUpdate());
    auto* screens = UIManager::shareInstance();
    if (getAct() == "checktapjoy") {
        screens->checkTapJoyBtn(data()->boolean("available"), data()->integer("todayCount"),
                                data()->integer("maxCount"));
    } else {
        // The data is stored first, so that it is in place for the button and the video.
        DataManager::shareInstance()->setTapJoyInfoData(data());
        screens->tapJoyBtnRefresh();
        GameManager::sharedManager()->showVideoTapjoy();
    }
    removeFromQueue();
}
