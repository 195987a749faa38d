#pragma once

#include "ui/screens/UnbuiltWindow.h"

class MyProfileView : public UnbuiltWindow {
public:
    MyProfileView() : UnbuiltWindow("My profile", &UIManager::closeMyProfileView) { NOT_BUILT(); }
    void initWithData(Dictionary* /*profile*/, PROFILE_TAB_TYPE /*tab*/) { NOT_BUILT(); }
    void SetData(Dictionary* /*profile*/) { NOT_BUILT(); }
    void setNeedProfile() { NOT_BUILT(); }
    void addVisitors(Array* /*visitors*/) { NOT_BUILT(); }
    void onTodayChange(const std::string& /*greeting*/) { NOT_BUILT(); }
    void updateProfileData(const std::string& /*sex*/, const std::string& /*birthday*/,
                           const std::string& /*age*/)
    {
        NOT_BUILT();
    }
    void updateProfile() { NOT_BUILT(); }
    void closeProfileEditView() { NOT_BUILT(); }
    void closeSelectPhotoView() { NOT_BUILT(); }
    void addGuestBookList() { NOT_BUILT(); }
    void guestBookTableUpdate() { NOT_BUILT(); }
};
