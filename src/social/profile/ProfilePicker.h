#pragma once

#include <array>

#include "data/Prelude.h"

class kdsCarendarView;

// Where a player chooses gender and birthday, or hides them: two buttons, three wheels and two boxes to tick.
class ProfilePicker : public Node {
public:
    using Node::init;
    // A birthday is eight digits. Without one the wheels stand at that of somebody who is 23.
    bool init(Color captions, bool male, const std::string& birth);

    std::string sex() const;                       // "M", "F", or "N" while it is hidden
    std::string birth(const char* pattern) const;  // the pattern takes year, month and day
    int age() const;

    static constexpr int kHiddenAge = 200;
    static constexpr const char* kNoBirth = "00000000";

private:
    struct Wheel {
        Ref<Array> rows;  // from the bottom up
        Weak<kdsCarendarView> view;
    };
    enum { kYear, kMonth, kDay };

    void addborn(const std::string& birth);
    void addWheel(int which, const char* holder, float x, Ref<Array> rows, int start);
    int chosen(int wheel) const;

    void SelectedMale() { chooseGender(true); }
    void SelectedFemale() { chooseGender(false); }
    void SelectedGender(Node* box);
    void SelectedBirth(Node* box);
    void chooseGender(bool male);

    std::array<Wheel, 3> wheels_;
    Weak<MenuItem> maleButton_, femaleButton_;
    bool male_ = false, genderHidden_ = false, birthHidden_ = false;
};
