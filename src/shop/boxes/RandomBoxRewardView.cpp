/*
 * Shows the contents of a box or package as a row of cards on a sheet across the screen. init()
 * builds the sheet, arrow, title and close button, then hands the rewards to DoInitTableView(),
 * which makes one RandomBoxRewardItem for each. Such a card picks its name, picture and line of
 * text by the reward's type and draws them through show(). Objects get further figures from
 * showObject(). The close button and the back key both end in DoCloseButton().
 */
#include "shop/boxes/RandomBoxRewardView.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/records/shop/THRandomBoxReward.h"
#include "data/store/DataManager.h"
#include "engine/core/CallIf.h"
#include "ui/kit/TouchPriority.h"
#include "ui/kit/UIKitSimpleImageButton.h"
#include "ui/kit/UINode.h"
#include "ui/lists/CardList.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/Price.h"
#include "ui/screens/UIManager.h"

bool RandomBoxRewardView::init(Array* rewards, Point arrow)
{
    constexpr int kSheetZ = 5;
    setAnchorPoint(Anchor::kBottomLeft);
    setContentSize(UINode::getRealWinsize());
    addDimmer(this, 0);
    // Stretched in width only, so the sheet spans any screen and keeps its height. A view 1200
    // wide and a picture 600 wide give a scale of 2.
    if (Sprite* sheet = place(this, "ranbox_detail_bg@2x.png", {0, 140}, Anchor::kBottomLeft, kSheetZ))
        sheet->setScaleX(getContentSize().width / sheet->getContentSize().width);
    // Only the arrow's x is used. Its height is fixed to match the sheet.
    place(this, "ranbox_detail_bgArr@2x.png", {arrow.x, 149}, Anchor::kTop, kSheetZ);
    // The title follows the tab selected in the shop, not the rewards. On any tab but the boxes'
    // one it speaks of a package.
    bool byChance = uiManager()->getSelectedRandomBoxTabType() == BoxTab::kBoxes;
    addOutlinedLabel(this, localeText(byChance ? Text::kBoxContents : Text::kPackageContents), {10, 534},
                     {.width = 800, .color = Ink::kCream}, Anchor::kTopLeft, 100);
    addCloseButton(this, this, fromBottomRight(86, 526), &RandomBoxRewardView::DoCloseButton, Anchor::kLeft,
                   9);
    DoInitTableView(rewards);
    return true;
}

void RandomBoxRewardView::DoInitTableView(Array* rewards)
{
    Node* row = place(this, make<Node>(), {0, 160}, Anchor::kBottomLeft, 10);
    // The row takes the view's size before the cards are added to it.
    row->setContentSize(getContentSize());
    addCards(row, rewards, {.card = {296, 296}, .barY = 5, .touchPriority = TouchPriority::kWindow},
             [](Object* reward) { return make<RandomBoxRewardItem>(as<THRandomBoxReward>(reward)); });
}

void RandomBoxRewardView::DoCloseButton()
{
    // Each close call runs only if the one before returned false. If the manager closes nothing
    // through either, the view removes itself from its parent.
    if (!uiManager()->closeRandomBoxRewadView() && !uiManager()->closeRewardView()) removeFromParent();
}

// ---------------------------------------------------------------- Its cards

