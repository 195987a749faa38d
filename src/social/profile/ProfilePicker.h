#pragma once

#include <array>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class kdsCarendarView;

// Lets the player choose gender and birthday, or hide them. It has two buttons, three wheels and two check
// boxes.
class ProfilePicker : public Node {
public:
    using Node::init;
    // `birth` has eight digits (YYYYMMDD). When it is empty, the wheels show the birthday of a 23-year-old.
    bool init(Color captions, bool male, const std::string& birth);

    std::string sex() const;                       // "M" or "F"; "N" while the gender is hidden
    std::string birth(const char* pattern) const;  // `pattern` takes the year, the month and the day
    int age() const;

    static constexpr int kHiddenAge = 200;
    static constexpr const char* kNoBirth = "00000000";

private:
    struct Wheel {
        Ref<Array> rows;  // from the bottom row up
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
