/*
 * Offers further towns on cards with a size, a required level and one or two buy buttons. init
 * turns the list of offers into towns_, and a card's position in that vector is what its buttons
 * pass back when tapped. stateOf decides from the number of owned towns and the player's level
 * both how a button looks and what a tap does. Only the next town in order can be bought, after a
 * check of the funds and a question to the player.
 */
#include "hud/menus/OpenMultiTownView.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/General.h"
#include "data/codes/texts/Town.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/UINode.h"
#include "ui/parts/Card.h"
#include "ui/parts/Price.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kCloseTag = 7777, kShortOfCashAlert = 10000, kShortOfGoldAlert = 10001;

enum class State { Opened, LevelTooLow, Next, Blocked };

// The difference between the owned count and the town's index places the town in the order. With a
// count of 2, index 0 gives 2 and is opened, index 1 gives 1 and is next, index 2 gives 0 and is
// blocked. The level is tested after ownership, so an owned town never counts as too high, but
// before the order, so a blocked town above the player's level reports the level.
State stateOf(const MapObj& town)
{
    int ownedBeyond = dataManager()->getMyTownCount() - town.getTownIndex();
    if (ownedBeyond >= 2) return State::Opened;
    if (dataManager()->getMyLevel() < town.getReq_level()) return State::LevelTooLow;
    return ownedBeyond == 1 ? State::Next : State::Blocked;
}

}  // namespace

// The header only declares MapObj. The constructor and destructor stand here, where the type held
// by towns_ is complete.
OpenMultiTownView::OpenMultiTownView() = default;
OpenMultiTownView::~OpenMultiTownView() = default;

bool OpenMultiTownView::init()
{
    if (!ModalView::init("multiTown_bg@2x.png")) return false;
    shrinkInto(panel(), UINode::getRealWinsize());
    place(panel(), "multiTown_title@2x.png", fromTop(0, -60));
    addButton(panel(), this,
              {"C_btnClose", fromTop(808, -60), [] { uiManager()->closeMultiTownOpenPanel(); },
               Anchor::kTopLeft, kCloseTag});
    addLabel(panel(), localeText(Text::kSecondTownHint), fromTop(24, 26),
             {.size = 22, .width = 840, .height = 44}, Anchor::kTopLeft, 2);
    addLabel(panel(), localeText(Text::kTownsAreSeparate), fromTop(60, 474),
             {.size = 22, .width = 840, .height = 24}, Anchor::kTopLeft, 2);

    Ref<Dictionary> offers = dataManager()->getMultiTownList();
    // A missing list counts as an empty one, and the window then opens without cards.
    for (auto& entry : (offers ? offers->values() : make<Array>())->snapshot()) {
        auto* offer = as<Dictionary>(entry);
        Ref<MapObj> town = offer ? dataManager()->getObjectInfoByID(offer->integer("id")) : nullptr;
        // A skipped offer leaves no gap, because the positions follow the size of towns_.
        if (!town) continue;
        // The index has to be set and the town stored before addCard runs, which looks the town up
        // by position and asks for its state.
        town->setTownIndex(offer->integer("town"));
        towns_.push_back(town);
        addCard(int(towns_.size()) - 1);
    }
    // The panel starts a full height away from the middle and then slides into place.
    panel()->setPosition(fromMiddle(0, getContentSize().height).on(this));
    move(moveTo(kSlide, fromMiddle(0, 0).on(this)), {});
    return true;
}

// The card of a town with two prices is twice as wide.
void OpenMultiTownView::addCard(int position)
{
    const MapObj& town = *towns_[size_t(position)];
    float x = 56 + 302 * float(position);
    // A town without a cash price gets the gold button even if its gold price is 0. One with a
    // cash price gets it only when the gold price is at least 1.
    bool forCash = town.getBuy_hardcash() > 0, forBoth = forCash && town.getBuy_gamecash() >= 1;
    auto write = [&](const std::string& text, Spot at, const OutlineStyle& look) {
        addOutlinedLabel(panel(), text, at, look, Anchor::kTopLeft, 5);
    };
    write(dataManager()->getLocaleItemName(town.getObjID()), fromTop(x, 72),
          {.width = forBoth ? 484.0f : 220, .align = Align::Centre, .edge = {37, 74, 108}, .height = 48});
    write(sizeText(&town), fromTop(x + 30, 340), {.width = 108, .color = Ink::kPaleGreen});
    write(std::to_string(town.getReq_level()), fromTop(x + (forBoth ? 530 : 260), 340),
          {.width = 40, .edge = stateOf(town) == State::LevelTooLow ? Ink::kWarningEdge : Ink::kBrown});
    if (forCash) makeBuyButton(position, Currency::Cash, x + 36);
    if (forBoth || !forCash) makeBuyButton(position, Currency::Gold, x + 302);
}

