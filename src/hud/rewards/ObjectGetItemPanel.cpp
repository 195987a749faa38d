/*
 * Builds the cards that announce a reward, pays the reward out, and resumes the game once the card
 * is gone. An initGetItem() variant or initGetItems() must fill the card before show() puts it on
 * the screen. The button leads to doClose(), which pays what is due on closing and lets the card
 * drop out, and closePanel() then starts whatever comes next. reward_ carries the reward from the
 * building of the card to its closing. The derived cards build on the same helpers, and the
 * tutorial's card also replaces closePanel().
 */
#include "hud/rewards/ObjectGetItemPanel.h"

#include "data/codes/TutorialSteps.h"
#include "data/codes/texts/General.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "quest/events/AttendEventManager.h"
#include "shop/boxes/RandomBoxOpeningView.h"
#include "ui/kit/UINode.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/Card.h"
#include "ui/parts/Purchase.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kZ = 2000;
constexpr float kTextWidth = 258;
constexpr float kPlainTextFromTop = 256, kVisitTextFromTop = 277;
constexpr OutlineStyle kCountLook{
    .width = kTextWidth, .align = Align::Right, .color = {255, 246, 170}, .edge = {110, 49, 0}};

constexpr Spot belowTop(float down) { return {Anchor::kTop, {0, -down}}; }

}  // namespace

// ---------------------------------------------------------------- The card

void ObjectGetItemPanel::doInitial(const Look& look)
{
    ModalView::init(look.background);
    Node* ok = addButton(panel(), this,
                         {.name = look.ok,
                          .at = belowTop(look.okFromTop),
                          .call = &ObjectGetItemPanel::doClose,
                          .anchor = Anchor::kTop,
                          .tag = TutorialTag::kPanelButton,
                          .sound = kSilent},
                         1);
    // If its button is missing, the card closes by itself.
    constexpr float kTimeToRead = 3;
    // A height of zero counts as missing too, for the button as well as for the card's background,
    // since the player would have nothing to tap.
    if (!ok || ok->getContentSize().height <= 0 || panel()->getContentSize().height <= 0)
        scheduleOnce(&ObjectGetItemPanel::doClose, kTimeToRead);
    SoundUtil::playSound(look.sound);
}

void ObjectGetItemPanel::addTitle(const std::string& text)
{
    addOutlinedLabel(panel(), text, fromTop(24, 16),
                     {.width = kTextWidth, .align = Align::Centre, .height = 28});
}

void ObjectGetItemPanel::addLowerText(const std::string& text, float down, float width)
{
    // The exact comparison of floats works because the visit cards pass this very constant. Any
    // other position, such as 288 for a package, gets a height of 54.
    float room = down == kVisitTextFromTop ? 30 : 54;
    addLabel(panel(), text, belowTop(down), {.width = width, .align = Align::Centre, .height = room},
             Anchor::kTop);
}

void ObjectGetItemPanel::addFriend(const std::string& name, const std::string& pictureUrl)
{
    addAvatar(panel(), pictureUrl, {102, 102}, fromTop(24, 10));
    addOutlinedLabel(panel(), name, fromTop(158, 24),
                     {.width = kTextWidth, .color = Ink::kCream, .height = 24});
    addLabel(panel(), localeText(Text::kVillagerThanks), fromTop(158, 52),
             {.width = kTextWidth, .height = 60});
}

void ObjectGetItemPanel::addPicture(Ref<Sprite> picture)
{
    // An object is placed by its lower edge, so that tall and short ones stand on the same line.
    // The other kinds, and everything from a friend, are placed by their centre.
    bool isObject = reward_.kind == RewardKind::kObject;
    if (reward_.isFromFriend())
        place(panel(), picture, fromMiddle(0, 0), Anchor::kMiddle);
    else if (isObject)
        place(panel(), picture, fromMiddle(0, -45), Anchor::kBottom);
    else
        place(panel(), picture, fromMiddle(0, 45), Anchor::kMiddle);

    if (std::string count = reward_.countText(); !count.empty())
        addOutlinedLabel(panel(), count, fromTopRight(28, 245), kCountLook, Anchor::kBottomRight);
    if (auto object = isObject ? reward_.record() : nullptr) {
        // The size mirrors the count: the same look, but aligned to the left corner.
        OutlineStyle look = kCountLook;
        look.align = Align::Left;
        addOutlinedLabel(panel(), sizeText(object), fromTop(28, 245), look, Anchor::kBottomLeft);
    }
}

