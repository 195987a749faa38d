/*
 * Lets the player pick an amount of one material and mix it into the landmark. The slider and the
 * plus and minus buttons all end in setCount, which stores count_ and updates the totals, the
 * price colour and the choice between two mix buttons. A confirmed mix announces the gold spent,
 * sends the request and takes the units out of storage. The landmark itself is not passed in: its
 * uid comes from the DataManager, where LandMarkObjectInfoPanel put it.
 */
#include "hud/landmark/LandMarkUpgradeDetailView.h"

#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/Shop.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/records/MixPrice.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

enum AlertTag { kNotEnough = 1111, kConfirmMix = 2222 };
constexpr int kSliderEnd = 999;

}  // namespace

// Both are defined here, where MapObj is a complete type for the Ref member; the header just
// declares its name.
LandMarkUpgradeDetailView::LandMarkUpgradeDetailView() = default;
LandMarkUpgradeDetailView::~LandMarkUpgradeDetailView() = default;

void LandMarkUpgradeDetailView::DoInitialWith(MapObj* material)
{
    // Taken before the list of materials closes, so that this view has its own reference to the
    // record.
    material_ = material;
    held_ = material->getAmount();
    uiManager()->closeLandMarkView();
    ModalView::init("landmark_detail_bg@2x.png");
    // The panel is to the right of the middle, as far as a narrow screen allows.
    float room = (getContentSize().width - panel()->getContentSize().width) / 2;
    // On a screen 800 wide, a panel of 480 leaves 160 on either side, so it moves 160 and ends at
    // the screen's edge. At a width of 1136 there would be room for 328, and it moves the full
    // 222.
    panel()->setPosition(fromMiddle(std::min(222.0f, room), 0).on(this));
    addMaterial();
    addTotals();
    addControls();
    // Comes last, because setCount writes to the labels and buttons that the calls above have
    // made.
    setCount(1);
}

int64_t LandMarkUpgradeDetailView::mixGold(int count) const { return mixPrice(*material_) * count; }

void LandMarkUpgradeDetailView::addMaterial()
{
    place(panel(), fitted(objectPicture(material_->getRes_id()), kGoodsBox), fromTop(56, 56),
          Anchor::kMiddle);
    auto name = make<OutlinedLabel>(dataManager()->getLocaleItemName(material_->getObjID()),
                                    OutlineStyle{.width = 260, .color = Ink::kCream, .height = 60});
    // A name taller than 36 takes more than one line and starts higher up, at 24 instead of 40
    // from the top.
    bool wraps = name->getContentSize().height > 36;
    place(panel(), name, fromTop(100, wraps ? 24 : 40));

    auto addFact = [this](float x, const char* caption, int value, Color color) {
        addLabel(panel(), localeText(caption), fromTop(x, 140),
                 {.width = 200, .align = Align::Centre, .height = 36});
        addLabel(panel(), getCurrencyFormat(value), fromTop(x, 108),
                 {.width = 200, .align = Align::Centre, .color = color});
    };
    addFact(24, Text::kInStock, held_, Ink::kBrown);
    addFact(236, Text::kMaterialPoints, material_->getOption_eco(), Ink::kAmount);
}

void LandMarkUpgradeDetailView::addTotals()
{
    auto addRow = [this](float down, const char* caption, Color color) {
        addOutlinedLabel(panel(), localeText(caption), fromTop(12, down),
                         {.width = 220, .align = Align::Centre, .height = 36});
        return addLabel(panel(), "", fromTop(250, down), {.width = 300, .color = color});
    };
    countLabel_ = addRow(188, Text::kMaterialCount, Ink::kBrown);
    pointsLabel_ = addRow(234, Text::kMaterialEcoPoints, Ink::kAmount);
    priceLabel_ = addRow(280, Text::kMaterialPrice, Ink::kBrown);
    place(panel(), {{"C_StatusIcon_Clover+@2x.png", fromTop(398, 232)},
                    {"C_StatusIcon_Gold-@2x.png", fromTop(398, 278)}});
}

void LandMarkUpgradeDetailView::addControls()
{
    using View = LandMarkUpgradeDetailView;
    addButtons(panel(), this,
               {{"C_btnClose", fromTop(362, 16), [] { uiManager()->closeLandMarkDetailView(); }},
                {"storageSell_btnMinus", {22, 166}, [this] { step(-1); }},
                {"storageSell_btnPlus", {376, 166}, [this] { step(1); }}});
    auto addMixButton = [this](void (View::*press)(), bool grey) {
        return addButton(panel(), this,
                         {.name = "landmark_detail_btnMix",
                          .at = fromTop(20, 398),
                          .call = press,
                          .tag = TutorialTag::kPanelButton,
                          .grey = grey});
    };
    // Both buttons lie on the same spot with the same tag, and setCount shows one of them at a
    // time.
    mixButton_ = addMixButton(&View::doSell, false);
    notEnoughButton_ = addMixButton(&View::doNotSell, true);
    slider_ = addSlider(panel(), this, {Anchor::kBottom, {0, 140}},
                        {0, static_cast<float>(std::min(held_, kSliderEnd)), 1}, &View::sliderMoved);
}

void LandMarkUpgradeDetailView::setCount(int count)
{
    count_ = count;
    countLabel_->setString(getCurrencyFormat(count));
    // Widened before the multiplication, so that many units of a valuable material do not overflow
    // an int.
    pointsLabel_->setString(getCurrencyFormat(int64_t{material_->getOption_eco()} * count));
    priceLabel_->setString(getCurrencyFormat(mixGold(count)));

    // A count of 0 is refused although it costs nothing. At 50 gold a unit, 6 units cost 300, so a
    // player with 280 sees the price in the shortage colour and the grey button.
    bool possible = count > 0 && canPay({Currency::Gold, mixGold(count)});
    priceLabel_->setColor(possible ? Ink::kBrown : Ink::kShort);
    callIf(mixButton_.get(), &Node::setVisible, possible);
    callIf(notEnoughButton_.get(), &Node::setVisible, !possible);
}

void LandMarkUpgradeDetailView::sliderMoved() { setCount(static_cast<int>(slider_->getValue())); }

void LandMarkUpgradeDetailView::step(int units)
{
    // With 1200 units held, the slider stops at 999 but the plus button goes on to 1200. At 1000
    // the slider reports 999, and the setCount below puts 1000 back. The inner max keeps the upper
    // bound from dropping below the lower one, which std::clamp does not allow.
    int count = std::clamp(count_ + units, 0, std::max(held_, 0));
    // The slider is set first, because it reports its value back, and `count` may be larger than the slider's
    // end.
    callIf(slider_.get(), &Slider::setValue, static_cast<float>(count));
    setCount(count);
}

void LandMarkUpgradeDetailView::doSell()
{
    THAlertView::ask(localeText(Text::kMaterialsAreUsedUp), Call<>(this, &LandMarkUpgradeDetailView::mix),
                     kConfirmMix);
}

void LandMarkUpgradeDetailView::doNotSell()
{
    // At a count of 0 there is no shortage to explain, so the tap does nothing.
    if (count_ > 0) explainShortage({Currency::Gold, mixGold(count_)}, kNotEnough);
}

void LandMarkUpgradeDetailView::mix()
{
    // The amount is negative because the gold is spent: a mix for 300 is passed as -300.
    uiManager()->showNewGoldInfoPanel(static_cast<int>(-mixGold(count_)), false);
    userState()->sendLAndMarkMixRequest(dataManager()->getNowMixLandMarkObjUid(), material_, count_);
    // The units are taken out after the request has been given the record and the count.
    dataManager()->removeItemFromStorage(material_, count_);
}
