/*
 * Draws the house in its applied or previewed skin and carries a skin change through preview,
 * purchase and saving. previewedSkin_ and skinToBuy_ hold the preview and are cleared together by
 * endPreview(). editOK() either ends a move, asks for payment or applies the skin at once. Both
 * ways of changing the skin go through wear(), which exchanges the eco points and prepares the
 * request.
 */
#include "town/buildings/THHouse.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/texts/House.h"
#include "house/home/HouseLook.h"
#include "town/objects/ObjectRules.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/Shortcuts.h"

namespace {

constexpr int kPlainSkin = kHouseId;
constexpr int kAnimatedFromLevel = 7;

// The record of a skin at the present house level; null for the plain house and for a skin that the tables
// lack.
Ref<MapObj> skinRecord(int skin)
{
    return skin == kPlainSkin ? nullptr : skinAtLevel(skin, dataManager()->getHouseLevel(), true);
}

}  // namespace

THHouse::THHouse(MapObj* record) : TillhavenObject(record) {}
THHouse::~THHouse() = default;

bool THHouse::init()
{
    if (!TillhavenObject::init()) return false;
    takeEcoOfSkin();
    return true;
}

// A null skin means that the preview needs no purchase, and editOK() then applies it directly.
void THHouse::setBuyskinObj(MapObj* skin) { skinToBuy_ = skin; }

// ---------------------------------------------------------------- Look

void THHouse::initStateView()
{
    initObjectBodyView();
    animateFromLevel();
}

// 0 stands for no preview, so the applied skin is drawn.
void THHouse::initObjectBodyView() { showSkin(previewedSkin_ ? previewedSkin_ : appliedSkin()); }

// The resource id of a skin serves twice, as the name of its picture and as the number given to
// showBody(): 310 gives "310" and 310.
void THHouse::showSkin(int skin)
{
    releaseBody();
    if (skin == kPlainSkin)
        TillhavenObject::initObjectBodyView();
    else if (Ref<MapObj> look = skinRecord(skin))
        showBody(std::to_string(look->getRes_id()), look->getRes_id());
}

void THHouse::animateFromLevel()
{
    // Up to level 6 the house stands still.
    if (dataManager()->getHouseLevel() >= kAnimatedFromLevel) initAnimation();
}

void THHouse::recoverSkin()
{
    if (inMode({MenuMode::kEdit})) returnToOldPlace();
    // Names the applied skin directly, so a preview that is still set doesn't decide the picture.
    showSkin(appliedSkin());
    animateFromLevel();
}

// ---------------------------------------------------------------- Taps

void THHouse::touchAction()
{
    if (!mayOpenWindow()) return;
    if (uiManager()->getFlatMode()) closeObjectEcoInfoPanel();
    openHouseTab(HouseTab::kHouse);
}

void THHouse::openObjectEcoInfoPanel()
{
    takeEcoOfSkin();
    openEcoInfoAnywhere();
}

void THHouse::takeEcoOfSkin()
{
    // The eco value depends on both skin and level, so it is worked out again before each use and
    // not relied on in the record.
    getMapObj()->setOption_eco(dataManager()->getHouseEco(appliedSkin(), dataManager()->getHouseLevel()));
}

// ---------------------------------------------------------------- Editing

void THHouse::placeOK()
{
    setState(osComplete);
    TillhavenObject::placeOK();
}

void THHouse::editOK()
{
    // Outside the skin preview this is an ordinary move. In the preview, a skin to buy only opens
    // the question, and the purchase waits for callbackTHAlertView().
    if (uiManager()->getUpgradeMode() != UpgradeMode::kSkinPreview) {
        endPreview();
        TillhavenObject::editOK();
        animateFromLevel();
    } else if (skinToBuy_) {
        auto [currency, amount] = skinPrice(skinToBuy_);
        THAlertView::ask(currency == Currency::Cash
                             ? cashQuestion(amount)
                             : localeText(Text::kBuyHouseSkin, getCurrencyFormat(amount)),
                         this);
    } else {
        applySkin();
    }
}

void THHouse::editCancel()
{
    // The preview has to end before initStateView(), or the house would be drawn in the previewed
    // skin again.
    endPreview();
    TillhavenObject::editCancel();
    initStateView();
    if (uiManager()->getUpgradeMode() != UpgradeMode::kSkinPreview) return;
    uiManager()->releaseEditMode();
    uiManager()->openMyHouse();
}

void THHouse::endPreview()
{
    previewedSkin_ = 0;
    skinToBuy_ = nullptr;
}

void THHouse::callbackTHAlertView(int, THAlertView_ButtonType button)
{
    // Any other button buys nothing and leaves the preview in place.
    if (button == AlertButton::kOk && skinToBuy_) buySkin();
    animateFromLevel();
}

// ---------------------------------------------------------------- Changing the skin

void THHouse::applySkin()
{
    // wear() needs previewedSkin_, so it runs before endPreview() sets it to 0.
    Ref<Dictionary> request = wear(previewedSkin_);
    userState()->requestchangeHomeTheme(request, nullptr);
    endPreview();
    removeBaseTile();
    putDown();
    endEditing();
    uiManager()->releaseEditMode();
}

void THHouse::buySkin()
{
    // Holds the record for the whole purchase, independently of skinToBuy_.
    Ref<MapObj> skin = skinToBuy_;
    Ref<Dictionary> request = wear(skin->getObjID());
    // The request and spend() use this one price, so the amount reported and the amount paid
    // agree.
    Price price = skinPrice(skin);
    request->set("ordTp", std::string(Coding::kLetter.encode(price.currency)));
    request->set("amount", std::to_string(price.amount));
    uiManager()->showAmazingViewWithType(Celebration::kHouseSkin, 0);
    spend(price);
    userState()->requestbuyHomeTheme(request, nullptr);

    Ref<MapObj> owned = MapObj::mapObjWithID(skin->getObjID());
    owned->setAmount(1);
    dataManager()->addItemToStorage(owned, 1);
    endPreview();
    // The base is called directly, because in preview mode the house's own editOK() would go on to
    // applySkin().
    TillhavenObject::editOK();
    uiManager()->releaseEditMode();
}

// Makes `skin` the applied skin, and returns the data of the request that saves it.
Ref<Dictionary> THHouse::wear(int skin)
{
    MapObj* house = getMapObj();
    // The old skin's eco value must be taken out before the skin changes, and the new one added
    // after it. With 30 for the old skin and 50 for the new, the total rises by 20. Changing the
    // skin first would remove the wrong value.
    takeEcoOfSkin();
    dataManager()->updateEcoPoint(house, false);
    dataManager()->setMyHouseSkinTheme(std::to_string(skin));
    takeEcoOfSkin();
    dataManager()->updateEcoPoint(house, true);
    // Runs after both updates, when the total is complete again.
    userState()->updateUserEco();

    auto request = make<Dictionary>();
    request->set("objSeq", std::to_string(skin));
    request->set("objData", house->getObjectString());
    return request;
}
