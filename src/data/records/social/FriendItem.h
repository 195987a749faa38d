/*
 * Holds what the client knows about one other player. The constructor or setRecommed fills it from
 * the server, and FriendsData keeps such entries in its lists, sorts them by their getters and
 * changes single flags after the player's actions. The entry doesn't notify its list, so a changed
 * sort key takes effect only at the next sort.
 */
#pragma once

#include <string>

#include "data/Prelude.h"

// Another player, as an entry of one of the server's lists.
class FriendItem : public Object {
public:
    FriendItem() = default;
    explicit FriendItem(const Dictionary* server);
    // Fills a recommended friend; null makes the empty row of that list.
    void setRecommed(const Dictionary* server);

    // Identifies the friend in FriendsData, whose sort also reads it as a number to separate equal
    // friends.
    const std::string& getFUid() const { return userId_; }
    void setFUid(const std::string& id) { userId_ = id; }
    const std::string& getFKid() const { return platformId_; }
    void setFKid(const std::string& id) { platformId_ = id; }
    // FriendsData::isFriendFacebook searches by this id and not by getFUid.
    const std::string& getFKIdpid() const { return identityId_; }
    void setFKIdpid(const std::string& id) { identityId_ = id; }
    const std::string& getFNick() const { return nick_; }
    void setFNick(const std::string& nick) { nick_ = nick; }
    const std::string& getFHost() const { return host_; }
    void setFHost(const std::string& host) { host_ = host; }
    const std::string& getFPic() const { return picture_; }
    void setFPic(const std::string& address) { picture_ = address; }
    const std::string& getFLang() const { return language_; }
    void setFLang(const std::string& language) { language_ = language; }

    int64_t getFExp() const { return experience_; }
    void setFExp(int64_t experience) { experience_ = experience; }
    // 0 or less means no membership, whatever the time.
    int64_t getFGradeEnd() const { return unionEnd_; }  // seconds
    void setFGradeEnd(int64_t end) { unionEnd_ = end; }
    bool isUnionMember() const;
    int64_t getLastAccess() const { return lastAccess_; }
    void setLastAccess(int64_t time) { lastAccess_ = time; }
    int getLevel() const { return level_; }
    void setFLv(int level) { level_ = level; }

    // The server's number is stored as it is, so a negative one has to be turned into 0 here.
    int getHeart() const { return hearts_ > 0 ? hearts_ : 0; }  // hearts that this friend can still get today
    void setHeart(int hearts) { hearts_ = hearts; }
    bool hasHeart() const { return hearts_ > 0; }
    // Stops at zero: 3 becomes 2, while 0 and -1 both become 0.
    void decreaseHeartCount() { hearts_ = getHeart() > 0 ? hearts_ - 1 : 0; }

    // Comes from the friend's own entry, whereas isCouple results from a comparison with the
    // player's couple data.
    bool isFPair() const { return inCouple_; }
    void setFPair(bool inCouple) { inCouple_ = inCouple; }
    bool isCouple() const { return partner_; }  // this friend is the player's partner
    void setIsCouple(bool partner) { partner_ = partner; }
    // True unless the server or a setter says otherwise, so a default entry counts as visited.
    bool isVisit() const { return visited_; }
    void setVisit(bool visited) { visited_ = visited; }
    bool isFarmstay() const { return farmStay_; }
    void setFarmstay(bool possible) { farmStay_ = possible; }
    bool isFavorite() const { return favorite_; }
    void setFavorite(bool favorite) { favorite_ = favorite; }
    bool isFriend() const { return friend_; }
    void setIsFriend(bool isFriend) { friend_ = isFriend; }
    bool isStickerOff() const { return stickerOff_; }
    void setStickerOff(bool off) { stickerOff_ = off; }
    bool isInviteMode() const { return inviteMode_; }
    // Works in one direction: no method switches the mode off again.
    void setInviteMode() { inviteMode_ = true; }
    bool isRecommend() const { return recommended_; }
    void setIsRecommend(bool recommended) { recommended_ = recommended; }
    // An empty row made by setRecommed(nullptr) is marked as recommended too, so test this flag
    // before using the ids or the picture.
    bool isNone() const { return none_; }  // the entry is only an empty row of the list
    void setIsNone(bool none) { none_ = none; }
    bool isZarer() const { return neighbour_; }  // the neighbour that the game plays itself
    void setIsZarer() { neighbour_ = true; }

private:
    std::string userId_, platformId_, identityId_, nick_, host_, picture_, language_;
    int64_t experience_ = 0, unionEnd_ = 0, lastAccess_ = 0;
    int level_ = 0, hearts_ = 0;
    bool inCouple_ = false, partner_ = false, visited_ = true, farmStay_ = false, favorite_ = false;
    bool friend_ = false, stickerOff_ = false, inviteMode_ = false, recommended_ = false, none_ = false;
    bool neighbour_ = false;
};