void ObjectGetItemPanel::initGetItem(const Dictionary* reward)
{
    reward_ = Reward(reward);
    // Crediting comes before the card is built because it can raise an object's count from 0 to 1,
    // and addPicture() prints that count. What is due on opening is therefore paid even if no card
    // follows, and a second call with the same unpaid reward would pay again.
    reward_.creditOnOpening();
    reward_.uncover();
    Ref<Sprite> picture = reward_.makePicture();
    // If no card was built, show() skips the reward.
    bool hasName = (reward_.isKnownKind() || reward_.objectId > 0) && !reward_.title().empty();
    // Either a picture or a name is enough for a card, so a known reward whose picture can't be
    // made is still announced.
    if (!picture && !hasName) return;

    doInitial(reward_.isFromFriend() ? kVisitCard : kPlainCard);
    addPicture(picture);
    if (reward_.isFromFriend()) {
        addFriend(reward_.nickname, reward_.pictureUrl);
        addLowerText(reward_.title(), kVisitTextFromTop);
    } else {
        addTitle(reward_.title());
        addLowerText(reward_.subtitle(), kPlainTextFromTop);
    }
}

void ObjectGetItemPanel::initGetItems(int hearts, int gold, const std::string& name,
                                      const std::string& pictureUrl)
{
    doInitial(kVisitCard);
    std::string text = localeText(Text::kHeartsAmount, getCurrencyFormat(hearts));
    if (hearts > 0) {
        // These amounts are paid at once, while the card is built; reward_ isn't filled on this
        // path and so can't carry them to the closing.
        credit({Currency::Hearts, hearts});
        // With gold beside them the hearts move 55 to the left; alone they stand in the middle.
        place(panel(), "quest_rewardType_Heart@2x.png", fromMiddle(gold > 0 ? -55 : 0, 0), Anchor::kMiddle);
    }
    if (gold > 0) {
        credit({Currency::Gold, gold});
        place(panel(), "quest_rewardType_Gold@2x.png", fromMiddle(55, 0), Anchor::kMiddle);
        text = formatText("%s, %s", text, localeText(Text::kGoldAmount, getCurrencyFormat(gold)));
    }
    addFriend(name, pictureUrl);
    addLowerText(text, kVisitTextFromTop, 458);
}

// ---------------------------------------------------------------- Coming and going

void ObjectGetItemPanel::show()
{
    uiManager()->addUIChild(this, kZ, UITag::kGetItemPanel);
    // Without a card there is nothing to drop in or tap, but closePanel() still has to run, or the
    // steps that wait for the card would never continue.
    if (!panel()) return scheduleOnce(&ObjectGetItemPanel::closePanel, 0);
    dropIn();
}

void ObjectGetItemPanel::doClose()
{
    // Both the button and the timer from doInitial() can lead here. closing_ lets only the first
    // call through, so the reward due on closing is credited once.
    if (!panel() || std::exchange(closing_, true)) return;
    click();
    reward_.creditOnClosing();
    // closePanel() is virtual, so this pointer reaches the override of a derived card, such as the
    // tutorial's.
    dropOut({this, &ObjectGetItemPanel::closePanel});
}

// Continues everything that had to wait until this card was closed.
void ObjectGetItemPanel::closePanel()
{
    auto* ui = uiManager();
    ui->closeGetItem();
    if (gameManager()->isTutorial()) gameManager()->tutorialNextStep();
    if (ui->getIsHeartReward()) ui->showGetHeartActionReward();
    if (reward_.dailyBonus) ui->welcomeNPC();
    AttendEventManager::shareManager()->rewardClosed();
    callIf(ui->getRandomBoxOpeningView(), &RandomBoxOpeningView::doReward);
}

