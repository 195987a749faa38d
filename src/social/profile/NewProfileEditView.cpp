/*
 * Collects a new player's nickname, greeting, recommender, gender and birthday and sends them to
 * the server. Changes to the two names pass through KeyboardReturn(), which withdraws the earlier
 * acceptance and schedules a check, and the replies come in through checkedNick() and
 * checkedRecommender(). Start is enabled while there is a nickname and both names are accepted.
 * Tapping it asks for confirmation if there is a recommender, uploads the picture if possible and
 * ends in ImageUpdated(), which sends the form. A guest's nickname counts as accepted from the
 * outset and can't be edited.
 */
#include "social/profile/NewProfileEditView.h"

#include <utility>

#include "data/codes/Languages.h"
#include "data/codes/texts/Start.h"
#include "data/records/UserData.h"
#include "data/records/social/PlatformUInfo.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "game/bridge/NativeBridge.h"
#include "game/bridge/PlatformCodes.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "social/profile/ProfilePicker.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TitleBackdrop.h"
#include "ui/kit/UINode.h"
#include "ui/parts/Avatar.h"

namespace {

// takeNickname() cuts longer nicknames to this length, and both name fields get it as their limit.
constexpr int kLongestName = 10, kNameKeyboard = 1;
// Seconds between a change to a name and its check, so that not every letter causes a request.
constexpr float kBeforeCheck = 0.5f, kRightColumn = 404;
constexpr Color kCaption{116, 101, 90}, kHint{142, 123, 119};
constexpr Spot kInEntry{Anchor::kLeft, {18, 0}};

std::string message(const char* code) { return dataManager()->getDefineString(code); }
bool isSpanish() { return dataManager()->getLanguage() == Language::kSpanish; }

std::string cutName(const std::string& name)
{
    return tovakStringCallbackJNISSII("sub_string", name, 0, kLongestName);
}

void openKeyboard(TextField* field)
{
    click();
    field->attachWithIME();
}

}  // namespace

// Builds the form from back to front: backdrop, dimmer, panel and then the fields. `user` may be
// null, which means no picture address, no suggested nickname and no guest.
bool NewProfileEditView::init(PlatformUInfo* user)
{
    if (!Layer::init()) return false;
    guest_ = user && user->isGuest();
    // A guest can start at once. Other players have to wait for checkedNick(), even with a
    // suggested name.
    nicknameAccepted_ = guest_;
    // No town is loaded yet, so the download manager runs in this view
    ResourceDownLoadManager::ShareInstance()->moveTo(this);

    Node* screen = place(this, make<Node>(), {0, 0}, Anchor::kMiddle);
    screen->setContentSize(UINode::getRealWinsize());
    TitleBackdrop::add(screen, screen->getContentSize(), "loadingTitle_imgTitle_aos.png",
                       dataManager()->getBILoadingImage());
    addDimmer(screen, 0);
    panel_ = place(screen, pictureOrBlank("startProfile_bg@2x.png"), fromMiddle(0, 0), Anchor::kMiddle);

    addPicture(user ? user->getProfileUrl() : "");
    picker_ = place(panel_.get(), make<ProfilePicker>(kCaption, false, ""), fromTop(38, 204));
    start_ = addButton(panel_.get(), this,
                       {.name = "startProfile_btnStart",
                        .at = {kRightColumn + 239, 36},
                        .call = &NewProfileEditView::runGameStart,
                        .anchor = Anchor::kBottom,
                        .greyWhenOff = true});
    // The button takes no taps while it is grey, so they reach this item behind it.
    auto behindStart = make<ImageItem>(Ref<Node>(make<Node>()), Ref<Node>(),
                                       withSound({this, &NewProfileEditView::explainStart}));
    // Without a start button there is no size or position to copy, so the item behind it is left
    // out too.
    if (start_) {
        // The item consists of an empty node and has no size of its own. It takes that of the
        // button, and its menu lies at z -1, below the button.
        behindStart->setContentSize(start_->getContentSize());
        place(place(panel_.get(), make<Menu>(), {0, 0}, Anchor::kBottomLeft, -1), behindStart,
              start_->getPosition(), Anchor::kBottom);
    }
    addToday();
    addRecommender();
    addNickname(guest_ ? user->getNickname() : "");
    callIf(start_.get(), &MenuItem::setEnabled, guest_);
    // A suggested nickname is checked like a typed one. This must come after addNickname(),
    // because takeNickname() uses the field.
    if (!dataManager()->isGuestMode() && !nickname_.empty()) takeNickname(nickname_);
    setKeypadEnabled(true);
    return true;
}

