/*
 * Lets the player pick a language, either on the first run or as a window of the options. The
 * buttons carry the language as their tag, and doLanguageSetButton turns it into language_. On the
 * first run the choice is stored and the start goes on at once; later a ChoiceCard asks first, and
 * settingOK sends the language's code to the server. show() must follow init(), as it adjusts the
 * nodes built there.
 */
#include "game/windows/LanguageSettingView.h"

#include "data/codes/Languages.h"
#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/util/SoundUtil.h"
#include "engine/scene/Sprite.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "game/windows/ChoiceCard.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UINode.h"
#include "ui/screens/UIManager.h"

namespace {

struct Choice {
    const char* code;
    const char* button;
};
// Indexed by the Language constants, which also serve as button tags. A new entry must stand at
// the position of its constant, or a button would select another language.
constexpr Choice kLanguages[] = {
    {"EN", "language_btnEng"}, {"CN", "language_btnChi"}, {"JP", "language_btnJap"},
    {"ES", "language_btnEsp"}, {"FR", "language_btnFra"}, {"KR", "language_btnKor"},
    {"DE", "language_btnDeu"}, {"ZH", "language_btnTai"}, {"TH", "language_btnTha"},
    {"ID", "language_btnInd"},
};

using namespace Language;

// The languages of each column, from top to bottom.
constexpr int kLeftColumn[] = {kEnglish, kChinese, kJapanese, kGerman, kThai};
// Must have as many entries as kLeftColumn: the loop in addLanguages takes pointers to both
// arrays, and arrays of different lengths have different pointer types.
constexpr int kRightColumn[] = {kKorean, kSpanish, kFrench, kTraditionalChinese, kIndonesian};
constexpr float kFirstRow = 57, kGap = 5;

}  // namespace

bool LanguageSettingView::init()
{
    if (!Layer::init()) return false;
    setAnchorPoint({0, 0});
    setScale(1 / UINode::UI_CONTENT_SCALE_FACTOR());
    Size screen = UINode::getRealWinsize();
    setContentSize(screen);
    // Both backgrounds are built here, and show() then hides the one that isn't wanted.
    title_ =
        TitleBackdrop::add(this, screen, "loadingTitle_imgTitle_aos.png", dataManager()->getBILoadingImage());
    dimmer_ = addDimmer(this);
    spinner_ = place(this, "Start_wait@2x.png", {screen.width / 2, screen.height * 0.1f}, Anchor::kMiddle, 1);
    if (spinner_) spinner_->setVisible(false);

    panel_ = place(this, "language_Alert_bg@2x.png", UINode::getCenterPoint(), Anchor::kMiddle, 2);
    if (!panel_) return false;
    float width = panel_->getContentSize().width;
    addOutlinedLabel(panel_, "Language", fromTop(width / 2, 50), {}, Anchor::kBottom);
    close_ =
        addButtons(panel_, this,
                   {{"C_btnClose", fromTopRight(0, -30), &LanguageSettingView::doClose, Anchor::kTopRight}});
    addLanguages();
    return true;
}

void LanguageSettingView::addLanguages()
{
    languages_ = make<Menu>();
    panel_->addChild(languages_);
    Size size = panel_->getContentSize();
    for (const auto* column : {&kLeftColumn, &kRightColumn}) {
        bool left = column == &kLeftColumn;
        // Each column starts 57 below the panel's top. A button 60 high puts the next one 65
        // lower, as kGap adds 5.
        float y = size.height - kFirstRow;
        for (int language : *column) {
            auto button =
                makeButton(kLanguages[language].button, {this, &LanguageSettingView::doLanguageSetButton});
            // Skipped before y changes, so a missing button leaves no hole in the column.
            if (!button) continue;
            button->setTag(language);
            // The columns hang from the panel's middle, each 5 away from it, which leaves 10
            // between them.
            place(languages_, button, {size.width / 2 + (left ? -kGap : kGap), y},
                  left ? Anchor::kTopRight : Anchor::kTopLeft);
            y -= button->getContentSize().height + kGap;
        }
    }
}

void LanguageSettingView::show(bool firstRun)
{
    firstRun_ = firstRun;
    if (firstRun) {
        dimmer_->setOpacity(0);
        if (title_.name) title_.name->setVisible(false);  // the panel would cover all but its edge
        // On the first run there is nothing to return to, so the close button is hidden and also
        // disabled.
        close_->setVisible(false);
        close_->setEnabled(false);
    } else {
        title_.setOpacity(0);
    }
    SoundUtil::playSound("UI_notice_choose");
    // The panel grows from 80 percent to full size in 0.2 seconds while it fades in.
    panel_->setScale(0.8f);
    panel_->runAction(easeOut(scaleTo(0.2f, 1), 6));
    fadeInAll(panel_, 0.28f);
}

void LanguageSettingView::doLanguageSetButton(Node* button)
{
    // Prevents a second choice while this one is handled. Only enableMenus lifts this again, after
    // a refusal or in settingOK.
    languages_->setEnabled(false);
    int tag = button ? button->getTag() : 0;
    // A missing button or a tag outside the table falls back to entry 0, which keeps later
    // look-ups in kLanguages within range.
    language_ = tag >= 0 && tag < static_cast<int>(std::size(kLanguages)) ? tag : 0;
    if (!firstRun_) return askToChange();
    dataManager()->setLanguage(language_);
    panel_->setVisible(false);
    // The panel no longer covers the name, so it can be shown again behind the spinner.
    if (title_.name) title_.name->setVisible(true);
    if (spinner_) {
        spinner_->setVisible(true);
        spinner_->runAction(forever(rotateBy(1.5f, 360)));
    }
    gameManager()->policyAccepted();
}

// Asks in the newly chosen language. One text holds the question in all languages: "EN:…,CN:…".
void LanguageSettingView::askToChange()
{
    std::string question;
    auto texts = Util::DodelimiterValue(dataManager()->getDefineString(StartText::kSwitchLanguage), ',');
    // Splits at each comma and then at the colon, so a translation must contain neither: "EN:Now:
    // go" would yield just "Now". If no code matches, the question stays empty.
    for (auto& text : *texts) {
        auto parts = Util::DodelimiterValue(textOf(text), ':');
        if (parts->textAt(0) == kLanguages[language_].code) question = parts->textAt(1);
    }
    // Thai is drawn with the second default font, the other languages with the normal text font.
    std::string font = language_ == Language::kThai ? Util::getDefaultFontName2() : TextStyle().font;
    close_->setEnabled(false);
    ChoiceCard::ask(this, question, font, {this, &LanguageSettingView::settingOK},
                    {this, &LanguageSettingView::enableMenus});
}

void LanguageSettingView::settingOK()
{
    // These lists are emptied before the request is sent, so they are cleared even if the server
    // then refuses.
    dataManager()->clearPackageBoxList();
    dataManager()->clearRandomBoxList();
    dataManager()->clearVipRandomBoxList();
    uiManager()->removeSocialView();
    enableMenus();  // so that the player can try again if the server refuses
    userState()->requestSetLanguage(kLanguages[language_].code);
}

void LanguageSettingView::enableMenus()
{
    languages_->setEnabled(true);
    close_->setEnabled(true);
}

void LanguageSettingView::doClose() { uiManager()->closeLanguageSettingView(); }
