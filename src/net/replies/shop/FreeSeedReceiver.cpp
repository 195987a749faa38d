/*
 * Handles two kinds of offer wall reply: checktapjoy just updates the button from the reply, while
 * any other act stores the data and shows the video. A failed parse becomes a request error.
 */
#include "net/replies/shop/FreeSeedReceiver.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void FreeSeedReceiver::setResult(const Dictionary* reply)
{
    if (!parseResult(reply)) return setRequestError("ER003", reply::unexplained(), isUserUpdate());
    auto* screens = uiManager();
    if (getAct() == "checktapjoy") {
        screens->checkTapJoyBtn(data()->boolean("available"), data()->integer("todayCount"),
                                data()->integer("maxCount"));
    } else {
        // Stored before the button is refreshed and the video shown, so both can use the new data.
        dataManager()->setTapJoyInfoData(data());
        screens->tapJoyBtnRefresh();
        gameManager()->showVideoTapjoy();
    }
    removeFromQueue();
}
