#pragma once

#include "engine/input/TextField.h"
#include "social/profile/IImageUpdated.h"
#include "social/profile/ProfilePage.h"
#include "social/profile/TodayField.h"

class ProfileEditView;
class UISubUserStatePanel;

// The player's own profile page, where the greeting, gender, birthday and photos can be changed.
class MyProfileView : public ProfilePage, public IImageUpdated, public TextFieldListener {
public:
    MyProfileView();
    ~MyProfileView() override;

    void initWithData(Dictionary* profile, PROFILE_TAB_TYPE tab);
    void SetData(Dictionary* profile);  // updates only the photos
    void setNeedProfile() { needsReload_ = true; }
    void ImageUpdated(Dictionary* profile) override;

    // Called when the server has accepted the new profile.
    void updateProfileData(const std::string& sex, const std::string& birth, const std::string& age);
    void updateProfile();

    void onTodayChange(std::string typed);  // a copy, as the field shows the text in another form
    void closeProfileEditView();
    void closeSelectPhotoView();
    void doCloseButton() override;

    void onEnter() override;
    void onTextFieldChanged(TextField*) override { today_.showRest(); }
    bool onTextFieldCancel(TextField*) override;
    bool onTextFieldDetach(TextField* field) override;
    void KeyboardReturn(Label* text) override { onTodayChange(text->getString()); }

private:
    void fillContent(Node* content) override;
    LabelStyle todayStyle() const;
    Ref<Node> emptySlot(int slot) override;
    void requestFaces(int page) override;
    void tabChanged(PROFILE_TAB_TYPE tab) override;
    void guestBookMade() override;

    void UpdateMainImage();
    void requetstData();
    void TodayMentModify();
    void dropKeyboard();
    void finishTyping();
    void openSelectphotoView(int slot);
    void openProfileEditView();

    TodayField today_;
    Weak<ProfileEditView> editor_;
    Ref<UISubUserStatePanel> purse_;
    bool needsReload_ = false;
};
