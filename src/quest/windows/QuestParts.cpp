/*
 * Adds names, stories, task pictures, prices and rewards to a node that the caller supplies,
 * reading them from a quest or task without changing it. Nothing is remembered between calls, so a
 * repeated call adds its nodes again.
 */
#include "quest/windows/QuestParts.h"

#include "data/codes/ObjectTypes.h"
#include "quest/model/THQuest.h"
#include "town/effects/QuickShowCashInfo.h"
#include "ui/parts/ItemPictures.h"
#include "ui/parts/THTextView.h"

Node* addNpcName(Node* panel, const THQuest& quest)
{
    std::string name = quest.getNPCTitleString();
    if (name.empty()) return nullptr;
    return addOutlinedLabel(panel, name, fromTop(30, -42),
                            {.size = 60, .width = 500, .color = Ink::kBrown, .edge = kWhite, .height = 64});
}

void addStory(Node* panel, const std::string& text, Spot at, Size box)
{
    auto story = make<THTextView>();
    story->initWithString(text, box, Align::Left, Util::getDefaultFontName(), 26);
    place(panel, story, at);
}

void addTaskPicture(Node* parent, const THArticle& task, Spot middle)
{
    place(parent, fitted(task.getRequireItemImage(), {35, 40}, 2), middle, Anchor::kMiddle);
}

// A link of 0 counts, a negative one doesn't. The empty text is ruled out first, so it can't pass
// as 0.
bool hasLink(const THArticle& task) { return !task.getLinkId().empty() && toInt(task.getLinkId()) >= 0; }

void showPassPrice(MenuItem* button, const THArticle& task)
{
    if (!button) return;
    // A price below 1 means that the task isn't for sale, and a dash takes the place of the
    // number.
    bool forSale = task.getPassCash() >= 1;
    button->setEnabled(forSale);
    addLabel(button, forSale ? std::to_string(task.getPassCash()) : "-", fromMiddle(20, 3),
             {.size = 22, .color = forSale ? Ink::kCashPrice : Color{136, 136, 136}}, Anchor::kMiddle, 1);
}

void showPassCost(Node* parent, const THArticle& task, Point at)
{
    auto cost = make<QuickShowCashInfo>();
    cost->setPosition(at);
    // Negated because the player loses it: a price of 30 is passed as -30.
    cost->initWithValue(-task.getPassCash(), ptCash);
    parent->addChild(cost, kQuestEffectZ, kQuestEffectTag);
}

// With the weekly values, two rewards stand at 336 and 336 + 282 = 618, while a lone one stands at
// 478.
float RewardRow::x(const THQuest& quest, size_t index) const
{
    return (quest.getRewards().size() == 1 ? single : first) + pitch * static_cast<float>(index);
}

void addRewards(Node* parent, const THQuest& quest, const RewardRow& row)
{
    constexpr Size kPicture{86, 76};
    for (size_t i = 0; auto& reward : quest.getRewards()) {
        Point at{row.x(quest, i++), row.y};
        place(parent, fitted(reward->getRewardImage(), kPicture), at, Anchor::kRight);
        // The text may fill the room up to the next picture. A pitch of 282 leaves 282 - 86 = 196,
        // so a text from 336 ends by 532, where the picture that ends at 618 can begin.
        addOutlinedLabel(
            parent, reward->getRewardText(), at,
            {.size = row.textSize, .width = row.pitch - kPicture.width, .edge = {36, 99, 11}, .height = 52},
            Anchor::kLeft);
    }
}
