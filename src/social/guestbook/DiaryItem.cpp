/*
 * Builds one guest book row in two stages. setIteminfo copies the entry's flags and measures its
 * text, so the row has a size before it has any content; the content width must be set before that
 * call. The first visible visit, or SetItemenable, then runs build, which chooses between the
 * layouts for the owner and for visitors and adds the buttons. The buttons send requests to the
 * user state or the social manager and leave the row itself unchanged.
 */
#include "social/guestbook/DiaryItem.h"

#include "data/codes/texts/Players.h"
#include "data/store/DataManager.h"
#include "data/store/SocialManager.h"
#include "engine/core/CallIf.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "social/profile/ProfileEditView.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/IKeyboarddelegate.h"
#include "ui/kit/Kit.h"
#include "ui/parts/Avatar.h"
#include "ui/parts/PlayerInfo.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int TAG_ADDNOTICE = 1, TAG_DELETE = 5;
constexpr int kLongestShown = 280;  // characters; twice as many as the player can type
// Higher ids belong to the staff, who have no profile card
constexpr int64_t kLastPlayerId = 88'000'000'001'000;
constexpr Size kFace{86, 86};
constexpr float kBesideBalloon = 118, kAroundText = 75, kBalloonY = -22, kVisitorX = 120, kLetters = 24;
constexpr float kDateBeforeButton = 175, kDateWidth = 136;
constexpr Color kSecretText{181, 78, 55};

// Waits on the UI layer until the player has typed the new text of an entry.
class EntryChange : public Node, public IKeyboarddelegate {
public:
    // Copies the id and the old text, so the change no longer depends on the row or its
    // dictionary.
    explicit EntryChange(const Dictionary& entry) : id_(entry.integer("postId")), before_(entry.text("text"))
    {}
    void KeyboardReturn(Label* text) override
    {
        const std::string after = text->getString();
        // Empty or unchanged text sends no request, so an entry can't be blanked by editing it.
        if (!after.empty() && after != before_) userState()->requestModifyGuestBookData(after, id_);
        // Must stay last: the UI layer may hold the last reference, and then this call destroys
        // the object.
        removeFromParent();
    }
    void keyboardCancel() override { removeFromParent(); }
    std::string textPurpose() const override { return "entry " + std::to_string(id_); }

private:
    int id_;
    std::string before_;
};

}  // namespace

Ref<Node> diaryBalloon(const std::string& picture, Size size)
{
    return slicedPicture(picture, size, Rect{27, 56, 558, 10});
}

std::string diaryDate(const Dictionary* entry)
{
    // The only space stands between the day and the time. addHeading cuts there when it has room
    // for the day alone, so a change of format must keep it.
    return Clock::local(entry->integer64("time"), "%m.%d %p%I:%M:%S");
}

void DiaryItem::setIteminfo(Dictionary* entry, const std::string& owner)
{
    const std::string author = entry->text("from"), me = dataManager()->getUserID();
    entry_ = entry;
    text_ = shortName(entry->text("text"), kLongestShown);
    // The three comparisons are independent. An entry that is both byOwner_ and mine_ can only be
    // in the player's own book, because then author, owner and player are the same.
    byOwner_ = author == owner;
    mine_ = author == me;
    inOwnBook_ = owner == me;
    secret_ = entry->boolean("secret");
    masked_ = entry->boolean("block");

    // Letter size and width must match those in addText, or the drawn text wraps differently from
    // the measured one and no longer fits the balloon.
    const TextStyle style{Util::getDefaultFontName(), kLetters, {balloonWidth() - 50, 0}};
    // Empty text still gets the height of one line. Text measured at 60 gives a row of 60 + 75 =
    // 135, and empty text gives 24 + 75 = 99.
    const float textHeight = std::max(kLetters, measureText(text_, style).height);
    background_ = make<Node>();
    background_->setContentSize({balloonWidth(), textHeight + kAroundText});
    initBG();
}

