/*
 * Turns two gender buttons, three birthday wheels and two check boxes into the values that sex(),
 * birth() and age() return. The gender is kept in male_, while the birthday is read from the rows
 * of the wheels at each request, so there is no second copy of the date to keep in step. The two
 * hidden flags lie over these choices without changing male_ or the rows, and the getters test the
 * flags first. init() has to create the gender buttons before it applies the first choice.
 */
#include "social/profile/ProfilePicker.h"

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "social/profile/CalendarItems.h"
#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsCarendarView.h"

namespace {

constexpr int kTick = 200, kMaleCheck = 1088, kFemaleCheck = 1089, kFirstWheel = 2000;
// The year wheel ends with the current year: in 2024 its base is 2024 - 81 = 1943, so its rows run
// from 2024 to 1944.
constexpr int kYears = 81, kUsualAge = 23;
constexpr float kOnMiddleLine = 67;  // height of the chosen row above the bottom of its wheel

int thisYear() { return Clock::calendar(Clock::now().seconds).year; }

// Creates the rows of a wheel. Two blank rows at each end let the first and the last number reach the middle
// line.
template <class Row>
Ref<Array> calendarRows(const char* unit, int count, int base = 0)
{
    auto rows = make<Array>();
    // Takes the base row type, so Row has to be CalendarDayItem or a class derived from it.
    auto add = [&](Ref<CalendarDayItem> row, const std::string& text) {
        auto record = make<Dictionary>();
        record->set("value", text);
        row->setIteminfo(record.get());
        rows->add(row);
    };
    const std::string form = dataManager()->getDefineString(unit);  // for example "%d" or "%d年"
    for (int i = 0; i < 2; ++i) add(make<Row>(), "");
    // Counts down because the rows are stored from the bottom up: with count 12 and base 0 the
    // numbers are 12 to 1. The base itself gets no row.
    for (int number = base + count; number > base; --number) add(make<Row>(), formatText(form, number));
    for (int i = 0; i < 2; ++i) add(make<CalendarDayItem>(), "");
    return rows;
}

// Returns the text of the first row that reports itself as the middle one, or an empty string when
// none does.
std::string findSelectedCalendar(const Array* rows)
{
    for (auto& row : all<CalendarDayItem>(rows)) {
        if (row->getMid()) return row->text();
    }
    return {};
}

// Compares numbers, not texts, because a row's text can carry a unit after the number. Without a
// match the result is a default Point.
Point findSelectedCalendarPosition(const Array* rows, int number)
{
    for (auto& row : all<CalendarDayItem>(rows)) {
        if (toInt(row->text()) == number) return row->getPosition();
    }
    return {};
}

void mark(Node* button, bool on, const char* name, Point at, int z, int tag)
{
    if (!button) return;
    // The old mark goes first, so a repeated call leaves one mark instead of two, and a call with
    // `on` false only clears it.
    button->removeChildByTag(tag);
    if (on) place(button, pictureOrBlank(name), at, Anchor::kBottomLeft, z)->setTag(tag);
}

void tick(Node* box, bool on) { mark(box, on, "startProfile_chked@2x.png", {2, 0}, 5, kTick); }

}  // namespace

bool ProfilePicker::init(Color captions, bool male, const std::string& birth)
{
    setContentSize({330, 340});
    for (auto [key, down] : {std::pair{StartText::kGender, 10.f}, {StartText::kBirthday, 126.f}}) {
        addLabel(this, dataManager()->getDefineString(key), fromTop(4, down),
                 {.size = 22, .width = 200, .color = captions, .height = 22});
    }
    // The handlers get the pressed box as their argument, so no member has to remember the boxes.
    addButtons(
        this, this,
        {{"startProfile_chkNot", fromTopRight(0, 0), &ProfilePicker::SelectedGender, Anchor::kTopRight},
         {"startProfile_chkNot", fromTopRight(0, 116), &ProfilePicker::SelectedBirth, Anchor::kTopRight}});
    maleButton_ =
        addButton(this, this, {"startProfile_btnGenderMale", fromTop(0, 44), &ProfilePicker::SelectedMale});
    femaleButton_ = addButton(
        this, this, {"startProfile_btnGenderFemale", fromTop(170, 44), &ProfilePicker::SelectedFemale});
    // Must follow the creation of both buttons: chooseGender() skips a null button, which would
    // then show no choice.
    chooseGender(male);
    addborn(birth);
    return true;
}