void OpenMultiTownView::makeBuyButton(int position, Currency currency, float x)
{
    const MapObj& town = *towns_[size_t(position)];
    State state = stateOf(town);
    // Every button but that of the next town is grey. It keeps its call all the same, as
    // onTownChosen answers with the reason.
    bool cash = currency == Currency::Cash, grey = state != State::Next;
    Node* button = addButton(panel(), this,
                             {.name = "multiTown_btnOpen",
                              .at = fromTop(x, 372),
                              .call = [=, this] { onTownChosen(position, currency); },
                              .tag = position,
                              .grey = grey},
                             5);
    LabelStyle look{.size = cash ? 24.0f : 22,
                    .width = 132,
                    .align = Align::Centre,
                    .color = cash ? Ink::kCashPrice : Ink::kBrown,
                    .height = 26};
    std::string text = getCurrencyFormat(priceIn(currency, &town).amount);
    // An owned town shows words in place of the price, and no currency icon.
    if (state == State::Opened) {
        text = localeText(Text::kTownOwned);
        look.size = dataManager()->getLanguage() == Language::kJapanese ? 22 : 24;
        look.color = {68, 68, 68};
    } else {
        place(button, priceIcon(currency, grey), {8, 52});
    }
    addLabel(button, text, {Anchor::kLeft, {48, -1}}, look, Anchor::kLeft, 2);
}

// ---------------------------------------------------------------- Taps

void OpenMultiTownView::onTownChosen(int position, Currency currency)
{
    const MapObj& town = *towns_[size_t(position)];
    // The state is worked out again at the tap, so a level gained since the cards were drawn
    // counts.
    switch (stateOf(town)) {
        case State::Opened:
            return;
        case State::LevelTooLow:
            return THAlertView::notify(localeText(Text::kTownNeedsLevel, town.getReq_level()));
        case State::Blocked:
            return DisableBuyPrevious(town);
        case State::Next:
            return DoBuy(town, currency);
    }
}

void OpenMultiTownView::DisableBuyPrevious(const MapObj& town)
{
    // Names the town directly before this one, even if that is blocked as well: with a count of 1,
    // index 2 points to index 1, not to index 0. If that town isn't on offer, the name stays
    // empty.
    auto previous = std::ranges::find(towns_, town.getTownIndex() - 1, &MapObj::getTownIndex);
    std::string name =
        previous == towns_.end() ? "" : dataManager()->getLocaleItemName((*previous)->getObjID());
    // In Korean the subject of the sentence has a suffix.
    if (!name.empty() && dataManager()->getLanguage() == Language::kKorean) name = formatText("%s이", name);
    THAlertView::notify(localeText(Text::kOpenOtherTownFirst, name));
}

void OpenMultiTownView::DoBuy(const MapObj& town, Currency currency)
{
    Price price = priceIn(currency, &town);
    int id = town.getObjID();
    bool cash = currency == Currency::Cash;
    auto leave = [] { uiManager()->closeMultiTownOpenPanel(); };
    // The funds are checked before the question, so a player who can't pay is never asked to
    // confirm.
    if (cash ? !checkFunds(price, leave, kShortOfCashAlert) : !checkGold(price.amount, kShortOfGoldAlert))
        return;
    // The answer comes later, so the id and the currency are copied instead of keeping a reference
    // to the town.
    auto buy = [id, cash] {
        userState()->openMultiTown(id, cash);
        uiManager()->closeMultiTownOpenPanel();
    };
    THAlertView::ask(
        localeText(cash ? Text::kSpendCashOnTown : Text::kSpendGold, getCurrencyFormat(price.amount)),
        Call<>{this, buy}, id);
}
