#include "net/replies/social/ProfileReceiver.h"

#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "net/replies/Reply.h"
#include "ui/screens/UIManager.h"

void ProfileReceiver::applySuccess()
{
    auto* screens = uiManager();
    const std::string& act = getAct();
    if (act == "getMyProfile") {
        reply::storePosts(data(), data()->text("next") == "Y", true);
        reply::storeNotice(data());
        screens->openMyProfileView(data());
        if (closeDetail_) screens->closeImageDetailView();
    } else if (act == "setProfile") {
        if (auto* profile = data()->dictionary("userInfo")) screens->updateMyProfile(profile);
    } else if (act == "getMoreVisitors") {
        screens->myProfileViewAddVisitors(data()->array("recentVisitors"));
    } else if (act == "getFriendProfile") {
        reply::storePosts(data(), data()->boolean("next"), true);
        reply::storeNotice(data());
        screens->openFriendProfileView(data(), friendId_, data()->integer("secretcnt"));
    } else if (act == "getMoreUserFriends") {
        screens->updateFriendProfileView(data()->array("friendsInfo"));
    } else if (act == "setNewProfile") {
        gameManager()->resultNewProfile(true);
    } else if (act == "checkNick") {
        screens->checkedNick(!data()->boolean("able"), nickName_);
    } else if (act == "getFriendMiniProfile") {
        screens->openFriendInfoView(data(), friendId_);
    } else if (act == "checkuserseq") {
        bool member = data()->integer("is_member") == 1 && data()->has("fuid");
        screens->checkedRecommender(member, member ? data()->integer64("fuid") : 0, nickName_);
    }
}

bool ProfileReceiver::handleFailure()
{
    const std::string& act = getAct();
    std::string code = data() ? data()->text("errcode") : std::string();
    if (act == "getMyProfile") {
        bool hasMessage = data() && data()->get<String>("message");
        setRequestError("ER003", hasMessage ? data()->text("message") : reply::unexplained(), isUserUpdate());
        return true;
    }
    if (act == "setNewProfile") {
        if (code == "ER002") {
            gameManager()->resultNewProfile(false);
            return true;
        }
        if (code == "ER001") data()->set("errcode", "ER002");
    } else if (act == "getFriendMiniProfile") {
        if (code == "ER004") {
            gameManager()->showKakaoAddErrView();
            return true;
        }
        if (code == "ER000") {
            setRequestError("ER003", reply::messageOrUnexplained(data()), isUserUpdate());
            return true;
        }
    }
    return false;
}