// ---------------------------------------------------------------- Birthday

void ProfilePicker::addborn(const std::string& birth)
{
    // Six characters are the least that the cuts below accept: substr(6, 2) gives an empty string
    // at length 6 and throws on anything shorter. The fallback in 2024 is "20010101".
    const std::string start = birth.size() > 5 ? birth : formatText("%04d0101", thisYear() - kUsualAge);
    addWheel(kYear, "startProfile_birthYear@2x.png", 0,
             calendarRows<CalendarYearItem>(StartText::kBirthYear, kYears, thisYear() - kYears),
             toInt(start.substr(0, 4)));
    addWheel(kMonth, "startProfile_birthMonth@2x.png", 140,
             calendarRows<CalendarDayItem>(StartText::kBirthMonth, 12), toInt(start.substr(4, 2)));
    addWheel(kDay, "startProfile_birthMonth@2x.png", 240,
             calendarRows<CalendarDayItem>(StartText::kBirthDay, 31), toInt(start.substr(6, 2)));
}

void ProfilePicker::addWheel(int which, const char* holderPicture, float x, Ref<Array> rows, int start)
{
    Node* holder = place(this, pictureOrBlank(holderPicture), {x, 0}, Anchor::kBottomLeft);
    const Size size = holder->getContentSize();
    auto* view = addList<kdsCarendarView>(holder, {0, 4, size.width, size.height - 8}, 5, rows, 0,
                                          E_SCROLL_DIR::Vertical, false, TouchPriority::kWindow);
    view->setTag(kFirstWheel + which);
    // calendarRows() sets no positions, so this has to come after addList() has received the rows.
    // A start row at height 300 gives an offset of 67 - 300 = -233, which brings it down to 67.
    view->getScrollView()->setScrollPosition(
        {0, kOnMiddleLine - findSelectedCalendarPosition(rows, start).y});
    // The rows are kept beside the view because chosen() searches them directly.
    wheels_[size_t(which)] = {rows, view};
}

int ProfilePicker::chosen(int wheel) const
{
    return toInt(findSelectedCalendar(wheels_[size_t(wheel)].rows));
}

void ProfilePicker::SelectedBirth(Node* box)
{
    // Flipped first, since the tick and the wheels below take the new value.
    birthHidden_ = !birthHidden_;
    tick(box, birthHidden_);
    for (auto& wheel : wheels_) wheel.view->SetDiable(!birthHidden_);
}

// While the birthday is hidden the result is kNoBirth, whatever the pattern. Otherwise
// "%04d%02d%02d" with 2001, 3 and 9 gives "20010309".
std::string ProfilePicker::birth(const char* pattern) const
{
    return birthHidden_ ? kNoBirth : formatText(pattern, chosen(kYear), chosen(kMonth), chosen(kDay));
}

// Only the years are subtracted, so 2001 gives 23 throughout 2024. The wheel's own range gives 0
// to 80, which keeps kHiddenAge distinct from a real age.
int ProfilePicker::age() const { return birthHidden_ ? kHiddenAge : thisYear() - chosen(kYear); }

// ---------------------------------------------------------------- Gender

void ProfilePicker::chooseGender(bool male)
{
    male_ = male;
    auto show = [this](MenuItem* button, bool isChosen, const char* check, int tag) {
        if (!button) return;
        button->setEnabled(!genderHidden_);
        isChosen ? button->selected() : button->unselected();
        // While the gender is hidden the chosen button keeps its selected state and loses only the
        // check.
        mark(button, isChosen && !genderHidden_, check, {}, 20, tag);
    };
    show(maleButton_, male, "startProfile_btnGenderMale_Checked@2x.png", kMaleCheck);
    show(femaleButton_, !male, "startProfile_btnGenderFemale_Checked@2x.png", kFemaleCheck);
}

void ProfilePicker::SelectedGender(Node* box)
{
    genderHidden_ = !genderHidden_;
    tick(box, genderHidden_);
    // Passing the stored choice redraws both buttons for the new flag without changing the gender.
    chooseGender(male_);
}

std::string ProfilePicker::sex() const { return genderHidden_ ? "N" : male_ ? "M" : "F"; }