// A row 500 wide leaves 500 - 118 = 382 for the balloon and, less the margin of 50, 332 for the
// text.
float DiaryItem::balloonWidth() const { return float(getContentWidth()) - kBesideBalloon; }

Spot DiaryItem::belowTop(float x, float down) const
{
    // The balloon's bottom edge is at kBalloonY, so its top edge is at kBalloonY plus the height.
    // With a height of 135, 10 below the top is y = -22 + 135 - 10 = 103.
    return {x, kBalloonY + getContentSize().height - down};
}

// ---------------------------------------------------------------- What it shows

void DiaryItem::visit()
{
    // Building here, before the base class draws, lets a row appear complete in the first frame in
    // which it is visible.
    if (isVisible()) build();
    ScrollItem::visit();
}

void DiaryItem::build()
{
    // Runs on every visible visit, so it must return at once when the content exists or no entry
    // has been set.
    if (inner_ || !entry_) return;
    inner_ = place(this, make<Node>(), {0, 12}, Anchor::kBottomLeft);
    byOwner_ ? Writeme() : Writeothers();
    SetItemButtonenable(false);  // disabled until the list reports that the row is visible
}

void DiaryItem::Writeme()
{
    const float width = balloonWidth(), modifyX = width - 270;
    place(inner_.get(), diaryBalloon("diary_guest_balMe@2x.png", getContentSize()), {4, kBalloonY},
          Anchor::kBottomLeft);
    addFace(belowTop(width + 10, 2));
    addHeading(18, {159, 41, 21}, mine_ ? modifyX - kDateBeforeButton : width - 200, {184, 149, 113});
    addText(18, 55, Ink::kBrown);
    // Other players reading this book see the owner's entry without buttons.
    if (!mine_) return;
    buttons_ = addButtons(inner_.get(), this,
                          {{"diary_guest_btnModify", belowTop(modifyX, 10), &DiaryItem::modifyMsg},
                           {"diary_guest_btnNoticeUp", belowTop(width - 150, 10), &DiaryItem::addNotice},
                           {"diary_guest_btnDel", belowTop(width - 58, 10), &DiaryItem::deleteItem}});
}

void DiaryItem::Writeothers()
{
    const float width = balloonWidth(), modifyX = width - 50;
    // The author has a modify button on this row, so the date moves left to make room for it.
    const float dateX = mine_ ? modifyX - kDateBeforeButton : width - 106;
    place(inner_.get(),
          diaryBalloon(secret_ ? "diary_guest_balSecret_aos.png" : "diary_guest_balOther@2x.png",
                       getContentSize()),
          {94, kBalloonY}, Anchor::kBottomLeft);
    // A blocked entry shows only placeholder pictures and its text. Returning early leaves out the
    // name, the date, the face and the buttons.
    if (masked_) {
        const float middle = getContentSize().height / 2 - 4;
        place(inner_, "diary_guest_profileSecret@2x.png", belowTop(4, 2));
        place(inner_, "diary_guest_iconSecret@2x.png", belowTop(kVisitorX, middle), Anchor::kLeft);
        addLabel(inner_, text_, belowTop(kVisitorX + 44, middle),
                 {kLetters, width - 94, Align::Left, kSecretText}, Anchor::kLeft);
        return;
    }
    addFace(belowTop(4, 2));
    if (secret_) {
        place(inner_, "diary_guest_iconSecret@2x.png", belowTop(kVisitorX, 5));
        addHeading(kVisitorX + 40, {151, 29, 0}, dateX, {194, 111, 93});
        addText(kVisitorX, 48, kSecretText);
    } else {
        addHeading(kVisitorX, {0, 113, 21}, dateX, {170, 170, 170});
        addText(kVisitorX, 55, {85, 85, 85});
    }

    std::vector<Button<DiaryItem>> buttons;
    // The book's owner may delete what visitors wrote, but only the author may change it.
    if (inOwnBook_ || mine_)
        buttons.push_back({"diary_guest_btnDel", belowTop(width + 40, 10), &DiaryItem::deleteItem});
    if (mine_) buttons.push_back({"diary_guest_btnModify", belowTop(modifyX, 10), &DiaryItem::modifyMsg});
    buttons_ = addButtons(inner_.get(), this, buttons);
}