// ---------------------------------------------------------------- The other kinds

void ObjectTutorialGetItemPanel::initGetItem(const Dictionary*)
{
    doInitial(kPlainCard);
    place(panel(), "getItem_tutoReward@2x.png", fromMiddle(0, 75), Anchor::kMiddle);
    addTitle(localeText(Text::kGiftForYou));
    addLowerText(localeText(Text::kTownStartGift, getCurrencyFormat(TutorialObject::kRewardGold),
                            getCurrencyFormat(TutorialObject::kRewardCash)),
                 kPlainTextFromTop);
}

void ObjectTutorialGetItemPanel::closePanel()
{
    // This replaces the base's closePanel() without calling it, so none of the follow-ups there
    // run. The tutorial's reward is completed before the next step begins.
    if (gameManager()->isTutorial()) {
        gameManager()->tutorialCompleteReward();
        gameManager()->tutorialNextStep();
    }
    uiManager()->closeGetItem();
}

void ObjectVillagerGetItemPanel::initGetItem(const Dictionary* villager)
{
    Look look = kPlainCard;
    look.sound = "effect_getVillager";
    doInitial(look);
    std::string id = villager ? villager->text("vilID") : "";
    place(panel(), "getItem_item_bg_thumb_villager@2x.png", fromTop(20, 56));
    // The figure is fitted to a height of 204 but never enlarged more than 1.5 times: a height of
    // 408 gives a scale of 0.5, while 100 would give 2.04 and is held at 1.5.
    if (Node* figure = place(panel(), formatText("VillagerItem_%s.png", id), belowTop(260), Anchor::kBottom))
        figure->setScale(std::min(1.5f, 204 / figure->getContentSize().height));

    Ref<Dictionary> texts = dataManager()->getVillagerString(id);
    Dictionary* album = texts ? texts->dictionary("AlbumExplanation") : nullptr;
    const std::string title = album ? album->text("title") : "",
                      name = dataManager()->getLocaleItemName(toInt(id));
    addLabel(place(panel(), "getItem_item_Ballon@2x.png", fromTop(-24, -34)), title, fromMiddle(0, 10),
             {.size = 26, .width = 220, .align = Align::Centre, .color = {0, 0, 0}, .height = 54},
             Anchor::kMiddle);
    // The name is left out when the balloon already shows the same words.
    if (name != title) {
        addOutlinedLabel(panel(), name, fromTopRight(30, 212),
                         {.width = 108, .align = Align::Right, .color = {255, 232, 142}, .height = 28},
                         Anchor::kTopRight);
    }
    addLowerText(localeText(Text::kVillagerMovedIn), kPlainTextFromTop);
}

void ObjectPackagePanel::initGetItem(const Dictionary* package)
{
    // The frame and its button come before the null test, so even a card without fields can be
    // shown and closed.
    doInitial({"getItemPack_item_bg@2x.png", "quickResult_btnOk", 350, kPlainCard.sound});
    if (!package) return;
    std::string places;
    for (std::string_view kind : {RewardKind::kObject, RewardKind::kProduct}) {
        if (!contains(package->text("rewType"), kind)) continue;
        // This temporary reward has only a kind. It serves to reset the filter of the place where
        // the contents lie and to get the line that names that place; nothing is credited through
        // it. A package with both kinds gets two lines, the objects' first.
        Reward contents;
        contents.kind = kind;
        contents.uncover();
        places += (places.empty() ? "" : "\n") + contents.subtitle();
    }
    addLowerText(places, 288);
    place(panel(), formatText("%d@2x.png", package->integer("objID")), belowTop(52), Anchor::kTop);
    addOutlinedLabel(panel(), package->text("name"), belowTop(16),
                     {.size = 26, .width = 260, .align = Align::Centre, .edge = {33, 74, 108}, .height = 30},
                     Anchor::kTop);
}
