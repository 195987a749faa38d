#include "data/store/SocialManager.h"

#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "game/flow/GameManager.h"
#include "net/requests/SocialRequest.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kPageSize = 20;

// The number of the first page that isn't loaded completely.
int nextPage(const Ref<Array>& loaded) { return (loaded ? loaded->count() : 0) / kPageSize + 1; }

bool hasMore(const Ref<Array>& loaded, int count) { return (loaded ? loaded->count() : 0) < count; }

}  // namespace

SocialManager* SocialManager::manager() { return single<SocialManager>(); }
SocialManager::SocialManager() : request_(std::make_unique<SocialRequest>()), asked_(make<Array>()) {}
SocialManager::~SocialManager() = default;

Ref<Array> SocialManager::getFriendsInfo() const
{
    return dataManager()->getFriendCount() > 0 ? dataManager()->getFriendsInfo() : nullptr;
}

Ref<Array> SocialManager::getFollowersInfo() const
{
    return dataManager()->getFollowerCount() > 0 ? dataManager()->getFollowersInfo() : nullptr;
}

bool SocialManager::hasMoreFriends() const
{
    return hasMore(getFriendsInfo(), dataManager()->getFriendCount());
}
bool SocialManager::hasMoreFollowers() const
{
    return hasMore(getFollowersInfo(), dataManager()->getFollowerCount());
}

// --- Lists

void SocialManager::requestAllFriends(bool openView)
{
    if (hasMoreFriends() || hasMoreFollowers())
        request_->getAllFriendList(openView);
    else if (openView)
        uiManager()->openSocialView();
}

bool SocialManager::requestMoreFriends()
{
    if (!hasMoreFriends()) return false;
    request_->getFriendList(nextPage(getFriendsInfo()));
    return true;
}

bool SocialManager::requestMoreFollowers()
{
    if (!hasMoreFollowers()) return false;
    request_->getFollowerList(nextPage(getFollowersInfo()));
    return true;
}

void SocialManager::requestFollowers() { request_->getFollowerList(1); }
void SocialManager::requestFindFriends(const std::string& keyword) { request_->findFriend(keyword); }
void SocialManager::requestRecentVisitors() { request_->getRecentVisitors(); }
void SocialManager::requestGetMoreVisitor(int page) { request_->getMoreVisitor(page); }
void SocialManager::getRecommendFriend() { request_->getRecommendFriend(); }
void SocialManager::friendMoreFriend(const std::string& id, int page)
{
    request_->friendMoreFriend(id, page);
}
void SocialManager::getAllFriendKakaoIDs() { request_->getAllFriendKakaoIDs(); }
void SocialManager::getBlock() { request_->getBlock(); }

// --- Changes

void SocialManager::requestSetFavorite(const Array* marks, Call<> refused)
{
    if (!marks) return;
    auto show = [list = marks->copy()](bool asAsked) {
        for (auto& mark : all<Dictionary>(list)) {
            if (mark->has("fuid") && mark->has("flag"))
                dataManager()->setFavorite(mark->text("fuid"), mark->boolean("flag") == asAsked);
        }
        dataManager()->sortFriendList();
    };
    show(true);
    request_->setFavoriteFriends(marks, [show, refused](bool accepted) {
        if (accepted) return;
        show(false);
        refused();
        uiManager()->updateSocialViewAll();
    });
}

void SocialManager::addFriend(const std::string& id, const std::string& name)
{
    if (!dataManager()->canHaveMoreFriend()) return gameManager()->showAddFriendError();
    request_->addFriend(id, name);
}

void SocialManager::addKakaoFriend(const std::string& platformId, const std::string& name)
{
    if (!dataManager()->canHaveMoreFriend()) return gameManager()->showAddFriendError();
    request_->addKakaoFriend(platformId, name);
    asked_->add(platformId);
}

void SocialManager::delFriend(const std::string& id) { request_->delFriend(id); }

void SocialManager::inviteKakaoFriend(const std::string& platformId, const std::string& name)
{
    request_->inviteKakaoFriend(platformId, name);
}

void SocialManager::awakeSleepUserKakaoFriend(const std::string& platformId, const std::string& name,
                                              SocialFriendsInviteItem* cell)
{
    request_->awakeSleepUserKakaoFriend(platformId, name, cell);
}

void SocialManager::setBlock(const std::string& id, const std::string& type, bool isFriend, bool isFollower,
                             bool isPair)
{
    request_->setBlock(id, type, isFriend, isFollower, isPair);
}

// --- Profiles

void SocialManager::getFriendProfile(const std::string& id)
{
    uiManager()->closeMyProfileView();
    uiManager()->closeFriendProfileView();
    request_->getFriendProfile(id);
}

void SocialManager::getFriendMiniProfile(const std::string& id) { request_->getFriendMiniProfile(id); }
void SocialManager::getMyProfile(bool closeDetail) { request_->getMyProfile(closeDetail); }

void SocialManager::requestSetMyProfile(const std::string& nick, const std::string& word,
                                        const std::string& sex, const std::string& birthday,
                                        bool isNewGreeting)
{
    request_->setMyProfile(nick, word, sex, birthday, isNewGreeting);
}

void SocialManager::requestDelProfileImage(const std::string& index) { request_->delProfileImage(index); }
void SocialManager::requestSetMainImage(const std::string& index) { request_->setMainImage(index); }

void SocialManager::setNewProfile(const std::string& nick, const std::string& word, const std::string& sex,
                                  const std::string& birthday, const std::string& picture,
                                  int64_t recommender)
{
    request_->setNewProfile(nick, word, sex, birthday, picture, recommender);
}

void SocialManager::checkNick(const std::string& nick) { request_->checkNick(nick); }
void SocialManager::checkRecommender(const std::string& nick) { request_->checkRecommender(nick); }

// --- Platform friends who got a friend request since the app started

void SocialManager::resetAddKakaoFriend() { asked_->clear(); }

bool SocialManager::chkAddedList(const std::string& platformId) const
{
    return std::any_of(asked_->begin(), asked_->end(), [&](auto& id) { return textOf(id) == platformId; });
}
