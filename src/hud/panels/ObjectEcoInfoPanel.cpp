/*
 * Assembles a name tag from a bottom, a stretchable middle and a top picture, and puts an eco
 * value with its icon beneath. The name is laid out first, because its height decides how far the
 * middle is stretched and where the top goes. The tag rises and fades in when it enters the scene.
 */
#include "hud/panels/ObjectEcoInfoPanel.h"

#include "data/codes/TownCodes.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "house/home/HouseLook.h"
#include "ui/kit/Kit.h"

namespace {

constexpr LabelStyle kText{.width = 260, .align = Align::Centre};

std::string nameOf(const MapObj* record)
{
    // The house goes by the name of the skin that is applied to it.
    int id = record->getObjID();
    return dataManager()->getLocaleItemName(id == kHouseId ? appliedSkin() : id);
}

float heightOf(const Node* picture) { return picture ? picture->getContentSize().height : 0; }

}  // namespace

bool ObjectEcoInfoPanel::initWithInfo(const MapObj* record)
{
    if (!record || !Sprite::init()) return false;
    Label* name = addLabel(this, nameOf(record), {0, 0}, kText, Anchor::kTop, 1);
    // Label height divided by font size approximates the number of lines.
    float lines = heightOf(name) / kText.size;

    float bottom = heightOf(place(this, "objName_itemBg_B@2x.png", {0, 0}, Anchor::kBottom));
    Sprite* middle = place(this, "objName_itemBg_M@2x.png", {0, bottom}, Anchor::kBottom);
    // A name two font sizes high stretches the middle to 1.8 times its height; up to one line the
    // picture keeps its size.
    float stretch = lines > 1 ? lines * 0.9f : lines;
    float top = bottom + stretch * heightOf(middle);
    if (middle && lines > 1) middle->setScaleY(stretch);
    place(this, "objName_itemBg_T@2x.png", {0, top}, Anchor::kBottom);
    // The name hangs from its top edge, so it can be placed only now that the top is known.
    name->setPositionY(top);

    // What the object gives takes precedence; what it needs is shown only when it gives nothing.
    bool gives = record->getOption_eco() != 0;
    std::string points = getCurrencyFormat(gives ? record->getOption_eco() : record->getReq_eco());
    float line = bottom - 26;
    addLabel(this, points, {20, line}, kText, Anchor::kMiddle);
    // The points are centred, so the icon moves 6 units left per character to clear them: 3
    // characters put it at -8, and 5 at -20.
    place(this, gives ? "C_StatusIcon_Clover+@2x.png" : "C_StatusIcon_Clover-@2x.png",
          {10 - 6 * static_cast<float>(points.size()), line}, Anchor::kRight);
    return true;
}

void ObjectEcoInfoPanel::DoAnimate()
{
    constexpr float kTime = 0.4f, kRate = 3;
    runAction(together({easeOut(moveBy(kTime, {0, 14}), kRate), easeOut(fadeIn(kTime), kRate)}));
}
