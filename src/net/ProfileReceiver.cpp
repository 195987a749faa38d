/*
 * Hands profile replies to the screens, chosen by act. On success applySuccess stores posts and
 * notices for the two full profiles and then opens or updates a view. On failure handleFailure
 * returns true if it has dealt with the error itself, and setResult then only removes the request.
 * In all other cases the base receiver finishes.
 */
#include "net/ProfileReceiver.h"

#include "data/DataManager.h"
#include "game/GameManager.h"
#include "net/Reply.h"
#include "ui/UIManager.h"

void ProfileReceiver::setResult(const Dictionary* reply)
{
    if (parseResult(reply)) {
        applySuccess();
    } else if (handleFailure()) {
        return removeFromQueue();
    }
    BaseReceiver::setResult(reply);
}

void ProfileReceiver::applySuccess()
{
    auto* screens = UIManager::shareInstance();
    const std::string& act = getAct();
    if (act == "getMyProfile") {
        // The next field is compared with the text "Y" here, while getFriendProfile reads it as a
        // boolean. Posts and notice are stored before the view opens.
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
        GameManager::sharedManager()->resultNewProfile(true);
    } else if (act == "checkNick") {
        // The flag is turned round: when able is true, checkedNick gets false.
        screens->checkedNick(!data()->boolean("able"), nickName_);
    } else if (act == "getFriendMiniProfile") {
        screens->openFriendInfoView(data(), friendId_);
    } else if (act == "checkuserseq") {
        // Both conditions are needed before fuid is read. With is_member 1 and fuid 25 the screen
        // gets true and 25; with is_member 1 and no fuid it gets false and 0.
        bool member = data()->integer("is_member") == 1 && data()->has("fuid");
        screens->checkedRecommender(member, member ? data()->integer("fuid") : 0, nickName_);
    }
}

bool ProfileReceiver::handleFailure()
{
    const std::string& act = getAct();
    // With no data the code stays empty and matches none of the cases below, which also keeps
    // data()->set from running on null.
    std::string code = data() ? data()->text("errcode") : std::string();
    if (act == "getMyProfile") {
        bool told = data() && data()->get<String>("message");
        setRequestError("ER003", told ? data()->text("message") : reply::unexplained(), isUserUpdate());
        return true;
    }
    if (act == "setNewProfile") {
        // A refusal with ER002 is an answer for the profile flow, not an error to report, so the
        // game just gets false.
        if (code == "ER002") {
            GameManager::sharedManager()->resultNewProfile(false);
            return true;
        }
        // Only the code is changed here; the method still returns false, so the base receiver
        // handles the reply as ER002.
        if (code == "ER001") data()->set("errcode", "ER002");
    } else if (act == "getFriendMiniProfile") {
        if (code == "ER004") {
            GameManager::sharedManager()->showKakaoAddErrView();
            return true;
        }
        if (code == "ER000") {
            setRequestError("ER003", reply::messageOrUnexplained(data()), isUserUpdate());
            return true;
        }
    }
    return false;
}
