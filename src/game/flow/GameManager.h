#pragma once

#include <atomic>
#include <memory>

#include "data/Prelude.h"
#include "data/codes/LoginReasons.h"
#include "engine/scene/Node.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/dialogs/NPCViewDelegate.h"

class AESUtil;
class DataManager;
class MapObj;
class PlatformManager;
class PluginManager;
class PulseManager;
class QuestManager;
class RequestManager;
class ResourceUpdateManager;
class SocialFriendsInviteItem;
class THQuest;
class TillhavenObject;
class TutorialManager;
class UserStateManager;

// The game controller: start-up, login, background and foreground, moving between towns, and handling of
// failed requests.
class GameManager : public Node, public ITHAlertView, public NPCViewDelegate {
public:
    GameManager();
    ~GameManager() override;
    static GameManager* sharedManager();

    // --- Start-up and life cycle. After the login loadResource() unpacks the game's files, setDataReady()
    // starts the tutorial or updateCheck(), and initTown() opens the town.
    void initGame();
    void kakaoAuthWithType(KD_LOGIN_TYPE type, bool restart = false);
    void policyAccepted();
    void requestChkServer(bool restart);
    void initGameData(bool restart);
    void checkNewAccount();
    void resultNewProfile(bool ok);
    void loadResource();
    void startResLoading();
    void setDataReady();
    void tutorialCheck();
    void updateCheck(bool quiet);
    void resourceUpdateCheck();
    void scheduleRun();
    void afterRegistSchedule();
    void ResourceUpdateCheck(float);  // a timer: shows how far the update is, and opens the town after it
    void setUpdateCount(float count);
    void addDownloadCount();
    void deleteDownloadCount();
    void addExtractCount();
    void deleteExtractCount();
    void setRscDownloadCount(float done, float total);
    void setUnzipCount(float done, float total);
    bool isUpdateCheck() const;
    void downloadCompleteCall();
    void initTown(bool);
    void updateTown(bool restart, LOADTOWN_ACTION action);
    void endLoadingScene();
    void setTutorialComplete();
    void afterGetRecent();
    void getRecentData(bool showLoading);
    void getRecentTime();
    void enterBackground();
    void focusChanged(bool focus);
    void pausePulse();
    void playBGM();
    bool isDataReady() const;
    UserStateManager* getUserStateManager() const;
    RequestManager* getRequestManager() const;
    DataManager* getDataManager() const;
    PlatformManager* getPlatformManager() const;
    PluginManager* getPluginManager() const;
    QuestManager* getQuestManager() const;
    // Whether the tutorial has just ended, so that the check for updates still has to follow.
    bool getTutoAfterUpdate() const;
    void setTutoAfterUpdate(bool ended);
    bool getBPlayBGM() const;
    void setBPlayBGM(bool playing);
    bool getPlayingIntro() const;
    void setPlayingIntro(bool playing);

    // --- Errors, alerts and a new login
    void setRequestError(const std::string& code, const std::string& message, bool userUpdate,
                         int tutorialStep);
    void npcBtnSelected() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;
    void openUpdateEssentialPopup();
    void reInitGame();
    void resultLogout();
    void setLogout();
    void setNotAgreement();
    void resultPlatformLogout(bool ok, bool);
    void setUnRegister();
    void setUnRegister(const std::string& text);
    void resultUnRegister(bool ok);
    void resultPlatformUnRegister(bool ok);
    void resultGuestId(const std::string& key);
    void openServerFail(const std::string& text);
    void closeServerFail();
    bool isErrorShown() const;  // a message after which the game logs in again
    void showMAXGoldError();
    void showMAXHeartError();
    void showMAXStorageError();
    void showFriendGiftError();
    void showProductionItemToStorageErr(int kind);
    void showFieldItemToStorageErr(int kind);
    void openPurchaseInventoryError();
    void showInviteFacebookResult(bool ok);
    void showAddFriendError();
    void showAlreadyAddedErr();
    void showKakaoAddErrView();
    void showKakaoLimitError();
    void showFarmstayError();
    void showSecretFarmstayError();
    void showMarketLevelError();

    // --- Moving between towns
    void showMyTown();
    void showMyMultiTown(LOADTOWN_ACTION action);
    void getMyMultiTown(LOADTOWN_ACTION action, int index);
    void getMyMultiTownAfterFire(LOADTOWN_ACTION action);
    void openMultiTown(int index);
    void openMultiTownResult(Dictionary* reply);
    void showFriendTown(const std::string& userId);
    void showFriendMultiTown(int index);
    void updateFriendTown();

    // --- Services
    void registPulse(TillhavenObject* object);
    void unRegistPulse(TillhavenObject* object);
    int64_t getObjectUniqueId();
    void setEditmode(bool on) { editMode_ = on; }  // edit mode of the friends window
    bool isEditMode() const { return editMode_; }
    void setPublishMode(bool on) { publishMode_ = on; }  // the player has allowed posts with pictures
    bool getPublishMode() const { return publishMode_; }
    void sendPushToken();
    void sendDeviceToken(const std::string& token);
    void setDeviceToken(const std::string& token);
    void setBillAccount(const std::string& account);
    void inAppPurchase(MapObj* item, const std::string& friendId, const std::string& transactionId);
    int checkNoticeEvent();
    void showNoticeEvent();
    void checkDailyGift();
    void retryGetAgreement();
    void requestPolicyData();
    void requestAuthUsersInfo(const std::string& id);
    bool isGuestUser() const;
    bool isGuestLimit() const;  // a guest above level 4 earns no experience
    void setPonaVersion();
    void setPonaNoticeInfo();
    void kakaoOpenURL(const std::string& url);
    std::string getEncryptWithRandomKey(const std::string& text);
    std::string getDecryptWithRandomKey(const std::string& text);
    std::string getPlatformId() const;
    void setReadyTown();  // starts the download of pictures for the new town
    void setAllKakaoIds(Dictionary* ids);