void DiaryItem::addFace(Spot at)
{
    auto* face = addThumbnail(inner_, kFace, "", at, Anchor::kTopLeft);
    // The writer of a secret entry stays faceless for everyone except the book's owner and the
    // writer.
    if (!secret_ || inOwnBook_ || mine_) face->load(entry_->text("fpic"));
    // Only other visitors' faces are buttons. On the remaining rows face_ stays null and the frame
    // is a plain picture.
    if (byOwner_ || mine_)
        place(inner_, "diary_guest_thumbUp@2x.png", at);
    else
        face_ = addButtons(inner_.get(), this, {{"diary_guest_thumbUp@2x.png", at, &DiaryItem::selectItem}});
}

// The name gets the width that the date leaves free. On a narrow screen the time of day makes room for it.
void DiaryItem::addHeading(float x, Color name, float dateX, Color date)
{
    constexpr float kLeastNameWidth = 120, kDayWidth = 54;
    std::string when = diaryDate(entry_);
    // Example: on a balloon 382 wide, another player's secret entry has x = 160 and dateX = 276.
    // The gap of 116 is below 120, so only the day is kept and dateX grows by 136 - 54 = 82 to
    // 358. The name then gets 358 - 160 - 8 = 190.
    if (dateX - x < kLeastNameWidth) {
        when = when.substr(0, when.find(' '));
        dateX += kDateWidth - kDayWidth;
    }
    // The clamp keeps at least 60 for the name, even where the date leaves less or the difference
    // is negative.
    addCutLabel(inner_, entry_->text("name"), 1, belowTop(x, 18),
                {kLetters, std::clamp(dateX - x - 8, 60.f, 400.f), Align::Left, name});
    shrinkInto(addLabel(inner_, when, belowTop(dateX, 22), {.size = 20, .color = date}), {kDateWidth, 20});
}

void DiaryItem::addText(float x, float down, Color color)
{
    addLabel(inner_, text_, belowTop(x, down), {kLetters, balloonWidth() - 50, Align::Left, color});
}

void DiaryItem::SetItemenable(bool inSight)
{
    // The buttons can only be enabled after build has created them.
    if (inSight) build();
    callIf(face_.get(), &Menu::setEnabled, inSight);
}

void DiaryItem::SetItemButtonenable(bool inSight) { callIf(getDeleteMenu(), &Menu::setEnabled, inSight); }

// ---------------------------------------------------------------- Buttons

// The callbacks don't use this row, as the next page may replace it while the keyboard or a question is open.
void DiaryItem::modifyMsg()
{
    // An entry without an id can't be named in a request, so the button does nothing.
    if (!entry_->has("postId")) return;
    auto change = make<EntryChange>(*entry_);
    uiManager()->addUIChild(change);
    // Opens with the entry's full text. text_ may have been shortened, and saving it would lose
    // the rest.
    uiManager()->openMyProfilekeyboardView(change, false, 0, entry_->text("text"), false);
}

void DiaryItem::addNotice()
{
    // Captures the id by value, so the answer still works after the row is gone.
    auto pin = [id = entry_->text("postId")] { userState()->requestAddNotice(id); };
    if (entry_->has("postId")) THAlertView::ask(localeText(Text::kPinEntry), pin, TAG_ADDNOTICE);
}

void DiaryItem::deleteItem()
{
    auto remove = [id = entry_->text("postId")] { userState()->requestDeleteGuestBookData(id); };
    if (entry_->has("postId")) THAlertView::ask(localeText(Text::kRemoveThis), remove, TAG_DELETE);
}

void DiaryItem::selectItem()
{
    // Also ignores the tap while the view with that tag is open, so that repeated taps don't
    // request the profile again.
    if (entry_->integer64("from") > kLastPlayerId || uiManager()->IsIncludeChild(ProfileEditView::kTag))
        return;
    socialManager()->getFriendMiniProfile(entry_->text("from"));
}
