#pragma once

#include "social/profile/ProfilePicker.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/ModalView.h"

// The window in which the player changes gender and birthday. It stays open until the server has accepted
// them.
class ProfileEditView : public ModalView, public BackKeyPanel {
public:
    void backKey() override { doCloseButton(); }
    static constexpr int kTag = 30110;  // also the window's z order on the UI layer

    bool init() override;
    void show(Ref<Dictionary> profile);

    // The last saved values
    const std::string& getUserSex() const { return sex_; }
    std::string getUserAge() const { return std::to_string(age_); }

private:
    void setProfile();
    void doCloseButton();

    Ref<Dictionary> profile_;
    Weak<ProfilePicker> picker_;
    std::string sex_;
    int age_ = ProfilePicker::kHiddenAge;
};
