/*
 * Lets the player choose a kind of placed object and, after a question, moves the objects of that
 * kind into the storage. The mode given to init selects one of two button tables, decorations or
 * production, and production_ keeps that choice for the later steps. The chosen kind goes through
 * ask into the alert as its tag and comes back in callbackTHAlertView, which picks the matching
 * call. Both answers close the panel.
 */
#include "house/storage/EditInvenView.h"

#include "data/codes/HouseCodes.h"
#include "data/codes/ObjectTypes.h"
#include "data/codes/TownCodes.h"
#include "data/codes/texts/Town.h"
#include "data/store/UpdateConfig.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

// Shares the kind field with the object types and kEmptyFieldsKind, so it must differ from all of
// them. ask and callbackTHAlertView tell the choices apart by this value alone.
constexpr int kEveryKind = 1111;

struct Choice {
    const char* button;
    int column, row;
    int kind;
    const char* name;  // a text key
};

constexpr Choice kDecorations[] = {
    {"editObj_invenAll_btnAll", 0, 0, kEveryKind, ""},
    {"editObj_invenAll_btnAcces", 0, 1, otObject, Text::kStoreDecorations},
    {"editObj_invenAll_btnTree", 0, 2, otNature, Text::kStoreNature},
    {"editObj_invenAll_btnWater", 0, 3, otWater, Text::kStoreWaters},
    {"editObj_invenAll_btnVehicle", 0, 4, otVehicle, Text::kStoreVehicles},
    {"editObj_invenAll_btnBuilding", 0, 5, otBuilding, Text::kStoreBuildings},
    {"editObj_invenAll_btnSky", 0, 6, otSky, Text::kStoreSky},
    {"editObj_invenAll_btnRoad", 1, 1, otRoad, Text::kStoreRoads},
    {"editObj_invenAll_btnWall", 1, 2, otWall, Text::kStoreWalls},
    {"editObj_invenAll_btnTopiari", 1, 3, otTopiary, Text::kStoreTopiary},
    {"editObj_invenAll_btnTile", 1, 4, otTile, Text::kStoreFloors},
    {"editObj_invenAll_btnLandMark", 1, 5, otLandMark, Text::kStoreLandmarks},
};

constexpr Choice kProduction[] = {
    {"editObj_invenAll_btnAll", 0, 0, kEveryKind, Text::kStoreEverything},
    {"editObj_invenAll_production_btnTree", 0, 1, otTree, Text::kStoreTrees},
    {"editObj_invenAll_production_btnFarm", 0, 2, kEmptyFieldsKind, ""},
    {"editObj_invenAll_production_btnFactory", 1, 1, otFactory, Text::kStoreShedsAndFactories},
    {"editObj_invenAll_btnTheme", 1, 2, otThemePark, Text::kStoreThemeParks},
};

}  // namespace

bool EditInvenView::init(int mode)
{
    if (!Layer::init()) return false;
    // Every mode other than kDecorations opens the production table.
    production_ = mode != StoreAll::kDecorations;
    setContentSize(UINode::getRealWinsize());
    // The dimmer is invisible, but a tap beside the panel still reaches it and closes the view
    // without moving anything.
    addDimmer(this, -1, [](Node*) { uiManager()->closeEditInvenView(); })->setOpacity(0);
    Node* panel =
        place(this, production_ ? "editObj_invenAll_production_bg@2x.png" : "editObj_invenAll_bg@2x.png",
              {Anchor::kTop, {production_ ? 112.f : -112.f, -44}}, Anchor::kTop);
    addLabel(panel, localeText(production_ ? Text::kStoreWhichProducers : Text::kStoreWhichDecorations),
             fromTop(16, 32), {.width = 394, .align = Align::Centre, .height = 24});

    std::vector<Button<EditInvenView>> buttons;
    // The two arrays differ in length and so in type. The span gives both branches of the choice
    // one common type.
    for (auto& choice : production_ ? std::span<const Choice>(kProduction) : kDecorations) {
        // The sky button has the last row of its column, so leaving it out makes no gap between
        // the others.
        if (choice.kind == otSky && !UpdateConfig::getSKY_SYSTEM()) continue;
        // Columns are 196 apart and rows 64, so column 1, row 2 lies at 216, 196.
        buttons.push_back({choice.button,
                           fromTop(float(20 + choice.column * 196), float(68 + choice.row * 64)),
                           [this, choice] { ask(choice.kind, choice.name); }});
    }
    addButtons(panel, this, buttons);
    return true;
}

void EditInvenView::ask(int kind, const char* name)
{
    // The fields are tested first, because they belong to the production table and would otherwise
    // get the general question for producers.
    const char* question = kind == kEmptyFieldsKind ? Text::kStoreEmptyFields
                           : production_            ? Text::kStoreProducers
                           : kind == kEveryKind     ? Text::kStoreAllDecorations
                                                    : Text::kStoreAllOf;
    std::string text = localeText(question, localeText(name));
    // Everything in production includes the fields, so it gets the same extra line as the choice
    // of the fields alone.
    if (kind == kEmptyFieldsKind || (production_ && kind == kEveryKind))
        text += "\n" + localeText(Text::kFieldsAreNotKept);
    // The tag is the one link between the answer and the choice, as the view stores no kind
    // itself.
    THAlertView::ask(text, this, kind);
}

void EditInvenView::callbackTHAlertView(int kind, THAlertView_ButtonType button)
{
    if (button == AlertButton::kOk) {
        auto* rules = userState();
        // kEveryKind is no object type, so it must be handled before the calls that take a kind.
        // Tiles have a call of their own, while kEmptyFieldsKind goes to
        // moveProductionItemToStorage like an ordinary type.
        if (kind == kEveryKind)
            production_ ? rules->moveAllProductionItemToStorage() : rules->moveAllFieldItemToStorage();
        else if (kind == otTile)
            rules->moveFieldtileToStorage(kind);
        else
            production_ ? rules->moveProductionItemToStorage(kind) : rules->moveFieldItemToStorage(kind);
    }
    uiManager()->closeEditInvenView();
}
