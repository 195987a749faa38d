#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "kit/Town.h"

// Visits windows by taps, in a screen of the parameter's size. At each stop the test checks that the expected
// text or picture is shown, that no text has an unfilled placeholder, and that nothing visible is left out of
// the drawing. If TILLHAVEN_GALLERY names a folder, the test also saves a picture there.
class Tour : public testing::TestWithParam<engine::Size> {
protected:
    using Way = std::vector<std::string>;  // texts and pictures to tap, or one of these steps:
    static constexpr const char *kBack = "(back key)", *kOnward = "(drag the list on)", *kWait = "(wait)";
    static constexpr const char *kOk = "notifSelect_btnOk_D", *kClose = "C_btnClose_D";

    struct Stop {
        std::string name;
        Way way;  // the steps from the previous stop
        std::string shows;
    };

    // Returns a town at level 40 with a full purse, products and stored objects.
    testkit::Town& begin(testkit::Town::Villagers villagers = testkit::Town::Villagers::Off);
    void walk(const std::vector<Stop>& stops);
    void go(const Way& way);
    void visit(const std::string& friendsName);
    // `way` is the distance from the middle of `what`, in layout units.
    void tapBeside(const std::string& what, engine::Point way);
    void typePin(const std::string& digits);
    // Waits until `shows` is on the screen, then calls look().
    void await(const std::string& name, const std::string& shows);
    void look(const std::string& name, const std::string& shows);

    testkit::Town& town() { return *town_; }
    testkit::Game& game() { return guest_ ? *guest_ : town_->game(); }
    void follow(testkit::Game& game) { guest_ = &game; }  // uses a game that has no town yet

private:
    void take(const std::string& step);

    std::unique_ptr<testkit::Town> town_;
    testkit::Game* guest_ = nullptr;
};
