/*
 * Builds two cards for a factory's window, one for the friend who is staying and one for a factory
 * without a guest. Both init methods return false when the background picture cannot be loaded,
 * and otherwise keep a weak reference to the factory, which the tap handlers check before they use
 * it. The secret part of the invite card is drawn apart from the rest, so that showSecretStay can
 * be called again and replace the button with the PIN after one has been set.
 */
#include "hud/farmstay/FarmStaySideCards.h"

#include "data/codes/AuthTypes.h"
#include "data/codes/Languages.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/records/social/FarmStayInfo.h"
#include "data/records/social/SecretFarmStayInfo.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "hud/panels/CardPanel.h"
#include "town/objects/TillhavenObject.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace {

// Marks the node that fills the secret place, be it the PIN plate or the button's parent, so that
// a redraw can find and remove it.
constexpr int kSecretTag = 7;
constexpr Point kSecretPlace{12, 204};

}  // namespace

bool FarmStayGuestCard::init(TillhavenObject* factory, const FarmStayInfo& stay)
{
    if (!Sprite::init(pictureFile("makeNow_farmStay_bg@2x.png"))) return false;
    factory_ = factory;
    guest_ = stay.getFUid();
    addFriendPhoto(this, stay.getFUrl(), fromTop(52, 166), Anchor::kBottomLeft);
    // The icon and the level are drawn on the frame, so they are skipped when no button was made.
    if (auto* frame = addButton(this, this,
                                {.name = "friendsProfile_bg@2x.png",
                                 .at = fromTop(42, 190),
                                 .call = &FarmStayGuestCard::avatarSelect,
                                 .anchor = Anchor::kBottomLeft,
                                 .sound = kSilent})) {
        addCornerIcon(frame, "friendsProfile_iconFarmstay@2x.png", 20);
        addFriendLevel(frame, stay.getFLv(), 70, Ink::kCream);
    }
    addLabel(this, localeText(Text::kStayBenefit), fromTop(20, 190),
             {.size = 20, .width = 162, .align = Align::Centre, .height = 160});
    return true;
}

void FarmStayGuestCard::avatarSelect()
{
    SocialManager::manager()->getFriendMiniProfile(guest_);
    // Closing comes last, because this card belongs to the window that closes and guest_ is read
    // from the card.
    callIf(factory_.get(), &TillhavenObject::closeObjectInfoPanel);
}

bool FarmStayInviteCard::init(TillhavenObject* factory)
{
    if (!Sprite::init(pictureFile("makeNow_farmStayWant_bg@2x.png"))) return false;
    factory_ = factory;
    if (dataManager()->getAuthType() == AuthType::kFacebook) {
        addButton(this, this,
                  {.name = "makeNow_farmStayWant_btnCall",
                   .at = {12, 20},
                   .call = &FarmStayInviteCard::inviteFriends,
                   .anchor = Anchor::kBottomLeft,
                   .sound = kSilent});
    } else {
        Node* plate = place(this, pictureOrBlank("makeNow_farmStayWant_bgBottom@2x.png"), {10, 200});
        // The label is anchored at its bottom left, so Spanish text starts 20 units lower than
        // text in other languages.
        addLabel(plate, localeText(Text::kStayHint),
                 {9, dataManager()->getLanguage() == Language::kSpanish ? 20.0f : 40.0f},
                 {.size = 20, .width = 162, .align = Align::Centre}, Anchor::kBottomLeft);
    }
    showSecretStay();
    return true;
}

void FarmStayInviteCard::showSecretStay()
{
    // Clears the earlier plate or button first; otherwise a second call would draw over it.
    removeChildByTag(kSecretTag);
    const SecretFarmStayInfo* secret = callIf(factory_.get(), &TillhavenObject::getSecretFarmStayInfo);
    if (!secret) return addSecretStayButton();
    Node* plate =
        place(this, pictureOrBlank("makeNow_farmStayWant_Pass_bg@2x.png"), kSecretPlace, Anchor::kBottomLeft);
    plate->setTag(kSecretTag);
    // The padding keeps leading zeros visible: 42 is shown as 0042. ObjectFarmStayInfoPanel
    // compares the typed number with this same getScramblePass result.
    addLabel(plate, formatText("%04d", getScramblePass(secret->getPassword())), fromTop(12, 12),
             {.size = 36, .width = 160, .align = Align::Centre, .color = {68, 50, 57}});
}

void FarmStayInviteCard::addSecretStayButton()
{
    int left = dataManager()->getFarmStaySecretLimit();
    // At a limit below 1 the button turns grey but keeps its handler, which then explains why no
    // PIN can be set.
    Node* button = addButton(this, this,
                             {.name = "makeNow_farmStayWant_btnPass_D@2x.png",
                              .at = kSecretPlace,
                              .call = &FarmStayInviteCard::openInputPasswordFarmStayView,
                              .anchor = Anchor::kBottomLeft,
                              .grey = left < 1,
                              .sound = kSilent});
    if (!button) return;
    // The tag goes on the button's parent, because removeChildByTag looks among the card's own
    // children.
    button->getParent()->setTag(kSecretTag);
    Node* count = place(
        button,
        pictureOrBlank(left < 1 ? "diary_guest_lableCount_disable@2x.png" : "diary_guest_lableCount@2x.png"),
        fromTop(170, 8), Anchor::kMiddle, 1);
    addLabel(count, std::to_string(left), fromMiddle(0, 2), {.size = 22, .color = kWhite}, Anchor::kMiddle);
}

void FarmStayInviteCard::inviteFriends()
{
    if (!factory_) return;
    userState()->requestFarmStayInviteList(factory_->getMapObj()->getObjID());
}

void FarmStayInviteCard::openInputPasswordFarmStayView()
{
    // The limit is read again here, as it may have changed since the button was drawn.
    if (dataManager()->getFarmStaySecretLimit() < 1)
        THAlertView::notify(localeText(Text::kNoSecretStaysLeft));
    else if (factory_)
        uiManager()->openPasswordPad(factory_);
}
