/*
 * Builds the invite event's window and the pop-up that chooses the language of recommended
 * players. The window compares the number of invited friends with the steps in the data store and
 * marks those reached. The pop-up takes its buttons from kLanguages, and languageButton uses the
 * same table, so an index means the same language in both.
 */
#include "social/invite/InvitePanels.h"

#include "data/store/DataManager.h"
#include "ui/screens/UIManager.h"

namespace {

// Indexed by the language of the recommendations. The last entry stands for all languages.
constexpr struct {
    const char* name;
    float x, down;
} kLanguages[] = {
    {"Eng", 32, 82},  {"Chi", 32, 146}, {"Jap", 32, 210},  {"Esp", 228, 146}, {"Fra", 228, 210},
    {"Kor", 228, 82}, {"Deu", 32, 274}, {"Tai", 228, 274}, {"Tha", 32, 338},  {"Ind", 228, 338},
};
// One past the last index, now 10, so it grows when a language is added.
constexpr int kAllLanguages = std::size(kLanguages);

}  // namespace

bool InviteAwakeEventView::init()
{
    // Row 5 has two marks, with pictures 2 and 3, which therefore appear together at the same
    // number of friends.
    constexpr struct {
        int row, picture;
        Point at;
    } kMarks[] = {{0, 1, {34, 154}},  {1, 2, {130, 70}}, {2, 2, {224, 154}}, {3, 2, {324, 70}},
                  {4, 2, {422, 154}}, {5, 2, {518, 70}}, {5, 3, {628, 120}}};
    constexpr Point kBelowMark{60, -6};

    if (!ModalView::init("inviteKakao_event2@2x.png")) return false;
    panel()->setPosition(fromMiddle(0, -10).on(this));
    addCloseButton(
        panel(), this, {765, 545}, [this] { removeFromParent(); }, Anchor::kMiddle);
    const int invited = dataManager()->getInviteCount();
    addLabel(panel(), getCurrencyFormat(invited), {322, 362}, {24, 70, Align::Right, {255, 232, 123}},
             Anchor::kTopLeft, 100);
    place(panel(), "inviteKakao_event2_view@2x.png", fromTop(430, 96));
    Ref<Array> steps = dataManager()->getInviteBonusList();
    for (auto& mark : kMarks) {
        auto* step = steps ? steps->at<Dictionary>(mark.row) : nullptr;
        // A missing list, step or number leaves out both the label and the mark.
        if (!step || !step->has("Friendnum")) continue;
        const int needed = step->integer("Friendnum");
        addOutlinedLabel(panel(), getCurrencyFormat(needed), mark.at + kBelowMark, {}, Anchor::kMiddle);
        // Reaching the number exactly is enough: 10 invited friends complete a step of 10.
        if (needed <= invited)
            place(panel(), formatText("inviteKakao_event2_comStep%d@2x.png", mark.picture), mark.at,
                  Anchor::kBottomLeft);
    }
    return true;
}

std::string languageButton(int language)
{
    // Index 0 gives "invite_typebtnEng". Everything outside the table, such as -1 or
    // kAllLanguages, gives "invite_typebtnAll".
    return formatText("invite_typebtn%s",
                      language >= 0 && language < kAllLanguages ? kLanguages[language].name : "All");
}

bool SocialLangTypeView::init()
{
    std::vector<Choice> choices;
    for (auto& language : kLanguages) {
        // The size before the push is the language's index, so "All" must be added after the loop.
        choices.push_back({formatText("invite_btn%s", language.name), fromTop(language.x, language.down),
                           int(choices.size())});
    }
    choices.push_back({"Shop_Object_type_btnAll", fromTop(32, 18), kAllLanguages});
    return ChoicePopover::init({"invite_language_type_bg@2x.png"}, choices,
                               {this, &SocialLangTypeView::selectTypeAll});
}

void SocialLangTypeView::selectTypeAll(int language)
{
    // Stored before the invite view is opened again, so that the view can find the new choice.
    uiManager()->setSelectedRecommendLangType(language);
    uiManager()->openFriendInviteViewAfterGetAllFriendKakaoIDs();
}
