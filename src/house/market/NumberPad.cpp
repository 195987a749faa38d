/*
 * Collects a four-digit PIN and either stores it in the data manager or sends it in a farm stay
 * request. The object given to init decides which kind of PIN it is. The digit and back keys
 * change digits_ and then call showDigits, which redraws the boxes and enables the confirm key at
 * full length. confirmbutton relies on this and does not check the length itself.
 */
#include "house/market/NumberPad.h"

#include "data/codes/Modes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "town/objects/TillhavenObject.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kDigitX[] = {30, 112, 194, 274};
constexpr Color kDigitInk{0, 91, 11};

Spot keySpot(int digit)
{
    // Digits 1 to 9 fill three columns from the top left. Digit 6 gives column 5 % 3 = 2 and row 5
    // / 3 = 1, so it lies at 232, 182. Zero would give -1 here, so it has a fixed spot below the
    // 7.
    if (digit == 0) return fromTop(28, 326);
    return fromTop(float(28 + (digit - 1) % 3 * 102), float(110 + (digit - 1) / 3 * 72));
}

}  // namespace

bool NumberPad::init(TillhavenObject* farmStay)
{
    if (!ModalView::init("inputPassword_bg@2x.png")) return false;
    farmStay_ = farmStay;
    // Kept as a flag because farmStay_ is weak. If the farm stay disappears, the pad must not turn
    // into a market pad.
    forMarket_ = !farmStay;
    panel()->setAnchorPoint(Anchor::kRight);
    panel()->setPositionX(getContentSize().width - 60);
    for (size_t i = 0; i < kLength; ++i) {
        labels_[i] = addLabel(panel(), "", fromTop(kDigitX[i], 28),
                              {.size = 56, .width = 52, .align = Align::Centre, .color = kDigitInk});
    }
    std::vector<Button<NumberPad>> keys{
        {"inputPassword_btnBack", fromTop(182, 326), &NumberPad::backbutton},
        {"inputPassword_btnCancel", fromTop(20, 410), &NumberPad::cancelbutton}};
    for (int digit = 0; digit <= 9; ++digit) {
        keys.push_back({formatText("inputPassword_btn%02d", digit), keySpot(digit),
                        [this, digit] { AddNumBykeypad(digit); }});
    }
    addButtons(panel(), this, keys);
    confirm_ = addButton(panel(), this,
                         {.name = "inputPassword_btnConfirm",
                          .at = fromTop(182, 410),
                          .call = &NumberPad::confirmbutton,
                          .greyWhenOff = true});
    // Needs the labels and the confirm key, so it runs last. It starts the pad with empty boxes
    // and the key off.
    showDigits();
    return true;
}

TillhavenObject* NumberPad::getThObj() const { return as<TillhavenObject>(farmStay_.get()); }

void NumberPad::showDigits()
{
    for (size_t i = 0; i < kLength; ++i) {
        if (labels_[i]) labels_[i]->setString(i < digits_.size() ? digits_.substr(i, 1) : "");
    }
    if (confirm_) confirm_->setEnabled(digits_.size() == kLength);
}

void NumberPad::AddNumBykeypad(int digit)
{
    // A fifth digit is ignored. The PIN is text, so the leading zeros of 0042 count as digits.
    if (digits_.size() < kLength) digits_ += std::to_string(digit);
    showDigits();
}

void NumberPad::backbutton()
{
    if (!digits_.empty()) digits_.pop_back();
    showDigits();
}

void NumberPad::resetPassword()
{
    // Four steps clear an input of any length, since backbutton does nothing once digits_ is
    // empty.
    for (size_t i = 0; i < kLength; ++i) {
        click();
        backbutton();
    }
}

void NumberPad::cancelbutton() { uiManager()->closePasswordPad(forMarket_, false); }

void NumberPad::confirmbutton()
{
    if (forMarket_ || uiManager()->getMenuMode() == MenuMode::kFriendTown) {
        storePassword();
    } else if (auto* record = callIf(getThObj(), &TillhavenObject::getMapObj)) {
        // The reply closes the pad.
        userState()->requestSecretFarmStay(record->getUid(), true,
                                           std::to_string(getScramblePass(toInt(digits_))), "I");
    }
}

void NumberPad::storePassword()
{
    forMarket_ ? dataManager()->setPassword(digits_) : dataManager()->setFarmStayPassword(digits_);
    uiManager()->closePasswordPad(forMarket_, true);
}

void NumberPad::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    if (button == AlertButton::kOk) storePassword();
}