bool RandomBoxRewardItem::init(THRandomBoxReward* reward)
{
    // Given as `sink`, this puts the picture 17 - 14 = 3 above the middle instead of 17.
    constexpr float kLower = 14;
    if (!reward) return false;
    setBackground("ranbox_detail_item_bg@2x.png", {5, 20});
    int id = reward->getObjid();
    std::string name = dataManager()->getLocaleItemName(id), amount = getCurrencyFormat(reward->getAmount());
    std::string times = localeText(Text::kBoxCount, amount);
    // Shared by the currency rewards. The heap's picture depends on the amount as well as on the
    // currency and id.
    auto showHeap = [&](Currency currency, const std::string& line, float sink = 0) {
        show(currencyName(currency), heapPicture(currency, id, reward->getAmount()), line, sink);
    };
    switch (reward->getType()) {
        case BoxReward::kObject: {
            Ref<MapObj> object = dataManager()->getObjectInfoByID(id);
            // An object that isn't found still gets a card with its name, but no picture or
            // figures. The count isn't passed here because showObject() writes it at a place of
            // its own.
            show(name, object ? objectPicture(object->getRes_id()) : nullptr, "");
            if (object) showObject(object, times);
            break;
        }
        case BoxReward::kGoods:
            // Goods are fitted into 65 by 68, a smaller space than the default 135 by 99.
            show(name, goodsPicture(id), times, 0, {65, 68});
            break;
        case BoxReward::kCoupon:
            // The id decides which of the three coupon pictures is used.
            show(name, picture(byCouponKind(id, "42100@2x.png", "410001@2x.png", "410000@2x.png")), times);
            break;
        case BoxReward::kVillager:
            show(name, picture(formatText("VillagerItem_%d.png", id)), localeText(Text::kBoxVillager));
            break;
        case BoxReward::kGold:
            showHeap(Currency::Gold, localeText(Text::kGoldInBox, amount));
            break;
        case BoxReward::kCash:
            showHeap(Currency::Cash, amountText({Currency::Cash, reward->getAmount()}), kLower);
            break;
        case BoxReward::kHearts:
            showHeap(Currency::Hearts, amountText({Currency::Hearts, reward->getAmount()}));
            break;
        case BoxReward::kCashBonus:
            // Name, picture and line are fixed here, so the card doesn't show the reward's amount.
            show(localeText(Text::kBoxCash), picture("Cash_seedIcon@2x.png"),
                 localeText(Text::kBoxComesByMail), kLower);
            addOutlinedLabel(background_.get(), localeText(Text::kBoxExtra), fromTop(72, 204), {.width = 160},
                             Anchor::kTopLeft, kLockZ);
            break;
        default:
            // A type without a case of its own still makes a valid card that shows just the name.
            show(name, nullptr, "");
    }
    return true;
}

void RandomBoxRewardItem::show(const std::string& name, Ref<Sprite> picture, const std::string& line,
                               float sink, Size box)
{
    // A larger `sink` lowers the picture alone; the name and the line below keep their places.
    place(background_.get(), fitted(std::move(picture), box, 2), fromMiddle(0, 17 - sink), Anchor::kMiddle);
    addOutlinedLabel(this, name, aboveBottom(0, 286), {.size = 26, .width = 260, .align = Align::Centre},
                     Anchor::kTop);
    if (!line.empty())
        addLabel(this, line, aboveBottom(0, 32), {.width = 300, .align = Align::Centre}, Anchor::kMiddle);
}

void RandomBoxRewardItem::showObject(MapObj* object, const std::string& amount)
{
    // One figure serves two meanings. A nonzero option_eco is shown with the gain icon; at 0 the
    // required eco is shown with the need icon. An object with 5 and a requirement of 8 shows a
    // gain of 5, and the requirement stays unseen.
    bool givesEco = object->getOption_eco() != 0;
    Label* eco = addLabel(background_.get(),
                          getCurrencyFormat(givesEco ? object->getOption_eco() : object->getReq_eco()),
                          {56, 32}, {}, Anchor::kLeft);
    // The icon is a child of the label, so its offset of -23 is counted from the label and puts it
    // left of the number.
    place(eco, _createIcon(givesEco ? UIIcon::kEcoGain : UIIcon::kEcoNeed, {}), {-23, 15}, Anchor::kMiddle);
    addOutlinedLabel(this, sizeText(object), aboveBottom(-128, 58),
                     {.width = 258, .color = {255, 246, 170}, .edge = {110, 49, 0}}, Anchor::kBottomLeft);
    addLabel(this, amount, aboveBottom(130, 32), {}, Anchor::kRight);
    int type = object->getObjType();
    // Other types get no info button here, which is why the priority below is set through callIf.
    if (type == otTree || type == otShed || type == otFactory)
        addInfoButton("ranbox_detail_btnDetail", object, aboveBottom(66, 122), aboveBottom(-152, 226));
    // The button lies above a window, so it must get touches before the window does.
    callIf(detailButton(), &UIKitImageButton::setTouchPriority, TouchPriority::kWindow);
}
