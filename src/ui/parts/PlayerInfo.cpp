/*
 * Builds the pieces of player windows from a profile's Dictionary: names, ages, counters, icons
 * and the couple's time. Text of unknown length is measured and cut by cutToFit() before it
 * becomes a label, and missing values are replaced by defaults. Two parts act later than the call
 * that creates them: the block request waits for the player's answer, and the couple's label
 * refreshes itself each second.
 */
#include "ui/parts/PlayerInfo.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"
#include "ui/screens/UIManager.h"

// Finds the longest beginning that, with "..." added, is no higher than `lines` lines at this
// width. If not even one character fits, the result is just "...".
std::string cutToFit(const std::string& text, float fontSize, float width, int lines)
{
    const TextStyle style{Util::getDefaultFontName(), fontSize, {width, 0}};
    // One short letter per line gives the height to compare with: for 2 lines the sample is
    // "x\nx".
    std::string full = "x";
    for (int line = 1; line < lines; ++line) full += "\nx";
    const float height = measureText(full, style).height;  // Thai lines are further apart than others
    // The style fixes the width, so text that is too long wraps and shows up as extra height.
    auto fits = [&](const std::string& part) { return measureText(part, style).height <= height; };
    auto start = [&](int count) { return characters(text, 0, count) + "..."; };

    // The largest number of characters that can fit, as no letter is narrower than a fifth of the font size.
    // Only these need to be measured.
    const int most = static_cast<int>(5 * width / fontSize * static_cast<float>(lines));
    // Characters are counted, not bytes, so that a cut never splits a letter of several bytes. At
    // font size 24, width 120 and 2 lines, `most` is 5 * 120 / 24 * 2 = 50.
    const int length = characterCount(text);
    if (length <= most && fits(text)) return text;
    int fitting = 0;
    // Binary search: `fitting` is known to fit, or is 0, and `tooMany` is taken as too long. If
    // `most` is 50 and 30 characters fit, it tries 25, 37, 31, 28, 29 and 30, then stops with 30
    // and 31 next to each other.
    for (int tooMany = std::min(length, most); tooMany - fitting > 1;) {
        int middle = (fitting + tooMany) / 2;
        (fits(start(middle)) ? fitting : tooMany) = middle;
    }
    return start(fitting);
}

Label* addCutLabel(Node* parent, const std::string& text, int lines, Spot at, const LabelStyle& look,
                   Point anchor, int z)
{
    return addLabel(parent, cutToFit(text, look.size, look.width, lines), at, look, anchor, z);
}

const char* sexIcon(std::string_view sex)
{
    return sex == "M"   ? "social_icon_1@2x.png"
           : sex == "F" ? "social_icon_2@2x.png"
                        : "social_iconNone@2x.png";
}

Sprite* addLanguageBubble(Node* parent, const std::string& code, Spot at, Point anchor)
{
    // An empty file name stands for a language without a bubble, and nothing is added then.
    std::string bubble = uiManager()->langSocialIconFileName(code);
    return bubble.empty() ? nullptr : place(parent, bubble, at, anchor);
}

OutlineStyle ageStyle(float smallerSize)
{
    const int language = dataManager()->getLanguage();
    const bool isLong =
        language == Language::kSpanish || language == Language::kFrench || language == Language::kGerman;
    return {.size = isLong ? smallerSize : 22.f,
            .width = isLong ? 100.f : 80.f,
            .align = Align::Centre,
            .height = 22};
}

Node* addAge(Node* frame, const std::string& age)
{
    const bool isShown = !age.empty() && toInt64(age) <= kOldestShown;
    return addOutlinedLabel(frame, isShown ? localeText(Text::kAge, shortNumber(age)) : "??", {11, 8},
                            isShown ? ageStyle() : OutlineStyle{22, 80, Align::Centre}, Anchor::kBottomLeft);
}

void askToBlock(const std::string& userId, const Dictionary* profile, int alertTag)
{
    // The answer comes later, when the caller's profile may have changed or gone, so the request
    // works on a copy taken now.
    auto block = [userId, player = profile->copy()] {
        socialManager()->setBlock(userId, "add", player->has("isFriend"), player->has("isFollower"),
                                  player->has("isPair"));
    };
    THAlertView::ask(localeText(Text::kBlockPlayer, nameInSentence(profile->text("nick"))), block, alertTag);
}

Sprite* addProfileCounters(Node* parent, const Dictionary* profile, Spot lowerLeft, CounterPlaces places)
{
    constexpr Color kCaption{125, 98, 108}, kToday{51, 86, 182};
    constexpr float kToNextRow = 30;
    constexpr struct {
        const char *caption, *key;
        float width;
    } kRows[] = {{Text::kFriends, "friendsCount", 104},
                 {Text::kMutualFriends, "pairCount", 104},
                 {Text::kFollowers, "followersCount", 124}};

    // The picture is the parent of all labels, so the distances in `places` are counted from its
    // top.
    auto* box = place(parent, "diary_friendBg@2x.png", lowerLeft, Anchor::kBottomLeft);
    auto addCount = [&](const char* key, float down, Color color) {
        addLabel(box, getCurrencyFormat(profile->integer(key)), fromTop(places.right, down),
                 {.size = 22, .width = 70, .align = Align::Right, .color = color, .height = 22},
                 Anchor::kTopRight);
    };
    addCount("todayVisitCount", places.today, kToday);
    float down = places.firstRow;
    for (auto& row : kRows) {
        addLabel(box, localeText(row.caption), fromTop(14, down),
                 {.size = 22, .width = row.width, .color = kCaption, .height = 22});
        addCount(row.key, down, Ink::kBrown);
        // With firstRow at 50, friends, mutual friends and followers stand at 50, 80 and 110.
        down += kToNextRow;
    }
    return box;
}

std::string levelOf(const Dictionary* profile)
{
    // A profile without "lv" counts as level 1.
    return profile->has("lv") ? shortNumber(profile->view("lv")) : "1";
}

std::string ageOf(const Dictionary* profile) { return profile->has("age") ? profile->text("age") : "-"; }

void addNickname(Node* frame, const Dictionary* profile, float y, float twoLinesY)
{
    constexpr float kOneLine = 40;
    auto* nick = addCutLabel(frame, profile->text("nick"), 2, {76, y}, {.width = 120});
    // The label wraps within its width, so a height above 40 means that the name took two lines
    // and has to be moved.
    if (nick->getContentSize().height > kOneLine) nick->setPositionY(twoLinesY);
}

void addClubFrame(Node* frame, int z)
{
    fitInto(place(frame, "diary_vip@2x.png", fromTop(0, 0), Anchor::kTopLeft, z), frame->getContentSize());
}

Label* addCoupleTime(Node* parent, Spot at, float width, Point anchor)
{
    Label* time = addLabel(parent, coupleTimeText(), at, {16, width, Align::Centre, {255, 248, 161}}, anchor);
    auto refresh = [time](float) {
        // When the text is empty, the label keeps the last time it showed.
        if (std::string text = coupleTimeText(); !text.empty()) time->setString(text);
    };
    // The refresh holds a plain pointer to the label and is scheduled on that label. Don't
    // schedule it on a target that can outlive it.
    time->schedule({time, refresh}, 1);
    return time;
}