    // --- Tutorial, quests and the rules of play
    bool isTutorial() const;
    void tutorialNextStep();
    int tutorialStep() const;  // 1000 when no tutorial runs
    int severSetStep() const;  // the step to store on the server
    void tutorialStepPlus();
    void fieldStep(TillhavenObject* object);
    void tutorialCompleteReward();
    bool tutorialMenuItemEnable(int tag);
    bool tutorialStepManager();
    bool tutorialBeginStepManager();
    void finishTutorial();
    void sendVillagerOnOff();
    void setQuestData(Array* quests, bool answersReport = false);
    void rewardQuest(THQuest* quest);
    void rewardWeeklyQuest(THQuest* quest, THQuest* next);
    void setLevel(int level, bool fromServer);
    int countOnceObject(int kind);
    void doAtOnce(int kind, Dictionary* data);
    void forceDropVillager();
    void menuInfoSelected();
    void resetAllActions();

    // --- Messages, invites and posts
    void inviteKakaoFriend(const std::string& id, const std::string&, SocialFriendsInviteItem* cell);
    void inviteKakaoFriendResult(bool ok);
    void awakeSleepKakaoFriend(const std::string& id, const std::string&);
    void inviteMarketKakaoFriend(const std::string& id);
    void noticeBuyMarketKakao(const std::string& id, const std::string&);
    void sendFarmStayKakaoMsg(const std::string& userId, const std::string& name, const std::string& farm);
    void sendMessageResult(bool ok);
    void requestFriendResult(Array* kakaoFriends, Array* allFriends, Array* appFriends);
    void postWithImage(const std::string& picture, const std::string& text);
    void postWithoutImage(const std::string& title, const std::string& text, const std::string& link,
                          const std::string& description);
    void postResult(int result);

    // --- Analytics and offer wall
    void partytrackSendEvent(int event);
    void afSendEventLV(int level);
    void adXBuyLog(const std::string& price);
    void adXAchieve(bool reached, const std::string& name);
    void unlockAchievement(const std::string& name);
    void sendUserLvTapjoy(int level);
    void showVideoTapjoy();
    void showOfferWallTapjoy();

private:
    // The action of the button under an error message. EssentialUpdate blocks the game until the app is
    // updated.
    enum class ErrorState { None, Login, BlockedLogin, Logout, EssentialUpdate };

    // --- GameManagerStart.cpp
    void loginSilently();
    void reloadRecent();
    void openFirstQuest();
    void openAfterTown(LOADTOWN_ACTION action);
    void closeForBackground();
    void sendQueuedActions();
    void releasePulse();
    void restartHeartBeat();
    void resetProgress();
    float progress() const;

    // --- GameManagerErrors.cpp
    void setErrorState(ErrorState state);
    void dropRequests();
    void stopMusic();
    void loginAgain(KD_LOGIN_TYPE type);
    void logoutAfterLimit();
    void showServerError(const std::string& message);
    void showLoginError(ErrorState state, const std::string& message, int alertTag);
    void closeBeforeError();
    void answerFarmStayMessage(bool send);
    void restorePreviewedTown();
    void forgetPlayer();

    // --- GameManagerTutorial.cpp
    TutorialManager* runningTutorial() const;

    // --- GameManagerTowns.cpp
    void showOwnLoading();

    // --- GameManagerSocial.cpp
    struct StayMessage {
        std::string userId, name, farm;
        bool sent = false;
    };
    void sendToFriend(const std::string& id, const std::string& text);

    ErrorState errorState_ = ErrorState::None;
    int64_t lastObjectId_ = 0;
    Ref<UserStateManager> userStateManager_;
    Ref<PulseManager> pulseManager_;
    Ref<RequestManager> requestManager_;
    Ref<PlatformManager> platformManager_;
    Ref<TutorialManager> tutorialManager_;
    Ref<ResourceUpdateManager> resourceUpdate_;
    std::unique_ptr<AESUtil> cipher_;

    bool tutoAfterUpdate_ = false, introShown_ = false, playingIntro_ = false, playingMusic_ = false;
    bool editMode_ = false, publishMode_ = false;
    StayMessage farmStayMessage_;
    // Platform id and list cell of each invited friend. The platform reports the results in the same order.
    std::vector<std::pair<std::string, Ref<SocialFriendsInviteItem>>> invited_;
    bool townBuilt_ = false, dataReady_ = false, notAgreed_ = false, languageSet_ = false;
    bool scheduleRunPending_ = false, updateCheckQuiet_ = false;
    KD_LOGIN_TYPE savedLoginType_ = LoginReason::kStart, logoutReason_ = LoginReason::kAfterLogout;

    // Progress of the patches: number of archives, archives downloaded, archives unpacked, and the finished
    // part of the present step.
    float updateCount_ = 0, downloadsDone_ = 0, extractsDone_ = 0;
    std::atomic<float> stepFraction_ = 0;  // also written by the download's thread
};

inline GameManager* gameManager() { return GameManager::sharedManager(); }
inline UserStateManager* userState() { return gameManager()->getUserStateManager(); }
inline PlatformManager* platformManager() { return gameManager()->getPlatformManager(); }
