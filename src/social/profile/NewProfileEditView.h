/*
 * Declares the start form and the state that decides when it can be sent. The view listens to its
 * text fields, to the confirmation alert and to the picture upload, while the server's replies are
 * passed to checkedNick() and checkedRecommender(). Each reply carries the name it belongs to, so
 * that late ones can be ignored.
 */
#pragma once

#include "engine/input/TextField.h"
#include "social/profile/IImageUpdated.h"
#include "social/profile/TodayField.h"
#include "ui/dialogs/ITHAlertView.h"

class Avatar;
class PlatformUInfo;
class ProfilePicker;

// The profile form that a new player fills in before the town is loaded. The node's origin is the middle of
// the screen.
class NewProfileEditView : public Layer, public IImageUpdated, public TextFieldListener, public ITHAlertView {
public:
    // checkedNick() relies on the order: results up to kNickFree (0) mean that the name can be
    // used.
    enum NickResult { kNickFree, kNickTaken, kNickTooShort };

    using Layer::init;
    bool init(PlatformUInfo* user);  // `user` may be null

    void ImageUpdated(Dictionary* profile) override;  // sends the form; null sends it without a picture
    void checkedNick(int result, const std::string& nickname);  // "": whatever name stands there
    void checkedRecommender(bool member, int64_t userId, const std::string& nickname);
    void setRecommender(const std::string& nickname);
    void setNewToday(const std::string& greeting);

    void onTextFieldChanged(TextField* field) override;
    bool onTextFieldDetach(TextField* field) override;
    void KeyboardReturn(Label* text) override;
    void keyBackClicked() override;
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    // Means that there is no recommender. It is also the value sent to the server in that case.
    static constexpr int64_t kNobody = -1;

    void addPicture(const std::string& url);
    void addNickname(const std::string& nickname);
    void addToday();
    void addRecommender();
    Node* addEntryButton(const std::string& name, Spot at, void (NewProfileEditView::*open)());
    void showBubble(Weak<Node>& bubble, const char* message, Spot tip, float fontSize);
    void showAlert(THAlertView_Type type, const std::string& text);
    void updateStartButton();

    void modifyNickName();
    void addRecommander();
    void setTodayMent();
    void runGameStart();
    void explainStart();

    void takeNickname(const std::string& nickname);
    void sendNickCheck();
    void sendRecommanderCheck();
    void sendUserInfo();

    Ref<Node> panel_;
    Weak<Avatar> picture_;
    Weak<ProfilePicker> picker_;
    Weak<MenuItem> start_;
    Weak<TextField> nicknameField_, recommenderField_;
    // Null while the field has no message.
    Weak<Node> nicknameBubble_, recommenderBubble_;
    TodayField todayField_;
    // The values that will be sent. They are kept apart from the fields, so the nickname here may
    // be shorter than the typed one.
    std::string nickname_, recommender_, today_;
    int64_t recommenderId_ = kNobody;
    // init() sets nicknameAccepted_ anew, to true only for guests. The recommender starts as
    // accepted because it is optional.
    bool guest_ = false, nicknameAccepted_ = true, recommenderAccepted_ = true;
};
