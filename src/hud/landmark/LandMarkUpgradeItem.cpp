/*
 * Draws one card for a material that can be mixed into a landmark, with its name, picture, eco
 * points and stock. setIteminfo has to run before initBG, which reads the stored item; without
 * one, just the card's back is drawn. The button opens the detail view for the item.
 */
#include "hud/landmark/LandMarkUpgradeItem.h"

#include "data/codes/texts/General.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

bool LandMarkUpgradeItem::setIteminfo(MapObj* material)
{
    item_ = material;
    // False tells the caller that there is no material to show.
    return material != nullptr;
}

void LandMarkUpgradeItem::initBG()
{
    setBackground(CardBack::kDefault, {8, 36});
    if (!item_) return;
    Node* back = getBGImage();
    initName(item_->getObjID());
    place(back, fitted(objectPicture(item_->getRes_id()), kObjectBox, 2), {Anchor::kBottom, {5, 155}},
          Anchor::kBottom);
    if (hasSize(item_)) {
        addOutlinedLabel(back, sizeText(item_), fromTop(20, 204),
                         {.width = 100, .color = Ink::kPaleGreen, .edge = Ink::kMetEdge});
    }
    place(back, "C_StatusIcon_Clover+@2x.png", fromTop(16, 246));
    addLabel(back, getCurrencyFormat(item_->getOption_eco()), fromTop(62, 255), {.width = 130});
    addLabel(back, localeText(Text::kTimes, getCurrencyFormat(item_->getAmount())), fromTopRight(20, 255),
             {.width = 130, .align = Align::Right}, Anchor::kTopRight);
    // The handler reads item_ when it is tapped, not when the button is made.
    addButton(back, this, {"landmark_choose_btnMix", fromTop(16, 290), [this] {
                               uiManager()->showLandMarkDetailViewWithPosition(item_);
                           }});
}