void NewProfileEditView::addPicture(const std::string& url)
{
    // The avatar starts empty and loads the address afterwards. The frame is placed later at the
    // same spot and so covers its edges.
    picture_ = addAvatar(panel_, "", {150, 150}, fromTop(38, 34));
    picture_->loadAny(url);
    place(panel_, "startProfile_profile_Up@2x.png", fromTop(38, 34));
}

// Adds a button for a text field. When the button's picture is missing, an empty node takes its place, as the
// field needs a parent.
Node* NewProfileEditView::addEntryButton(const std::string& name, Spot at, void (NewProfileEditView::*open)())
{
    // The button is silent because openKeyboard() calls click() itself.
    Node* button = addButton(panel_.get(), this, {.name = name, .at = at, .call = open, .sound = kSilent});
    return button ? button : place(panel_.get(), make<Node>(), at);
}

void NewProfileEditView::addNickname(const std::string& nickname)
{
    addLabel(panel_, message(StartText::kNickname), fromTop(214, 52), {22, 180, Align::Left, kCaption, 22});
    Node* button = addEntryButton("startProfile_btnNickname", fromTop(kRightColumn, 34),
                                  &NewProfileEditView::modifyNickName);
    // The suggested name is cut before it is stored, so nickname_ and the field start with the
    // same text.
    if (!nickname.empty()) nickname_ = cutName(tovakStringCallbackJNISS("replace_id_string", nickname));
    nicknameField_ = addTextField(button, StartText::kNicknameHint, kInEntry,
                                  {26, 274, Align::Left, kCaption}, kLongestName, Anchor::kLeft);
    nicknameField_->setInputKind(kNameKeyboard);
    nicknameField_->setText(nickname_);
    nicknameField_->setListener(this);
}

void NewProfileEditView::addToday()
{
    Node* button = addEntryButton("startProfile_btnTodayMent", fromTop(kRightColumn, 152),
                                  &NewProfileEditView::setTodayMent);
    todayField_ = {
        addTextField(button, StartText::kGreetingHint, fromTop(22, 18), {26, 430}, TodayField::kLongest),
        addLabel(button, "", fromBottomRight(18, 14), {.size = 38, .color = {136, 136, 136}},
                 Anchor::kBottomRight, 1)};
    todayField_.field->setListener(this);
    // Chooses one of two greetings at random. It goes into today_ as well as the field, so a
    // player who doesn't touch the field sends this greeting.
    setNewToday(
        plainQuotes(message(Random::below(2) == 1 ? StartText::kFirstGreeting : StartText::kOtherGreeting)));
}

// A returning player can't name a recommender. The field then has another picture and a notice in
// size 20 as its hint, and a tap on it only brings up an alert.
void NewProfileEditView::addRecommender()
{
    const bool returns = dataManager()->getIsReEntrance();
    addLabel(panel_, message(StartText::kRecommenderHeading), fromTop(kRightColumn + 4, 330),
             {22, 470, Align::Left, kCaption, 22});
    addLabel(panel_, message(StartText::kRecommenderGift), fromTopRight(42, 424),
             {18, 360, Align::Right, kHint, 36}, Anchor::kTopRight);
    Node* button = addEntryButton(returns ? "startProfile_btnNickname_D@2x.png" : "startProfile_btnNickname",
                                  fromTop(kRightColumn, 360), &NewProfileEditView::addRecommander);
    const float size = returns ? 20 : isSpanish() ? 23 : 26;
    recommenderField_ =
        addTextField(button, returns ? StartText::kReturningPlayer : StartText::kRecommenderHint, kInEntry,
                     {size, 340, Align::Left, kHint}, kLongestName, Anchor::kLeft);
    recommenderField_->setInputKind(kNameKeyboard);
    recommenderField_->setListener(this);
}

// Replaces the message bubble. With null as `code` the old bubble is only removed.
void NewProfileEditView::showBubble(Weak<Node>& bubble, const char* code, Spot topRight, float fontSize)
{
    // The old bubble goes first, so each field has at most one.
    discard(bubble);
    if (!code) return;
    bubble = place(panel_.get(), pictureOrBlank("write_alert_bg@2x.png"), topRight, Anchor::kTopRight, 10);
    addLabel(bubble, message(code), fromMiddle(0, -4), {fontSize, 540, Align::Centre, kWhite, 40},
             Anchor::kMiddle);
}

