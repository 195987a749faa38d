/*
 * Routes profile replies to the windows that wait for them: the player's own page, a friend's
 * page, the small friend card and the checks of a new profile. Posts and the notice go into the
 * store before a profile page opens. The friend id and nickname set before the request are handed
 * on with the result. On failure, some errors are converted or shown by this class, and the rest
 * go to the common handling.
 */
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
        // When no window may open, the posts and the notice stay stored all the same.
        if (mayOpenWindow()) screens->openMyProfileView(data());
        if (closeDetail_) screens->closeImageDetailView();
    } else if (act == "setProfile") {
        if (auto* profile = data()->dictionary("userInfo")) screens->updateMyProfile(profile);
    } else if (act == "getMoreVisitors") {
        screens->myProfileViewAddVisitors(data()->array("recentVisitors"));
    } else if (act == "getFriendProfile") {
        // Here "next" is read as a boolean, while the player's own profile compares the text with
        // "Y".
        reply::storePosts(data(), data()->boolean("next"), true);
        reply::storeNotice(data());
        if (mayOpenWindow()) screens->openFriendProfileView(data(), friendId_, data()->integer("secretcnt"));
    } else if (act == "getMoreUserFriends") {
        screens->updateFriendProfileView(data()->array("friendsInfo"));
    } else if (act == "setNewProfile") {
        gameManager()->resultNewProfile(true);
    } else if (act == "checkNick") {
        // The value is inverted: "able" true arrives as false, and false as true.
        screens->checkedNick(!data()->boolean("able"), nickName_);
    } else if (act == "getFriendMiniProfile") {
        if (mayOpenWindow()) screens->openFriendInfoView(data(), friendId_);
    } else if (act == "checkuserseq") {
        // Both the flag and the id are needed. A reply with "is_member" 1 but no "fuid" is
        // reported as no member, with id 0.
        bool member = data()->integer("is_member") == 1 && data()->has("fuid");
        screens->checkedRecommender(member, member ? data()->integer64("fuid") : 0, nickName_);
    }
}

bool ProfileReceiver::handleFailure()
{
    const std::string& act = getAct();
    const std::string code = errorCode();
    if (act == "getMyProfile") {
        // The photo mode lasts until this page closes, and now the page doesn't open.
        auto* screens = uiManager();
        // The mode is left alone if a profile page is already open, since that page may still be
        // using it.
        if (screens->getMenuMode() == MenuMode::kPhoto && !screens->getMyPrfileView())
            screens->setMenuMode(MenuMode::kTown);
        // GameManager converts the message code to a text.
        setRequestError(ErrorCode::kRefused,
                        hasErrorMessage() ? data()->text("message") : reply::unexplained(), isUserUpdate());
    } else if (act == "setNewProfile" && code == Refusal::kProfileRejected) {
        gameManager()->resultNewProfile(false);
    } else if (act == "getFriendMiniProfile" && code == Refusal::kUnknownPlayer) {
        gameManager()->showKakaoAddErrView();
    } else if (act == "getFriendMiniProfile" && code == ErrorCode::kNoReply) {
        // A lost reply is reported as a refusal, with the message from the data if there is one.
        setRequestError(ErrorCode::kRefused, reply::messageOrUnexplained(data()), isUserUpdate());
    } else {
        // The code is replaced before returning false, so the common handling that follows sees a
        // network error.
        if (act == "setNewProfile" && code == Refusal::kProfileFailed)
            data()->set("errcode", ErrorCode::kNetwork);
        return false;
    }
    return true;
}
