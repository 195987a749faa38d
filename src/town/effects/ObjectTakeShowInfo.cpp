/*
 * Shows a harvest as one product picture, whatever the amount, plus an experience picture if the
 * record grants any. Both hop out, and DoIconMove() then sends them off together. Each arrival
 * updates its own part of the HUD and counts down underWay_; the last one removes the effect.
 */
#include "town/effects/ObjectTakeShowInfo.h"

#include "data/records/Buff.h"
#include "data/records/MapObj.h"
#include "data/records/VilBuffData.h"
#include "game/rules/HarvestYield.h"
#include "town/objects/TillhavenObject.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"
#include "ui/screens/UIManager.h"

void ObjectTakeShowInfo::initWithTHObj(TillhavenObject* object)
{
    const MapObj* record = object->getMapObj();
    amount_ = harvestAmount(record);
    exp_ = harvestExperience(record);
    DoInitMove(record, yieldPicture(record));
}

void ObjectTakeShowInfo::initWithMapObj(MapObj* item)
{
    amount_ = 1;
    // A present counts as one unit, but its experience still gets the harvest buff.
    exp_ = withBuff(item->getExp_harvesting(), kBuffHarvestExp);
    DoInitMove(item, goodsPicture(item->getProduct_id()));
}

void ObjectTakeShowInfo::DoInitMove(const MapObj* record, Ref<Sprite> product)
{
    productId_ = record->getProduct_id();
    productPicture_ = addPicture(product);
    productPicture_->setVisible(false);
    // The product appears after 0.3 s, hops for 1 s and rests for 0.3 s, so both flights start at
    // 1.6 s.
    productPicture_->runAction(sequence({delay(0.3f), show(), hop({-30, -30}, {-15, -15}), delay(0.3f),
                                         call({this, &ObjectTakeShowInfo::DoIconMove})}));
    // expPicture_ then stays null, which tells DoIconMove() to expect a single arrival.
    if (record->getExp_harvesting() < 1) return;
    expPicture_ = addPicture(picture("C_iconField_exp@2x.png"));
    expPicture_->runAction(hop({-30, 0}, {-15, 0}));
}

void ObjectTakeShowInfo::DoIconMove()
{
    // Counted before either flight starts, so the first arrival can't remove the effect while the
    // other picture is still flying.
    underWay_ = expPicture_ ? 2 : 1;
    if (expPicture_) flyExp(expPicture_, {this, &ObjectTakeShowInfo::DoExpAni});
    productPicture_->runAction(sequence({bezierTo(0.6f, {-200, 200}, {200, -40}, subInvenPos_), hide(),
                                         call({this, &ObjectTakeShowInfo::DoInvenAni})}));
}

void ObjectTakeShowInfo::DoInvenAni()
{
    uiManager()->invenShakeAniStart();
    uiManager()->showHarvestInfoPanel(productId_, amount_);
    DoRemoveIcon();
}

void ObjectTakeShowInfo::DoExpAni()
{
    uiManager()->showNewExpInfoPanel(exp_);
    DoRemoveIcon();
}

void ObjectTakeShowInfo::DoRemoveIcon()
{
    if (--underWay_ == 0) removeFromParent();
}
