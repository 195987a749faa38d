#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "kit/Town.h"

// A walk by taps through some of the windows, in a window of the parameter's size. At each stop the test
// looks for what must be there and for texts that were never filled in. If TILLHAVEN_GALLERY names a folder,
// it also saves a picture there.
class Tour : public testing::TestWithParam<engine::Size> {
protected:
    using Way = std::vector<std::string>;  // texts and pictures to tap, or these:
    static constexpr const char *kBack = "(back key)", *kOnward = "(drag the list on)", *kWait = "(wait)";
    static constexpr const char *kOk = "notifSelect_btnOk_D", *kClose = "C_btnClose_D";

    struct Stop {
        std::string name;
        Way way;  // from the stop before
        std::string shows;
    };

    // A town at level 40 with a full purse, goods and stored things.
    testkit::Town& begin(testkit::Town::Villagers villagers = testkit::Town::Villagers::Off);
    void walk(const std::vector<Stop>& stops);
    void go(const Way& way);
    void visit(const std::string& friendsName);
    void tapBeside(const std::string& what, engine::Point way);  // in layout units from its middle
    void typePin(const std::string& digits);
    void await(const std::string& name, const std::string& shows);  // and then looks
    void look(const std::string& name, const std::string& shows);

    testkit::Town& town() { return *town_; }
    testkit::Game& game() { return guest_ ? *guest_ : town_->game(); }
    void follow(testkit::Game& game) { guest_ = &game; }  // a game that has no town yet

private:
    void take(const std::string& step);

    std::unique_ptr<testkit::Town> town_;
    testkit::Game* guest_ = nullptr;
};