void NewProfileEditView::showAlert(THAlertView_Type type, const std::string& text)
{
    // Only the question gets this view as its listener. The answer in callbackTHAlertView()
    // therefore always concerns the recommender.
    const bool asks = type == AlertType::kOkCancel;
    auto alert = make<THAlertView>();
    if (alert->initWithType(type, asks ? AlertIcon::kQuestion : AlertIcon::kNotice, text,
                            asks ? this : nullptr))
        alert->showNewProfileError();
}

// Must run after each change to nickname_ or to one of the two flags, or the button would keep its
// old state.
void NewProfileEditView::updateStartButton()
{
    callIf(start_.get(), &MenuItem::setEnabled,
           !nickname_.empty() && nicknameAccepted_ && recommenderAccepted_);
}

void NewProfileEditView::explainStart()
{
    // Only a short name is explained here. For a taken name or an unknown recommender, the reply
    // has already put up a bubble.
    if (typedLength(nickname_) < 2) checkedNick(kNickTooShort, nickname_);
}

// ---------------------------------------------------------------- Typing

void NewProfileEditView::modifyNickName()
{
    if (guest_) return showAlert(AlertType::kOk, message(StartText::kGuestNickname));
    openKeyboard(nicknameField_);
}

void NewProfileEditView::addRecommander()
{
    if (dataManager()->getIsReEntrance())
        return showAlert(AlertType::kOk, message(StartText::kReturningRecommender));
    if (guest_) return showAlert(AlertType::kOk, message(StartText::kGuestRecommender));
    openKeyboard(recommenderField_);
}

void NewProfileEditView::setTodayMent() { openKeyboard(todayField_.field); }

// Called while typing. For the greeting only the count of remaining letters changes, and the text
// itself is stored when the keyboard closes. The names are taken over with each change.
void NewProfileEditView::onTextFieldChanged(TextField* field)
{
    if (field == todayField_.field.get())
        todayField_.showRest();
    else
        KeyboardReturn(field);
}

bool NewProfileEditView::onTextFieldDetach(TextField* field)
{
    KeyboardReturn(field);
    return false;
}

// A new name isn't accepted until the server has checked it. A player who taps Start at once would otherwise
// begin without the recommender.
void NewProfileEditView::KeyboardReturn(Label* field)
{
    const std::string text = field->getString();
    if (field == nicknameField_.get()) {
        // The comparison has to come before takeNickname(), which overwrites nickname_.
        if (text != nickname_) nicknameAccepted_ = false;
        takeNickname(text);
    } else if (field == recommenderField_.get()) {
        // recommenderId_ keeps the id of the previous name until the reply comes. The cleared flag
        // keeps Start disabled in the meantime, so that id can't be sent with the new name.
        if (text != recommender_) recommenderAccepted_ = false;
        recommender_ = text;
        scheduleOnce(&NewProfileEditView::sendRecommanderCheck, kBeforeCheck);
    } else {
        setNewToday(text);
    }
    updateStartButton();
}

void NewProfileEditView::setNewToday(const std::string& greeting)
{
    today_ = greeting;
    todayField_.show(greeting);
}

void NewProfileEditView::keyBackClicked() { tovakCallbackJNIString("open_backkey_popup"); }

// ---------------------------------------------------------------- Checks by the server

void NewProfileEditView::takeNickname(const std::string& nickname)
{
    // A name of 12 letters is cut to 10 and checked, and one with 2 is checked as it is. With
    // fewer than 2 there is no request.
    const int length = typedLength(nickname);
    nickname_ = length > kLongestName ? cutName(nickname) : nickname;
    if (length > 1) return scheduleOnce(&NewProfileEditView::sendNickCheck, kBeforeCheck);
    // Removes a check that is still waiting. Otherwise, after typing two letters and deleting one,
    // the single letter would be sent.
    unschedule(&NewProfileEditView::sendNickCheck);
    // Nobody is told that a name is too short while typing its first letters.
    if (nicknameField_->isAttached())
        showBubble(nicknameBubble_, nullptr, {0, 0}, 0);
    else
        checkedNick(kNickTooShort, nickname_);
}

