/*
 * Shows the current gender and birthday in a picker and sends the chosen values together with the
 * unchanged nickname and greeting. Saving doesn't close the window. The values sent are kept for
 * the profile page to read.
 */
#include "social/profile/ProfileEditView.h"

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

bool ProfileEditView::init() { return ModalView::init("startProfile_modify_bg@2x.png"); }

// The dictionary is shared with the caller and not copied, so setProfile() sends the greeting that
// it holds at that moment.
void ProfileEditView::show(Ref<Dictionary> profile)
{
    constexpr Color kCaption{142, 123, 119};
    profile_ = std::move(profile);
    addLabel(panel(), dataManager()->getDefineString(StartText::kNickname), fromTop(79, 32),
             {.size = 22, .width = 200, .color = kCaption, .height = 22});
    addCutLabel(panel(), profile_->text("nick"), 1, fromTop(79, 62),
                {.size = 26, .width = 274, .color = {68, 50, 57}});
    picker_ =
        place(panel(), make<ProfilePicker>(kCaption, profile_->view("sex") == "M", profile_->text("birth")),
              fromTop(75, 104));
    addButtons(panel(), this,
               {{"startProfile_modify_btnOk", {246, 28}, &ProfileEditView::setProfile, Anchor::kBottomLeft},
                {"startProfile_modify_btnCancel",
                 {234, 28},
                 &ProfileEditView::doCloseButton,
                 Anchor::kBottomRight}});
}

void ProfileEditView::setProfile()
{
    // Stored before sending, because MyProfileView::updateProfile() reads them later and takes an
    // empty gender to mean that nothing was saved here.
    sex_ = picker_->sex();
    age_ = picker_->age();
    // The format pads its three numbers to eight digits, so 1990, 3 and 7 become 19900307.
    socialManager()->requestSetMyProfile(profile_->text("nick"), profile_->text("today"), sex_,
                                         picker_->birth("%04d%02d%02d"));
}

void ProfileEditView::doCloseButton() { uiManager()->closeProfileEditView(); }