// Reads nickname_ when the timer fires, so letters typed during the delay are included.
void NewProfileEditView::sendNickCheck() { socialManager()->checkNick(nickname_); }

// Takes the server's reply as well as the view's own finding that a name is too short. An empty
// `nickname` applies to whatever name is in the field.
void NewProfileEditView::checkedNick(int result, const std::string& nickname)
{
    if (!nickname.empty() && nickname != nickname_) return;  // the player has typed another name since
    // kNickFree is 0, so negative results are accepted too. Of the others, kNickTooShort has its
    // own message and the rest are reported as taken.
    nicknameAccepted_ = result <= kNickFree;
    const char* complaint =
        result == kNickTooShort ? StartText::kNicknameTooShort : StartText::kNicknameTaken;
    showBubble(nicknameBubble_, nicknameAccepted_ ? nullptr : complaint, fromTopRight(38, 88), 24);
    updateStartButton();
}

// An empty field needs no request. Having no recommender is allowed, so setRecommender("") accepts
// it directly.
void NewProfileEditView::sendRecommanderCheck()
{
    if (typedLength(recommender_) > 0) return socialManager()->checkRecommender(recommender_);
    setRecommender("");
}

void NewProfileEditView::setRecommender(const std::string& nickname)
{
    recommender_ = nickname;
    recommenderField_->setText(nickname);
    // A name that isn't empty only fills the field and recommender_. Its id and acceptance have to
    // come from checkedRecommender().
    if (!nickname.empty()) return;
    recommenderId_ = kNobody;
    recommenderAccepted_ = true;
    showBubble(recommenderBubble_, nullptr, {0, 0}, 0);
    updateStartButton();
}

// Replies for a name that has been changed since are dropped. A member with a positive id is
// accepted, and an unknown name clears the id and blocks Start until the field is changed or
// emptied.
void NewProfileEditView::checkedRecommender(bool member, int64_t userId, const std::string& nickname)
{
    if (nickname != recommender_) return;
    const bool unknown = !member && !recommender_.empty();
    showBubble(recommenderBubble_, unknown ? StartText::kUnknownRecommender : nullptr, fromTopRight(38, 414),
               isSpanish() ? 22 : 24);
    // In its full size it would cover the day of the birthday.
    if (unknown) recommenderBubble_.get()->setScale(0.9f);
    // A member without a positive id, or a reply for an empty name, only removes the bubble. Id
    // and flag stay as they were.
    if (!unknown && !(member && userId > 0)) return;
    recommenderId_ = unknown ? kNobody : userId;
    recommenderAccepted_ = !unknown;
    updateStartButton();
}

// ---------------------------------------------------------------- Start

void NewProfileEditView::runGameStart()
{
    // Without a recommender there is nothing to confirm.
    if (recommenderId_ == kNobody) return sendUserInfo();
    showAlert(AlertType::kOkCancel, formatText(message(StartText::kConfirmRecommender), recommender_));
}

void NewProfileEditView::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    if (button == AlertButton::kOk) sendUserInfo();
}

// The phone answers an upload by calling ImageUpdated(). It only accepts 32-bit ids.
void NewProfileEditView::sendUserInfo()
{
    const int64_t userId = toInt64(dataManager()->getUserID());
    // Without a picture file, or with an id such as 3000000000 that is above 2147483647, the
    // upload is skipped and the form goes out without a picture.
    if (picture_->shownFile().empty() || !std::in_range<int>(userId)) return ImageUpdated(nullptr);
    tovakCallbackJNI(PhotoCommand::kUpload, int(userId), dataManager()->getUserHost(), picture_->shownFile());
}

// The last step of the form, reached either from the phone's answer or directly from
// sendUserInfo(). The picture address must be known here because it is sent along with the other
// values.
void NewProfileEditView::ImageUpdated(Dictionary* profile)
{
    click();
    const std::string picture = profile ? profile->text("pic") : "";
    dataManager()->setUserPic(picture);
    callIf(dataManager()->getMyUserData(), &UserData::setNick, nickname_);  // not in the reply
    socialManager()->setNewProfile(nickname_, today_, picker_->sex(), picker_->birth("%d%02d%02d"), picture,
                                   recommenderId_);
    // init() moved the download manager into this view, so it is taken out again once the form is
    // sent.
    ResourceDownLoadManager::ShareInstance()->removeFromParent(false);
}
